/*
 * Shows the places below the top three and remembers the chosen id, so that Fill can mark the
 * right row whenever it fills one.
 */
namespace Kazro.Client.Ui;

/// <summary>The ranking of guilds from the fourth place on.</summary>
public sealed class UICtrl_guildRank()
    : WindowedList<UIComponent_guildRank, ProtoData_Guild__guildRankTops>(pitch: 108, rows: 6, rowsInView: 2.13f)
{
    int _chosen;

    public void RefreshData(List<ProtoData_Guild__guildRankTops> guilds)
    {
        // 0 matches no row, as empty places have the id -1.
        _chosen = 0;
        ResetPanelPosition();
        Rebuild(guilds);
    }

    public void SetChoosed(int guildId)
    {
        _chosen = guildId;
        foreach (UIComponent_guildRank row in Rows) row.SetChoosed(row.GuildId == guildId);
    }

    protected override int IdOf(ProtoData_Guild__guildRankTops guild) => guild.id;

    protected override void Fill(UIComponent_guildRank row, ProtoData_Guild__guildRankTops guild, int index)
    {
        // Index 0 here is place 3 counted from 0, shown as 4.
        row.Init(guild, UI_Guild_pageRank.TopPlaces + index);
        row.SetChoosed(row.GuildId == _chosen);
    }
}
