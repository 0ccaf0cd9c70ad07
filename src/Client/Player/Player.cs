namespace Kazro.Client.Players;

/// <summary>One player as the client knows him: the signed-in one or another.</summary>
public class Player
{
    /// <summary>-1 until known.</summary>
    public int UserID { get; set; } = -1;
}
