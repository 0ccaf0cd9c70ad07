namespace Kazro.Client.Players;

/// <summary>Events that the player hasn't read about.</summary>
public sealed class HintObject_Business__EventNew : HintObjectLeaf
{
    /// <summary>The first unread entry, -1 for none.</summary>
    public static int CheckRedDot() => -1;
    public static void AddAnnounceIdToLocalcache(int in_businessId) { }

    public override bool CheckState() => false;
}
