namespace Kazro.Client.Players;

/// <summary>Announcements that the player hasn't read.</summary>
public sealed class HintObject_Business__AnnounceNew : HintObjectLeaf
{
    /// <summary>The first unread entry, -1 for none.</summary>
    public static int CheckRedDot() => HintObject_Business__EventNew.FirstUnseen(EnumAnnouncePageType.GameAnnounce);

    public override bool CheckState() => CheckRedDot() > 0;
}
