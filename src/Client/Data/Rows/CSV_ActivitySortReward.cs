namespace Kazro.Client.Data;

/// <summary>Rank rewards of the integral season.</summary>
[GlobalCache]
public sealed class CSV_ActivitySortReward : TableDesc
{
    public int id;
    public int seasonid;
    public int rank_range_begin;
    public int rank_range_end;
    public string mail_itemlist = "";
}
