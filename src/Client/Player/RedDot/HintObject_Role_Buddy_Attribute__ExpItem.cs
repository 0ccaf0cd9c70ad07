namespace Kazro.Client.Players;

/// <summary>The buddy can grow, and there is something to feed it.</summary>
public sealed class HintObject_Role_Buddy_Attribute__ExpItem : HintObjectLeaf
{
    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Character_attriubute) && HintObject_Role__Buddy.IterBuddy is { } buddy
        && BagSurvey.Of(Master).HasExpItem
        && GLMisc.GetBuddyLevelExp(buddy.ID, buddy.Level) < GLMisc.GetBuddyLevelExp(buddy.ID,
            GLMisc.GetBuddyMaxLevel(buddy, buddy.Awaken));
}
