namespace Kazro.Client.Ui;

/// <summary>The events or announcements to choose from: first those at which something waits.</summary>
public sealed class UICtrl_announce() : RowList<UIComponent_announce>(columns: 1, stepX: 0, stepY: _Y_STEP)
{
    const int _Y_STEP = 125, _OFFSET_CENTER_INDEX = 3;

    public void RefreshData(List<CSV_business> campaigns, List<int> seen)
    {
        ResetPanelPosition();
        ClearComponent();
        foreach (CSV_business row in campaigns.OrderBy(row => !UIComponent_announce.Waits(row, seen)))
            AddRow(row.id)?.Init(row, seen);
        _listComponent.FirstOrDefault()?.DoClick();
    }

    public void CallBack_chooseComponent(int id)
    {
        foreach (UIComponent_announce row in Rows) row.SetChoose(row.BusinessId == id);
    }

    public void RefreshRedDot(List<int> seen)
    {
        foreach (UIComponent_announce row in Rows) row.CheckRewardRedDot(seen);
    }

    public void CenterOnBusiness(int id)
    {
        int index = _listComponent.FindLastIndex(row => row.BusinessId == id);
        if (index > _OFFSET_CENTER_INDEX)
            GLMisc.ResetDraggablePanelPosition_vert(uiPanel, _Y_STEP * (index - _OFFSET_CENTER_INDEX));
        if (index >= 0) _listComponent[index].DoClick();
    }
}
