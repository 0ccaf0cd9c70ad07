/*
 * Stores ranking boards, whose version is kept apart in CSV_Version_rank.
 */
namespace Kazro.Client.Data;

/// <summary>Ranking boards.</summary>
[GlobalCache]
public sealed class CSV_Rank : TableDesc
{
    public int id;
    public int type;
    public string name = "";
    public int open;
}
