/*
 * Rebuilds the grid of shop cards from the server's answer, joining each of the goods by id with
 * its purchase and expiry records; goods without a record get null, which the card counts as
 * nothing bought.
 */
namespace Kazro.Client.Ui;

/// <summary>The goods of the guild's shop, in the server's order.</summary>
public sealed class UICtrl_guildShop() : RowList<UIComponent_guildShop>(columns: 4, stepX: 368, stepY: 496)
{
    public void RefreshData(ProtoData_Guild__shopList_shop[] goods, Proto_Guild__shopList_history[] bought,
        Proto_Guild__shopList_expire[] expiries)
    {
        ResetPanelPosition();
        ClearComponent();
        foreach (ProtoData_Guild__shopList_shop one in goods)
        {
            AddRow(one.id)?.Init(one, Array.Find(bought, record => record?.id == one.id),
                Array.Find(expiries, record => record?.id == one.id));
        }
    }

    /// <summary>
    /// Null when no row shows these goods.
    /// </summary>
    public UIComponent_guildShop? RowOf(int goodsId) => _listComponent.Find(row => row.GoodsId == goodsId);
}
