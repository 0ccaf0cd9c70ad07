/*
 * Lists the groups of activities and unfolds the chosen one. RefreshData builds a row for each
 * sort and picks a group; CallBack_chooseActivity, which header taps and UI_Activity use too,
 * folds and unfolds the rows, places them again and scrolls if needed. The placing has to follow
 * the folding, since PlaceOf adds up the heights that the rows above have at that moment.
 */
namespace Kazro.Client.Ui;

/// <summary>The groups of activities. The chosen one is unfolded and pushes those below it down.</summary>
public sealed class UICtrl_ActivityTypeList()
    : PooledList<UIComponent_activityTypeSlot>(Name_UIComponent.UIComponent_activityTypeSlot)
{
    const float _ACTIVITY_TYPE_SLOT_OFFSET_Y = -116, HalfHeader = 49;

    public Panel uiPanel;
    public ScrollView uiScrollView;

    /// <param name="defaultSort">-1 for the group of the first activity.</param>
    public void RefreshData(List<int>? sorts, List<ProtoData_Activity_ActivityData> activities, int defaultSort)
    {
        ClearComponent();
        if (sorts is not { Count: > 0 } || activities.Count == 0) return;
        foreach (int sort in sorts) Add(null)?.Init(this, sort, activities.FindAll(activity => activity.sort == sort));
        if (activities.Find(activity => defaultSort == -1 || activity.sort == defaultSort) is { } first)
            CallBack_chooseActivity(first.sort, null);
    }

    /// <param name="in_activity">None for the group's first, unless it is unfolded already.</param>
    public void CallBack_chooseActivity(int in_sort, ProtoData_Activity_ActivityData? in_activity)
    {
        foreach (UIComponent_activityTypeSlot row in _listComponent)
            if (row.ActivitySort != in_sort || in_activity is not null || !row.IsChoosed)
                row.SetChoosed(row.ActivitySort == in_sort, in_activity);
        for (int i = 0; i < _listComponent.Count; i++) GLMisc.SetLocalY(_listComponent[i].Transform, PlaceOf(i).Y);
        float height = uiPanel.ClipRegion.W;
        if (WidgetBounds.Of(uiTrans_addTo, uiTrans_addTo).Size.Y <= height) ResetPanelPosition();
        if (_listComponent.Find(row => row.ActivitySort == in_sort) is not { } chosen) return;
        // The distance from the panel's upper edge down to the top of the chosen header, negative
        // when the header lies above the edge. With a height of 600 and positions adding up to
        // 280, it is 300 - (280 + 49) = -29, and the content moves down by 29.
        float room = height / 2
            - (uiPanel.Transform.LocalPosition.Y + uiTrans_addTo.LocalPosition.Y + chosen.Transform.LocalPosition.Y + HalfHeader);
        if (room < 0) uiScrollView.MoveBy(new Vector2(0, room));
    }

    public override void ResetPanelPosition() => GLMisc.ResetDraggablePanelPosition_vert(uiPanel, 0);

    /// <summary>
    /// With two groups above, the first unfolded with three slots, y is -116 - 210 - 116 = -442.
    /// </summary>
    protected override Vector2 PlaceOf(int index) =>
        new(0, _listComponent.Take(index).Sum(static row => _ACTIVITY_TYPE_SLOT_OFFSET_Y + row.GetDungeonOffsetY()));
}
