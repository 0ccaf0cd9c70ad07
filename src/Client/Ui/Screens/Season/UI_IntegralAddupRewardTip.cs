namespace Kazro.Client.Ui;

/// <summary>What the season gives for so many points.</summary>
public sealed class UI_IntegralAddupRewardTip : SeasonTip
{
    public Label uiLabel_integral;
    public UICtrl_IntegralAddupRewardList uiCtrl_integralAddupRewardList;

    protected override void refresh()
    {
        uiCtrl_integralAddupRewardList.RefreshData(ClientCsvCacheSystem.GetAll_activityAccuReward(Play.SeasonId), Play.Points);
        uiLabel_integral.Text = LevelLooks.Text("Code_UI_Activity_Integral__curIntegralTip", Play.Points);
        uiScript_more.Measure();
    }
}

public sealed class UICtrl_IntegralAddupRewardList()
    : RowList<UIComponent_integralAddupRewardSlot>(columns: 1, stepX: 0, stepY: 150)
{
    public void RefreshData(List<CSV_ActivityAccuReward> rows, int points)
    {
        ClearComponent();
        ResetPanelPosition();
        foreach (CSV_ActivityAccuReward row in rows)
            AddRow(row.id)?.Init(row.score, GLMisc.GetIntegralRewardList(row.mail_itemlist), points);
    }
}

public sealed class UIComponent_integralAddupRewardSlot : UIComponentBase
{
    public Label uiLabel_rewardTitle, uiLabel_integral;
    public SeasonRewardCells uiCtrl_cells;

    public override void Reset()
    {
        uiLabel_integral.Text = "";
        uiCtrl_cells.ForgetRows();
    }

    public void Init(int threshold, List<List<int>?> in_rewards, int points)
    {
        uiCtrl_cells.RefreshData(in_rewards);
        (string colour, string key) = points < threshold
            ? ("[FF0000]", "Code_UI_Activity_Integral__integralNotQualifiedTitle")
            : ("[00FF00]", "Code_UI_Activity_Integral__awardingTitle");
        uiLabel_rewardTitle.Text = LevelLooks.Text(key, colour);
        uiLabel_integral.Text = LevelLooks.Text("Code_UI_Activity_Integral__integralNum", colour, threshold);
    }
}
