namespace Kazro.Client.Data;

/// <summary>The day on which the announcements last opened by themselves; one row.</summary>
public sealed class LastLoginDays : TableDesc
{
    /// <summary>A day number of the daily tasks.</summary>
    public int days;
}
