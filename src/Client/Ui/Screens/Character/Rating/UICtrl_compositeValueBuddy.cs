namespace Kazro.Client.Ui;

/// <summary>The buddies that can be placed for the rating.</summary>
public sealed class UICtrl_compositeValueBuddy : BuddyStrip<UIComponent_compositeValueBuddy>
{
    /// <summary>Shows the buddies in the order given, and clicks the first.</summary>
    public void RefreshData(IEnumerable<Buddy> in_buddies, CompositeValueSystem in_system)
    {
        ClearComponent();
        foreach (Buddy buddy in in_buddies.Where(static buddy => GlobalConfig.OpendBuddyId.Contains(buddy.ID)))
        {
            if (AddRow(buddy.ID) is not { } row) continue;
            row.Object.Name = $"{Name_UIComponent.UIComponent_buddy}_{buddy.ID}";
            row.Init(buddy, in_system);
        }
        _listComponent.FirstOrDefault()?.CB_Click();
    }

    public void SetChoose(int in_buddyId)
    {
        foreach (UIComponent_compositeValueBuddy row in _listComponent) row.SetChoose(row.MyBuddyId == in_buddyId);
    }

    /// <summary>Marks those that are placed now.</summary>
    public void UpdateComponents(CompositeValueSystem in_system)
    {
        foreach (UIComponent_compositeValueBuddy row in _listComponent)
            row.uiObj_resonance.Active = in_system.IsBuddyInPosition(row.MyBuddyId);
    }
}
