using Kazro.Client.App;
using Kazro.Engine;
using Kazro.Server;

namespace Kazro.Desktop;

/// <summary>The local server that this program brings along. It starts beside the opening of the first screens.</summary>
static class OnlineSide
{
    static Task<LocalServer>? _server;

    /// <summary>Starts it when an environment of this build is played on it.</summary>
    public static void StartIfWanted()
    {
        GameVersion? version = Assets.LoadBuiltIn<GameVersion>("GameVersion");
        if (version == null || !version!.envInfos.Any(static env => env.IsLocal)) return;
        Folders folders = GameLoop.Platform.Folders;
        ServerOptions options = new()
        {
            DataFolder = Path.Combine(folders.Data, "server"),
            ContentFolder = folders.Package,
            LevelReportKey = version.levelReportKey,
            Log = Log.Information,
        };
        _server = Task.Run(() => LocalServer.Start(options));
        EnvInfo.Local = Addresses;
    }

    public static void Stop()
    {
        if (_server is { IsCompletedSuccessfully: true }) _server.Result.Stop();
    }

    static EnvInfo Addresses() => new() { dirDomain = _server!.Result.DirectoryAddress, cdnDomain = _server.Result.ContentAddress };
}
