/*
 * Follows web pictures through AssetsManager, from the request to the texture in memory and the
 * file in the local cache. The web of the TestGame records requests and answers only when told to,
 * so several callers can wait for one address. Ask collects what the callbacks receive in _got,
 * with null for a failure, and frames have to run after an answer before the callbacks are
 * checked.
 */
namespace Kazro.Client.Tests.Framework;

public sealed class WebImageTests : IDisposable
{
    const string Address = "http://cdn.test/image/event/a.a.png";

    /// <summary>One red pixel.</summary>
    static readonly byte[] Png = Convert.FromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8DwHwAFBQIAX8jx0gAAAABJRU5ErkJggg==");

    readonly TestGame _game = new();
    readonly List<Texture?> _got = [];

    public void Dispose() => _game.Dispose();

    void Ask(string address) => Singleton<AssetsManager>.Get().LoadTextureFromWebOrCache(address, _got.Add);

    [Fact]
    public void A_picture_is_fetched_once_for_all_who_ask()
    {
        Ask(Address);
        Ask(Address);
        // Same file name in another folder: it must get a request of its own. It is never
        // answered, so it adds nothing to _got.
        Ask("http://cdn.test/image/other/a.a.png");
        Assert.Equal(2, _game.Web.Requests.Count);
        _game.Web.Requests[0].Answer(Png);
        _game.Frames(2);
        Ask(Address);
        Assert.Equal(3, _got.Count);
        Assert.Single(_got.Distinct());
        Assert.Equal(Address, _got[0]!.Name);

        // With the texture dropped from memory, the next Ask builds a new one from the cached file
        // and the request count stays at 2.
        Singleton<AssetsManager>.Get().RemoveCacheTexture(_got[0]!.Name);
        Ask(Address);
        Assert.NotSame(_got[0], _got[3]);  // from the file
        Assert.Equal(2, _game.Web.Requests.Count);
    }

    [Theory, Logs("this is no PNG")]
    [InlineData(true), InlineData(false)]
    public void A_failure_reaches_all_who_wait_and_is_not_kept(bool answered)
    {
        Ask(Address);
        Ask(Address);
        if (answered) _game.Web.Last.Answer("<html>");
        else _game.Web.Last.Fail();
        _game.Frames(2);
        Assert.Equal([null, null], _got);
        // A bad answer left on disk would be read by the next Ask in place of a new request.
        Assert.False(File.Exists(AssetsManager.GetLocalCachePathByUri(Address)));
        Ask(Address);
        Assert.Equal(2, _game.Web.Requests.Count);
    }

    /// <summary>
    /// The bytes are the same in each row, so the name alone decides: it needs the ALPHA mark, and
    /// 0_1 is refused where 2_1 is accepted.
    /// </summary>
    [Theory]
    [InlineData("x@ALPHA@2_1.png", true)]
    [InlineData("x@ALPHA@0_1.png", false)]
    [InlineData("x@2_1.png", false)]
    [InlineData("x.png", false)]
    public void Raw_pictures_are_told_by_their_name(string name, bool raw) =>
        Assert.Equal(raw, AssetsManager.LoadRawDataTexture(new byte[8], "http://cdn.test/" + name) is not null);

    [Fact]
    public void No_address_leads_out_of_the_cache()
    {
        // The escaped dots and slashes are not folded away when the address is parsed and would
        // climb once unescaped, so the answer is null. Plain ../ is folded during parsing and the
        // path stays inside the cache.
        Assert.Null(AssetsManager.GetLocalCachePathByUri("http://cdn.test/%2e%2e%2f%2e%2e/kz_local.db"));
        Assert.StartsWith(AssetsManager.GetLocalCachePath(),
            AssetsManager.GetLocalCachePathByUri("http://cdn.test/../../kz_local.db?x=1"));
    }
}
