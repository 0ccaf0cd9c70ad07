/*
 * Stores season-pass levels, with field names as column names: a rename discards the cached rows
 * and their version.
 */
namespace Kazro.Client.Data;

/// <summary>Season-pass levels.</summary>
[GlobalCache]
public sealed class CSV_Passport : TableDesc
{
    public int id;
    public int season_id;
    public int level;
    public int exp;
    public string reward = "";
    public string better_reward = "";
    public string buy_level = "";
}
