/*
 * Stores guild-boss rewards, which ClearCsvCache drops in one transaction with their version in
 * CSV_Version_guildBossReward.
 */
namespace Kazro.Client.Data;

/// <summary>Guild-boss rewards.</summary>
[GlobalCache]
public sealed class CSV_GuildBossReward : TableDesc
{
    public int id;
    public int boss_id;
    public string type = "";
    public int range_begin;
    public int range_end;
    public string mail_itemlist = "";
}
