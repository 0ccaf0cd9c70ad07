namespace Kazro.Client.Ui;

/// <summary>The tales of a type: those begun, and those that the player may have heard of.</summary>
public sealed class UICtrl_TaleList() : RowList<UIComponent_tale>(_NUMBER_PER_LINE, stepX: 746, stepY: 168)
{
    const int _NUMBER_PER_LINE = 2, TilesInView = 8;

    public void Rebuild(List<GameData_TaleStory> firstRows)
    {
        ClearComponent();
        ResetPanelPosition();
        foreach (GameData_TaleStory row in firstRows)
            if (Singleton<TaleManager>.Get().GetTaleStatus(row.taleID, -1) != EnumTaleStatus.None
                || TaleConditions.isTaleShowConditionFit(row.showCond))
            {
                AddRow($"{Rows.Count}({row.taleID})")?.Init(row);
            }
    }

    public void CenterOnTale(int in_taleId)
    {
        if (WidgetBounds.Of(uiTrans_addTo, uiTrans_addTo).Size.Y <= uiScrollView.Size.Y) return;
        int index = _listComponent.FindIndex(tile => tile.TaleId == in_taleId);
        if (index >= TilesInView) uiScrollView.MoveBy(new Vector2(0, -Rows[index].Transform.LocalPosition.Y));
    }

    public void RefreshRedDot() => _listComponent.ForEach(static tile => tile.RefreshRedDot());
}
