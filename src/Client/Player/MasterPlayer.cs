namespace Kazro.Client.Players;

/// <summary>The signed-in player.</summary>
public sealed class MasterPlayer : Player
{
    public string SessionID { get; set; } = "";
    public string NetToken { get; set; } = "";
    /// <summary>The gate line that the player is on.</summary>
    public int LineNumber { get; set; }
    public ClearanceSystem ClearanceSystem { get; } = new();

    /// <summary>Asks the server for the stamina after a while, and goes on doing so.</summary>
    public void StartStaminiaLoopCheck(float in_intervalTime) { }
}
