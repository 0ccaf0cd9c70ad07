namespace Kazro.Client.Data;

/// <summary>Settings of assisted combat; one row.</summary>
[GlobalCache]
public sealed class BATTSET : TableDesc
{
    /// <summary>1: assisted combat is on.</summary>
    public int aided_battle;

    /// <summary>1: the player switched its prompt off.</summary>
    public int prompt_aided_battle;
}
