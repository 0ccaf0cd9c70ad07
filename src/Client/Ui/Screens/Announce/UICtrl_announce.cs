namespace Kazro.Client.Ui;

/// <summary>The events or announcements to choose from: first those at which something waits.</summary>
public sealed class UICtrl_announce() : RowList<UIComponent_announce>(columns: 1, stepX: 0, stepY: _Y_STEP)
{
    const int _Y_STEP = 125, _OFFSET_CENTER_INDEX = 3;

    /// <param name="wanted">The one to choose; without it, the first.</param>
    public void RefreshData(List<CSV_business> campaigns, List<int> seen, int wanted)
    {
        ResetPanelPosition();
        ClearComponent();
        foreach (CSV_business row in campaigns.OrderBy(row => !UIComponent_announce.Waits(row, seen)))
            AddRow(row.id)?.Init(row, seen);
        if (!CenterOnBusiness(wanted)) _listComponent.FirstOrDefault()?.DoClick();
    }

    public void CallBack_chooseComponent(int id)
    {
        foreach (UIComponent_announce row in Rows) row.SetChoose(row.BusinessId == id);
    }

    public void RefreshRedDot(List<int> seen)
    {
        foreach (UIComponent_announce row in Rows) row.CheckRewardRedDot(seen);
    }

    /// <summary>False when it isn't listed.</summary>
    public bool CenterOnBusiness(int id)
    {
        int index = _listComponent.FindLastIndex(row => row.BusinessId == id);
        if (index > _OFFSET_CENTER_INDEX)
            GLMisc.ResetDraggablePanelPosition_vert(uiPanel, _Y_STEP * (index - _OFFSET_CENTER_INDEX));
        if (index >= 0) _listComponent[index].DoClick();
        return index >= 0;
    }
}
