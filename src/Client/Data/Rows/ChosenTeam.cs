namespace Kazro.Client.Data;

/// <summary>The team that the player has chosen to act with; one row.</summary>
public sealed class ChosenTeam : TableDesc
{
    /// <summary>Its place among his teams.</summary>
    public int teamId;
}
