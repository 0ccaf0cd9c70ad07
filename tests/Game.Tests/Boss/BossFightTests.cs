using System.Net;
using System.Net.Sockets;
using Kazro.Game.Tests.EveryDay;
using Kazro.Server;
using SocketType = Kazro.Client.Net.SocketType;

namespace Kazro.Game.Tests;

/// <summary>Both shared bosses, from their pages to their rewards.</summary>
public sealed class BossFightTests
{
    const int WorldBoss = 811, GuildBoss = 821, Feather = 542, GuildCoin = 505, Ticket = 601, GuildBossHealth = 150_000;

    static BossPlayManager Room => BossPlayManager.OfLevel!;

    static DCombater? Boss
    {
        get
        {
            List<DCombater> enemies = [];
            Singleton<DCombatManager>.Get().GetValidCombatersByCamp(Camp.Blue, enemies);
            return enemies.Find(enemy => enemy.BindChar!.Trait.Check(TagEnum.BOSS));
        }
    }

    [Fact, Logs("Response error")]
    public void The_world_boss_is_felled_with_others_pays_by_mail_and_comes_again()
    {
        using RealGame game = new("veteran");
        int feathers = GLMisc.GetMyItemNumber(Feather);
        game.Sample("UI_Activity__boss");
        game.Click("Buttons/Start");
        Arrive(game, WorldBoss);

        long health = Boss!.Hp;
        Boss.Core.SetHp(health - 5000);
        Assert.Equal(health, Boss.Hp);  // only the server's word counts
        game.Until(() => Room.MasterHarm == 5000 && Room.GetRankListCount() > 1);
        Assert.Equal(Room.BossHp, Boss.Hp);

        game.Fall();
        game.Click("Revive");
        game.Until(() => Levels.Team.Hp > 0 && !game.IsOpen(Name_UI.UI_Activity_Boss_result));
        Assert.Equal((1, feathers - 1), (Room.FailCount, GLMisc.GetMyItemNumber(Feather)));

        Boss.Core.SetHp(0);
        Leave(game);
        Assert.Equal([2, 5], Mailed(game, "雲海の巨影"));

        WorldBossPlayManager room = Singleton<WorldBossPlayManager>.Get();
        Assert.Equal(BossPlayManager.BossStatus.Over, Status());
        game.Days(40.0 / 86400);
        Assert.Equal(BossPlayManager.BossStatus.Ready, Status());
        game.Sample("UI_Activity__boss");
        game.Click("Buttons/Start");
        game.UntilScreen(Name_UI.UI_Activity_Boss_startWait);
        Assert.False(DCombatFramePlayer.Current!.Played);
        game.UntilNoScreen(Name_UI.UI_Activity_Boss_startWait);
        Arrive(game, WorldBoss);
        Assert.True(Boss.Hp > room.BossMaxHp / 2);

        // That was the day's last entry. Whoever has to leave may come back all the same, as long as the boss stands.
        Retreat();
        game.Click("Buttons/Start");
        Arrive(game, WorldBoss);
        Retreat();
        game.Days(1.0 / 24);
        game.Click("Buttons/Start");
        Assert.Equal(Localization.Get("Code_UI_FloatText__activityLimitDay"), game.Told());

        void Retreat()
        {
            game.KeepsPace = false;
            game.Press(Key.Tab);
            game.UntilScreen(Name_UI.UI_LevelQuit);
            game.Click("Quit");
            game.UntilCity();
            game.Sample("UI_Activity__boss");
        }

        BossPlayManager.BossStatus Status()
        {
            room.RequestWorldBossInfo(WorldBoss, null);
            game.Settle();
            return room.Status;
        }
    }

    [Fact]
    public void A_guild_boss_pays_damage_and_place_even_to_one_who_lies_on_the_ground_and_its_starts_come_back()
    {
        using RealGame game = new("veteran");
        int wins = Wins(game);
        game.Sample("UI_Guild__boss");
        int score = UI_Guild.MyGuild!.score;
        // Another officer starts it, while the page is open.
        game.Server.Run(world => GuildBosses.Start(new Call(world, game.Master.UserID, [],
            new Dictionary<string, Microsoft.Extensions.Primitives.StringValues> { ["bossId"] = "1" })));
        string link = ChatHyperLinkDataBase.HYPER_LINK_FLAG_BEGIN + ChatHyperLinkData_guildBossOpen.GetSendString(1)
            + ChatHyperLinkDataBase.HYPER_LINK_FLAG_END;
        People.Hear(Protocol.CHAT_TYPE.Guild, -1, link, to: UI_Guild.MyGuild!.id);
        game.Until(() => game.Shows("Start"));
        game.Click("BossPage/Chosen/Boss2");
        game.Until(() => Page().uiLabel_btnOpenText.Text == Localization.Get("UI_Guild__bossOpenLimit2"));
        game.Click("BossPage/Chosen/Boss1");
        game.Click("Start");
        Arrive(game, GuildBoss);
        Assert.Equal(GuildBossHealth, Boss!.MaxHp);
        game.Click("Help");
        Assert.False(game.UntilScreen<UI_LevelQuit_help>(Name_UI.UI_LevelQuit_help).uiObj_btnRetry.Active,
            "the server would refuse a second try");
        game.Press(Key.Escape);
        game.UntilNoScreen(Name_UI.UI_LevelQuit_help);

        Boss.Core.SetHp(Boss.Hp - 100_000);
        game.Fall();
        game.Until(() => Room.SecondsToRevival > 0 && game.IsOpen(Name_UI.UI_Activity_Boss_result));
        // Who still fights, however slowly, waits for his revival: he neither pays for it nor leaves.
        int feathers = GLMisc.GetMyItemNumber(Feather);
        Pad pad = new("Pad");
        Pads.Attach(pad);
        game.Until(() =>
        {
            game.PressAtOnce(Key.E);
            game.Seconds(1.1);
            game.Press(pad, PadButton.Action2);
            game.Seconds(1.1);
            return Levels.Team.Hp > 0;
        }, "the revival by waiting");
        Pads.Detach(pad);
        Assert.Equal(feathers, GLMisc.GetMyItemNumber(Feather));
        game.Fall();
        game.Until(() => Room.FailCount == 2);
        // Somebody else deals the last blow.
        game.Server.Run(static world => RoomOf(world).Seat(-1, "", 0, 1_000_000));
        Leave(game);
        Assert.Equal(wins + 1, Wins(game));
        Assert.Equal([GuildCoin, 2], Mailed(game, "参加報酬"));
        Assert.Equal([Ticket, GuildCoin, 5], Mailed(game, "順位報酬"));

        game.Sample("UI_Guild__bossRank");
        game.Until(() => Page().uiScript_guildBossRank.uiCtrl_guildBossRank.GetCount() > 1);
        Assert.Equal(("No.1", "1", score + 200),
            (Page().uiLabel_myRank.Text, Page().uiLabel_todayTotalLeft.Text, UI_Guild.MyGuild!.score));
        game.Days(1);
        Page().Init();
        game.Until(() => Page().uiLabel_todayTotalLeft.Text == "2");

        static UI_Guild_pageBoss Page() => UI_Guild.Shown!.uiScript_pageMyBoss;
    }

    [Fact]
    public void A_boss_that_outlasts_its_time_is_lost_and_still_pays_for_the_damage()
    {
        using RealGame game = new("veteran");
        int wins = Wins(game);
        EnterGuildBoss(game);
        Boss!.Core.SetHp(Boss.Hp - 1000);
        game.Until(() => Room.MasterHarm == 1000);
        game.Server.Run(world => BossFights.All(new Call(world, 0))[0].until = world.Seconds);
        game.Until(() =>
            UIMgr.GetUI<UI_Activity_Boss_result>(Name_UI.UI_Activity_Boss_result)?.uiScript_pageLoseEnd.Object.Active == true);
        game.Click("Quit");
        game.UntilCity();
        Assert.Equal(wins, Wins(game));
        Assert.Equal([GuildCoin, 2], Mailed(game, "参加報酬"));
    }

    [Fact, Logs("Socket [")]
    public void A_cut_connection_comes_back_but_a_dead_server_ends_in_a_message_and_the_boss_keeps_its_wounds()
    {
        using RealGame game = new("veteran");
        EnterGuildBoss(game);
        game.Server.Run(world => world.Battles.Cut(game.Master.UserID));
        game.Until(() => !Singleton<GameOnlineManager>.Get().IsSocketConnected(SocketType.Battle));
        Boss!.Core.SetHp(Boss.Hp - 2000);
        game.UntilToast("UI_GVE_reconnecting");
        game.KeepsPace = false;
        game.Until(() => Room.MasterHarm == 2000, "the blow of before");
        game.Seconds(30);
        game.KeepsPace = true;
        Boss.Core.SetHp(Boss.Hp / 2);
        game.Until(() => Boss.Hp <= Boss.MaxHp / 2);

        game.Server.Run(static world => world.Gate.Tick());
        game.Server.Stop();
        game.StartServer();
        game.KeepsPace = false;
        game.UntilScreen(Name_UI.UI_PopConfirm);
        game.PressUntil(Key.Enter, () => !game.IsOpen(Name_UI.UI_PopConfirm));
        game.UntilCity();
        game.Sample("UI_Guild__boss");
        game.Click("Start");
        Arrive(game, GuildBoss);
        Assert.InRange(Boss.MaxHp, 1, GuildBossHealth / 2);
    }

    [Fact, Logs("Socket [Battle]")]
    public void One_whose_line_is_silent_while_the_boss_falls_gets_his_result_all_the_same()
    {
        bool isSilent = false;
        using RealGame game = new("veteran") { TimePasses = () => isSilent };
        EnterGuildBoss(game);
        Boss!.Core.SetHp(Boss.Hp - 1000);
        game.Until(() => Room.MasterHarm == 1000);
        isSilent = true;
        game.Server.Run(world =>
        {
            world.Battles.Cut(game.Master.UserID, silently: true);
            RoomOf(world).Seat(-1, "", 0, 1_000_000);
        });
        game.Until(() =>
        {
            bool isOver = false;
            game.Server.Run(world => isOver = BossFights.All(new Call(world, 0))[0].over);
            return isOver;
        });
        game.KeepsPace = false;
        game.Until(() => Room.Finished);
        Assert.Equal((0, 1000), (Room.BossHp, Room.MasterHarm));
    }

    [Fact, Logs("Connect WB room failed!")]
    public void An_entry_that_the_room_never_answers_fails_with_a_message()
    {
        using RealGame game = new("newcomer")
        {
            TimePasses = static () => Singleton<GameOnlineManager>.Get().IsSocketConnected(SocketType.Battle),
        };
        using TcpListener mute = new(IPAddress.Loopback, 0);
        mute.Start();
        bool? entered = null;
        Singleton<GuildBossPlayManager>.Get().EnterRoom(success => entered = success, $"{mute.LocalEndpoint}");
        game.Until(() => entered == false);
        Assert.Equal(Localization.Get("Code_worldBoss_socketError"), game.Told());
    }

    static void EnterGuildBoss(RealGame game)
    {
        game.Sample("UI_Guild__boss");
        game.Click("OpenBoss");
        game.Click("Start");
        Arrive(game, GuildBoss);
    }

    /// <summary>From here on the room's seconds are those of the wall.</summary>
    static void Arrive(RealGame game, int level)
    {
        game.UntilLevel(level);
        game.Until(() => Boss is not null && DCombatFramePlayer.Current!.Played);
        game.KeepsPace = true;
        // These tests deal blows that no team can.
        game.Server.Run(world => RoomOf(world).Invite(game.Master.UserID, game.Master.Name, rating: 10_000_000));
    }

    static BossRoom RoomOf(World world) => world.Battles.FindBoss(BossFights.All(new Call(world, 0))[^1].Room())!;

    static void Leave(RealGame game)
    {
        game.Until(() => Room.Finished);
        game.KeepsPace = false;
        Assert.Equal((0, 1), (Room.BossHp, Room.MasterRank));
        game.Until(
            () => UIMgr.GetUI<UI_Activity_Boss_result>(Name_UI.UI_Activity_Boss_result)?.uiScript_pageWin.Object.Active == true);
        game.Click("Quit");
        game.UntilCity();
    }

    /// <summary>How many levels he has won, by a task that counts all of them. The game knows what the server knows.</summary>
    static int Wins(RealGame game)
    {
        const int Patrol = 31051;
        int kept = 0;
        game.OnServer(call =>
            kept = call.Player.Part<Tasks.Journal>().steps.Single(static step => step.step_id == Patrol).conditions[0].value);
        string seen = Daily.Steps.getLocalAcquireId(GLMisc.GetCommonTaskUniIDByStepId(Patrol));
        Assert.Equal(kept, Daily.Steps.GetStepProgressNumber(seen).x);
        return kept;
    }

    static List<int> Mailed(RealGame game, string title)
    {
        List<int> items = [];
        game.Server.Run(world => items.AddRange(
            world.Database.Player(game.Master.UserID)
                .Part<Mails.Mailbox>().list.Single(mail => mail.title.Contains(title)).itemlist.Select(item => item.item_id)));
        return items;
    }
}
