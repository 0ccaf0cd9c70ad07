namespace Kazro.Client.Players;

/// <summary>A position that adds to the rating is free, and there is a buddy for it.</summary>
public sealed class HintObject_Role__CompositeValue : HintObjectLeaf
{
    public override bool CheckState()
    {
        if (!IsOpen(EnumSystemOpen.Character) || Master.BuddySubSystem.Collection is not { } buddies) return false;
        VecInt2 taken = Master.CompositeValueSubSystem.GetPositionStatus();
        return taken.x < Math.Min(buddies.Length, taken.y);
    }
}
