using System.Diagnostics;
using Kazro.Server;

namespace Kazro.Game.Tests;

/// <summary>
/// The whole game without a window: its own content, its own server, and a hand that presses what a player can reach. Time flies,
/// for client and server alike, but stands nearly still while the server owes an answer.
/// </summary>
public sealed class RealGame : IDisposable
{
    /// <summary>A Wednesday, far from the turn of the day.</summary>
    public static readonly DateTime Beginning = new(2027, 1, 6, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Built with the program, with the same settings as these tests.</summary>
    public static readonly string Content = Path.Combine(Checkout.Root, "artifacts", "bin", "Desktop",
        Path.GetFileName(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory)), "content");

    public static readonly string Program =
        Path.Combine(Path.GetDirectoryName(Content)!, "Kazro.Desktop" + (OperatingSystem.IsWindows() ? ".exe" : ""));

    const double Step = 1.0 / 30, Crawl = 0.0001, UsualSeconds = 60;

    /// <summary>A busy machine lets the server's threads wait.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    readonly string? _account;
    readonly bool _prologue;
    readonly Func<ServerOptions, ServerOptions> _adjust;
    readonly List<string> _log = [];

    /// <param name="account">A seasoned account, which stands in the city afterwards; with none the game is at its first
    /// frame.</param>
    /// <param name="host">The directory address of another game's server, to play there.</param>
    /// <param name="prologue">A new account fights the prologue first, as it does for players.</param>
    /// <param name="server">Changes how its server is started.</param>
    public RealGame(string? account, bool prologue = false, string? host = null,
        Func<ServerOptions, ServerOptions>? server = null)
    {
        (_account, _prologue, _adjust) = (account, prologue, server ?? (static options => options));
        string data = Directory.CreateDirectory(Path.Combine(Folder, "client")).FullName;
        Platform = new HeadlessPlatform { Files = new Folders(data, data, Content), Utc = Beginning };
        GameLoop.Start(Platform);
        Log.Written += Note;
        ScreenSearch.CountTouches();
        try
        {
            if (host is null) StartServer();
            host ??= Server.DirectoryAddress;
            EnvInfo.Local = () => new EnvInfo { dirDomain = host, cdnDomain = host + LocalServer.ContentPath };
            Scenes.Load("Start");
            if (account is not null) Arrive();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("kazro-game-").FullName;
    public HeadlessPlatform Platform { get; }
    public LocalServer Server { get; private set; } = null!;
    public MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    /// <summary>None until the game has begun.</summary>
    public WorldSceneMgr Worlds => SceneSingleton<WorldSceneMgr>.Get()!;

    /// <summary>
    /// Frames take as long as they say, for what keeps the wall's time: other processes, and the rooms of bosses.
    /// </summary>
    public bool KeepsPace { get; set; }

    /// <summary>While this holds, the game's time goes on although the server owes an answer.</summary>
    public Func<bool> TimePasses { get; init; } = static () => false;

    /// <summary>A battle with others has run all that the server has sent.</summary>
    static bool AwaitsFrame =>
        BossPlayManager.OfLevel is { AwaitsWord: true }
        || DCombatFramePlayer.Current is { ServerFrameReceived: > 0 } loop && loop.ServerFrame == loop.ServerFrameReceived
            && Singleton<GameOnlineManager>.Get().IsSocketConnected(SocketType.Battle);

    public void Dispose()
    {
        GameStatics.Reset();
        Log.Written -= Note;
        Server?.Stop();
        Directory.Delete(Folder, true);
    }

    /// <summary>After <c>Server.Stop()</c> it comes back where it was, with what it has saved.</summary>
    public void StartServer() => Server = LocalServer.Start(_adjust(new ServerOptions
    {
        DataFolder = Path.Combine(Folder, "server"),
        ContentFolder = Content,
        Port = Server is null ? 0 : new Uri(Server.DirectoryAddress).Port,
        Account = _account,
        StartPartner = ticket => new PartnerProcess(Program, Folder, ticket, Log.Information),
        Prologue = _prologue,
        Clock = new GameClock(Platform),
        Log = Log.Information,
        LogError = Log.Warning,
    }));

    /// <summary>Restarts the game and signs in again: what it shows then is what the server has.</summary>
    public void SignInAgain()
    {
        Restart();
        Arrive();
    }

    /// <summary>The game begins anew, at the boot screen.</summary>
    public void Restart()
    {
        SceneSingleton<KZMain>.Get()!.Restart();
        Frames(3);
    }

    /// <summary>Signs in, and stands in the city afterwards.</summary>
    public void Arrive()
    {
        Arrival.Begin();
        Until(() => Arrival.IsOver, "the city", seconds: 600);
    }

    /// <summary>Moves the calendar of client and server; no frame's time passes.</summary>
    public void Days(double days) => Platform.Utc += TimeSpan.FromDays(days);

    public void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
        {
            bool waits = (Arrival.Waits || AwaitsFrame) && !KeepsPace && !TimePasses();
            if (waits || KeepsPace) Thread.Sleep(waits ? 1 : (int)(Step * 1000));
            Platform.SecondsPerFrame = waits ? Crawl : Step;
            GameLoop.RunFrame();
        }
    }

    public void Seconds(double seconds)
    {
        double end = Platform.Seconds + seconds;
        Until(() => Platform.Seconds >= end, $"{seconds} s later", seconds + 1);
    }

    /// <summary>Runs frames until it holds; fails after so many of the game's seconds.</summary>
    public void Until(Func<bool> condition,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "",
        double seconds = UsualSeconds)
    {
        // What comes over a socket is owed by nobody: when the game's time is up, other threads still get some of the wall's.
        const int Grace = 20_000;
        double end = Platform.Seconds + seconds;
        int graced = 0;
        for (long moved = Stopwatch.GetTimestamp(); !condition(); Frames())
        {
            if (!Arrival.Waits) moved = Stopwatch.GetTimestamp();
            if (Platform.Seconds > end) Thread.Sleep(1);
            if (Platform.Seconds > end && ++graced > Grace || Stopwatch.GetElapsedTime(moved) > Patience)
                Assert.Fail(Explain(what));
        }
    }

    /// <summary>Until answers have come, worlds are loaded and screens have arrived.</summary>
    public void Settle()
    {
        int calm = 0;
        Until(() => (calm = Gallery.IsCalm() ? calm + 1 : 0) > 3, "calm");
    }

    public bool IsOpen(string screen) => UIMgr.IsUIOpenedOrPrepareOpen(screen);

    public UIBase UntilScreen(string name) => UntilScreen<UIBase>(name);

    /// <summary>The screen, when it has arrived and got its answers.</summary>
    public T UntilScreen<T>(string name) where T : UIBase
    {
        Until(() => UIMgr.GetUI<T>(name) is { InAnimation: false } && !Arrival.Waits && !WaitNetShowMgr.BlocksInput,
            name);
        return UIMgr.GetUI<T>(name)!;
    }

    public void UntilNoScreen(string name) => Until(() => !IsOpen(name), name + " closed");

    public void UntilWorld(WorldType type) =>
        Until(() => Worlds is { } worlds && worlds.CurrentWorldType == type && !worlds.IsLoadingWorld(), $"{type}");

    /// <summary>Something of that name, or with that text, is on the screen.</summary>
    public bool Shows(string nameOrText) => ScreenSearch.Find(nameOrText).Count > 0;

    /// <summary>What the object of that name says.</summary>
    public string Text(string name) =>
        ScreenSearch.Find(name) is [var seen, ..] ? seen.Text : throw new Xunit.Sdk.XunitException(Explain(name));

    /// <summary>
    /// Presses what has that name, or whose path ends so, once it is within reach and at rest; again if something came in the
    /// way.
    /// </summary>
    public void Click(string name)
    {
        const int MostClicks = 4;
        for (int tries = 0; tries < MostClicks; tries++)
        {
            Vector2 place = PlaceOf(name);
            Hold(place);
            UntilFree(name);
            LetGo(place);
            if (ScreenSearch.Touches.Path is not null || !Shows(name)) return;
        }
    }

    /// <summary>
    /// The game may just have asked the server for something itself, or shown something: then keys and buttons do nothing.
    /// </summary>
    public void UntilFree(string toPress) =>
        Until(static () => !Interface.IsDeaf && !WaitNetShowMgr.BlocksInput
            && (!WaitNetShowMgr.IsWaiting || Singleton<GameOnlineManager>.Get().Asks), $"a moment in which {toPress} counts");

    Vector2 PlaceOf(string name)
    {
        const float Trembling = 2;
        Vector2 place = default;
        Until(() =>
        {
            if (ScreenSearch.Find(name) is not [{ Reachable: true } seen, ..]) return false;
            Vector2 before = place;
            place = MiddleOf(seen);
            return Vector2.Distance(before, place) < Trembling && !Arrival.Waits;
        }, name + " within reach");
        return place;
    }

    /// <summary>Where a touch lands on it, in pixels from the bottom left.</summary>
    internal Vector2 MiddleOf(ScreenSearch.Seen seen) =>
        new(seen.X + seen.Width / 2, Platform.Size.Y - seen.Y - seen.Height / 2);

    /// <summary>Pixels from the bottom left.</summary>
    public void Touch(Vector2 place)
    {
        Hold(place);
        LetGo(place);
    }

    void Hold(Vector2 place)
    {
        Input.PostMouse(place);
        Input.PostTouch(Input.LeftButton, TouchPhase.Began, place);
        Frames();
    }

    void LetGo(Vector2 place)
    {
        Input.PostTouch(Input.LeftButton, TouchPhase.Ended, place);
        Frames(2);
    }

    public void Press(Key key, double seconds = 0)
    {
        UntilFree($"{key}");
        PressAtOnce(key, seconds);
    }

    /// <summary>Again and again. What appears by itself gets no press that was meant for something before it.</summary>
    public void PressUntil(Key key, Func<bool> done, string what = "") => Until(() =>
    {
        UntilFree($"{key}");
        if (!done()) Press(key, 0.2);
        return done();
    }, $"pressing {key} {what}", seconds: 300);

    public void PressAtOnce(Key key, double seconds = 0)
    {
        Input.PostKey(key, true);
        Frames();
        Seconds(seconds);
        Input.PostKey(key, false);
        Frames();
    }

    public void Press(Pad pad, PadButton button)
    {
        pad.Post(button, true);
        Frames(3);
        pad.Post(button, false);
        Frames(3);
    }

    public void Type(string text)
    {
        Input.PostText(text);
        Frames();
    }

    /// <summary>Shows a sample of the gallery.</summary>
    public void Sample(string name)
    {
        Gallery.Show(name);
        Until(() => !Gallery.IsBusy, "sample " + name);
    }

    public string Explain(string what) =>
        $"{what}: it never came to that.\nopen: {string.Join(", ", UIMgr.GetUIOpenedOrPrepareOpen())}\n"
            + $"within reach: {string.Join(", ", ScreenSearch.Reachable().Select(seen => seen.Name))}\nlog:\n{LastLogged(12)}";

    public string LastLogged(int lines)
    {
        lock (_log) return string.Join('\n', _log.TakeLast(lines));
    }

    void Note(LogLevel level, string text)
    {
        lock (_log) _log.Add(text);
    }

    /// <summary>The server keeps the game's time.</summary>
    sealed class GameClock(HeadlessPlatform platform) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => platform.Utc;
        public override TimeZoneInfo LocalTimeZone => platform.Zone;
    }
}
