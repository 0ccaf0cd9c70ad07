namespace Kazro.Client.Ui;

/// <summary>The buddies that can be placed for the rating.</summary>
public sealed class UICtrl_compositeValueBuddy : BuddyStrip<UIComponent_compositeValueBuddy>
{
    /// <summary>Shows the buddies in the order given, and clicks the first.</summary>
    public void RefreshData(IEnumerable<Buddy> buddies, CompositeValueSystem system)
    {
        ClearComponent();
        foreach (Buddy buddy in buddies.Where(static buddy => GlobalConfig.OpendBuddyId.Contains(buddy.ID)))
        {
            if (AddRow(buddy.ID) is not { } row) continue;
            row.Object.Name = $"{Name_UIComponent.UIComponent_buddy}_{buddy.ID}";
            row.Init(buddy, system);
        }
        _listComponent.FirstOrDefault()?.CB_Click();
    }

    public void SetChoose(int in_buddyId)
    {
        foreach (UIComponent_compositeValueBuddy row in _listComponent) row.SetChoose(row.MyBuddyId == in_buddyId);
    }

    /// <summary>Marks those that are placed now.</summary>
    public void UpdateComponents(CompositeValueSystem system)
    {
        foreach (UIComponent_compositeValueBuddy row in _listComponent)
            row.uiObj_resonance.Active = system.IsBuddyInPosition(row.MyBuddyId);
    }
}
