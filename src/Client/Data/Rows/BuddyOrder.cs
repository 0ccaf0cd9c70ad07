namespace Kazro.Client.Data;

/// <summary>How the buddy list is sorted; one row.</summary>
public sealed class BuddyOrder : TableDesc
{
    /// <summary>The buddy list's sort key.</summary>
    public int budOrder;

    /// <summary>Sort direction flag.</summary>
    public int asc;
}
