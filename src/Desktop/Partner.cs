using System.Collections;
using System.Diagnostics;
using System.Text.Json;
using Kazro.Server;

namespace Kazro.Desktop;

/// <summary>
/// The game without window, title or city: it fights one battle for a simulated player, as any client does, with aided battle at
/// the controls. It ends with that battle, or when whoever has started it closes its input.
/// </summary>
sealed class Partner(PartnerTicket ticket, Options options)
{
    const string PartnerTrees = "AI/Partner/";
    const int PreviewWorld = 1001, DuelWorld = 1003;
    const int StepsPerSecond = 30, SwitchSteps = 18 * StepsPerSecond, LyingSteps = 12 * StepsPerSecond, LoggedSteps = 10_000;

    readonly RandomPlayer? _random = options.Prove is null ? null : new RandomPlayer(Environment.ProcessId);
    FileStream? _hashes;
    int _lain, _revivals;

    /// <summary>This very program.</summary>
    public static string Program =>
        Path.Combine(AppContext.BaseDirectory, "Kazro.Desktop" + (OperatingSystem.IsWindows() ? ".exe" : ""));

    static DCombatManager Combat => Singleton<DCombatManager>.Get();
    static WorldSceneMgr Worlds => SceneSingleton<WorldSceneMgr>.Get()!;

    public static int Run(Options options)
    {
        if (Console.ReadLine() is not { } line || JsonSerializer.Deserialize<PartnerTicket>(line) is not { } ticket) return 2;
        new Thread(static () =>
        {
            Console.In.ReadToEnd();
            GameLoop.Quit();
        })
        { IsBackground = true }.Start();

        KZMain.BootModeOverride = KZMain.Mode.Partner;
        Scenes.Load("Start");
        Partner partner = new(ticket, options);
        GameMain.RunTask(partner.Fight());
        KeepTheWallsTime((HeadlessPlatform)GameLoop.Platform);
        partner._hashes?.Dispose();
        if (options.Prove is { } file) DCombatFramePlayer.Logger.SerializationJson(file, ".json");
        return 0;
    }

    static void KeepTheWallsTime(HeadlessPlatform platform)
    {
        platform.Utc = DateTime.UtcNow;
        for (long last = Stopwatch.GetTimestamp(); !GameLoop.IsQuitting;)
        {
            Thread.Sleep(DCombatFramePlayer.Current is { ServerFrameReceived: > 0, InRelink: false }
                ? 1000 / StepsPerSecond / 2
                : 1);
            long now = Stopwatch.GetTimestamp();
            platform.SecondsPerFrame = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            last = now;
            GameLoop.RunFrame();
        }
    }

    IEnumerator Fight()
    {
        while (!Singleton<CharacterManager>.Valid()) yield return null;
        if (options.Preview is { } cast) yield return GameMain.RunTask(FightAlone(cast));
        yield return GameMain.RunTask(SignIn());
        Signals.Subscribe<Signal_Level__EndState>((_, _) =>
        {
            // From here on each client shows its own player's pose.
            DCombatFramePlayer.Current!.Stepped -= AfterStep;
            GameLoop.Quit();
        });
        if (ticket.Activity != 0) ThinkAsPartner();
        if (ticket.Activity == 0) yield return GameMain.RunTask(JoinDuel());
        else Singleton<MultiGroupPlayManager>.Get().JoinBattle(ticket.Activity, ticket.Battle, ticket.Members, ticket.Running);
        while (!DCombatFramePlayer.InLockstep) yield return null;

        if (options.Prove is { } file)
        {
            _hashes = new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0);
            DCombatFramePlayer.Logger.Play();
        }
        Singleton<DCombatSetting>.Get().EnableAidedBattle(true);
        Singleton<DCombatSetting>.Get().ToggleAidedBattle(true);
        DCombatFramePlayer.Current!.Stepped += AfterStep;
    }

    /// <summary>For the proof that nothing of one battle is left in the next.</summary>
    static IEnumerator FightAlone(PreviewCast cast)
    {
        const int Steps = 900;
        ActorPreviewMainMgr.Cast = cast with { Seed = 1 };
        Worlds.LoadWorld(PreviewWorld);
        while (!Bout.IsReady) yield return null;
        Bout bout = new(1);
        for (int i = 0; i < Steps; i++) bout.Step();
    }

    /// <summary>Takes the server's tables that a battle reads.</summary>
    IEnumerator SignIn()
    {
        MasterPlayer master = Singleton<PlayerManager>.Get().Master;
        master.UserID = ticket.User;
        master.SessionID = ticket.Session;
        master.NetToken = ticket.Token;
        SessionVarify.SetSession(ticket.Session);
        SessionVarify.SetToken(ticket.Token);
        SceneSingleton<KZMain>.Get()!.IpFromDir = ticket.Api;
        int owed = 3;
        ClientCsvCacheSystem.Proto_RefreshDungeonGainCsv(() => owed--, false);
        ClientCsvCacheSystem.Proto_RefreshBussinessGlobalConfigCsv(() => owed--, false);
        Singleton<ActivityManager>.Get().RequestDataList(null, () => owed--);
        while (owed > 0) yield return null;
    }

    /// <summary>
    /// The battle is the player's to win: his partners have simpler trees than aided battle. Only this client runs them.
    /// </summary>
    public static void ThinkAsPartner()
    {
        const string Trees = "AI/";
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Buddy> buddies);
        foreach (int id in buddies.SelectMany(static buddy => buddy.character))
            if (Singleton<DataHub>.Get().GetData<GameData_Character>(id) is { } row && !row.behavior.Contains(PartnerTrees))
                row.behavior = row.behavior.Replace(Trees, PartnerTrees);
    }

    IEnumerator JoinDuel()
    {
        MultiPlayerManager match = Singleton<MultiPlayerManager>.Get();
        string[] address = ticket.Battle.Split(':');
        match.Login("", address[0], int.Parse(address[1]));
        for (int side = 0; side < match.Players.Length; side++) match.Join(side, ticket.Members[side]);
        while (match.Players.Contains(null) || match.RandomSeed == 0) yield return null;
        Worlds.LoadWorld(DuelWorld);
    }

    void AfterStep()
    {
        DCombatFramePlayer loop = DCombatFramePlayer.Current!;
        _hashes?.Write(BitConverter.GetBytes(StepHash.Of(Combat)));
        if (loop.ClientFrame == LoggedSteps) DCombatFramePlayer.Logger.Stop();
        if (loop.InRelink || Combat.GetManualCombatTeam() is not { } team) return;
        _random?.Act();
        if (loop.ClientFrame % SwitchSteps == 0) Combat.ManualSwitch(team.ID, 1);

        _lain = team.Hp > 0 ? 0 : _lain + 1;
        int allowed = _random is null ? LevelSwitchMgr.GetLevelContext()?.LevelGameData.respawnNum ?? 0 : int.MaxValue;
        if (_lain == (_random is null ? LyingSteps : StepsPerSecond) && _revivals++ < allowed)
            Signals.Find<Signal_Combat__RespawnTeam>()?.Invoke(true);
    }
}
