namespace Kazro.Client.Ui;

// Every world has its set of screens; back in the city, the page opens again from which a level was entered.
public sealed partial class UIMgr
{
    /// <summary>Entries of the sets that are opened under a condition only.</summary>
    const string WhenQuittable = "UI_Level?", Assist = "UI_AssistCombat?";

    static readonly string[] _hud = [Name_UI.UI_BossHp, Name_UI.UI_PlayerHeadInfo, Name_UI.UI_PlayerComboInfo,
        Name_UI.UI_PlayerHP, Name_UI.UI_PlayerHPHead];
    static readonly string[] _levelSet = [WhenQuittable, Assist, .. _hud, Name_UI.UI_LevelTime, Name_UI.UI_ShowLevelName,
        Name_UI.UI_DungeonGain_Level];

    static readonly Dictionary<WorldType, string[]> _sets = new()
    {
        [WorldType.Title] = [Name_UI.UI_Login],
        [WorldType.Level] = _levelSet,
        [WorldType.GVEWorldBoss] = _levelSet,
        [WorldType.Integral] = _levelSet,
        [WorldType.OnlineWorldBoss] = [Assist, Name_UI.UI_Level, .. _hud, Name_UI.UI_worldBossRank, Name_UI.UI_ShowLevelName,
            Name_UI.UI_Activity_Boss_startWait],
        [WorldType.Survival] = [Assist, Name_UI.UI_Level, .. _hud, Name_UI.UI_LevelTime, Name_UI.UI_ShowLevelName],
        [WorldType.Exam] = [WhenQuittable, Assist, .. _hud, Name_UI.UI_LevelTime, Name_UI.UI_ClearanceSkillGoal,
            Name_UI.UI_ShowLevelName],
        [WorldType.ActorPreview] = _hud,
        [WorldType.OnlineArena] = _hud,
        [WorldType.Drama] = [Name_UI.UI_SkipPv],
        [WorldType.GroupRisk] = [WhenQuittable, Assist, .. _hud, Name_UI.UI_ShowLevelName],
        [WorldType.OnlineGuildBoss] = [Assist, Name_UI.UI_Level, .. _hud, Name_UI.UI_worldBossRank, Name_UI.UI_ShowLevelName],
    };

    public static bool IsUiChatExpaned() => IsUIOpenedOrPrepareOpen(Name_UI.UI_Chat);

    int _nowLevelId;
    ProtoData_Activity_ActivityData? _nowActivityData;
    VecInt2 _nowClearanceData = VecInt2.zero;
    string _failGoto = "";
    bool _isLanding;

    /// <summary>The link that the player chose after a lost level; followed in the city.</summary>
    public static void SetFailGoto(string in_goto)
    {
        if (Me is { } me) me._failGoto = in_goto;
    }

    /// <summary>The page of the rank exams on which the player is.</summary>
    public static void SetCurrentPageClearanceLevel(int in_level, int in_clearanceId)
    {
        if (Me is { } me) me._nowClearanceData = new VecInt2(in_level, in_clearanceId);
    }

    void callBack_worldLoadBegin(int id)
    {
        SceneSingleton<InterActiveObjectNameMgr>.Get()?.Clear();
        Interface.ReleaseUnusedBuffers();
        clearAllUI();
    }

    void callBack_worldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        resetProhibit();
        if (Singleton<DataHub>.Get().GetData<GameData_World>(id) is { } world)
        {
            SetJoyStick(true);
            SwitchSceneUI((WorldType)world.type);
        }
        DramaAgent.SetUiManualStatus(true);
    }

    void callBack_levelStart(int levelId, ProtoData_Activity_ActivityData? activityData)
    {
        _nowLevelId = levelId;
        _nowActivityData = activityData;
    }

    void callBack_registerState(bool b_isRegister) => _isLanding = b_isRegister;

    /// <summary>Replaces all screens by those of a world.</summary>
    public static void SwitchSceneUI(WorldType in_worldType) => Me?.switchSceneUI(in_worldType);

    void switchSceneUI(WorldType type)
    {
        if (type != WorldType.City) UI_AutoMove.AutoMove = false;
        clearAllUI();
        ClearFloating();

        if (type == WorldType.City) OpenCity();
        foreach (string name in _sets.GetValueOrDefault(type, []))
        {
            if (name == Assist) OpenAssist();
            else if (name != WhenQuittable) OpenOfSet(name);
            else if (LevelSwitchMgr.GetLevelContext()?.LevelGameData is not { canQuit: not 1 }) OpenOfSet(Name_UI.UI_Level);
        }
        if (type == WorldType.Drama) CmdUI<UICmd_UI_SkipPv__setClick>.Send((Action)StartStory);
    }

    /// <summary>For a fight that begins later than its world.</summary>
    public static void OpenBattleScreens()
    {
        Me?.OpenOfSet(Name_UI.UI_Level);
        foreach (string name in _hud) Me?.OpenOfSet(name);
    }

    /// <summary>Takes away what floats over the fighters and players of a world.</summary>
    public static void ClearFloating()
    {
        SceneSingleton<UIHpBarMgr>.Get()?.Clear();
        SceneSingleton<UIPlayerNameMgr>.Get()?.Clear();
        SceneSingleton<UIEnemyPointerMgr>.Get()?.Clear();
        SceneSingleton<UIDamageTextMgr>.Get()?.Clear();
    }

    // One screen that fails must not keep the others of the world from opening.
    void OpenOfSet(string name)
    {
        try
        {
            cmd_openUI(name);
        }
        catch (Exception e)
        {
            Debug.LogException(e);
        }
    }

    void OpenAssist()
    {
        bool assists = LevelSwitchMgr.GetLevelContext()?.LevelGameData is { canAssist: 1 }
            && Singleton<SystemOpenManager>.Get().IsSystemOpen(EnumSystemOpen.AssistCombat);
        Singleton<DCombatSetting>.Get().EnableAidedBattle(assists);
        if (assists) OpenOfSet(Name_UI.UI_AssistCombat);
    }

    static void StartStory()
    {
        if (Objects.Find("anim")?.GetComponentBelow<BehaviourStarter>(true) is { } starter) starter.Object.Active = true;
    }

    void OpenCity()
    {
        OpenOfSet(Name_UI.UI_TaskCompass);
        OpenOfSet(Name_UI.UI_Chat_v1);
        if (Singleton<SystemOpenManager>.Get().IsSystemOpen(EnumSystemOpen.AutoMove)) OpenOfSet(Name_UI.UI_AutoMove);
        bool isOnLevelPage = isGotoLevelPage();
        if (!isOnLevelPage) OpenOfSet(Name_UI.UI_ShowLevelName);
        OpenOfSet(Name_UI.UI_Banner);
        OpenOfSet(Name_UI.UI_City);
        ReturnFromLevel();
        if (isOnLevelPage) LetHandsRest();  // who still leaves the last run begins no other
        if (PackageSystem.NewBuddyInfo) PackageSystem.Proto_regetPlayerBuddyInfo(null);
    }

    void ReturnFromLevel()
    {
        string link = _failGoto;
        _failGoto = "";
        if (link.Length > 0) HelperGotoUI.Go(link, true);
        else if (NowLevel is { } level) setNowLevelData(level);
        _nowLevelId = 0;
        _nowActivityData = null;
    }

    GameData_Level? NowLevel => Singleton<DataHub>.Get().GetData<GameData_Level>(_nowLevelId);

    bool isGotoLevelPage() =>
        NowLevel is { } level && (_nowActivityData?.reopen == 1
            || (EnumLevelType)level.type is EnumLevelType.Challenge or EnumLevelType.Clearance);

    void setNowLevelData(GameData_Level level)
    {
        switch ((EnumLevelType)level.type)
        {
            case EnumLevelType.Challenge:
                cmd_openUI(Name_UI.UI_Chapter);
                CmdUI<UICmd_UI_Chapter__setContent>.Send();
                GetUI<UI_Chapter>(Name_UI.UI_Chapter)
                    ?.CallBack_gotoLevel((EnumLevelDiff)level.difficulty, level.ID, false);
                break;
            case EnumLevelType.Clearance:
                cmd_openUI(Name_UI.UI_Clearance_intro);
                cmd_openUI(Name_UI.UI_Clearance_challenge);
                CmdUI<UICmd_UI_Clearance_challenge__focusOnChallenge>.Send(_nowClearanceData.x, _nowClearanceData.y);
                break;
            default:
                if (_nowActivityData is { reopen: 1 } activity) ReopenActivity(level, activity);
                break;
        }
    }

    void ReopenActivity(GameData_Level level, ProtoData_Activity_ActivityData activity)
    {
        if (level.gveType < 1)
        {
            cmd_openUI(Name_UI.UI_Activity);
            CmdUI<UICmd_UI_Activity__setContent>.Send(
                (Action)(() => GetUI<UI_Activity>(Name_UI.UI_Activity)?.CallBack_gotoActivityByLevelId(level.ID)));
            return;
        }
        cmd_openUI(Name_UI.UI_GVETeam);
        CmdUI<UICmd_UI_GVETeam__gotoDungeon>.Send(activity.act_id, false);
    }
}
