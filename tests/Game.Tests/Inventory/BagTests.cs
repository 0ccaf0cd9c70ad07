using Kazro.Game.Tests.EveryDay;
using static Kazro.Game.Tests.Ledger;

namespace Kazro.Game.Tests;

public sealed class BagTests
{
    static List<UIComponent_item> Cells(UI_Package bag) =>
        [.. bag.Object.GetComponentsBelow<UIComponent_packageItem>().Select(row => row.uiScript_item)
            .OrderBy(cell => cell.Index)];

    static int? Framed() => Interface.Selected?.GetComponent<UIComponent_item>()?.Index;

    static void ScrollTo(RealGame game, UI_Package bag, int line)
    {
        GLMisc.ResetDraggablePanelPosition_vert(bag.uiPanel_scrollList, line * 286);
        game.Frames();
    }

    [Fact]
    public void A_few_cells_show_a_thousand_pieces_and_breaking_down_99_builds_the_page_once()
    {
        using RealGame game = new("collector");
        UI_Package bag = game.Open<UI_Package>();
        UICtrl_Package_item grid = bag.uiScript_itemListCtrl;
        game.Click("Page3");
        Assert.True(grid.Records.Count >= 1000);
        ScrollTo(game, bag, 100);
        Assert.Equal(Enumerable.Range(495, 30), Cells(bag).Select(cell => cell.Index));
        game.PressUntil(Key.Down, () => Framed() >= 550, "along the grid");
        game.PressUntil(Key.Up, () => Framed() < 500, "and back");
        int? left = Framed();
        game.Press(Key.PageDown);
        game.Seconds(1);
        game.Press(Key.Down);
        Assert.Equal(left + 15, Framed());
        ScrollTo(game, bag, 0);
        Assert.Equal(grid.Records.Take(30).Select(item => item.itemId), Cells(bag).Select(cell => cell.Item!.itemId));

        long first = grid.Records[0].itemId;
        game.Click("Lock");
        Cells(bag)[0].DoClick();
        game.Click("LockDone");
        game.Click("Decompose");
        Assert.Equal((first, 1), grid.Records.Where(item => item.itemId > 0).Select(item => (item.itemId, item.locked)).Last());

        for (int line = 1; line < 20; line += 6)
        {
            ScrollTo(game, bag, line);
            Cells(bag).ForEach(cell => cell.DoClick());
        }
        Assert.Contains("99/99", bag.uiScript_decompose.uiLabel_tip.Text);
        List<ProtoData_Item> promised = bag.uiScript_decompose.getDecomposeReward(grid.GetNowChoose(), out _);
        promised.ForEach(item => item.itemNum += Held(item.cItemId));
        int builds = grid.Builds;
        int pieces = grid.Records.Count(item => item.itemId > 0);
        bag.uiScript_decompose.CB_decompose();
        bag.uiScript_decompose.CB_decompose();
        game.UntilScreen(Name_UI.UI_ItemReward);
        Assert.Equal((builds + 1, pieces - 99), (grid.Builds, grid.Records.Count(item => item.itemId > 0)));
        Assert.All(promised, item => Assert.Equal(item.itemNum, Held(item.cItemId)));
    }

    [Fact]
    public void Stacks_are_split_and_a_count_to_break_down_stays_within_its_stack()
    {
        using RealGame game = new("veteran");
        UI_Package bag = game.Open<UI_Package>();
        Assert.Equal([99, 99, 2],
            bag.uiScript_itemListCtrl.Records.Where(item => item.cItemId == 405).Select(item => item.itemNum));
        game.Click("Page2");
        game.Click("Decompose");
        Cells(bag)[0].DoClick();
        Cells(bag)[1].DoClick();
        VecLongInt chosen = Assert.Single(bag.uiScript_itemListCtrl.GetNowChoose());
        InputField count = bag.uiScript_decompose.uiInput_num;
        count.Value = "9999";
        Assert.Equal($"{chosen.y}", count.Value);
        count.Value = "0";
        Assert.Equal("1", count.Value);
    }

    [Fact]
    public void As_many_pieces_are_broken_down_as_are_typed_over_the_1()
    {
        const int Shards = 3103, Stardust = 181;
        using RealGame game = new("newcomer");
        game.OnServer(call => Server.Items.Give(call, [new Server.Reward(Shards, 99)]));
        game.Master.PackageSubSystem.Request_Package__getItem(Shards, static () => { });
        game.Settle();
        int held = Held(Shards), dust = Held(Stardust);
        UI_Package bag = game.Open<UI_Package>();
        game.Click("Page2");
        game.Click("Decompose");
        Cells(bag).Find(cell => cell.Item?.cItemId == Shards)!.DoClick();
        bag.uiScript_decompose.uiInput_num.IsSelected = true;
        game.Press(Key.Backspace);
        game.Press(Key.Enter);
        game.Type("0");
        game.Type("5");
        game.Click("BreakDown");
        game.UntilScreen(Name_UI.UI_ItemReward);
        Assert.Equal((held - 5, dust + 5), (Held(Shards), Held(Stardust)));
    }

    [Theory]
    [InlineData(3103, false)]
    [InlineData(3106, true)]
    public void Shards_become_stardust_and_those_of_somebody_awaited_only_after_a_yes(int shards, bool isAwaited)
    {
        const int Given = 12, Stardust = 181;
        using RealGame game = new("newcomer");
        game.OnServer(call => Server.Items.Give(call, [new Server.Reward(shards, Given)]));
        game.Master.PackageSubSystem.Request_Package__getItem(shards, static () => { });
        game.Settle();
        int held = Held(shards), dust = Held(Stardust);
        UI_Package bag = game.Open<UI_Package>();
        game.Click("Page2");
        game.Click("Decompose");
        Cells(bag).Find(cell => cell.Item?.cItemId == shards)!.DoClick();
        bag.uiScript_decompose.CB_numMax();
        if (isAwaited)
        {
            bag.uiScript_decompose.CB_decompose();
            game.Click("No");
            game.Settle();
            Assert.Equal(held, Held(shards));
        }
        bag.uiScript_decompose.CB_decompose();
        if (isAwaited) game.Click("Yes");
        game.UntilScreen(Name_UI.UI_ItemReward);
        Assert.Equal((0, dust + held), (Held(shards), Held(Stardust)));
    }

    [Fact]
    public void A_gift_that_overflows_asks_first_and_the_rest_comes_by_mail()
    {
        const int Dinner = 13, Stamina = 3, Most = 9999;
        using RealGame game = new("veteran");
        int over = Held(Stamina) + 90 * 120 - Most, dinners = Held(Dinner);
        foreach (string answer in new[] { "No", "Yes" })
        {
            Assert.Equal(dinners, Held(Dinner));
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_use);
            UIMgr.CmdUI<UICmd_UI_Tooltip_use__setContent>.Send(game.Master.PackageSubSystem.GetItemOfCsvId(Dinner));
            UIMgr.CmdUI<UICmd_UI_Tooltip_use__setFixNumber>.Send(90);
            game.Click("Use");
            game.Click(answer);
            game.CloseAll();
        }
        Assert.Equal((dinners - 90, Most), (Held(Dinner), Held(Stamina)));
        Assert.Equal(over, game.Mailed(Stamina));
    }

    [Fact]
    public void Shards_become_their_core_by_exchange_and_by_use()
    {
        const int Shard = 3411, Core = 2113;
        using RealGame game = new("veteran");
        int Cores() => game.Master.PackageSubSystem.ListPlayerItem.Count(item => item.cItemId == Core);
        int shards = Held(Shard);
        int cores = Cores();
        UI_Tooltip_exchange.OpenExchangeTip(Core);
        UI_Tooltip_exchange tip = game.UntilScreen<UI_Tooltip_exchange>(Name_UI.UI_Tooltip_exchange);
        // The field shows the cost of 20; entering and leaving it must not make that the count.
        game.Click("Count/Number");
        game.Click("Exchange");
        tip.CB_exchange();
        game.CloseAll();
        Assert.Equal((shards - 20, cores + 1), (Held(Shard), Cores()));
        game.Master.PackageSubSystem.Request_Package__consume(Shard, 40);
        game.Settle();
        Assert.Equal((shards - 60, cores + 3), (Held(Shard), Cores()));
    }

    [Fact]
    public void A_typed_number_of_exchanges_counts_and_who_can_pay_for_none_is_told()
    {
        const int Shard = 3411, Core = 2113, Price = 20, Times = 20;
        using RealGame game = new("newcomer");
        TypeAndExchange(Price);
        game.UntilScreen(Name_UI.UI_Tooltip_noItem);
        game.CloseAll();
        game.OnServer(call => Server.Items.Give(call, [new Server.Reward(Shard, Price * Times)]));
        game.Master.PackageSubSystem.Request_Package__getItem(Shard, static () => { });
        game.Settle();
        TypeAndExchange(Price * Times);
        game.UntilScreen(Name_UI.UI_ItemReward);
        Assert.Equal((0, Times),
            (Held(Shard), game.Master.PackageSubSystem.ListPlayerItem.Count(item => item.cItemId == Core)));

        void TypeAndExchange(int shownPrice)
        {
            UI_Tooltip_exchange.OpenExchangeTip(Core);
            UI_Tooltip_exchange tip = game.UntilScreen<UI_Tooltip_exchange>(Name_UI.UI_Tooltip_exchange);
            tip.uiInput_count.IsSelected = true;
            foreach (char digit in $"{Times}") game.Type($"{digit}");
            Assert.Equal($"{shownPrice}", tip.uiLabel_srcNum.Text);
            game.Click("Exchange");
        }
    }

    [Fact]
    public void The_most_of_an_exchange_is_what_the_day_allows_and_more_is_not_sent()
    {
        const int Gold = 2, Each = 10_000;
        using RealGame game = new("veteran");
        int gold = game.Master.Gold;
        UI_Tooltip_exchange.OpenExchangeTip(Gold);
        UI_Tooltip_exchange tip = game.UntilScreen<UI_Tooltip_exchange>(Name_UI.UI_Tooltip_exchange);
        game.Click("Most");
        tip.CB_plusCount();
        game.Click("Exchange");
        game.UntilScreen(Name_UI.UI_FloatText);
        game.Click("Most");
        game.Click("Exchange");
        game.UntilScreen(Name_UI.UI_ItemReward);
        Assert.Equal(UI_Tooltip_exchange.GetExchangeLimit(Singleton<DataHub>.Get().GetData<GameData_ItemExchange>(Gold)) * Each,
            game.Master.Gold - gold);
    }

    [Fact, Logs("Response error", "batch has fail", "report :BHF")]
    public void Who_can_pay_neither_of_two_exchanges_is_told()
    {
        const int Gold = 2, Crystal = 5, Times = 20;
        using RealGame game = new("newcomer");
        DataHub tables = Singleton<DataHub>.Get();
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_easyBuy);
        UIMgr.CmdUI<UICmd_UI_Tooltip_easyBuy__setContent>.Send(tables.GetData<GameData_ItemExchange>(Gold)!, 0, 0,
            tables.GetData<GameData_ItemExchange>(Crystal)!, Times, 0);
        game.UntilScreen<UI_Tooltip_easyBuy>(Name_UI.UI_Tooltip_easyBuy).CB_exchange();
        game.UntilToast(Name_FloatText.NotEnoughItem);
    }

    [Theory]
    [InlineData(5, 3, 4, 60)]
    [InlineData(5, 5, 1, 20)]
    [InlineData(0, 9, 7, 70)]
    [InlineData(1, 0, 500, int.MaxValue)]
    public void Exchanges_cost_more_step_by_step(int frequency, int done, int more, int cost)
    {
        GameData_ItemExchange row = new() { useItemNum = 10, useItemMutiply = 2, frequency = frequency };
        Assert.Equal(cost, UI_Tooltip_exchange.GetTotalCost(row, done, more));
        if (cost < int.MaxValue)
            Assert.Equal((more, cost), UI_Tooltip_exchange.Affordable(row, done, cost + 9, UI_Tooltip_exchange.SOME_BIG_INT));
    }
}
