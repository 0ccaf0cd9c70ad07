/*
 * Stores activity seasons, which ClearCsvCache passes over along with their version, so they
 * outlast that clearing.
 */
namespace Kazro.Client.Data;

/// <summary>Activity seasons.</summary>
[GlobalCache]
public sealed class CSV_Season : TableDesc
{
    public int season_id;
    public int season_type;
    public int act_id;
    public string desc = "";
    public long begin_time;
    public long end_time;
    public int itemid;
    public int itemnum;
}
