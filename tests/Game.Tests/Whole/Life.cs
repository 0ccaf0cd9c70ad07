using System.Runtime.CompilerServices;

namespace Kazro.Game.Tests;

/// <summary>A patient player. He may read the game's data to know what he wants, but acts by clicks and keys alone.</summary>
sealed partial class Life(RealGame game, Action<string> diary)
{
    /// <summary>Seconds between two presses: numbers have counted up, and a further press counts.</summary>
    const double Leisure = 0.6;

    /// <summary>What lies between the start and the game.</summary>
    static readonly string[] WayIn = ["Yes", "Skip", "Agree", "Close", "Enter"];

    int _signedInOn;

    /// <summary>He touches nothing but the switches that run and fight for him: real hands walk and strike.</summary>
    public bool ByKeys { get; set; }

    public int Day { get; private set; } = 1;
    public double Minutes => game.Platform.Seconds / 60;

    static DataHub Tables => Singleton<DataHub>.Get();

    bool IsInCity => game.Worlds is { CurrentWorldType: WorldType.City } worlds && !worlds.IsLoadingWorld();

    /// <summary>He comes back the next day.</summary>
    void Sleep()
    {
        GoHome();
        game.Days(1);
        Day++;
        game.Restart();
        DoUntil(() => IsInCity, WayIn);
        Note("a new day");
    }

    void Note(string what) => diary($"day {Day}, minute {Minutes,3:F0}: {what}");

    static bool Reaches(string name) => ScreenSearch.Find(name) is [{ Reachable: true }, ..];

    /// <summary>Waits, and meanwhile deals with what comes by itself.</summary>
    void Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "", double seconds = 120,
        Action? meanwhile = null) =>
        game.Until(() =>
        {
            if (done()) return true;
            if (!Attend()) meanwhile?.Invoke();
            game.Frames(2);
            return false;
        }, what, seconds);

    bool Attend()
    {
        if (game.IsTold()) game.Press(Key.Enter, 0.2);
        else if (game.IsOpen(Name_UI.UI_TaskEveryDay) && _signedInOn < Day && Reaches("SignIn"))
        {
            _signedInOn = Day;
            TryPress("SignIn");
        }
        else if (game.IsOpen(Name_UI.UI_TaskEveryDay) || game.IsOpen(Name_UI.UI_Announce)) GoBack();
        else return false;
        return true;
    }

    /// <summary>Presses one after the other.</summary>
    void Do(params string[] names)
    {
        foreach (string name in names)
            Until(() => TryPress(name), name + " within reach");
    }

    /// <summary>Presses the first of them that is within reach, again and again.</summary>
    void DoUntil(Func<bool> done, string[] names, double seconds = 120) =>
        Until(done, $"the end of pressing {string.Join(", ", names)}", seconds, () => Array.Exists(names, TryPress));

    /// <summary>Whether it was there, at rest, and has taken the touch.</summary>
    bool TryPress(string name)
    {
        const float Trembling = 2;
        if (Arrival.Waits || ScreenSearch.Find(name) is not [{ Reachable: true } before, ..]) return false;
        game.Frames(2);
        if (ScreenSearch.Find(name) is not [{ Reachable: true } seen, ..]) return false;
        if (Math.Abs(seen.X - before.X) + Math.Abs(seen.Y - before.Y) > Trembling) return false;
        if (ByKeys && name is not ("Auto" or "Assist"))
        {
            if (name == "Menu") game.Press(Key.Tab);
            else if (name == "GoOn") game.Press(Key.Enter);  // any key does
            else if (!game.PressFramed(name)) return false;
            game.Seconds(Leisure);
            return true;
        }
        game.Touch(game.MiddleOf(seen));
        bool isTaken = ScreenSearch.Touches.Path is not null || !game.Shows(name);
        game.Seconds(Leisure);
        return isTaken;
    }

    void GoBack()
    {
        game.Press(Key.Escape);
        game.Seconds(Leisure);
    }

    /// <summary>Closes all, until he stands in the street.</summary>
    void GoHome() => Until(() => IsInCity && Gallery.IsCalm() && Reaches("Menu"), "the street", meanwhile: () =>
    {
        if (IsInCity && Gallery.IsCalm() && !TryPress("CloseMenu")) GoBack();
    });

    /// <summary>An entry of the city's menu, and then these.</summary>
    void Visit(params string[] names)
    {
        GoHome();
        Until(() => TryPress(names[0]), names[0] + " in the menu", meanwhile: () => TryPress("Menu"));
        Do(names[1..]);
    }
}
