namespace Kazro.Client.Players;

/// <summary>Events that the player hasn't read about.</summary>
public sealed class HintObject_Business__EventNew : HintObjectLeaf
{
    static readonly SeenMarks<RD_Business> _seen =
        new(nameof(RD_Business.businessId), row => row.businessId, id => new RD_Business { businessId = id });

    /// <summary>The first unread entry, -1 for none.</summary>
    public static int CheckRedDot() => FirstUnseen(EnumAnnouncePageType.GameEvent);

    /// <summary>An event or announcement has been read.</summary>
    public static void AddAnnounceIdToLocalcache(int in_businessId) => _seen.Add(in_businessId);

    public override bool CheckState() => CheckRedDot() > 0;

    internal static int FirstUnseen(EnumAnnouncePageType page)
    {
        if (!IsOpen(EnumSystemOpen.Announcement)) return -1;
        return UI_Announce.GetPageTypeBusiness(page).Find(entry => !_seen.All.Contains(entry.id))?.id ?? -1;
    }
}
