using Kazro.Server;

namespace Kazro.Desktop;

/// <summary>
/// The local server that this program brings along. It starts beside the opening of the first screens, unless one that runs
/// by itself is named in KAZRO_SERVER.
/// </summary>
static class OnlineSide
{
    /// <summary>Nobody answers there.</summary>
    const string Nowhere = "http://127.0.0.1:0";

    static ServerOptions _options = null!;
    static Task<LocalServer>? _server;

    public static MovableClock ServerClock { get; } = new();

    /// <summary>Starts it when an environment of this build is played on it.</summary>
    public static void StartIfWanted(string? account, string? saveFolder)
    {
        GameVersion? version = Assets.LoadBuiltIn<GameVersion>("GameVersion");
        if (version == null || !version!.envInfos.Any(static env => env.IsLocal)) return;
        if (Environment.GetEnvironmentVariable("KAZRO_SERVER") is { Length: > 0 } address)
        {
            EnvInfo.Local = () => new EnvInfo { dirDomain = address, cdnDomain = address + LocalServer.ContentPath };
            return;
        }
        Folders folders = GameLoop.Platform.Folders;
        _options = new()
        {
            DataFolder = Path.Combine(folders.Data, "server"),
            ContentFolder = folders.Package,
            Account = account,
            SaveFolder = saveFolder,
            StartPartner = static ticket => new PartnerProcess(Partner.Program, _options.PartnerFolder, ticket, Log.Information),
            Owner = ChannelSDKBridge.Uuid,
            Prologue = true,
            Clock = ServerClock,
            Log = Log.Information,
            LogError = Log.Warning,
        };
        EnvInfo.LocalStart = Start();
        EnvInfo.Local = Addresses;
    }

    /// <summary>The player loses his connection to the battle.</summary>
    public static string CutBattle()
    {
        int player = Singleton<PlayerManager>.Get().Master.UserID;
        _server!.Result.Run(world => world.Battles.Cut(player));
        return "cut";
    }

    public static void Stop()
    {
        if (_server is { IsCompletedSuccessfully: true }) _server.Result.Stop();
    }

    static Task<LocalServer> Start() => _server = Task.Run(static () =>
    {
        if (AssetsManager.FindDamagedFile() is not { } file) return LocalServer.Start(_options);
        BuildAnew();
        throw new DamagedFile(file);
    });

    /// <summary>The next ./play builds content that doesn't bear this mark. A game that was unpacked has none.</summary>
    public static void BuildAnew()
    {
        try { File.Delete(Path.Combine(GameLoop.Platform.Folders.Package, "built")); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Warning(e.Message); }
    }

    /// <summary>A server that could not start counts as one out of reach; whoever asks again starts it again.</summary>
    static EnvInfo Addresses()
    {
        Task<LocalServer> server = _server is { IsFaulted: false } ? _server : Start();
        try
        {
            server.Wait();
            EnvInfo.Unwritable = EnvInfo.Damaged = null;
            return new EnvInfo { dirDomain = server.Result.DirectoryAddress, cdnDomain = server.Result.ContentAddress };
        }
        catch (AggregateException fault)
        {
            Exception reason = fault.InnerException!;
            Log.Exception("starting the local server", reason);
            bool isUnwritable = reason is IOException or UnauthorizedAccessException || Database.IsUnwritable(reason);
            EnvInfo.Unwritable = isUnwritable ? _options.DataFolder : null;
            EnvInfo.Damaged = (reason as DamagedFile)?.File;
            return new EnvInfo { dirDomain = Nowhere, cdnDomain = Nowhere };
        }
    }

    sealed class DamagedFile(string file) : Exception($"{file} is damaged or missing")
    {
        public string File => file;
    }
}
