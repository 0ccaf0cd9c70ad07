namespace Kazro.Client.Ui;

/// <summary>The server's table of what guild bosses give.</summary>
static class GuildBossRewards
{
    public static IEnumerable<CSV_GuildBossReward> Of(int bossId, string type) =>
        ClientCsvCacheSystem.GetAll_guildBossReward().Where(row => row.boss_id == bossId && row.type == type);

    /// <summary>Kind, item, count, star and level of each.</summary>
    public static List<List<int>?> ItemsOf(CSV_GuildBossReward? row) => GLMisc.GetIntegralRewardList(row?.mail_itemlist ?? "");

    /// <summary>Cells that are left over are hidden.</summary>
    public static void Show(UIComponent_item[] cells, CSV_GuildBossReward? row)
    {
        List<List<int>?> items = ItemsOf(row);
        for (int i = 0; i < cells.Length; i++)
            RewardCell.Show(cells[i], items.ElementAtOrDefault(i) is { Count: > 4 } item ? item[1..5] : null);
    }
}
