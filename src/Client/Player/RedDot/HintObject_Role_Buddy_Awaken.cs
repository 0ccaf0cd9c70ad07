namespace Kazro.Client.Players;

/// <summary>The next awakening can be paid.</summary>
public sealed class HintObject_Role_Buddy_Awaken : HintObjectLeaf
{
    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Character_awake) && HintObject_Role__Buddy.IterBuddy is { } buddy
        && buddy.Awaken < UI_Character_awake.AWAKEN_MAX_LEVEL && GLMisc.GetAwakenData(buddy.ID, buddy.Awaken + 1) is { } next
        && Held(next.item1, next.num1) && Held(next.item2, next.num2) && Held(next.item3, next.num3);

    static bool Held(int item, int number) => item <= 0 || GLMisc.GetMyItemNumber(item) >= number;
}
