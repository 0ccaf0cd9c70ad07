using Kazro.Game.Tests.EveryDay;
using static Kazro.Game.Tests.People;
using Member = Kazro.Client.Net.ProtoData_Guild__guildMember_info1;

namespace Kazro.Game.Tests;

public sealed class GuildTests : IDisposable
{
    const int Crystals = 5, Coins = 505;

    readonly RealGame _game = new("veteran");

    public GuildTests() => _game.UntilGate();

    public void Dispose() => _game.Dispose();

    static UI_Guild Window => UI_Guild.Shown!;
    static UI_Guild_pageMyInfo Info => Window.uiScript_pageMyInfo;

    void Change(Action<Server.World, Server.Guilds.Guild> change) =>
        _game.Server.Run(world => change(world, Server.Guilds.Of(world.Database, _game.Master.UserID)!));

    UI_Guild_pageSearch Search()
    {
        _game.DropGuild(_game.Master.UserID);
        return _game.Open<UI_Guild>().uiScript_pageSearch;
    }

    [Fact]
    public void Paging_survives_quick_presses_and_a_new_search_under_way()
    {
        UI_Guild_pageSearch page = Search();
        page.CB_nextPage();
        page.CB_nextPage();
        _game.Settle();
        Assert.Equal(["月下の楽団", "潮風クラブ"], Names());
        Assert.False(page.uiObj_btnNextSearchPage.Active);
        page.CB_prePage();
        Assert.Equal(4, Names().Length);

        page.CB_sort1();
        page.uiInput_search.Value = "猫";
        page.CB_search();
        _game.Settle();
        Assert.Equal(["猫の集会所"], Names());

        string[] Names() => [.. page.uiCtrl_searchResult.Rows.Select(static row => row.Guild!.name)];
    }

    [Fact]
    public void A_guild_of_simulated_players_takes_the_player_in_and_he_waits_after_leaving_it()
    {
        int ofSeason = Steps(EnumTaskType.Business);
        Assert.NotEqual(0, ofSeason);
        Search().uiCtrl_searchResult.Rows[0].CB_requestJoin();
        UI_Guild.ListRequestedGuildId.Add(int.MaxValue);  // another application, which ends with his joining
        _game.Settle();
        _game.Live(4);
        _game.Until(() => Info.Object.Active && Info.uiCtrl_member.GetCount() == 7);
        _game.Until(() => Chat.GetGuildMessage(UI_Guild.MyGuild!.id).Exists(static line => !line.IsSystemMessage()), "a welcome");
        Assert.DoesNotContain(Info.uiArrObj_officerButtons, static button => button.Active);
        Assert.Equal(3, Steps(EnumTaskType.GuildTask));

        _game.Seconds(3);
        _game.Click("Leave");
        _game.Yes();
        Assert.Equal("", Toast);  // he wasn't removed
        Assert.Empty(UI_Guild.ListRequestedGuildId);
        Assert.Equal(0, Steps(EnumTaskType.GuildTask));
        long left = UI_Guild.JoinLimitTimeStamp - Misc.GetServerTime_tsSec();
        Window.uiScript_pageSearch.CB_quickJoinRequest();
        Assert.Equal(left < 3600
            ? StrangerText.Format("UI_Guild__limitLeaveM", left / 60, left % 60)
            : StrangerText.Format("UI_Guild__limitLeaveH", 1, 0, 0), Toast);
        _game.Settle();
        Assert.Equal(ofSeason, Steps(EnumTaskType.Business));

        static int Steps(EnumTaskType type) => Singleton<TaskManager>.Get().GetLocalStepListOfTaskType(type, true, "").Count;
    }

    [Fact]
    public void Who_was_removed_from_a_guild_may_apply_to_the_others()
    {
        UI_Guild_pageSearch page = Search();
        int[] ids = [.. page.uiCtrl_searchResult.Rows.Select(static row => row.Guild!.id)];
        _game.Server.Run(world =>
        {
            Server.Guilds.Leaver leaver = world.Database.Player(_game.Master.UserID).Part<Server.Guilds.Leaver>();
            leaver.left = [ids[0]];
            leaver.until = world.Seconds + 600;
        });
        Window.BeginInit();
        _game.Settle();
        Assert.False(UI_Guild.checkJoinLimit([ids[0]]));
        UI_Guild.Proto_Guild__joinRequest([ids[0], ids[1]]);
        _game.Settle();
        _game.Live(1);
        _game.Until(() => UI_Guild.MyGuild?.id == ids[1]);
    }

    [Fact]
    public void A_new_guild_is_paid_once_finds_members_and_opens_everything_within_days()
    {
        Search().CB_create();
        UI_Guild_pageSearch__createGuild panel = Window.uiScript_pageSearch.uiScript_createGuild;
        foreach ((string typed, string kept) in ((string, string)[])[("[空の]民", "空の民"), ("八文字ちょうどだ", "空の民"), ("空\tの民", "空の民")])
        {
            panel.uiInput_name.uiInput.Value = typed;
            Assert.Equal(kept, panel.uiInput_name.Value);
        }
        int crystals = GLMisc.GetMyItemNumber(Crystals);
        panel.CB_create();
        panel.CB_create();
        _game.Until(() => Info.Object.Active);
        Assert.Equal(crystals - 200, GLMisc.GetMyItemNumber(Crystals));
        _game.Until(() => Chat.GetLineMessage().Exists(static line => line.IsSystemMessage() && line.Content.Contains("空の民")),
            "a broadcast");

        _game.Live(6);
        _game.Click("Applicants");
        _game.Click("AcceptAll");
        _game.Settle();
        Info.uiScript_joinRequest.CB_close();
        _game.Until(() => Info.uiCtrl_member.GetCount() == 2);
        for (int day = 0; day < 6 && !UI_Guild.IsOpen(GuildFeature.Boss); day++)
        {
            _game.Click("Donate");
            Info.uiScript_donate.uiInput_buyCount.Value = "99";
            Assert.Equal("10000", Info.uiScript_donate.uiLabel_costNum.Text);
            _game.Click("Give");
            _game.Yes();
            _game.Close(Name_UI.UI_ItemReward);
            Assert.Equal(("0", "10"), (Info.uiScript_donate.uiInput_buyCount.Value, _game.Text("Donated")));
            UIMgr.CloseTopUI();  // the window alone, not the screen under it
            _game.Settle();
            _game.Days(1);
            _game.Live(1);
            _game.HearFromServer();
        }
        Assert.True(UI_Guild.IsOpen(GuildFeature.Shop) && UI_Guild.IsOpen(GuildFeature.Boss));
    }

    [Fact]
    public void A_new_day_leaves_open_what_is_and_lets_him_donate_again()
    {
        _game.Sample("UI_Guild__rank");
        NewDay();
        Assert.True(Window.uiScript_pageRank.Object.Active);

        _game.Sample("UI_Guild__boss");
        UI_Guild_pageBoss bosses = Window.uiScript_pageMyBoss;
        bosses.CB_chooseBoss2();
        _game.Settle();
        string second = bosses.uiLabel_bossName.Text;
        bosses.CB_showRank();
        _game.Settle();
        NewDay();
        Assert.Equal((second, true), (bosses.uiLabel_bossName.Text, bosses.uiScript_guildBossRank.Object.Active));

        _game.Sample("UI_Guild__donate");
        _game.Click("Give");
        _game.Yes();
        _game.Close(Name_UI.UI_ItemReward);
        Assert.Equal("1", _game.Text("Donated"));
        NewDay();
        Assert.Equal("0", _game.Text("Donated"));

        void NewDay()
        {
            _game.Days(1);
            _game.HearFromServer();
        }
    }

    [Fact]
    public void The_buttons_of_a_member_follow_both_ranks()
    {
        // A citizen who is master would let the applicants in.
        Change((_, guild) => guild.applications.Clear());
        _game.Open<UI_Guild>();
        Assert.Equal(["", "Demote HandOver Expel", "Promote HandOver Expel", "Promote HandOver Expel"], Buttons());
        int vice = Info.uiCtrl_member.Rows.ElementAt(1).UserId;
        _game.Click($"UIComponent_guildMember_{vice}/Member");
        Assert.Equal([0, -110, -300, -410], Info.uiCtrl_member.Rows.Select(static row => row.Transform.LocalPosition.Y));
        _game.Click("HandOver");
        _game.Yes();
        Assert.Equal(["", "", "", ""], Buttons());

        Change((world, _) =>
        {
            world.Database.Player(vice).Profile.loginTime = 1;
            world.Database.Player(vice).Profile.offTime = world.Seconds - 15 * 86400;
        });
        Window.BeginInit();
        _game.Settle();
        Assert.Equal("Impeach", Buttons()[0]);
        Info.uiCtrl_member.Rows.First().CB_kickMaster();
        _game.Yes();
        Assert.Equal(EnumGuildMemberClass.Master, UI_Guild.MyRank);
        Info.uiCtrl_member.Rows.Last().CB_kick();
        _game.Yes();
        Assert.Equal("3/30", Info.uiLabel_member.Text);

        static string[] Buttons() =>
            [.. Info.uiCtrl_member.Rows.Select(static row => string.Join(' ',
                row.uiGrid_buttons.Transform.Children.Skip(2).Where(static b => b.Object.Active)
                    .Select(static b => b.Object.Name)))];
    }

    [Fact, Logs("Response error")]
    public void Who_finds_no_room_waits_and_who_has_left_is_gone_from_the_list()
    {
        int[] applicants = [];
        Change((world, guild) =>
        {
            applicants = [.. world.Gate.Visitors.Select(static visitor => visitor.Id)
                .Where(id => Server.Guilds.Of(world.Database, id) is null).Take(2)];
            guild.applications = [.. applicants];
            guild.lvl = 1;
            for (int i = 1; guild.members.Count < 20; i++) guild.members.Add(new Server.Guilds.GuildMember { user_id = i });
        });
        _game.Open<UI_Guild>();
        _game.Click("Applicants");
        _game.Click("AcceptAll");
        _game.UntilToast("FloatText__server10264");
        Assert.Equal(2, Info.uiScript_joinRequest.uiCtrl_guildJoinRequest.GetCount());
        Change(static (_, guild) => guild.members.RemoveAt(guild.members.Count - 1));
        _game.UntilNoScreen(Name_UI.UI_FloatText);
        _game.Click("AcceptAll");
        _game.UntilToast("FloatText__server10264");
        Assert.Equal(1, Info.uiScript_joinRequest.uiCtrl_guildJoinRequest.GetCount());

        Info.uiScript_joinRequest.CB_close();
        _game.Settle();
        int newcomer = 0;
        Change((_, guild) =>
        {
            newcomer = guild.members.Find(member => applicants.Contains(member.user_id))!.user_id;
            guild.members.RemoveAll(member => member.user_id == newcomer);
        });
        Info.CallBack_memberBeVice(newcomer);
        _game.UntilToast("FloatText__server10267");
        _game.Settle();
        Assert.Equal(19, Info.uiCtrl_member.GetCount());
    }

    [Fact]
    public void The_guilds_level_limits_its_vices_and_a_week_costs_it_score()
    {
        _game.Live(1);
        _game.Open<UI_Guild>();
        int[] members = [.. Info.uiCtrl_member.Rows.Skip(2).Select(static row => row.UserId)];
        Info.CallBack_memberBeVice(members[0]);
        _game.Settle();
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_Guild__changeGuildMemberClass>(Proto_Guild__changeGuildMemberClass.GetUrl(),
                static (_, _) => { }, members[1], 2);
        _game.UntilToast("FloatText__server10269");

        Change(static (_, guild) => guild.members.RemoveRange(1, guild.members.Count - 1));  // nobody donates
        int score = UI_Guild.MyGuild!.score;
        _game.Days(7);
        _game.Live(2);
        Change((_, guild) => Assert.Equal(score - 500, guild.score));
    }

    [Fact]
    public void Orders_and_times_are_as_the_pages_promise()
    {
        Member[] members = [new() { user_id = 1, purview = 1, loginTime = 1, offTime = 9 },
            new()
            {
                user_id = 2,
                purview = 1,
                loginTime = 9,
                offTime = 8,
            }, new() { user_id = 3, purview = 3, loginTime = 1, offTime = 2 },
            new() { user_id = 4, purview = 1, loginTime = 1, offTime = 5 },];
        Assert.Equal([3, 2, 4, 1], UICtrl_guildMember.getSortedMemberList(members).Select(static member => member.user_id));
        DateTime now = RealGame.Beginning;
        Assert.Equal(["", "1分前", "30日前", "1か月以上前"],
            ((int[])[0, 30, 30 * 86400, 30 * 86400 + 1])
                .Select(seconds => UIComponent_guildMember.GetOffTimeText(now, now.AddSeconds(-seconds))));
        Assert.Equal(["1日1時間", "24時間0分", "1時間1分", "1分1秒", "59秒"],
            ((long[])[90_061_000, 86_400_000, 3_661_000, 61_000, 59_000]).Select(UIComponent_guildShop.TimeLeft));
        Assert.Equal([5, -5, -999, -4],
            ((string[])["1 0 5|5 0 10", "5 0 10", "", "1 0 0|4 0 4"]).Select(UIComponent_guildShop.GetMyLimit));
    }

    [Fact]
    public void Goods_are_bought_until_they_are_sold_out()
    {
        _game.Sample("UI_Guild__shop");
        int coins = GLMisc.GetMyItemNumber(Coins);
        for (int left = 1; left >= 0; left--)
        {
            _game.UntilNoScreen(Name_UI.UI_FloatText);
            _game.Click("UIComponent_guildShop_3");
            UI_Tooltip_item tooltip = _game.UntilScreen<UI_Tooltip_item>(Name_UI.UI_Tooltip_item);
            Window.BeginInit();  // the row that has opened the tooltip goes
            _game.Settle();
            tooltip.CB_buy();
            _game.Until(() => Window.uiScript_pageMyShop.uiCtrl_guildShop.RowOf(3)?.uiLabel_buyTime.Text == $"{left}");
        }
        _game.Settle();
        Assert.Equal(coins - 120, GLMisc.GetMyItemNumber(Coins));
        Assert.True(Window.uiScript_pageMyShop.uiCtrl_guildShop.RowOf(3)!.uiObj_soldOut.Active);
    }

    [Fact]
    public void The_master_buys_with_the_guilds_coins_and_a_task_feeds_the_guild()
    {
        _game.Sample("UI_Guild__masterShop");
        _game.Click("TakeCoins");
        _game.Until(() => UI_Guild.MyGuild?.coin == 650 && Toast == "");
        _game.Click("UIComponent_guildShop_21");
        _game.UntilScreen<UI_Tooltip_item>(Name_UI.UI_Tooltip_item).CB_buy();
        _game.Until(() => Singleton<MailManager>.Get().GetUnRead.Exists(static mail => mail.title == "ギルドからの贈り物"));
        _game.Seconds(3);
        Assert.Equal("550", Window.CloseBar!.arrCtrl_itemList[0].uiLabel_count.Text);

        _game.Sample("UI_Chat__friend");
        _game.Click("SendGift");
        _game.Yes();
        _game.Sample("UI_Guild__tasks");
        int exp = UI_Guild.MyGuild!.exp;
        _game.Click("Claim");
        _game.Until(() => UI_Guild.MyGuild?.exp > exp
            && Window.uiScript_pageMyTask.uiCtrl_guildTask.Rows.Any(static row => row.uiObj_complete.Active));
    }
}
