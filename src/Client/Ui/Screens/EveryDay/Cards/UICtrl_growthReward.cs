namespace Kazro.Client.Ui;

/// <summary>A line of the growth fund: a goal that can be claimed, else the next one to reach.</summary>
public sealed class UICtrl_growthReward : Component
{
    public SceneObject uiObj_noreached, uiObj_receivable, uiObj_uncompleted, uiObj_completed;
    public Label uiLabel_state, uiLabel_cond, uiLabel_tilte, uiLabel_reach;
    public UIComponent_item[] uiComponent_items = [];

    readonly SingleRequest _claim = new();
    ProtoData_GrowthFund__info? _data;

    static ProtoData_GrowthFund__info? GetCanShowReward(int in_type) =>
        UI_TaskEveryDay_pageGrowthFund.GetRewardList().GetValueOrDefault(in_type) is { } line
            ? line.Find(static goal => goal.s == FundGoals.Claimable) ?? line.Find(static goal => goal.s == FundGoals.Unmet)
                ?? line.Find(static goal => goal.s == FundGoals.Claimed)
            : null;

    public void Refresh(int in_type)
    {
        _data = GetCanShowReward(in_type);
        GameData_ActivityFund? row = FundGoals.RowOf(_data);
        Object.Active = row is not null;
        if (row is null) return;
        uiLabel_state.Text = Localization.Get(Singleton<EveryDayTaskManager>.Get().IsBuyGrowthFund
            ? "UI_TaleStory__fail"
            : "UI_TaleStory__noStart");
        uiObj_noreached.Active = _data!.s == FundGoals.Unmet;
        uiObj_receivable.Active = _data.s == FundGoals.Claimable;
        uiObj_completed.Active = _data.s == FundGoals.Claimed;
        uiObj_uncompleted.Active = _data.s != FundGoals.Claimed;
        uiLabel_tilte.Text = FundGoals.TitleOf(row);
        if (uiObj_uncompleted.Active) FundGoals.Show(row, uiLabel_reach, uiLabel_cond, uiComponent_items);
    }

    public void CB_GetReward()
    {
        if (_data is not { } goal) return;
        _claim.Send<ProtoData_GrowthFund__getReward>(ProtoData_GrowthFund__getReward.GetUrl(), body =>
        {
            Prizes.Receive(body.GET_ITEMLIST, Prizes.PlainTitle);
            if (FundGoals.RowOf(goal) is not { } row || !this.IsAlive()
                || !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_TaskEveryDay2))
            {
                return;
            }
            UI_TaskEveryDay_pageGrowthFund.UpdateRewardList(goal);
            Refresh(row.type);
        }, goal.id);
    }

    public void CB_Preview() => UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_TaskEveryDay_allGrowthReward);
}
