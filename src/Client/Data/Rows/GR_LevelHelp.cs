namespace Kazro.Client.Data;

/// <summary>Whether the group-risk help opens by itself; one row.</summary>
public sealed class GR_LevelHelp : TableDesc
{
    /// <summary>1: it doesn't.</summary>
    public int openSwitch;
}
