namespace Kazro.Client.Data;

/// <summary>Time stamps of the global notice and the terms agreement seen last; one row.</summary>
[GlobalCache]
public sealed class LUGN : TableDesc
{
    /// <summary>The global notice shown last.</summary>
    public long notice_updated_at;

    /// <summary>The terms agreement accepted last.</summary>
    public long agreement_updated_at;
}
