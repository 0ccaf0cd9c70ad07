namespace Kazro.Client.World;

/// <summary>The one way into a level and out of it. Owns the record of the run, and knows where the player came from.</summary>
public sealed partial class LevelSwitchMgr : Component
{
    /// <summary>The step of loading at which the server has let the player in.</summary>
    const int StepEntered = 82;
    const int FirstCity = 1;

    readonly SignalListener _signals = new();
    LevelContext? _nowLevelContext;
    int _nowLevelId;
    ProtoData_Activity_ActivityData? _nowActivity;
    ActivityType _nowActivityType = ActivityType.End;
    int _nowCityWorldId = -1;
    Vector3 _nowCityPlayerPosition;
    Quaternion _nowCityPlayerRotation = Quaternion.Identity;
    WorldMode _nowCityMode = WorldMode.WorldA;
    string _nowLevelQuitPlayerMarker = "";
    /// <summary>The level whose record is made when the first scene of its world is there.</summary>
    GameData_Level? _waitCreateContextLevelData;
    Action? _firstLevelLoadedCallBack;
    /// <summary>An entry is on its way to the server: a second one would be paid too.</summary>
    bool _isEntering;
    /// <summary>The record has made way for another entry. Should that fail, the player must still get out.</summary>
    bool _isBetweenRuns;

    static LevelSwitchMgr? Me => SceneSingleton<LevelSwitchMgr>.Get();
    static WorldSceneMgr Worlds => SceneSingleton<WorldSceneMgr>.Get()!;
    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    /// <summary>The run being played, or none. Not to be kept beyond its level.</summary>
    public static LevelContext? GetLevelContext() => Me?._nowLevelContext;

    /// <summary>This world was entered as a level, which the prologue is not.</summary>
    public static bool IsInRun => Me is { _nowLevelContext: not null } or { _isBetweenRuns: true };

    /// <param name="in_callback">Called when the run's record has been made.</param>
    /// <param name="in_mutip">So many times the cost, for so many times the reward.</param>
    public static void EnterLevel(int in_levelId, Action? in_callback, ActivityType in_activityType,
        ProtoData_Activity_ActivityData? in_activity, int in_mutip)
    {
        if (Me is not { _isEntering: false } me) return;
        if (Worlds.CurrentWorldType == WorldType.City) GLMisc.SavePlayerCityPosition();
        RecordCityInfoBeforeEnterLevel(in_levelId);
        me.doEnterLevel(in_levelId, in_activityType, in_activity, in_mutip, in_callback);
    }

    /// <summary>Enters the last level once more; the way back stays the same.</summary>
    public static void LevelAgain()
    {
        if (Me is { } me) me.doEnterLevel(me._nowLevelId, me._nowActivityType, me._nowActivity, 1, null);
    }

    /// <summary>Goes back into a co-op battle that is still running: it has been paid for.</summary>
    public static void Reconnect(ProtoData_Activity_ActivityData? in_activity)
    {
        if (in_activity is null || Me is not { } me) return;
        Signals.Find<Signal_Net__LoadingStep>()?.Invoke(Master.UserID, StepEntered);
        RecordCityInfoBeforeEnterLevel(in_activity.level_id);
        me._nowLevelId = in_activity.level_id;
        me._nowActivity = in_activity;
        me._nowActivityType = (ActivityType)in_activity.type;
        if (LevelRows.Find(in_activity.level_id) is { } level) me.Load(level, null);
    }

    /// <summary>Stops the record with its result; only the first call counts.</summary>
    public static void DoLevelEnd(bool in_win)
    {
        if (GetLevelContext() is not { IsRecordStopped: false } run) return;
        run.StopRecord(in_win);
        Signals.Find<Signal_Level__EndState>()?.Invoke(run.LevelId, in_win);
    }

    /// <summary>The last run's record is gone, and the server hasn't granted the next yet.</summary>
    public static bool IsBetweenRuns => Me is { _isBetweenRuns: true };

    public static void QuitLevel(bool returnToCity)
    {
        if (!GLMisc.InCity()) Singleton<LevelDataManager>.Get().Clear();
        if (Me is not { } me || Worlds.IsLoadingWorld() || GLMisc.InCity()) return;
        if (me._nowLevelContext is { } run) Signals.Find<Signal_Level__Combo>()?.Invoke(run.MasterCombo);
        else if (!me._isBetweenRuns
            && !(SceneSingleton<GVEWorldBossMainMgr>.Valid() && Singleton<MultiGroupPlayManager>.Get().IsReplay))
        {
            return;
        }
        destroyLevelContext();
        me._isBetweenRuns = !returnToCity;
        if (returnToCity) me.Return();
    }

    /// <summary>A fresh record for the next stage in the same world.</summary>
    public static void RecreateLevelContext()
    {
        destroyLevelContext();
        if (Me is { } me && LevelRows.Find(me._nowLevelId) is { } level) me.createLevelContext(level).BeginTimeCount();
    }

    public static void destroyLevelContext()
    {
        Me?._nowLevelContext?.Dispose();
        Me?._nowLevelContext = null;
    }

    /// <summary>Notes where the player is to come back to.</summary>
    public static void RecordCityInfoBeforeEnterLevel(int in_levelId)
    {
        ClearLevelEnterQuitInfo();
        if (Me is not { } me || LevelRows.Find(in_levelId) is not { } level) return;
        if (Worlds.CurrentWorldType == WorldType.Debut) me._nowCityWorldId = FirstCity;
        if (Worlds.CurrentWorldType != WorldType.City) return;
        int city = me._nowCityWorldId = Worlds.CurrentWorldID;
        if (WorldOf(level) is null or { type: (int)WorldType.City }) return;
        me._nowLevelQuitPlayerMarker = level.returnPlayerMarker;
        if (Master.BuddySubSystem.Main?.BindChar.OrNull() is not { } hero) return;
        if (level.returnWorldId == 0 || level.returnWorldId == city)
            (me._nowCityPlayerPosition, me._nowCityPlayerRotation) = (hero.Position, hero.Rotation);
        if (level.returnWorldId == city)
            me._nowCityMode = level.returnPlayerMarker.Length > 0 ? ReturnModeOf(level) : Worlds.CurrentWorldMode;
    }

    /// <summary>Forgets where in his city the player stood.</summary>
    public static void ClearLevelEnterQuitInfo()
    {
        if (Me is not { } me) return;
        (me._nowCityPlayerPosition, me._nowCityPlayerRotation) = (Vector3.Zero, Quaternion.Identity);
        me._nowCityMode = WorldMode.WorldA;
        me._nowLevelQuitPlayerMarker = "";
    }

    /// <summary>The game starts anew: nothing of the old session stays.</summary>
    public static void Forget()
    {
        destroyLevelContext();
        ClearLevelEnterQuitInfo();
        if (Me is not { } me) return;
        me._nowLevelId = 0;
        me._nowActivity = null;
        me._nowActivityType = ActivityType.End;
        me._nowCityWorldId = -1;
        me._waitCreateContextLevelData = null;
        me._firstLevelLoadedCallBack = null;
        me._isEntering = false;
        me._isBetweenRuns = false;
    }

    protected override void OnCreated()
    {
        _signals.Listen<Signal_Level__EndShowResultUI>(callBack_showResultUI);
        _signals.Listen<Signal_SceneLoadEnd>(callback_SceneLoadEnd);
    }

    protected override void OnDestroyed()
    {
        _signals.Dispose();
        _nowLevelContext?.Dispose();
    }

    protected override void Update() => _nowLevelContext?.UpdateMe();

    static GameData_World? WorldOf(GameData_Level level) => Singleton<DataHub>.Get().GetData<GameData_World>(level.worldId);
    static WorldMode ReturnModeOf(GameData_Level level) => level.returnWorldMode != 0 ? WorldMode.WorldB : WorldMode.WorldA;

    void doEnterLevel(int levelId, ActivityType activityType, ProtoData_Activity_ActivityData? activity,
        int mutip, Action? callback)
    {
        if (_isEntering || LevelRows.Find(levelId) is not { } level || !Singleton<PlayerManager>.Valid()) return;
        Singleton<LevelDataManager>.Get().Callback_updateLevelLimit(levelId);
        if (!MayEnter(level, mutip)) return;
        // Nothing is paid for a world that wouldn't be loaded.
        if (WorldOf(level) is null || !Worlds.CanLoadWorld()) return;
        _isBetweenRuns |= _nowLevelContext is not null;
        destroyLevelContext();
        _isEntering = true;
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Level_enter>(Proto_Level_enter.GetUrl(levelId, mutip), (body, text) =>
        {
            _isEntering = false;
            if (Fails(body, text)) return;
            Signals.Find<Signal_Net__LoadingStep>()?.Invoke(Master.UserID, StepEntered);
            _nowLevelId = levelId;
            _nowActivityType = activityType;
            _nowActivity = activity;
            Master.PackageSubSystem.UpdateData_numDecrease(body.USE_ITEMLIST);
            if (Load(level, callback)) Signals.Find<Signal_Level__Start>()?.Invoke(levelId, activity);
        });
    }

    /// <summary>If not, the player is told why.</summary>
    static bool MayEnter(GameData_Level level, int mutip)
    {
        Team? team = Master.TeamSubSystem.Current;
        if (!level.IsReached)
            return Refuse(Name_FloatText.LevelPre, LevelRows.Find(level.preLevel)?.FullName ?? $"{level.preLevel}");
        if (Master.ClearanceSubSystem.Level < level.playerLevel)
            return Refuse(Name_FloatText.LvLow, GLMisc.GetClearanceLvName(level.playerLevel));
        if (!level.CheckCost(mutip * level.CostFor(null))) return false;
        return level.Kind == EnumLevelType.Clearance || team?.Standings.Any(static buddy => buddy is not null) == true
            || Refuse(Name_FloatText.TeamEmpty, "");

        static bool Refuse(string key, string info)
        {
            UI_FloatText.Tell(key, info);
            return false;
        }
    }

    /// <summary>A refused entry or result takes the player out of the level.</summary>
    static bool Fails(Proto_Base body, string text)
    {
        if (body.RESULT == 1) return false;
        QuitLevel(true);
        Debug.LogError("Response error: " + text);
        return true;
    }

    bool Load(GameData_Level level, Action? callback)
    {
        // Another world has come first: its scenes must not get this level's record.
        if (WorldOf(level) is null || !Worlds.CanLoadWorld()) return false;
        _waitCreateContextLevelData = level;
        _firstLevelLoadedCallBack = callback;
        _isBetweenRuns = false;
        Worlds.LoadWorld(level.worldId);
        UISound.Play("ui/Play_ui_mainmenu_click_se_43");
        UI_LevelResult_pageWinReward2.ShowNewBuddyItemId = -1;
        return true;
    }

    void Return()
    {
        if (LevelRows.Find(_nowLevelId) is { returnWorldId: not 0 } level)
        {
            Worlds.LoadWorld(level.returnWorldId, _nowCityPlayerPosition, _nowCityPlayerRotation,
                level.returnPlayerMarker, ReturnModeOf(level));
        }
        else
        {
            Worlds.LoadWorld(_nowCityWorldId, _nowCityPlayerPosition, _nowCityPlayerRotation,
                _nowLevelQuitPlayerMarker, _nowCityMode);
        }
    }

    void callback_SceneLoadEnd(string name)
    {
        if (_waitCreateContextLevelData is not { } level) return;
        createLevelContext(level);
        Action? loaded = _firstLevelLoadedCallBack;
        _waitCreateContextLevelData = null;
        _firstLevelLoadedCallBack = null;
        loaded?.Invoke();
    }

    LevelContext createLevelContext(GameData_Level level)
    {
        _nowLevelContext?.Dispose();
        _nowLevelContext = new LevelContext(level, _nowActivityType, _nowActivity);
        Singleton<GroupRiskPlayManager>.Get().Callback_LevelContextCreated();
        return _nowLevelContext;
    }
}
