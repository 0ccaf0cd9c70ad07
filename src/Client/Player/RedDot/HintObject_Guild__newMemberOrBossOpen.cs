namespace Kazro.Client.Players;

/// <summary>The guild has a new member, or its boss is open.</summary>
public sealed class HintObject_Guild__newMemberOrBossOpen : HintObjectLeaf
{
    public static void NewMember() { }
    public static void NewBossOpen() { }
    public static void RemoveRedDot() { }

    public override bool CheckState() => false;
}
