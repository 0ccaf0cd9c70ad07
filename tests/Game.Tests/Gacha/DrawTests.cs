using static Kazro.Game.Tests.Ledger;

namespace Kazro.Game.Tests;

public sealed class DrawTests
{
    static UI_Gacha_result Result(RealGame game) => game.UntilScreen<UI_Gacha_result>(game.IsOpen(Name_UI.UI_Gacha_result)
        ? Name_UI.UI_Gacha_result
        : Name_UI.UI_Gacha_result_noAnim);

    static void SeeResult(RealGame game)
    {
        UI_Gacha_result result = Result(game);
        game.Until(() =>
        {
            if (result.uiObj_btnConfirm.Active && GLMisc.GetButtonEnable(result.uiObj_btnConfirm)) result.CB_confirm();
            return result.uiLabel_continue.Object.Active;
        }, "the end of the show");
        game.Touch(new Vector2(10, 10));
        game.Until(() => !result.IsAlive());
        game.Settle();
    }

    static void Draw(RealGame game, string button)
    {
        foreach (string name in new[] { button, "Yes", "Skip" }) game.Click(name);
        game.Settle();
    }

    [Fact]
    public void The_free_draw_costs_nothing_and_a_stroke_after_the_skip_is_no_second_draw()
    {
        using RealGame game = new("newcomer");
        UI_Gacha screen = game.Open<UI_Gacha>();
        int tickets = Held(Ticket);
        Draw(game, "DrawOne");
        screen.uiCtrl_pageSign.uiCtrl_draw.OnDragEnd();
        SeeResult(game);
        Assert.Equal((tickets, 1), (Held(Ticket), screen.NowPool!.stagecount));
        Assert.True(screen.uiCtrl_pageHome.uiObj_freeRecover.Active);

        game.Click("DrawTen");
        game.Click("Yes");
        game.Settle();
        Assert.True(screen.uiCtrl_pageHome.Object.Active && game.IsOpen(Name_UI.UI_Tooltip_noItem));
    }

    [Fact]
    public void Who_looks_at_the_page_after_a_draw_needs_one_press_to_draw_again()
    {
        using RealGame game = new("newcomer");
        UI_Gacha screen = game.Open<UI_Gacha>();
        Draw(game, "DrawOne");
        UI_Gacha_result result = Result(game);
        game.PressUntil(Key.Enter, () => result.uiLabel_continue.Object.Active);
        game.PressAtOnce(Key.F9);
        game.Seconds(0.85);
        game.PressAtOnce(Key.Enter);
        game.Seconds(1.1);
        game.PressAtOnce(Key.Enter);
        Assert.True(screen.uiCtrl_popConfirm.Object.Active);
    }

    [Fact]
    public void A_second_click_keeps_the_question_and_going_back_first_leads_to_what_was_drawn()
    {
        using RealGame game = new("veteran");
        UI_Gacha screen = game.Open<UI_Gacha>();
        game.Click("DrawTen");
        game.Touch(new Vector2(10, 10));
        Assert.True(screen.uiCtrl_popConfirm.Object.Active);
        game.Click("Yes");
        game.Click("Skip");
        game.Settle();
        UI_Gacha_result result = Result(game);
        game.Press(Key.Escape);
        game.Until(() => result.uiLabel_continue.Object.Active, "all that was drawn");
        Assert.True(result.uiObj_pageTen.Active && !result.uiObj_pageOne.Active);
        game.Press(Key.Escape);
        game.Until(() => !result.IsAlive());
    }

    [Fact]
    public void A_double_click_on_a_draw_that_cannot_be_paid_buys_no_tickets()
    {
        using RealGame game = new("veteran");
        game.Server.Run(world => Server.Items.Take(new Server.Call(world, game.Master.UserID), (Ticket, Held(Ticket))));
        game.SignInAgain();
        int crystals = Held(BlueCrystal);
        game.Open<UI_Gacha>();
        game.Click("DrawTen");
        ScreenSearch.Seen yes = ScreenSearch.Find("Yes")[0];
        Vector2 lowerEdge = game.MiddleOf(yes) - new Vector2(0, yes.Height * 0.45f);
        for (int i = 0; i < 4; i++)
        {
            game.Touch(lowerEdge);
            game.Seconds(0.3);
        }
        Assert.Equal((true, crystals), (game.IsOpen(Name_UI.UI_Tooltip_easyBuy), Held(BlueCrystal)));
    }

    [Fact]
    public void A_moment_before_the_free_draw_the_letter_is_to_be_signed_again_and_nothing_is_paid()
    {
        using RealGame game = new("newcomer");
        UI_Gacha screen = game.Open<UI_Gacha>();
        Draw(game, "DrawOne");
        SeeResult(game);
        int tickets = Held(Ticket);
        screen.GotoPageSignDirectly(1);
        game.Days((screen.NowPool!.freeLessTime - Singleton<GachaDataManager>.Get().PassedTime - 2.5) / 86400);
        screen.uiCtrl_pageSign.CB_skip();
        game.Until(() => GLMisc.GetButtonEnable(screen.uiCtrl_pageSign.uiCtrl_draw.uiObj_btnSkip));
        Assert.True(screen.uiCtrl_pageSign.Object.Active);
        Assert.Equal(tickets, Held(Ticket));
    }

    [Fact]
    public void Stages_have_their_prices_and_keep_their_promises()
    {
        using RealGame game = new("veteran");
        UI_Gacha screen = game.Open<UI_Gacha>();
        List<ProtoData_Item> drawn = [];
        void Note(string command, object?[] values)
        {
            if (command == nameof(UICmd_UI_GachaResult__setContent)) drawn = (List<ProtoData_Item>)values[0]!;
        }
        UIMgr.CommandSent += Note;
        game.Click("UIComponent_pool_3");
        foreach ((int price, Func<GameData_Item, bool> promised) in new (int, Func<GameData_Item, bool>)[]
            { (5, item => item.rare >= 4), (8, item => item.itemType == (int)EnumItemType.BuddyItem), (10,
                item => item.rare == 5), (10, _ => true) })
        {
            int tickets = Held(Ticket);
            Assert.Equal($"x{price}", screen.uiCtrl_pageHome.uiLabel_costTen.Text);
            Draw(game, "DrawTen");
            SeeResult(game);
            Assert.Equal(tickets - price, Held(Ticket));
            Assert.Contains(drawn, item => item.Csv!.itemType != (int)EnumItemType.ShardBuddy && promised(item.Csv));
        }
        UIMgr.CommandSent -= Note;
        Assert.Equal(Localization.Get("UI_Gacha__commonPool"), screen.uiCtrl_pageHome.uiLabel_curStage.Text);
        game.AssertAgreesWithServer();
    }

    [Fact]
    public void A_signed_draw_plays_its_scene_brings_a_buddy_and_drops_the_rule_that_is_used_up()
    {
        using RealGame game = new("collector");
        UI_Gacha screen = game.Open<UI_Gacha>();
        Assert.All(UI_Gacha.Pools.Where(pool => pool.one_lottery_id1 > 0),
            pool => Assert.Equal(10000, ClientCsvCacheSystem.GetAll_gachaPoolItem(pool.one_lottery_id1).Sum(row => row.rate)));
        Assert.Equal(2, screen.uiCtrl_pageHome.uiTrans_guardList.Children.Count);
        game.Click("DrawTen");
        game.Click("Yes");
        Vector2 middle = game.Platform.Size / 2;
        foreach ((TouchPhase phase, int x) in new[]
        {
            (TouchPhase.Began, 0),
            (TouchPhase.Moved, 40),
            (TouchPhase.Moved, 80),
            (TouchPhase.Ended, 80),
        })
        {
            Input.PostTouch(Input.LeftButton, phase, middle + new Vector2(x, 0));
            game.Frames();
        }
        game.Until(() => Scenes.Find("Summoning") is not null);
        SeeResult(game);
        Assert.Null(Scenes.Find("Summoning"));
        Assert.Contains("60",
            Assert.Single(
                screen.uiCtrl_pageHome.uiTrans_guardList.Object.GetComponentsBelow<UINode_Gacha_guard>()).uiLabel_desc.Text);
    }

    [Fact]
    public void A_buddy_that_is_owned_shows_as_its_shards()
    {
        const int Ren = 3001, Gaku = 3004, Shards = 3104, Book = 22;
        using RealGame game = new("newcomer");
        List<ProtoData_Item?> items =
            [.. new[] { Gaku, Gaku, Shards, Book, Ren }.Select((id, i) => new ProtoData_Item { cItemId = id, itemId = i }), null];
        Dictionary<long, ProtoData_Item> turned = [];
        Assert.Equal([Gaku, Shards, Book], UI_Gacha_result.SortOut(items, [], turned).Select(item => item.cItemId));
        Assert.Equal((2, Gaku), turned.Select(pair => (pair.Key, pair.Value.cItemId)).Single());
    }

    [Theory]
    [InlineData(12, 0, 2, 2)]
    [InlineData(30, 0, 3, 3)]
    [InlineData(12, 1, 1, 2)]
    public void The_stage_is_the_first_that_is_not_used_up(int drawn, int missingPool, int stage, int pool)
    {
        List<CSV_GachaStage> stages = [new() { poolId = 1, count = 10 }, new() { poolId = 2, count = 20 }, new() { poolId = 3 }];
        var found = GachaPageHome.getGachaStage(stages, drawn, id => id == missingPool ? null : new() { id = id });
        Assert.Equal((stage, pool), (found.Stage, found.Pool!.id));
    }
}
