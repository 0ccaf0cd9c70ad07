namespace Kazro.Desktop;

/// <summary>
/// For tests and roads with a seasoned account: presses what lies between the start and the city, and lets its waits fly by.
/// </summary>
sealed class Arrival : Component
{
    const double SecondsPerFrame = 0.2;
    /// <summary>The day's sign-in and the announcements open by themselves within this time.</summary>
    const float SecondsOfPopUps = 3;
    const int MostPopUps = 5;

    static readonly string[] PopUps = [Name_UI.UI_Announce, Name_UI.UI_TaskEveryDay];

    double _quiet;
    int _closed;

    /// <summary>The player stands in the city, with nothing open.</summary>
    public static bool IsOver => Objects.FindFirst<Arrival>() is null;

    /// <summary>The server owes an answer, and gets real time for it.</summary>
    public static bool Waits =>
        WebRequest.IsUnderWay || Singleton<GameOnlineManager>.Valid() && Singleton<GameOnlineManager>.Get().AwaitsAnswer;

    public static void Begin()
    {
        SceneObject place = new(nameof(Arrival));
        Scenes.KeepThroughLoads(place);
        place.AddComponent<Arrival>();
    }

    static T? Open<T>(string name) where T : UIBase =>
        UIMgr.GetUI<T>(name) is { InAnimation: false } screen ? screen : null;

    protected override void Update()
    {
        if (Waits || !Rehearsal.IsOver) return;
        GameLoop.Platform.Advance(SecondsPerFrame);
        if (Objects.FindFirst<BootMgr>() is { skipButton.Active: true } boot) boot.CB_skipVideo();
        Open<UI_Agreement>(Name_UI.UI_Agreement)?.CB_Agree();
        Open<UI_Notice>(Name_UI.UI_Notice)?.CB_Close();
        Open<UI_ChooseServer>(Name_UI.UI_ChooseServer)?.CB_enter();
        if (Open<UI_City>(Name_UI.UI_City) is null || SceneSingleton<WorldSceneMgr>.Get()!.IsLoadingWorld()) return;
        // Whether he goes back into a battle that still runs is for the player to say.
        if (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_PopConfirm) && Singleton<MultiGroupPlayManager>.Get().InTeam)
            _quiet = float.MaxValue;
        else if (WaitNetShowMgr.BlocksInput || UIMgr.CloseTopUI() && _closed++ < MostPopUps) _quiet = 0;
        // by frames: one long one is no quiet
        else _quiet = PopUps.Any(UIMgr.IsUIOpenedOrPrepareOpen) ? 0 : _quiet + SecondsPerFrame;
        if (_quiet > SecondsOfPopUps) Objects.Destroy(Object);
    }
}
