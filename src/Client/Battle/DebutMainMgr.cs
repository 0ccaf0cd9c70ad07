namespace Kazro.Client.Battle;

/// <summary>
/// The first minutes of a new account: a scene in which the player says who he is, a scene by the nature chosen while the
/// login goes on, and then the world with its character.
/// </summary>
public sealed class DebutMainMgr : Component
{
    public enum EnumScenarioName { Intro, Choose1, Choose2, Choose3, END }

    const float _TIME_CHOOSE_DONE_SCENARIO = 5;
    const int MaleBuddy = 1, FemaleBuddy = 2;

    static readonly string[] _SCENARIO_PREFAB_NAME = ["Scene/perfeb/club_a", "Scene/perfeb/club_b", "Scene/perfeb/club_b1", "Scene/perfeb/club_b2"];

    public Transform uiTrans_scenarioAddNode;

    bool _chooseDoneScenarioOver, _loginProtoOver;
    double _chooseDoneScenarioStartTime;
    int _vocation;

    static SignalManager Signals => Singleton<SignalManager>.Get();
    static WorldSceneMgr Worlds => SceneSingleton<WorldSceneMgr>.Get();
    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    protected override void OnCreated()
    {
        Signals.Subscribe<Signal_World__LoadEnd>(Callback_WorldLoadEnd);
        Signals.Subscribe<Signal_Register__Start>(Callback_OnClickRegiser);
        Singleton<GameOnlineManager>.Get().RetryHttpRequest = true;
    }

    protected override void OnDestroyed()
    {
        Signals.Unsubscribe<Signal_World__LoadEnd>(Callback_WorldLoadEnd);
        Signals.Unsubscribe<Signal_Register__Start>(Callback_OnClickRegiser);
    }

    /// <summary>Shows one scenario in place of the one before.</summary>
    public void LoadScenario(EnumScenarioName scenario)
    {
        Misc.ClearAllChildren(uiTrans_scenarioAddNode, true);
        if (scenario != EnumScenarioName.END && Assets.Load<SceneObject>(_SCENARIO_PREFAB_NAME[(int)scenario]) is { } template) Objects.Copy(template, uiTrans_scenarioAddNode);
    }

    void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        Signals.Find<Signal_World__ModeChangeRequest>()?.Invoke(WorldMode.WorldA, WorldChangeMode.Mode1, true);
        Worlds.ToggleMainCamera(false, this);
        UIMgr.SetJoyStick(false);
        LoadScenario(EnumScenarioName.Intro);
    }

    void Callback_OnClickRegiser(string userName, int sex, int vocation, string code) =>
        ServerRequest.Send<Proto_Buddy_selectMainBuddy>(Proto_Buddy_selectMainBuddy.GetUrl(), _ =>
        {
            _vocation = vocation;
            Master.Name = userName;
            Signals.Find<Signal_Login__createPlayer>()?.Invoke(Master.UserID, userName);
            StartSuccessProcess();
        }, sex != 0 ? FemaleBuddy : MaleBuddy, userName, code, vocation, sex);

    void StartSuccessProcess()
    {
        LoadScenario(_vocation switch { 0 => EnumScenarioName.Choose1, 1 => EnumScenarioName.Choose2, _ => EnumScenarioName.Choose3 });
        _chooseDoneScenarioStartTime = Clock.GameTime;
        LoginProcess.Continue(EndLogin);
    }

    void EndLogin(int result)
    {
        _loginProtoOver = result == 1;
        if (!_loginProtoOver)
        {
            AskToRestart();
            return;
        }
        Master.StartStaminiaLoopCheck(0);
        Singleton<StateManager>.Get().PushState<InGameState>();
    }

    // The account has its character: signing in anew leads on from here.
    static void AskToRestart()
    {
        UIMgr.CmdUI<UICmd_OpenUI>(Name_UI.UI_PopConfirm);
        UIMgr.CmdUI<UICmd_UI_PopConfirm__setContent>("", Localization.Get(Name_FloatText.LoginError4),
            (UI_PopConfirm.Delegate_click)(static _ => SceneSingleton<KZMain>.Get().Restart()), -1, (UI_PopConfirm.Delegate_click)(static _ => GLMisc.QuitGame()), -1);
    }

    protected override void Update()
    {
        if (_chooseDoneScenarioStartTime > 0 && Clock.GameTime - _chooseDoneScenarioStartTime > _TIME_CHOOSE_DONE_SCENARIO)
        {
            _chooseDoneScenarioStartTime = 0;
            _chooseDoneScenarioOver = true;
        }
        if (!_chooseDoneScenarioOver || !_loginProtoOver) return;
        _loginProtoOver = false;
        HandOver();
    }

    void HandOver()
    {
        LoadScenario(EnumScenarioName.END);
        Worlds.ToggleMainCamera(true, this);
        GLMisc.LoadPlayerCity(out int city);
        Worlds.LoadWorld(city);
    }
}
