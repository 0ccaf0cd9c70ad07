using static Kazro.Game.Tests.Ledger;

namespace Kazro.Game.Tests;

public sealed class LostAnswerTests
{
    [Fact, Logs("Request Error")]
    public void The_question_whether_to_try_again_can_be_answered_whatever_waits_behind()
    {
        using RealGame game = new("veteran");
        using LosingLink link = new() { IsCut = true };
        int answered = 0;
        for (int i = 0; i < 3; i++) Singleton<MailManager>.Get().Refresh(() => answered++);
        game.UntilScreen(Name_UI.UI_PopConfirm);
        Assert.True(WaitNetShowMgr.IsWaiting);
        link.IsCut = false;
        game.Click("Yes");
        game.Until(() => answered == 3);
    }

    [Fact, Logs("Request Error")]
    public void Every_item_and_coin_is_accounted_for_when_answers_are_lost()
    {
        using RealGame game = new("veteran");
        using LosingLink link = new();

        game.Open<UI_Shop>();
        for (int i = 0; i < 2; i++)  // two honest purchases stay two
            Loses("/shop/purchase", Gold, -500, () => Press("shop_1", "Buy"));
        game.CloseAll();

        game.Open<UI_Gacha>();
        Loses("/gacha/lotterycard", Ticket, -10, () => Press("DrawTen", "Yes", "Skip"));
        game.CloseAll();

        UI_Tooltip_exchange.OpenExchangeTip(Gold);
        Loses("/item/exchange/", Gold, +10000, () => Press("Exchange"));
        game.CloseAll();

        // Two exchanges in one post: red crystals for the blue ones that are missing, and all of those for tickets.
        int tickets = Held(BlueCrystal) / 150 + 1;
        EasyBuy.ShowItemNotEnoughNotify([Held(Ticket) + tickets], [Singleton<DataHub>.Get().GetData<GameData_Item>(Ticket)!]);
        Loses("/main/batches", Ticket, tickets, () => Press("Exchange"));
        game.CloseAll();

        UI_Tooltip_use.Offer(406);
        Loses("/item/use", RedCrystal, +20, () => Press("Use"));
        game.CloseAll();

        UI_Package bag = game.Open<UI_Package>();
        Press("Page2", "Decompose");
        bag.Object.GetComponentsBelow<UIComponent_packageItem>()
            .First(row => row.uiScript_item.CsvIdShow == 133).uiScript_item.DoClick();
        Loses("/item/decompose", Gold, +1600, () => Press("uiObj_numberChange/Node/More", "BreakDown"));
        game.CloseAll();

        UI_Trade market = game.Open<UI_Trade>();
        ProtoData_Trade__soldList lot = game.Ask<Proto_Trade__sellList>(Proto_Trade__sellList.GetUrl(),
            4, 2, 1, "", 1).DATA!.list![0];
        market.CallBack_showBuyUI(lot);
        Loses("/trade/buygood", TradePoint, -lot.price * lot.itemNum, () => Press("Buy"));
        Loses("/trade/shelfgood/", 103, -3,
            () => market.CallBack_sell(game.Master.PackageSubSystem.GetItemOfCsvId(103), 3, 300, 1));
        Assert.Single(game.Ask<Proto_Trade__mySoldList>(Proto_Trade__mySoldList.GetUrl()).LIST!);

        void Press(params string[] names) => Array.ForEach(names, game.Click);

        void Loses(string route, int item, int change, Action act)
        {
            int held = Held(item);
            int lost = link.Lost;
            link.LoseNext(route);
            act();
            game.Until(() => link.Lost > lost, route);
            game.Settle();
            game.UntilNoScreen(Name_UI.UI_FloatText);
            Assert.Equal((route, held + change), (route, Held(item)));
            game.AssertAgreesWithServer();
        }
    }
}
