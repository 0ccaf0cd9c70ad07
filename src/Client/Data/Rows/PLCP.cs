namespace Kazro.Client.Data;

/// <summary>The city where the player was last; one row.</summary>
public sealed class PLCP : TableDesc
{
    /// <summary>The world of that city; 1 when there is no row.</summary>
    public int world_id;
}
