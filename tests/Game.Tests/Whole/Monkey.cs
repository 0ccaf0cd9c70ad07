using Kazro.Server;
using Seen = Kazro.Desktop.ScreenSearch.Seen;

namespace Kazro.Game.Tests;

/// <summary>Presses whatever can be pressed, what it has pressed least by preference, and hardly ever waits.</summary>
sealed class Monkey(RealGame game, Random random, MonkeyTally tally)
{
    const int PressesACut = 300, PressesABlow = 10;

    static readonly Key[] Keys = [Key.W, Key.W, Key.A, Key.S, Key.D, Key.J, Key.J, Key.E, Key.E, Key.Q, Key.R, Key.C, Key.F,
        Key.D1, Key.D2, Key.Space, Key.LeftShift, Key.Enter, Key.Enter, Key.Tab, Key.Up, Key.Down,
        Key.Left, Key.Right, Key.Backspace,];

    static readonly string[] Words = ["1", "0", "99999999999", "-1", "ア", "Aoi", "こんにちは", " ", "[FF0000]{0}|", "1.5"];

    /// <summary>What a player presses who wants to get back to the city.</summary>
    static readonly string[] WaysOut = ["GiveUp", "Quit", "GoOn", "Leave", "Skip", "Yes", "Enter", "Agree", "Register", "Home",
        "Close", "Back", "Pause", "Anywhere"];

    readonly Queue<string> _last = [];

    /// <summary>What it did last.</summary>
    public string Trail => string.Join(", ", _last);

    public bool IsHome => game.Worlds is { CurrentWorldType: WorldType.City } && !game.Worlds.IsLoadingWorld()
        && ScreenSearch.Find("Menu") is [{ Reachable: true }, ..];

    /// <summary>Before there are screens, the boot asks.</summary>
    bool IsAskedToEnd =>
        (!SceneSingleton<UIMgr>.Valid() || game.IsOpen(Name_UI.UI_PopConfirm))
        && game.Shows(Localization.Get(Name_FloatText.Quit));

    /// <summary>Stands in the city, and the keys move him.</summary>
    public bool CanWalk() => Array.Exists([Key.W, Key.S, Key.A, Key.D], key =>
    {
        Character? hero = game.Master.BuddySubSystem.Main?.BindChar;
        Vector3? before = hero?.Position;
        game.PressAtOnce(key, 0.1);
        return hero.OrNull()?.Position != before;
    });

    public void Press()
    {
        if (random.Next(PressesACut) == 0) CutALine();
        if (random.Next(PressesABlow) == 0) StrikeDown();
        switch (random.Next(100))
        {
            case < 95 when IsAskedToEnd:
            case < 4: Press(Key.Escape); break;
            case < 18: Press(Keys[random.Next(Keys.Length)]); break;
            case < 21: Drag(); break;
            case < 60 when Interface.IsTyping: Type(Words[random.Next(Words.Length)]); break;
            default: TouchSomething(); break;
        }
        // Now and then twice in a row, or amid what is still moving.
        game.Frames(random.Next(8) switch { 0 => 0, 1 or 2 => 2, 7 => 20, _ => 8 });
    }

    /// <summary>One try to get nearer to the city.</summary>
    public void Retreat()
    {
        List<Seen> ways = ScreenSearch.Reachable().FindAll(static seen => WaysOut.Any(seen.Name.Contains));
        if (IsAskedToEnd) Press(Key.Escape);
        // The prologue can't be left: the way to the city leads through it.
        else if (game.Worlds is { CurrentWorldType: WorldType.Level } && Levels.Run is null && ways.Count == 0)
            game.PlayThePrologue(random.Next());
        else if (ways.Count > 0 && random.Next(3) > 0) Touch(ways[random.Next(ways.Count)]);
        else if (random.Next(3) > 0) Press(Key.Escape);
        else Press();
        game.Frames(15);
    }

    void TouchSomething()
    {
        List<Seen> all = ScreenSearch.Reachable();
        if (all.Count > 0) Touch(all.MinBy(seen => (tally.TouchesOf(seen.Path) + 0.3) * random.NextDouble())!);
    }

    /// <summary>
    /// By itself it would hardly ever see a battle end. Not where others compute the same battle, nor a boss whose health the
    /// server keeps.
    /// </summary>
    void StrikeDown()
    {
        if (game.Worlds?.IsLoadingWorld() != false || Levels.Run is not { IsRecordStopped: false }) return;
        if (DCombatFramePlayer.InLockstep || DCombatFramePlayer.Current is not { Played: true, Paused: false }) return;
        bool wins = BossPlayManager.OfLevel is null && random.Next(2) == 0;
        Note(wins ? "foes fall" : "own fall");
        if (wins) Modes.Foes().ForEach(Modes.Slay);
        else if (Singleton<DCombatManager>.Get().GetManualCombater() is { Alive: true } own) Modes.Slay(own);
    }

    void CutALine()
    {
        if (!Singleton<GameOnlineManager>.Valid() || !Singleton<GameOnlineManager>.Get().IsSocketConnected(SocketType.Gate))
            return;
        int player = game.Master.UserID;
        bool battle = random.Next(2) == 0;
        Note(battle ? "battle cut" : "gate cut");
        game.Server.Run(world => (battle ? world.Battles : (SocketServer)world.Gate).Cut(player));
    }

    public void Touch(Seen seen)
    {
        NotePress(seen.Name, seen.Path);
        game.Touch(game.MiddleOf(seen));
    }

    void Press(Key key)
    {
        NotePress($"key {key}");
        game.PressAtOnce(key, key is Key.W or Key.A or Key.S or Key.D ? 0.5 : 0);
    }

    void Type(string word)
    {
        NotePress(word);
        game.Type(word);
    }

    void Drag()
    {
        const int Steps = 4;
        Vector2 from = Anywhere(), to = Anywhere();
        NotePress("drag");
        for (int step = 0; step <= Steps; step++)
        {
            Input.PostTouch(Input.LeftButton, step switch
            {
                0 => TouchPhase.Began,
                Steps => TouchPhase.Ended,
                _ => TouchPhase.Moved,
            }, Vector2.Lerp(from, to, (float)step / Steps));
            game.Frames();
        }
    }

    Vector2 Anywhere() => new Vector2(random.NextSingle(), random.NextSingle()) * game.Platform.Size;

    void NotePress(string what, string? path = null)
    {
        Note(what);
        WorldType world = game.Worlds?.CurrentWorldType ?? WorldType.None;
        tally.Count(world != WorldType.City && LevelSwitchMgr.GetLevelContext() is { } run ? $"{run.LevelId}" : $"{world}", path);
    }

    void Note(string what)
    {
        const int Kept = 12;
        _last.Enqueue(what);
        if (_last.Count > Kept) _last.Dequeue();
    }
}
