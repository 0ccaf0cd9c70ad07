/*
 * Checks how PlayerManager fetches other players: sharing a request, reusing what it holds,
 * recovering from failure and dropping the oldest. Ask puts each player handed back into _got, so
 * its count shows whether a callback has run. PlayerGame.Answer takes requests in the order they
 * were sent, so a needless request would be met by the next answer or by ExpectSilence.
 */
namespace Kazro.Client.Tests.Players;

public sealed class PlayerCacheTests : IDisposable
{
    const string Path = "/buddy/getUserData";

    readonly PlayerGame _game = new PlayerGame().Begin();
    readonly PlayerManager _players = Singleton<PlayerManager>.Get();
    readonly List<Player> _got = [];

    public void Dispose() => _game.Dispose();

    void Ask(int userId, int mask = PlayerDataFlag.BaseData, bool force = false) =>
        _players.GetPlayerAsync(userId, _got.Add, mask, force);

    [Fact]
    public void Those_who_ask_meanwhile_share_the_answer()
    {
        Ask(PlayerGame.UserId);
        // The master is handed over at once, without a request.
        Assert.Same(_players.Master, Assert.Single(_got));

        Ask(8);
        Ask(8, PlayerDataFlag.Buddy);
        Assert.Single(_got);
        FakeServer.Exchange request = _game.Answer(Path, """{"USER_DATA":{"SUMMARY_DATA":{"name":"Ann","level":12,"comval":900}}}""");
        // The request carries the first caller's flag; the second asked for Buddy, yet is served
        // by the same answer.
        Assert.Equal(("8", "1"), (request["userId"], request["flag"]));
        Assert.Equal(3, _got.Count);
        Assert.Same(_got[1], _got[2]);
        Assert.Equal(("Ann", 12, 12, 900),
            (_got[1].Name, _got[1].Level, _got[1].ClearanceSubSystem.Level,
                _got[1].CompositeValueSubSystem.GetCompositeValue(0, 0)));
        _game.ExpectSilence();
    }

    [Fact]
    public void Data_is_fetched_again_when_it_is_old_and_the_summary_only_by_force()
    {
        Ask(8, PlayerDataFlag.BaseData | PlayerDataFlag.BaseDataExt);
        _game.Answer(Path, """{"USER_DATA":{"SUMMARY_DATA":{"name":"Ann"},"SIMPLE_DATA":{"like_num":3}}}""");
        Ask(8, PlayerDataFlag.BaseData | PlayerDataFlag.BaseDataExt);
        _game.Game.Platform.Advance(121);
        Ask(8);
        // The repeat and the plain summary came from the cache, the latter even after the clock
        // had advanced by 121.
        Assert.Equal(3, _got.Count);

        Ask(8, PlayerDataFlag.BaseData | PlayerDataFlag.BaseDataExt);
        // 129 is both flags together; a request by the plain Ask above would have come first, with
        // flag 1.
        Assert.Equal("129", _game.Answer(Path, """{"USER_DATA":{"SUMMARY_DATA":{"name":"Bea"},"SIMPLE_DATA":{"like_num":4}}}""")["flag"]);
        Assert.Equal(("Bea", 4), (_got[3].Name, _got[3].LikeNum));
        Ask(8, force: true);
        _game.Answer(Path, """{"USER_DATA":null}""");
        // An answer without data still calls back, with the player as he was.
        Assert.Equal("Bea", _got[4].Name);
    }

    [Fact, Logs("Response error")]
    public void A_player_who_could_not_be_fetched_is_asked_for_again()
    {
        Ask(8);
        _game.Answer(Path, """{"RESULT":-3}""");
        // A failed request drops its callback, so only the second Ask is served below.
        Assert.Empty(_got);
        Ask(8);
        _game.Answer(Path, """{"USER_DATA":{"SUMMARY_DATA":{"name":"Ann"}}}""");
        Assert.Equal("Ann", Assert.Single(_got).Name);
    }

    [Fact, Logs("Response error")]
    public void The_oldest_makes_room_unless_he_is_being_fetched()
    {
        // These 500 players fill the cache, 1000 being the oldest.
        for (int user = 1000; user < 1500; user++)
        {
            Ask(user);
            _game.Answer(Path, """{"USER_DATA":{"SUMMARY_DATA":{}}}""");
        }
        // Buddy data is not held yet, so this starts a fetch that is still open when 2000 is asked
        // for.
        Ask(1000, PlayerDataFlag.Buddy);
        Ask(2000);
        _game.Answer(Path, """{"RESULT":-3}""");
        _game.Answer(Path, """{"USER_DATA":{"SUMMARY_DATA":{}}}""");
        // Once his fetch has failed, 1000 is the one to go; 1001 is not sacrificed in his place.
        Assert.Equal([1000], _got.Where(player => player.Disposed).Select(player => player.UserID));
    }
}
