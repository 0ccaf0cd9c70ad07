namespace Kazro.Client.Progress;

/// <summary>
/// Which tutorials the player has begun and ended; begins others when their time has come. One runs at a time, as a story.
/// </summary>
public sealed class TutorialManager : IDisposable
{
    /// <summary>The task parameter that, at 1, skips all tutorials that can be skipped.</summary>
    public const string NAME_SKIP_TUTO_PARAM = "SKIP_SIMPLE_TUTORIAL";
    const double _INTERVAL_CHECK_AUTO_START_BT = 1;
    const int None = -1;

    enum EnumTutoStatus { processing = 1, complete }

    readonly List<int> _listProcessing = [];
    readonly List<int> _listCompleted = [];
    readonly Dictionary<int, List<TutoCondition>> _dictProcessingTutoCondition = [];

    DramaAgent? _nowTutorial;
    double _lastUpdateCheckTime;
    string _joystickDisableString = "";
    /// <summary>Its completion is on the way: it must not begin again meanwhile.</summary>
    int _nowWaitNetCompleteTutoId = None;
    /// <summary>Was started while another one ran: a story may be waiting for it.</summary>
    int _nextTutoId = None;

    public TutorialManager()
    {
        Signals.Subscribe<Signal_BT__AgentEnd>(callBack_agentEnd);
        Signals.Subscribe<Signal_World__LoadEnd>(callBack_worldLoadEnd);
    }

    /// <summary>The tutorial that runs, -1 for none.</summary>
    public int NowTutorialId { get; private set; } = None;

    public void Dispose()
    {
        Signals.Unsubscribe<Signal_BT__AgentEnd>(callBack_agentEnd);
        Signals.Unsubscribe<Signal_World__LoadEnd>(callBack_worldLoadEnd);
    }

    /// <summary>Takes what the server has recorded.</summary>
    public void ProtoParse_tutorialList(ProtoData_Tutorial__getList[]? rows)
    {
        _listProcessing.Clear();
        _listCompleted.Clear();
        foreach (ProtoData_Tutorial__getList? row in rows ?? [])
        {
            if ((EnumTutoStatus?)row?.s == EnumTutoStatus.processing) AddOnce(_listProcessing, row!.i);
            else if ((EnumTutoStatus?)row?.s == EnumTutoStatus.complete) AddOnce(_listCompleted, row!.i);
        }
        afterProcessingTutoChange();
    }

    static void AddOnce(List<int> list, int id)
    {
        if (!list.Contains(id)) list.Add(id);
    }

    static GameData_Tutorial? Row(int id) => Singleton<DataHub>.Get().GetData<GameData_Tutorial>(id);

    static bool IsSkipped(GameData_Tutorial row) => row.canSkip == 1 && SystemOpenParam.SkipsTutorials;

    public bool IsProcessing(int in_id) => _listProcessing.Contains(in_id);

    public bool IsComplete(int in_id) => (Row(in_id) is { } row && IsSkipped(row)) || _listCompleted.Contains(in_id);

    /// <summary>Begins a tutorial that was started and waits for its conditions.</summary>
    public void UpdateMe()
    {
        if (Clock.RealTime - _lastUpdateCheckTime < _INTERVAL_CHECK_AUTO_START_BT) return;
        _lastUpdateCheckTime = Clock.RealTime;
        // A change of worlds takes its agent away without a word.
        if (NowTutorialId != None && _nowTutorial == null) EndNow();
        if (_nowTutorial != null) return;
        if (_nextTutoId != None)
        {
            int next = _nextTutoId;
            _nextTutoId = None;
            if (beginTutorial(next, getConditionOfId(next))) return;
        }
        foreach (int id in _listProcessing)
            if (id != _nowWaitNetCompleteTutoId && Row(id)?.updateCheck == 1
                && beginTutorial(id, _dictProcessingTutoCondition.GetValueOrDefault(id)))
            {
                return;
            }
    }

    public void Tutorial_start(int in_id)
    {
        if (Row(in_id) is not { } row || IsSkipped(row) || IsComplete(in_id)) return;
        if (!IsProcessing(in_id)) Proto_Tutorial__set(in_id, EnumTutoStatus.processing);
        if (row.updateCheck != 0 || in_id == _nowWaitNetCompleteTutoId) return;
        if (_nowTutorial != null && in_id != NowTutorialId) _nextTutoId = in_id;
        else beginTutorial(in_id, getConditionOfId(in_id));
    }

    /// <summary>The player has been through it.</summary>
    public void Tutorial_end(int in_id)
    {
        if (Row(in_id) is not { } row || IsSkipped(row)) return;
        if (IsComplete(in_id)) Debug.LogError($"重复完成新手：{in_id}");
        else Proto_Tutorial__set(in_id, EnumTutoStatus.complete);
    }

    bool beginTutorial(int in_id, List<TutoCondition>? conditions)
    {
        if (_nowTutorial != null || IsComplete(in_id)
            || conditions?.TrueForAll(static condition => condition.IsConditionFit()) == false || Row(in_id) is not { } row)
        {
            return false;
        }
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ColliderBlock);
        _nowTutorial = SceneSingleton<BehaviourMgr>.Get()?.CreateDramaAgent(row.btRes, null);
        if (_nowTutorial == null)
        {
            UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_ColliderBlock);
            return false;
        }
        NowTutorialId = in_id;
        return true;
    }

    void Proto_Tutorial__set(int in_id, EnumTutoStatus in_status)
    {
        if (in_status == EnumTutoStatus.complete) _nowWaitNetCompleteTutoId = in_id;
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Tutorial__set>(Net.Proto_Tutorial__set.GetUrl(), (body, text) =>
        {
            if (in_status == EnumTutoStatus.complete) _nowWaitNetCompleteTutoId = None;
            if (body.RESULT != 1)
            {
                Debug.LogError("Response error: " + text);
                return;
            }
            if (in_status == EnumTutoStatus.processing) AddOnce(_listProcessing, in_id);
            else
            {
                _listProcessing.Remove(in_id);
                AddOnce(_listCompleted, in_id);
                if (Row(in_id) is { autoNextId: not 0 and var next }) Tutorial_start(next);
                Signals.Find<Signal_Equip__tutorialComplete>()?.Invoke(in_id);
            }
            afterProcessingTutoChange();
        }, in_id, (int)in_status);
    }

    void afterProcessingTutoChange()
    {
        _dictProcessingTutoCondition.Clear();
        foreach (int id in _listProcessing)
            if (getConditionOfId(id) is { Count: > 0 } conditions) _dictProcessingTutoCondition.Add(id, conditions);
    }

    static List<TutoCondition> getConditionOfId(int in_id)
    {
        List<TutoCondition> conditions = [];
        if (Row(in_id) is not { } row) return conditions;
        foreach (EnumTutoConditionType type in TutoCondition.TypesOf(row.startCondition))
            if (TutoCondition.CreateTutoCondition(type, row) is { } condition) conditions.Add(condition);
        return conditions;
    }

    void callBack_agentEnd(Component in_agent)
    {
        if (_nowTutorial != null && in_agent == _nowTutorial) EndNow();
    }

    void EndNow()
    {
        _nowTutorial = null;
        NowTutorialId = None;
        // What a lesson takes away it gives back, also when its tree forgot to.
        _joystickDisableString = "";
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_ColliderBlock);
    }

    void callBack_worldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        _joystickDisableString = "";
        _nextTutoId = None;
    }

    /// <summary>The pad keys that the running tutorial takes away, none without such a tutorial.</summary>
    public List<string>? GetNowTutorialDisabledJoystickKey_returnNotSafe() =>
        _joystickDisableString.Split('|', StringSplitOptions.RemoveEmptyEntries) is { Length: > 0 } keys ? [.. keys] : null;

    /// <summary>Names of pad keys joined by "|"; they do nothing from now on.</summary>
    public void SetJoystickDisableString(string in_text) => _joystickDisableString = in_text;
}
