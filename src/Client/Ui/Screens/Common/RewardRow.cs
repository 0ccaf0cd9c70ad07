namespace Kazro.Client.Ui;

/// <summary>A row of item icons: centred while it fits, else drawn along by the player.</summary>
static class RewardRow
{
    const int _NUMBER_NO_DRAG_ITEM = 5, _START_X = -480, _OFFSET_X = 224;

    /// <summary>An icon behind those that are there already; none when there is no such layout.</summary>
    public static UIComponent_item? Add(Transform row, ProtoData_Item item)
    {
        if (GLMisc.GetUIComponent<UIComponent_item>(Name_UIComponent.UIComponent_item, row) is not { } cell) return null;
        cell.Object.Name = $"{Name_UIComponent.UIComponent_item}_{item.cItemId}({item.itemId})";
        cell.Init(item);
        cell.BottomTextWhite();
        cell.Transform.LocalPosition = new Vector3(_START_X + (row.Children.Count - 1) * _OFFSET_X, 0, 0);
        return cell;
    }

    public static void Place(Transform row, int count) =>
        row.LocalPosition = count > _NUMBER_NO_DRAG_ITEM
            ? Vector3.Zero
            : row.LocalPosition with { X = -WidgetBounds.Of(row, row).Center.X };
}
