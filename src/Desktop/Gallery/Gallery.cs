using System.Reflection;

namespace Kazro.Desktop;

/// <summary>
/// Shows any screen with plausible content, in the running game of a seasoned account. A sample is a public static method of a
/// class whose name ends in "Samples", named as its screen, or "UI_Guild__members" for another sight of it. One that takes time
/// is a task.
/// </summary>
static class Gallery
{
    static readonly SortedDictionary<string, MethodInfo> Samples = new(typeof(Gallery).Assembly.GetTypes()
        .Where(static type => type.Name.EndsWith(nameof(Samples), StringComparison.Ordinal))
        .SelectMany(static type => type.GetMethods(BindingFlags.Public | BindingFlags.Static))
        .Where(static method => method.Name.StartsWith("UI", StringComparison.Ordinal) && method.GetParameters().Length == 0)
        .ToDictionary(static method => method.Name), StringComparer.Ordinal);

    static TaskHandle? _task;
    /// <summary>The screens that the city has by itself.</summary>
    static List<string>? _ofCity;
    static bool _isForPicture, _isCityHidden;

    public static IEnumerable<string> Names => Samples.Keys;

    /// <summary>A sample is still being set up, or cleared away.</summary>
    public static bool IsBusy => _task is { IsDone: false };

    static WorldSceneMgr Worlds => SceneSingleton<WorldSceneMgr>.Get()!;

    /// <summary>Clears away what was shown before, then shows the sample.</summary>
    public static void Show(string name, bool forPicture = false)
    {
        _isForPicture = forPicture;
        Run(Showing(Samples.GetValueOrDefault(name) ?? throw new ArgumentException($"There is no sample {name}.")));
    }

    /// <summary>Back to the city, with nothing open that wasn't before the first sample.</summary>
    public static void Clear() => Run(Clearing());

    /// <summary>Gives up what is being set up.</summary>
    public static void Stop() => GameMain.StopTask(_task);

    public static void Open(string screen) => UIMgr.CmdUI<UICmd_OpenUI>.Send(screen);

    /// <summary>Opens a screen that never meets the city's own in the game: they are left out of its picture.</summary>
    public static void OpenAlone(string screen)
    {
        _isCityHidden = _isForPicture;
        if (_isCityHidden)
        {
            UIMgr.HideNowShownUI("");
            UIMgr.SetJoyStick(false);
        }
        Open(screen);
    }

    /// <summary>For samples: until the server has answered, worlds are loaded and screens have arrived.</summary>
    public static IEnumerator Settle()
    {
        const int CalmFrames = 3;
        for (int calm = 0; calm < CalmFrames; calm = IsCalm() ? calm + 1 : 0) yield return null;
    }

    public static bool IsCalm() => !Arrival.Waits && !WaitNetShowMgr.BlocksInput && !Worlds.IsLoadingWorld()
        && Objects.FindAll<UIBase>().TrueForAll(static screen => screen is { IsVisible: true, InAnimation: false });

    /// <summary>For samples: some of each of these items.</summary>
    public static List<ProtoData_Item> Items(params int[] ids) =>
        [.. ids.Select(static (id, i) => new ProtoData_Item(id, id < 30 ? 120 * (i + 1) : i + 1, 1, 1, 0, 0, 0, 0, 0))];

    static void Run(IEnumerator task)
    {
        GameMain.StopTask(_task);
        _task = GameMain.RunTask(task);
    }

    static IEnumerator Showing(MethodInfo sample)
    {
        yield return GameMain.RunTask(Clearing());
        if (sample.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null) is IEnumerator steps)
            yield return GameMain.RunTask(steps);
        yield return GameMain.RunTask(Settle());
    }

    static IEnumerator Clearing()
    {
        yield return GameMain.RunTask(Settle());
        _ofCity ??= UIMgr.GetUIOpenedOrPrepareOpen();
        if (_isCityHidden)
        {
            _isCityHidden = false;
            UIMgr.RecoverNowShownUI();
            UIMgr.SetJoyStick(true);
        }
        if (Worlds.CurrentWorldType != WorldType.City)
        {
            LevelSwitchMgr.QuitLevel(true);
            GLMisc.LoadPlayerCity(out int city);
            Worlds.LoadWorld(city);
            yield return Wait.Until(static () => UIMgr.GetUI<UI_City>(Name_UI.UI_City) != null && IsCalm());
        }
        foreach (string screen in UIMgr.GetUIOpenedOrPrepareOpen().Except(_ofCity).Reverse())
            UIMgr.CmdUI<UICmd_CloseUI>.Send(screen);
        yield return GameMain.RunTask(Settle());
    }
}
