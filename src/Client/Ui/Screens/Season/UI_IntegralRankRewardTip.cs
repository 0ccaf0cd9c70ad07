namespace Kazro.Client.Ui;

/// <summary>What the season gives for each place when it ends, and for the player's own.</summary>
public sealed class UI_IntegralRankRewardTip : SeasonTip
{
    public Label uiLabel_rank;
    public SeasonRewardCells uiCtrl_myRewardList;
    public UICtrl_IntegralRewardList uiCtrl_integralRewardList;

    protected override void refresh()
    {
        List<CSV_ActivitySortReward> rows = ClientCsvCacheSystem.GetAll_activitySortReward(Play.SeasonId);
        uiCtrl_integralRewardList.RefreshData(rows);
        uiScript_more.Measure();
        string? unranked = ActivityDetail__Integral.Unranked;
        uiLabel_rank.Text = unranked ?? LevelLooks.Text("Code_UI_Activity_Integral__curRankTip", Play.Rank);
        if (unranked is null
            && rows.Find(static row => row.rank_range_begin <= Play.Rank && Play.Rank <= row.rank_range_end) is { } own)
        {
            uiCtrl_myRewardList.RefreshData(GLMisc.GetIntegralRewardList(own.mail_itemlist));
        }
    }
}

public sealed class UICtrl_IntegralRewardList() : RowList<UIComponent_integralRewardSlot>(columns: 1, stepX: 0, stepY: 150)
{
    public void RefreshData(List<CSV_ActivitySortReward> rows)
    {
        ClearComponent();
        ResetPanelPosition();
        foreach (CSV_ActivitySortReward row in rows)
            AddRow(row.id)?.Init(row.rank_range_begin, row.rank_range_end, GLMisc.GetIntegralRewardList(row.mail_itemlist));
    }
}

public sealed class UIComponent_integralRewardSlot : UIComponentBase
{
    public Label uiLabel_rank;
    public SeasonRewardCells uiCtrl_cells;

    public override void Reset()
    {
        uiLabel_rank.Text = "";
        uiCtrl_cells.ForgetRows();
    }

    public void Init(int begin, int end, List<List<int>?> in_rewards)
    {
        uiLabel_rank.Text = begin == end ? $"{begin}" : $"{begin}-{end}";
        uiCtrl_cells.RefreshData(in_rewards);
    }
}
