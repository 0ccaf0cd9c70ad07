namespace Kazro.Client.Data;

/// <summary>The level chosen last on the chapter screen; one row.</summary>
public sealed class PLCL : TableDesc
{
    /// <summary>Its chapter, dungeon and difficulty are chosen when the screen opens again.</summary>
    public int levelId;
}
