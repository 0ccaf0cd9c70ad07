namespace Kazro.Client.Ui;

/// <summary>The buddies whose skins can be looked at, the player's own first.</summary>
public sealed class UICtrl_changeAvatarBuddy() : RowList<UIComponent_changeAvatarBuddy>(1, 0, -_Y_STEP)
{
    const int _Y_STEP = -110, _OFFSET_CENTER_INDEX = 3;

    /// <summary>Shows the buddies, and clicks the first.</summary>
    public void RefreshData(List<GameData_Buddy>? in_all, Buddy[]? mine)
    {
        ClearComponent();
        if (in_all is null || mine is null) return;
        var all = in_all.Select(row => (row, Owned: Array.Find(mine, buddy => buddy.ID == row.ID)));
        foreach ((GameData_Buddy data, Buddy? owned) in all.OrderBy(static one => one.Owned is null))
        {
            if (owned is not null || GlobalConfig.OpendBuddyId.Contains(data.ID)) AddRow(data.ID)?.Init(data, owned);
        }
        _listComponent.FirstOrDefault()?.CB_Click();
    }

    public void CallBack_setChoose(int in_buddyId)
    {
        foreach (UIComponent_changeAvatarBuddy row in _listComponent) row.SetChoose(row.Data?.ID == in_buddyId);
    }

    public void CenterOnBuddy(int in_buddyId)
    {
        int index = _listComponent.FindLastIndex(row => row.Data?.ID == in_buddyId);
        if (index > _OFFSET_CENTER_INDEX) uiScrollView.MoveBy(new Vector2(0, -_Y_STEP * (index - _OFFSET_CENTER_INDEX)));
        if (index >= 0) _listComponent[index].CB_Click();
    }
}
