namespace Kazro.Client.Battle;

/// <summary>A player who can be invited into a co-op room.</summary>
public sealed class GVETeam_inviteInfo
{
    public int userId;
    public string name = "";
    public int compositeValue;
    /// <summary>The player's rank.</summary>
    public int rnk;
    public Protocol.FRIEND_STATUS status;
    public int portrait, frame;
}
