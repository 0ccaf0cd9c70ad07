namespace Kazro.Client.Battle;

/// <summary>A co-op room, as its list and its members see it.</summary>
public sealed class GVETeam_teamRoom
{
    public long roomId;
    public List<GVETeam_player> team = [];
    public string teamName = "";
    public int compositeValue;
    /// <summary>The activity that is played.</summary>
    public int dungeonId;
    public int maxPlayer, minPlayer;
    /// <summary>The lowest rank that may join.</summary>
    public int rnkLimit;
    public bool started;
    /// <summary>Host and port of the running battle.</summary>
    public string addr = "";
    public bool hasPwd;
}
