namespace Kazro.Client.Battle;

public enum EnumReadyStatus { Active, Ready }

/// <summary>A member of a co-op room.</summary>
public sealed class GVETeam_player
{
    public int userId;
    public string name = "";
    /// <summary>The player's rank.</summary>
    public int lvl;
    public int portrait, frame;
    public bool isLeader;
    public EnumReadyStatus ready;
}
