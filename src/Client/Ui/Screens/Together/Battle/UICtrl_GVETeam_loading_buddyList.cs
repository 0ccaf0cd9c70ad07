namespace Kazro.Client.Ui;

/// <summary>The buddies that a loading member brings.</summary>
public sealed class UICtrl_GVETeam_loading_buddyList() : PooledList<UIComponent_loadBuddy>(nameof(UIComponent_loadBuddy))
{
    public void RefreshData(Buddy?[]? buddies)
    {
        ClearComponent();
        foreach (Buddy buddy in (buddies ?? []).OfType<Buddy>()) Add(buddy.ID)?.Init(buddy);
    }

    protected override Vector2 PlaceOf(int index) => new(-146, 157 - 154 * index);
}
