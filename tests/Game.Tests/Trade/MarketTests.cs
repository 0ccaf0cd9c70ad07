using static Kazro.Game.Tests.Ledger;

namespace Kazro.Game.Tests;

public sealed class MarketTests
{
    static List<UIComponent_tradeSell> Lots(UI_Trade market) =>
        market.Object.GetComponentsBelow<UIComponent_tradeSell>().FindAll(row => row.uiObj_itemNode.Active);

    [Fact]
    public void Goods_are_paged_sorted_and_filtered_by_the_server()
    {
        using RealGame game = new("veteran");
        UI_Trade market = game.Open<UI_Trade>();
        Assert.Equal((3, false), (market.SrvTotalPage, GLMisc.GetButtonEnable(market.uiObj_btnPageLeft)));
        List<int> Prices() => Lots(market).ConvertAll(row => int.Parse(row.uiLabel_singlePrice.Text));
        game.Click("ByPrice");
        game.Settle();
        List<int> rising = Prices();
        Assert.Equal(rising.Order(), rising);
        game.Seconds(0.6);
        game.Click("Next");
        game.Settle();
        Assert.True(market.SrvNowPage == 2 && Prices()[0] >= rising[^1]);
        game.Seconds(0.6);
        game.Click("ByPrice");
        game.Settle();
        Assert.Equal(Prices().OrderDescending(), Prices());

        foreach (string name in new[]
        {
            "Filter",
            "UIComponent_tradeFilterEntry_0/Entry2",
            "UIComponent_tradeFilterEntry_1/Entry5",
            "Apply",
        })
        {
            game.Click(name);
        }
        game.Settle();
        Assert.Equal("""{"rare":5,"pos":0,"career":2,"star":0}""", UI_TradeFilter.FilterString);
        Assert.Equal([2123, 2223], Lots(market).Select(row => row.uiComponent_item.CsvIdShow).Distinct().Order());
        Assert.Equal("1", market.uiLabel_page.Text);

        foreach (string name in new[] { "Kind4", "Filter", "Entry2", "Apply" }) game.Click(name);
        Assert.Equal("""{"rare":2,"pos":0,"career":0,"star":0}""", UI_TradeFilter.FilterString);
    }

    [Fact]
    public void The_filter_holds_after_a_purchase_and_a_look_at_the_own_shelf()
    {
        using RealGame game = new("veteran");
        UI_Trade market = game.Open<UI_Trade>();
        Press("Filter", "UIComponent_tradeFilterEntry_0/Entry2", "UIComponent_tradeFilterEntry_1/Entry3", "Apply");
        int money = Held(TradePoint);
        Lots(market)[0].CB_click();
        Press("Buy");
        Assert.True(Held(TradePoint) < money);
        AssertFiltered();

        foreach (string tab in new[] { "Selling", "Buying" })
        {
            game.Seconds(0.6);
            Press(tab);
        }
        AssertFiltered();

        void Press(params string[] names)
        {
            Array.ForEach(names, game.Click);
            game.Settle();
        }

        void AssertFiltered() =>
            Assert.Equal([2121, 2221], Lots(market).Select(row => row.uiComponent_item.CsvIdShow).Distinct().Order());
    }

    [Fact]
    public void The_market_opened_again_at_once_has_its_goods_and_the_sell_dialog_counts_every_piece_held()
    {
        const int Core = 2113;
        using RealGame game = new("veteran");
        for (int openings = 0; openings < 2; openings++)
        {
            UI_Trade market = game.Open<UI_Trade>();
            Assert.NotEmpty(Lots(market));
            market.closeMe();
            game.UntilNoScreen(Name_UI.UI_Trade);
        }

        ProtoData_Item[] cores = [.. game.Master.PackageSubSystem.ListPlayerItem.Where(static item => item.cItemId == Core)];
        UI_TradeTip_Sell dialog = game.Open<UI_TradeTip_Sell>();
        UIMgr.CmdUI<UICmd_UI_TradeSell>.Send(cores[0]);
        Assert.True(cores.Length > 1);
        Assert.EndsWith($"  {cores.Length}", dialog.uiLabel_Own.Text);
    }

    [Fact]
    public void A_fair_offer_sells_within_minutes_for_what_the_dialog_said_and_a_dear_one_comes_back()
    {
        const int Material = 103;
        using RealGame game = new("veteran");
        UI_Trade market = game.Open<UI_Trade>();
        game.Seconds(0.6);
        game.Click("Selling");
        int Sell(string count, string price)
        {
            game.Settle();
            market.CallBack_clickChooseSell(game.Master.PackageSubSystem.GetItemOfCsvId(Material));
            UI_TradeTip_Sell dialog = game.UntilScreen<UI_TradeTip_Sell>(Name_UI.UI_TradeTip_Sell);
            dialog.uiInput_count.Value = count;
            dialog.uiInput_unit.Value = price;
            int revenue = int.Parse(dialog.uiLabel_Revenue.Text);
            game.Click("PutUp");
            game.Click("Yes");
            return revenue;
        }
        int earned = Sell("7", "177");
        Sell("2", "99999");  // pasted: more than a character too long, and put right when it is sent
        game.Settle();
        Assert.Equal(["177", "300"], Lots(market).Select(row => row.uiLabel_singlePrice.Text).Order());

        game.Days(5.0 / 24 / 60);
        Assert.Equal(300, Assert.Single(game.Ask<Proto_Trade__mySoldList>(Proto_Trade__mySoldList.GetUrl()).LIST!).price);
        Assert.Equal(earned, game.Mailed(TradePoint));
        game.Until(() => Lots(market).Count == 1, "the open shelf without what was sold");
        game.Days(1);
        Assert.Empty(game.Ask<Proto_Trade__mySoldList>(Proto_Trade__mySoldList.GetUrl()).LIST!);
        Assert.Equal(2, game.Mailed(Material));
    }

    [Fact]
    public void A_sale_leaves_the_shelf_and_the_player_where_he_chooses_the_next_goods()
    {
        const int Material = 103;
        using LosingLink web = new() { HeldRoute = "/trade/shelfgoodlist" };
        using RealGame game = new("veteran");
        UI_Trade market = game.Open<UI_Trade>();
        game.Seconds(0.6);
        game.Click("Selling");
        game.Settle();
        market.CallBack_sell(game.Master.PackageSubSystem.GetItemOfCsvId(Material), 7, 177, 1);
        game.Settle();
        Assert.Single(Lots(market));

        game.Days(5.0 / 24 / 60);
        web.Holds = true;
        game.Server.Run(world => world.Gate.Notify(game.Master.UserID, Protocol.NOTIFY_TYPE.Mail));
        game.Until(() => web.IsHeld);
        market.Callback_choose();
        web.Holds = false;
        game.Settle();
        Assert.Equal((true, false), (market.uiObj_pageChooseRight.Active, market.uiObj_pageShelfRight.Active));
        market.CB_backSell();
        Assert.Empty(Lots(market));
    }

    [Theory]
    [InlineData(600, 1050, 62)]
    [InlineData(450, 500, 22)]
    public void The_tax_is_reckoned_in_single_precision(int total, int rate, int tax) =>
        Assert.Equal(tax, UI_TradeTip_Sell.TaxOf(total, rate));
}
