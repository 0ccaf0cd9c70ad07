namespace Kazro.Client.Ui;

/// <summary>The goals of the fund's lines side by side, with a hint while more lie below.</summary>
public sealed class UICtrl_fundRewardList() : RowList<UIComponent_growthFund>(Lines, StepX, StepY)
{
    const int Lines = UI_TaskEveryDay_pageGrowthFund.GROWTHFUND_REWARD_TYPE, StepX = 645, StepY = 186, FirstX = -649,
        FirstY = 203, FramesOfCheck = 6;

    public SceneObject uiObj_moreTag;

    float _contentSizeY;

    public void RefreshData(Dictionary<int, List<ProtoData_GrowthFund__info>> table)
    {
        ClearComponent();
        for (int line = 0; line < Lines; line++)
        {
            List<ProtoData_GrowthFund__info> goals = table.GetValueOrDefault(line + 1) ?? [];
            for (int i = 0; i < goals.Count; i++)
            {
                if (AddRow(i * Lines + line) is not { } row) continue;
                row.Init(goals[i], i == goals.Count - 1);
                GLMisc.SetLocalXY(row.Transform, FirstX + line * StepX, FirstY - i * StepY);
            }
        }
    }

    protected override void OnStarted()
    {
        _contentSizeY = WidgetBounds.Of(uiTrans_addTo, uiTrans_addTo).Size.Y;
        checkMore();
    }

    protected override void Update()
    {
        if (Clock.Frame % FramesOfCheck == 0) checkMore();
    }

    void checkMore() => GLMisc.SetActive(uiObj_moreTag, _contentSizeY >= uiScrollView.Size.Y - uiPanel.ClipOffset.Y);
}
