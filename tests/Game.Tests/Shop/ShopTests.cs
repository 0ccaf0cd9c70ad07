/*
 * Buys in the shop of a running game and checks that purse, bag and cards agree, then tests the
 * ordering of shelves and the sale rule on hand-made rows without a game. The tests with a game
 * open the shop by a command or by HelperGotoUI, click cards named after their offer's ID, and
 * compare the amounts held before and after.
 */
using Kazro.Game.Tests.EveryDay;
using static Kazro.Game.Tests.Ledger;

namespace Kazro.Game.Tests;

public sealed class ShopTests
{
    [Fact]
    public void An_offer_sells_out_at_its_limit_and_is_back_the_next_day()
    {
        const int Soda = 11, Offer = 5;
        using RealGame game = new("veteran");
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Shop);
        UIMgr.CmdUI<UICmd_UI_Shop__openType>.Send((int)UI_Shop.ShopType.Normal, 4);
        int crystals = Held(BlueCrystal);
        int sodas = Held(Soda);
        game.Click($"shop_{Offer}");
        UI_Tooltip_item tip = game.UntilScreen<UI_Tooltip_item>(Name_UI.UI_Tooltip_item);
        tip.CB_shopMax();
        tip.CB_buy();
        // A second press before the answer has settled must not buy again.
        tip.CB_buy();
        game.Settle();
        // Five sodas at 15 crystals each cost 75, charged once.
        Assert.Equal((crystals - 5 * 15, sodas + 5), (Held(BlueCrystal), Held(Soda)));

        UI_Shop shop = game.UntilScreen<UI_Shop>(Name_UI.UI_Shop);
        game.UntilNoScreen(Name_UI.UI_FloatText);
        game.Click($"shop_{Offer}");
        Assert.True(shop.ShopList.Find(Offer)!.uiObj_saleOut.Active);
        Assert.False(game.IsOpen(Name_UI.UI_Tooltip_item));
        game.Days(1);
        game.HearFromServer();
        // The pattern also fails while the card is missing, so this waits until the card is there
        // with its full limit of 5.
        game.Until(() => shop.ShopList.Find(Offer) is { uiObj_saleOut.Active: false, uiLabel_remain.Text: "5" });
    }

    [Fact]
    public void Tabs_of_the_same_item_type_show_their_own_offers_and_an_answer_finds_its_own_card()
    {
        using RealGame game = new("veteran");
        HelperGotoUI.Go("商店切页/Exchange/0", true);
        UI_Shop shop = game.UntilScreen<UI_Shop>(Name_UI.UI_Shop);
        game.Click("shop_13");
        game.UntilScreen<UI_Tooltip_item>(Name_UI.UI_Tooltip_item).CB_buy();
        // The tab changes before the game has settled, so the answer to the purchase can arrive
        // while other cards are shown.
        UIMgr.CmdUI<UICmd_UI_Shop__openTypeIndex>.Send((int)UI_Shop.ShopType.Activity, 0);
        game.Settle();
        Assert.Null(shop.ShopList.Find(13));
        // The purchase must count for offer 13 alone; card 30, now on show, keeps its full 5.
        Assert.Equal((1, "5"), (shop.GetHistory(13), shop.ShopList.Find(30)!.uiLabel_remain.Text));
    }

    [Fact]
    public void A_costume_is_bought_from_its_preview_with_tickets_that_play_earns()
    {
        const int CostumeTicket = 531, Cherry = 25;
        using RealGame game = new("veteran");
        List<CSV_shop> offers = ClientCsvCacheSystem.GetAll_shop();
        // Gold buys red crystals and these buy the tickets, so both links of the chain must be on
        // offer.
        Assert.Contains(offers, offer => offer.item_id == RedCrystal && offer.pay_item_id == Gold);
        Assert.Contains(offers, offer => offer.item_id == CostumeTicket && offer.pay_item_id == RedCrystal);
        // A sale has both times or neither.
        Assert.All(offers, offer => Assert.Equal(offer.sale_start_at == 0, offer.sale_end_at == 0));

        int tickets = Held(CostumeTicket);
        HelperGotoUI.Go("外观", true);
        foreach (string name in new[] { "shop_51", "uiObj_btnPreview", "Buy" }) game.Click(name);
        game.Until(() => UI_ChangeAvatar.IsSkinUnlocked(Cherry));
        Assert.Equal(tickets - 1, Held(CostumeTicket));
    }

    [Fact]
    public void Tabs_go_by_priority_and_offers_by_their_order()
    {
        static CSV_shop Row(int shop, int shopPrior, int type, int typePrior, int order) =>
            new() { shop_type = shop, shop_type_prior = shopPrior, type = type, type_prior = typePrior, show_order = order };
        // Higher priorities come first: shop 2 with 9 before shop 1 with 5, type 7 with 8 before
        // type 3 with 1. Offers go the other way, from the lowest show_order, though their rows
        // are given as 3, 1, 2.
        ShopShelves shelves = new([Row(1, 5, 3, 1, 3), Row(1, 5, 3, 1, 1), Row(2, 9, 1, 0, 1),
            Row(1, 5, 7, 8, 1), Row(1, 5, 3, 1, 2)]);
        Assert.Equal([2, 1], shelves.ShopTypes);
        Assert.Equal([7, 3], shelves.ItemTypes(1));
        Assert.Equal([1, 2, 3], shelves.Offers(1, 3).Select(row => row.show_order));
    }

    /// <summary>
    /// The time is 50 in each case. With both times zero the discount decides, so 80% is a sale and
    /// 100% is not. With a start of 10 the end is exclusive: an end of 50 is over, one of 51 still
    /// runs.
    /// </summary>
    [Theory]
    [InlineData("100%", 0, 0, false)]
    [InlineData("80%", 0, 0, true)]
    [InlineData("100%", 0, 10, true)]
    [InlineData("80%", 10, 50, false)]
    [InlineData("100%", 10, 51, true)]
    public void A_card_shows_the_sale_price_by_discount_and_times(string discount, long start, long end, bool isOnSale) =>
        Assert.Equal(isOnSale,
            UIComponent_shop.IsOnSale(new CSV_shop { discount_info = discount, sale_start_at = start, sale_end_at = end }, 50));
}
