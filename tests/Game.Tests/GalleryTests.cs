using System.Reflection;

namespace Kazro.Game.Tests;

public sealed class GalleryTests
{
    const double LongestMotion = 5;

    /// <summary>The buttons that close a screen. One without any of them closes at a click beside it.</summary>
    static readonly string[] WaysOut =
        ["Close", "Back", "Cancel", "No", "Ok", "Yes", "Continue", "Confirm", "Read", "Agree", "Button"];
    /// <summary>They end with the run or the sign-in that they are part of.</summary>
    static readonly string[] EndByThemselves = ["UI_Activity_Survival_result", "UI_GroupRisk_buff", "UI_GroupRisk_dungeonEnd",
        "UI_GroupRisk_levelEnd", "UI_QuorantLogin", "UI_SdkBlur", "UI_StandalonePK"];

    [Fact]
    public void Every_name_has_a_screen_and_every_screen_a_sample()
    {
        using RealGame game = new("newcomer");
        IEnumerable<string> screens = Directory.GetFiles(Path.Combine(Checkout.Root, "content", "layouts"), "UI*.xml",
            SearchOption.AllDirectories).Select(file => Path.GetFileNameWithoutExtension(file))
            .Where(name => Assets.Load<SceneObject>("Prefab/UI/" + name)!.GetComponent<UIBase>() is not null);
        Assert.Empty(screens.Except(Gallery.Names).Order().ToArray() is { Length: > 0 } left ? string.Join(' ', left) : "");
        Assert.Empty(typeof(Name_UI).GetFields().Select(field => field.Name).Except(screens));
    }

    /// <summary>Many in one game, as a player meets them. KAZRO_SAMPLES=UI_Guild takes only those whose names begin so.</summary>
    [Fact]
    public void Every_sample_opens_runs_closes_and_leaves_nothing_behind()
    {
        List<string> faults = [];
        Queue<string> names =
            new(Gallery.Names.Where(name => name.StartsWith(Environment.GetEnvironmentVariable("KAZRO_SAMPLES") ?? "UI")));
        while (names.Count > 0) VisitWhileStaminaLasts(names, faults);
        if (faults.Count > 0) Assert.Fail(string.Join('\n', faults.Distinct()));
    }

    [Fact]
    public void The_core_shown_before_its_breakthrough_can_be_broken_through()
    {
        using RealGame game = new("veteran");
        game.Sample(Name_UI.UI_Character_equipCore_break);
        game.Click("Confirm");
        game.UntilScreen(Name_UI.UI_Character_equipCore_break_result);
    }

    static void VisitWhileStaminaLasts(Queue<string> names, List<string> faults)
    {
        const int ForThreeLevels = 60;
        using RealGame game = new("veteran");
        while (GLMisc.GetMyItemNumber(GlobalConfig.ITEM_CSV_ID_STAMINIA) >= ForThreeLevels && names.TryDequeue(out string? name))
        {
            // The first time fills pools and makes managers, which stay.
            Dictionary<string, int> first = Visit(game, name, faults), second = Visit(game, name, faults);
            string[] grown = [.. second.Keys.Where(key => second[key] > first.GetValueOrDefault(key))];
            // What comes and goes in the city doesn't grow twice.
            Dictionary<string, int> third = grown.Length > 0 ? Visit(game, name, faults) : [];
            faults.AddRange(grown.Where(key => third.GetValueOrDefault(key) > second[key])
                .Select(key => $"{name} leaves behind: {key}"));
            faults.AddRange(Errors.Take().Select(error => $"{name}: {error}"));
        }
    }

    /// <summary>Opens the sample and closes it again; counts what there is afterwards.</summary>
    static Dictionary<string, int> Visit(RealGame game, string name, List<string> faults)
    {
        HashSet<string> commands = [];
        bool wasOpened = false;
        void Note(string command, object?[] arguments)
        {
            commands.Add(command);
            wasOpened |= command == nameof(UICmd_OpenUI) && IsSampleOf(name, (string)arguments[0]!);
        }
        UIMgr.CommandSent += Note;
        game.Sample(name);
        UIMgr.CommandSent -= Note;
        if (!wasOpened && !UIMgr.GetUIOpenedOrPrepareOpen().Exists(screen => IsSampleOf(name, screen)))
            faults.Add($"{name} doesn't open its screen");
        faults.AddRange(commands.Where(IsForNobody).Select(command => $"{name}: no screen takes {command}"));
        game.Seconds(1);
        if (game.Worlds.CurrentWorldType == WorldType.City) CloseByHand(game, name, faults);
        // The back key, where it may close a screen; those that something waits for are closed as that would.
        if (game.Worlds.CurrentWorldType == WorldType.City) UIMgr.CloseTopUI();
        Gallery.Clear();
        game.Until(() => !Gallery.IsBusy, name + " cleared away");
        // Something may still fade or slide away.
        for (double end = game.Platform.Seconds + LongestMotion; !IsMenuFree() && game.Platform.Seconds < end;) game.Frames();
        if (!IsMenuFree())
            faults.Add($"{name} leaves the city's menu out of reach, with {string.Join(' ', UIMgr.GetUIOpenedOrPrepareOpen())}");
        return Count();
    }

    /// <summary>The screen that it is named after is open, and neither that nor one over it takes it.</summary>
    static bool IsForNobody(string command)
    {
        string screen = command.Split("__")[0].Replace("UICmd_", "");
        return UIMgr.GetUI<UIBase>(screen) != null
            && !Objects.FindAll<UIBase>().Exists(open => open.GetDelegateFunc(command) is not null);
    }

    /// <summary>What takes the controls away must have a way back that a mouse finds.</summary>
    static void CloseByHand(RealGame game, string name, List<string> faults)
    {
        const int MostClicks = 3;
        if (EndByThemselves.Contains(name)) return;
        if (UIMgr.GetUI<UIBase>(name) is not { Back: BackStep.Close, HideJoyStick: true, IsNotice: false }) return;
        for (int clicks = 0; clicks < MostClicks && UIMgr.GetUI<UIBase>(name) != null; clicks++)
        {
            if (Array.Find(WaysOut, static way => ScreenSearch.Find(way) is [{ Reachable: true }, ..]) is { } way)
                game.Click(way);
            else game.Touch(Vector2.One);
            game.Seconds(1);
        }
        if (UIMgr.GetUI<UIBase>(name) != null) faults.Add($"{name} can't be closed by hand");
    }

    static bool IsMenuFree() => ScreenSearch.Find("Menu") is [{ Reachable: true }, ..];

    static bool IsSampleOf(string sample, string screen) =>
        sample == screen || sample.StartsWith(screen + "__", StringComparison.Ordinal);

    /// <summary>Listeners by their signal, and objects of the interface by their class.</summary>
    internal static Dictionary<string, int> Count()
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.NonPublic;
        // The citizens' names come and go as they walk.
        Dictionary<string, int> counts = Objects.FindAll<Component>()
            .Where(one => one is (UIBase or UIComponentBase or Camera) and not UIComponent_playerName)
            .CountBy(one => one.GetType().Name).ToDictionary();
        foreach ((Type type, object signal) in (Dictionary<Type, object>)typeof(SignalManager).GetField("_signalMap",
            Own)!.GetValue(Signals)!)
        {
            counts["listeners of " + type.Name] =
                (signal.GetType().GetProperty("Func")!.GetValue(signal) as Delegate)?.GetInvocationList().Length ?? 0;
        }
        return counts;
    }
}
