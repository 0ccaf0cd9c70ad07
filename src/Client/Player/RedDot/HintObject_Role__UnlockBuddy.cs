namespace Kazro.Client.Players;

/// <summary>A buddy can be made of the shards held.</summary>
public sealed class HintObject_Role__UnlockBuddy : HintObjectLeaf
{
    public static bool IsBuddyCanBeUnlock(int in_buddyId) => false;

    public override bool CheckState() => false;
}
