/*
 * Lays the found guilds out as one row of cards, built anew for each page, and has the cards
 * recheck their buttons when applications change.
 */
namespace Kazro.Client.Ui;

/// <summary>A page of guilds that were found, side by side.</summary>
public sealed class UICtrl_searchGuild() : RowList<UIComponent_searchGuild>(columns: int.MaxValue, stepX: 346, stepY: 0)
{
    public void RefreshData(ProtoData_Guild__search[] in_list)
    {
        ResetPanelPosition();
        ClearComponent();
        foreach (ProtoData_Guild__search guild in in_list) AddRow(Rows.Count)?.Init(guild);
    }

    public void Refresh_requestButtonStatus()
    {
        foreach (UIComponent_searchGuild row in Rows) row.Refresh_requestButtonStatus();
    }
}
