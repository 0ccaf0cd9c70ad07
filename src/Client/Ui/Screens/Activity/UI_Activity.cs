/*
 * Runs the activity screen: it requests the activities, filters them, hands them to the group list
 * and shows the page of the chosen one. A choice by tap, link or default goes through
 * uiCtrl_activityTypeList down to a slot, which answers with CallBack_activityClicked; there
 * _nowActivity is set and the page drawn. An activity asked for before the list is there waits in
 * _defaultChooseActivityId until TakeList has filled the groups. _defaultSort remembers the group
 * to open at the next refill.
 */
namespace Kazro.Client.Ui;

/// <summary>The activities that the server offers, in groups, and the page of the chosen one.</summary>
public sealed class UI_Activity : UIBase
{
    const int TYPELIST_UPPER_LIMIT_DISPLAY_NUM = 5, TYPELIST_OFFSET_POS_Y = 115;
    const int None = -1;

    public UICtrl_ActivityTypeList uiCtrl_activityTypeList;
    public ActivityNowIntro uiScript_activityNowIntro;
    public ActivityDetail__Level uiScript_activityNowDetail_level;
    public ActivityDetail__Boss uiScript_activityNowDetail_boss;
    public ActivityDetail__Survival uiScript_activityNowDetail_survival;
    public ActivityDetail__Risk uiScript_activityNowDetail_risk;
    public ActivityDetail__Integral uiScript_activityNowDetail_integral;

    List<ProtoData_Activity_ActivityData> _listActivity = [];
    ProtoData_Activity_ActivityData? _nowActivity;
    int _defaultSort = None, _defaultChooseActivityId = None;

    public ActivityType CurrentActivityType => (ActivityType?)_nowActivity?.type ?? ActivityType.End;

    /// <summary>In the order of <see cref="ActivityType"/>.</summary>
    ActivityPanel?[] Panels =>
        [uiScript_activityNowDetail_level, uiScript_activityNowDetail_boss, uiScript_activityNowDetail_survival,
            uiScript_activityNowDetail_risk, uiScript_activityNowDetail_integral,];

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Activity__setContent)cmd_setContent);
        registerDelegateFunc((UICmd_UI_Activity__focusOnSort)cmd_focusOnSort);
    }

    public override void Init()
    {
        base.Init();
        _listActivity = [];
        _nowActivity = null;
        _defaultSort = None;
        _defaultChooseActivityId = None;
        uiScript_activityNowIntro.Object.Active = true;
        foreach (ActivityPanel? panel in Panels) panel?.Object.Active = false;
    }

    public override void BackRefreshUI() => ShowActivity();

    // The seats that a level closes must not stay closed for the next team that is looked at.
    public override void BackExtCallBack() => ClearLevelData();

    public void ClearLevelData() => Singleton<LevelDataManager>.Get().Clear();

    public void CB_close()
    {
        ClearLevelData();
        closeMe();
    }

    public void CallBack_gotoActivity(int in_activityId)
    {
        // With an empty list the id is kept, and TakeList calls this method again later. An id
        // that a filled list doesn't contain is dropped.
        if (_listActivity.Count == 0) _defaultChooseActivityId = in_activityId;
        if (_listActivity.Find(activity => activity.act_id == in_activityId) is not { } found) return;
        Choose(found);
        // Sorts up to 5 need no scrolling here; sort 7 scrolls by 115 * (7 - 5) = 230. This comes
        // after Choose, which may move the panel itself.
        if (found.sort > TYPELIST_UPPER_LIMIT_DISPLAY_NUM)
        {
            GLMisc.ResetDraggablePanelPosition_vert(uiCtrl_activityTypeList.uiPanel,
                TYPELIST_OFFSET_POS_Y * (found.sort - TYPELIST_UPPER_LIMIT_DISPLAY_NUM));
        }
    }

    public void CallBack_gotoActivityByLevelId(int in_levelId)
    {
        if (_listActivity.Find(activity => activity.level_id == in_levelId) is { } found) Choose(found);
        else UI_FloatText.Tell("Code_UI_FloatText__ActivityNotOpen");
    }

    public void CallBack_activityClicked(ProtoData_Activity_ActivityData? in_activity)
    {
        // Refills and unfolding make a slot report again; without this test each report would load
        // the same page anew.
        if (in_activity == _nowActivity) return;
        _nowActivity = in_activity;
        ShowActivity();
    }

    public void CallBack_refreshTopCostItem(int in_itemId) => refreshTopItemList([in_itemId]);
    public void CallBack_refreshTopCostItem(int[] in_itemIds) => refreshTopItemList(in_itemIds);

    void cmd_setContent(Action? finish) => Singleton<ActivityManager>.Get().RequestDataList(TakeList, finish);

    /// <summary>A new day has begun, and the list is fetched: the page shown stays.</summary>
    public void BeginDay()
    {
        // TakeList first opens the default group with its first activity, then uses this id to
        // return to the one that was shown.
        if (_nowActivity is { } shown) _defaultChooseActivityId = shown.act_id;
        TakeList(Singleton<ActivityManager>.Get().ActivityDataList);
    }

    /// <summary>
    /// The sort is stored as well as used, so a list that is filled later opens the same group.
    /// </summary>
    void cmd_focusOnSort(int in_sort) => uiCtrl_activityTypeList.CallBack_chooseActivity(_defaultSort = in_sort, null);

    void TakeList(ProtoData_Activity_ActivityData[] offered)
    {
        // The callback may run when the screen has been destroyed. A running method's own
        // reference isn't null, so this test depends on how the type compares a destroyed object
        // with null.
        if (this == null) return;
        _listActivity = [.. offered.Where(static activity => activity is { is_show: 1 } && IsInSeason(activity))];
        // Activities of sorts 3, 1 and 3 give the groups 1 and 3, in that order.
        uiCtrl_activityTypeList.RefreshData([.. _listActivity.Select(static activity => activity.sort).Distinct().Order()],
            _listActivity, _defaultSort);
        // Has to follow RefreshData, which builds the rows to choose from. The id is cleared
        // afterwards even if the activity isn't offered, so that the next refill doesn't jump to
        // it.
        if (_defaultChooseActivityId <= 0) return;
        CallBack_gotoActivity(_defaultChooseActivityId);
        _defaultChooseActivityId = None;
    }

    static bool IsInSeason(ProtoData_Activity_ActivityData activity)
    {
        // An activity with seasonid 0 is bound to no season. Otherwise both ends are exclusive: at
        // exactly begin_time or end_time it is hidden, as it is when its season can't be found.
        if (activity.seasonid == 0) return true;
        long now = Misc.GetServerTime_tsMs();
        if (ClientCsvCacheSystem.GetAll_season().Find(row => row.season_id == activity.seasonid) is { } season)
            return season.begin_time < now && now < season.end_time;
        Debug.LogError("not found season info");
        return false;
    }

    void Choose(ProtoData_Activity_ActivityData activity) =>
        uiCtrl_activityTypeList.CallBack_chooseActivity(_defaultSort = activity.sort, activity);

    void ShowActivity()
    {
        if (_nowActivity is not { } activity) return;
        Singleton<LevelDataManager>.Get().Callback_updateLevelLimit(activity.level_id);
        bool isOpen = uiScript_activityNowIntro.Init(activity);
        // Types count from 1 and Panels from 0: type 1 gives the level page, type 5 the integral
        // one. For a type without a page the intro is filled, but the visible page doesn't change.
        if (Panels.ElementAtOrDefault(activity.type - 1) is { } shown)
        {
            uiScript_activityNowIntro.Object.Active = CurrentActivityType != ActivityType.GroupRisk;
            foreach (ActivityPanel? panel in Panels) panel?.Object.Active = panel == shown;
            shown.Init(activity, isOpen);
        }
        // MarkSeen acts only in an unfolded group. This works during a choice because the group
        // activates its node before it chooses a slot.
        foreach (UIComponent_activityTypeSlot group in uiCtrl_activityTypeList.Rows) group.MarkSeen(activity.act_id);
    }
}
