namespace Kazro.Client.Ui;

/// <summary>The seven days of a season, in its own pictures. All seasons share the one page.</summary>
public sealed class UI_TaskEveryDay_pageBusinessTask : DayGoalsPage
{
    public UICtrl_taskFestival7Day uiCtrl_list;
    public TextureWidget[] uiArrTexture_dayBg = [];
    /// <summary>At rest, pressed, and while it can't be used.</summary>
    public TextureWidget[] uiArrTexture_btnGet = [];
    public TextureWidget uiTexture_beforeBg, uiTexture_afterBg;

    int _seasonId;
    /// <summary>The reward that is shown when the story of its day has been told.</summary>
    ProtoData_Item[]? _itemList;
    DramaAgent? _agent;

    protected override void OnCreated()
    {
        base.OnCreated();
        Signals.Subscribe<Signal_BT__AgentEnd>(callback_showReward);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Signals.Unsubscribe<Signal_BT__AgentEnd>(callback_showReward);
    }

    public void Refresh(int in_seasonId)
    {
        _seasonId = in_seasonId;
        Show(Programmes.GetBusinessTaskCompleteRewardInfo(in_seasonId), Programmes.GetBusinessTaskDayBySeason(in_seasonId));
        SeasonLook.Load(in_seasonId, SeasonLook.Place.Page, uiTexture_beforeBg);
        SeasonLook.Load(in_seasonId, SeasonLook.Place.DayAhead, uiTexture_afterBg);
        SeasonLook.Load(in_seasonId, SeasonLook.Place.Day, uiArrTexture_dayBg);
        SeasonLook.Load(in_seasonId, SeasonLook.Place.Claim, uiArrTexture_btnGet);
    }

    public void CB_getAllCompleteReward()
    {
        if (!IsDayChosen) return;
        string drama = RowOf(_selectDay)?.dramaName ?? "";
        _claim.Send<Proto_EveryDayBusinessTask__getExtReward>(Proto_EveryDayBusinessTask__getExtReward.GetUrl(_selectDay,
            _seasonId), body =>
        {
            Programmes.Proto_getLoginDays(false, null);
            if (body.DATA?.ITEM_LIST is not { } items) return;
            Belongings.Package.UpdateData_numIncrease(items);
            if (!IsHubOpen) return;
            _itemList = items;
            _agent = drama.Length > 0 ? SceneSingleton<BehaviourMgr>.Get()?.CreateDramaAgent(drama, null) : null;
            if (_agent is null) ShowReward(items);
        });
    }

    void callback_showReward(Component in_agent)
    {
        if (_agent is not null && ReferenceEquals(_agent, in_agent) && _itemList is { Length: > 0 } items) ShowReward(items);
    }

    static void ShowReward(ProtoData_Item[] items)
    {
        Prizes.Present(items, Prizes.TaskTitle);
        UISound.Play(RewardSound);
    }

    GameData_BusinessTaskReward? RowOf(int day) => GLMisc.GetBusinessTaskReward(_seasonId)?.ElementAtOrDefault(day - 1);

    protected override string? RewardOf(int day) => RowOf(day)?.item;

    protected override List<StepData> StepsOf(int day) =>
        Tasks.GetLocalStepListOfTaskType(EnumTaskType.Business, false, $"{day}").FindAll(step => step.Data.seasonId == _seasonId);

    protected override VecInt2 ShowSteps(int day)
    {
        uiCtrl_list.RefreshData(StepsOf(day) is { Count: > 0 } accepted ? accepted : GLMisc.GetBusinessTaskByDay(_seasonId, day));
        return uiCtrl_list.GetCompleteCount();
    }
}
