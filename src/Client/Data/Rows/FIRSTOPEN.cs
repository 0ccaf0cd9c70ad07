namespace Kazro.Client.Data;

/// <summary>Screens that this device has opened before; one row.</summary>
[GlobalCache]
public sealed class FIRSTOPEN : TableDesc
{
    /// <summary>1 once the assisted-combat confirmation has been opened.</summary>
    public int aided_open;
}
