namespace Kazro.Client.Ui;

/// <summary>What one dungeon of a run gives.</summary>
public sealed class UI_GroupRisk_showReward : UIBase
{
    const int _NUMBER_NO_DRAG_ITEM = 5, _START_X = 0, _OFFSET_X = 224;

    public ScrollView uiScrollView;
    public Transform uiTrans_addTo;

    public void CB_closeMe() => closeMe();
    public void CB_btn() => closeMe();

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_GroupRisk_showReward__SetContent)cmd_SetContent);

    void cmd_SetContent(List<ProtoData_Item>? in_rewards, bool in_showItemBottom, bool in_showNum)
    {
        if (in_rewards is not { Count: > 0 }) return;
        foreach (ProtoData_Item item in in_rewards)
        {
            if (GLMisc.GetUIComponent<UIComponent_item>(Name_UIComponent.UIComponent_item, uiTrans_addTo) is not { } cell) break;
            cell.Object.Name = $"{Name_UIComponent.UIComponent_item}_{item.cItemId}({item.itemId})";
            cell.Init(item);
            cell.BottomTextWhite();
            cell.uiObj_bottom.Active = in_showItemBottom;
            GLMisc.SetLocalXY(cell.Transform, _START_X + (uiTrans_addTo.Children.Count - 1) * _OFFSET_X, 0);
            if (in_showNum) cell.ShowNum();
        }
        bool scrolls = in_rewards.Count > _NUMBER_NO_DRAG_ITEM;
        GLMisc.SetLocalX(uiTrans_addTo, scrolls ? 0 : (1 - uiTrans_addTo.Children.Count) * _OFFSET_X / 2f);
        if (scrolls) uiScrollView.ResetPosition();
    }
}
