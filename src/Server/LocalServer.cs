using System.Net;
using System.Text.Json;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.Extensions.FileProviders;

namespace Kazro.Server;

/// <summary>
/// The whole online side on one machine: directory, content delivery, HTTP API, gate and battle connections, on free ports of the
/// loopback address.
/// </summary>
public sealed class LocalServer
{
    /// <summary>Where bundles and pictures lie below the server's address.</summary>
    public const string ContentPath = "/content";

    const string BundleFolder = "bundles";
    const long LargestRequest = 4 << 20;
    /// <summary>Pages of the client's own content. Another stamp shows them again.</summary>
    const string Terms = "page:terms", Notice = "page:notice";
    const long TermsStamp = 1, NoticeStamp = 1;

    readonly World _world;
    readonly WebApplication _web;

    /// <summary>Base address of the directory service: the client's "dirDomain".</summary>
    public string DirectoryAddress { get; }

    /// <summary>Base address of bundles and pictures: the client's "cdnDomain".</summary>
    public string ContentAddress => DirectoryAddress + ContentPath;

    /// <summary>Does something in the server's world as a request would: for tests.</summary>
    public void Run(Action<World> work) => _world.Database.Run(() => work(_world));

    public static LocalServer Start(ServerOptions options) => new(options);

    LocalServer(ServerOptions options)
    {
        _world = new World(options);
        WebPlaces places = new();
        WebApplicationBuilder builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, options.Port, listen => listen.Use(places.Seat));
            kestrel.Limits.MaxRequestBodySize = LargestRequest;
        });
        _web = builder.Build();
        _web.Use(OnlyFromHere);
        Serve(BundleFolder, "Bundle");
        Serve("image");
        HttpApi api = new(_world, places);
        _web.Run(context => context.Request.Path.StartsWithSegments(HttpApi.Prefix)
            ? api.Answer(context)
            : AnswerDirectory(context));
        _web.Start();
        DirectoryAddress = _web.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First();
        _world.ContentAddress = ContentAddress;
        _world.ApiAddress = DirectoryAddress + HttpApi.Prefix;
    }

    /// <summary>
    /// For developers: lets so many simulated players fight a co-op dungeon among themselves, or two a duel (activity 0).
    /// </summary>
    public CoopRoom StageBattle(int activity, int players) =>
        _world.Database.Run(() => _world.Gate.Rooms.Stage(activity, players));

    /// <summary>The content folder holds the server's tables too, which are nobody's business.</summary>
    /// <param name="packaged">What came with the program, and isn't kept twice.</param>
    void Serve(string folder, string packaged = "")
    {
        if (_world.Options.ContentFolder == null) return;
        string[] places = [.. new[] { folder, packaged }.Where(static place => place.Length > 0)
            .Select(place => Path.GetFullPath(Path.Combine(_world.Options.ContentFolder, place))).Where(Directory.Exists)];
        if (places.Length > 0)
        {
            _web.UseStaticFiles(new StaticFileOptions
            {
                RequestPath = $"{ContentPath}/{folder}",
                FileProvider = new CompositeFileProvider(places.Select(static place => new PhysicalFileProvider(place))),
                ServeUnknownFileTypes = true
            });
        }
    }

    public void Stop()
    {
        _web.StopAsync(TimeSpan.FromSeconds(1)).Wait();
        ((IDisposable)_web).Dispose();
        _world.Dispose();
    }

    /// <summary>
    /// A page in a browser may reach this port under a name of its own, or post forms to it; it is answered nothing. Browsers say
    /// whose page asks, the game says nothing of the kind.
    /// </summary>
    static Task OnlyFromHere(HttpContext context, RequestDelegate next)
    {
        IHeaderDictionary headers = context.Request.Headers;
        bool isForeign = headers.Origin.Count > 0 && headers.Origin != $"http://{context.Request.Host}"
            || headers["Sec-Fetch-Site"].ToString() is not ("" or "none" or "same-origin");
        if (!isForeign && context.Request.Host.Host is "127.0.0.1" or "localhost") return next(context);
        context.Response.StatusCode = StatusCodes.Status403Forbidden;
        return Task.CompletedTask;
    }

    /// <summary>What has become of their progress is told to the players in place of the usual notice.</summary>
    (string Page, long Stamp) ChooseNotice() => _world.Database.Found switch
    {
        Database.Fate.Restored => ("page:restored", _world.Database.FoundAt),
        Database.Fate.Lost => ("page:lost", _world.Database.FoundAt),
        _ => (Notice, NoticeStamp),
    };

    Task AnswerDirectory(HttpContext context)
    {
        (string notice, long stamp) = ChooseNotice();
        object? answer = context.Request.Path.Value switch
        {
            "/version/check" =>
                new
                {
                    status = "ok",
                    notice,
                    notice_show_type = 0,
                    notice_updated_at = stamp,
                    agreement = Terms,
                    agreement_updated_at = TermsStamp,
                    res_version = BundleVersion(),
                    res_addr = BundleFolder,
                    res_gamever = ""
                },
            "/get/servers" => new { DATA = new[] { DescribeServer() } },
            _ => null,
        };
        if (answer == null)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return Task.CompletedTask;
        }
        context.Response.ContentType = "application/json; charset=utf-8";
        return context.Response.WriteAsync(Wire.Reply(_world, Code.Success, answer).ToJsonString(Wire.Json));
    }

    object DescribeServer() => new
    {
        server_id = 1,
        server_name = "Local",
        status = 1,
        customize_status = 1,
        notice = "",
        gs_http = DirectoryAddress + HttpApi.Prefix,
        show_type = 0,
        updated_at = 0L,
        version = "",
        res_version = "",
        res_addr = "",
        res_version_and = BundleVersion(),
        res_addr_and = BundleFolder,
    };

    /// <summary>The version that the manifest of the bundles names; without one clients look for no update.</summary>
    string BundleVersion()
    {
        string manifest = Path.Combine(_world.Options.ContentFolder ?? "", BundleFolder, "ResBundleInfo.json");
        if (!File.Exists(manifest)) return "";
        using JsonDocument json = JsonDocument.Parse(File.ReadAllBytes(manifest));
        return json.RootElement.TryGetProperty("version", out JsonElement version) ? version.GetString() ?? "" : "";
    }
}
