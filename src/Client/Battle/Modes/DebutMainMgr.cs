namespace Kazro.Client.Battle;

/// <summary>
/// The first minutes of a new account: a scene in which the player says who he is, his first draw, a scene by the nature chosen
/// while the login goes on, and then the world with its character, from which a story leads on.
/// </summary>
public sealed class DebutMainMgr : WorldMgrBase
{
    public enum EnumScenarioName { Intro, Choose1, Choose2, Choose3, END }

    const float _TIME_CHOOSE_DONE_SCENARIO = 5;
    const int MaleBuddy = 1, FemaleBuddy = 2;
    const string _JP_NEWBIE_GACHA_DRAMA = "Gacha_First_10";
    /// <summary>Takes the new player out of this world.</summary>
    const string LeaveDrama = "Debut_Leave";

    static readonly string[] _SCENARIO_PREFAB_NAME =
        ["Scene/perfeb/club_a", "Scene/perfeb/club_b", "Scene/perfeb/club_b1", "Scene/perfeb/club_b2"];

    public Transform uiTrans_scenarioAddNode;
    /// <summary>Who stands in the hall during the first draw, and among them the player in each nature.</summary>
    public SceneObject uiObj_witnesses;
    public SceneObject[] uiArrObj_natures = [];

    readonly List<SceneObject> _listHidedObj = [];
    int _id;
    bool _chooseDoneScenarioOver, _loginProtoOver;
    double _chooseDoneScenarioStartTime;
    DramaAgent? _jpGachaDrama;
    int _vocation;
    readonly SignalListener _signals = new();

    static WorldSceneMgr Worlds => SceneSingleton<WorldSceneMgr>.Get()!;
    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    protected override void Init()
    {
        _signals.Listen<Signal_World__LoadEnd>(Callback_WorldLoadEnd);
        _signals.Listen<Signal_Input__LStickMove>(Callback_LStickMove);
        _signals.Listen<Signal_Input__RStickMove>(Callback_RStickMove);
        _signals.Listen<Signal_Register__Start>(Callback_OnClickRegiser);
        _signals.Listen<Signal_BT__AgentEnd>(callBack_agentEnd);
        Singleton<GameOnlineManager>.Get().RetryHttpRequest = true;
    }

    protected override void Term()
    {
        _signals.Dispose();
        if (Singleton<PlayerManager>.Valid()) Master.BuddySubSystem.Main?.BindChar.OrNull()?.Deactivate(false);
    }

    /// <summary>Shows one scenario in place of the one before.</summary>
    public void LoadScenario(EnumScenarioName scenario)
    {
        Misc.ClearAllChildren(uiTrans_scenarioAddNode, true);
        if (scenario == EnumScenarioName.END) return;
        if (Assets.Load<SceneObject>(_SCENARIO_PREFAB_NAME[(int)scenario]) is { } template)
            Objects.Copy(template, uiTrans_scenarioAddNode).Active = true;
    }

    void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        Object.Active = true;
        _id = id;
        Singleton<CharacterManager>.Create();
        Signals.Find<Signal_World__ModeChangeRequest>()?.Invoke(WorldMode.WorldA, WorldChangeMode.Mode1, true);
        Worlds.ToggleMainCamera(false, this);
        _listHidedObj.Clear();
        foreach (string name in GlobalConfig.GetStr(GlobalConfigKey.GLOBAL_CONFIG_NEW_USER_SCENE_HIDE).Split('|',
            StringSplitOptions.RemoveEmptyEntries))
        {
            if (Objects.Find(name) is not { } hidden) continue;
            hidden.Active = false;
            _listHidedObj.Add(hidden);
        }
        UIMgr.SetJoyStick(false);
        SceneSingleton<UIPlayerNameMgr>.Get()?.HideName();  // nobody is to be seen under it yet
        LoadScenario(EnumScenarioName.Intro);
    }

    void Callback_OnClickRegiser(string userName, int sex, int vocation, string code) =>
        ServerRequest.Send<Proto_Buddy_selectMainBuddy>(Proto_Buddy_selectMainBuddy.GetUrl(), _ =>
        {
            _vocation = vocation;
            Master.Name = userName;
            Signals.Find<Signal_Login__createPlayer>()?.Invoke(Master.UserID, userName);
            LoadScenario(EnumScenarioName.END);
            for (int i = 0; i < uiArrObj_natures.Length; i++) uiArrObj_natures[i].Active = i == vocation;
            uiObj_witnesses.Active = true;
            _jpGachaDrama = SceneSingleton<BehaviourMgr>.Get()?.CreateDramaAgent(_JP_NEWBIE_GACHA_DRAMA, null);
            if (_jpGachaDrama is null) StartSuccessProcess();
        }, sex != 0 ? FemaleBuddy : MaleBuddy, userName, code, vocation, sex);

    void callBack_agentEnd(Component in_agent)
    {
        if (_jpGachaDrama is null || in_agent != _jpGachaDrama) return;
        _jpGachaDrama = null;
        StartSuccessProcess();
    }

    void StartSuccessProcess()
    {
        Singleton<GameOnlineManager>.Get().RetryHttpRequest = false;
        uiObj_witnesses.Active = false;
        LoadScenario(_vocation switch
        {
            0 => EnumScenarioName.Choose1,
            1 => EnumScenarioName.Choose2,
            _ => EnumScenarioName.Choose3,
        });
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
        Singleton<StateManager>.Get().PushState<InGameState>();
    }

    // The account has its character: signing in anew leads on from here.
    static void AskToRestart() =>
        UI_PopConfirm.Ask(Localization.Get(Name_FloatText.LoginError4), "UI_PopConfirm__again",
            SceneSingleton<KZMain>.Get()!.Restart, "UI_PopConfirm__quit", GLMisc.QuitGame);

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
        foreach (SceneObject hidden in _listHidedObj)
            if (hidden != null) hidden.Active = true;
        _listHidedObj.Clear();
        UIMgr.SetJoyStick(true);
        UIMgr.SwitchSceneUI(WorldType.City);
        if (Master.BuddySubSystem.Main?.BindChar.OrNull() is { } character)
        {
            character.Activate(true, ModelType.City);
            Worlds.CurrentWorldMarkerArray?[Singleton<DataHub>.Get().GetData<GameData_World>(_id)?.playerMarker
                ?? ""]?.Locate(character);
            Singleton<CharacterManager>.Get().SetTargetCharacter(character);
        }
        Cradle.ChangeRouter(Worlds.CurrentWorldStartRouter, 0, 0);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Curtain2);
        SceneSingleton<UIPlayerNameMgr>.Get()?.HideName();  // until the story is over
        TargetInput.ShowVirtualInput(false);
        Singleton<CharacterManager>.Get().Target.OrNull()?.ActiveModel?.StopMove(true);
        Signals.Find<Signal_Input__TargetBindEnable>()?.Invoke(0, false);
        SceneSingleton<BehaviourMgr>.Get()?.CreateDramaAgent(LeaveDrama, null);
    }
}
