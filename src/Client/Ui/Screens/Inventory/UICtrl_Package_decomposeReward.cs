namespace Kazro.Client.Ui;

/// <summary>What breaking down would yield, on one line.</summary>
public sealed class UICtrl_Package_decomposeReward : Component
{
    const int StepX = 266;

    public Panel uiPanel;
    public Transform uiTrans_addTo;

    readonly List<UIComponent_item> _listComponent = [];

    public void RefreshData(List<ProtoData_Item> in_listReward)
    {
        ResetPanelPosition();
        ClearComponent();
        foreach (ProtoData_Item? reward in in_listReward)
        {
            if (reward is null || _listComponent.AddPooled(Name_UIComponent.UIComponent_item, uiTrans_addTo) is not { } cell)
                continue;
            cell.Init(reward);
            cell.BottomTextGray();
            GLMisc.SetLocalXY(cell.Transform, (_listComponent.Count - 1) * StepX, 0);
        }
    }

    public void ClearComponent() => _listComponent.ReleaseAll();
    public void ResetPanelPosition() => GLMisc.ResetDraggablePanelPosition_hori(uiPanel, 0);
}
