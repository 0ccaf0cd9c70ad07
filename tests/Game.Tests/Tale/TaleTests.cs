using Kazro.Game.Tests.EveryDay;

namespace Kazro.Game.Tests;

public sealed class TaleTests
{
    static TaleManager Tales => Singleton<TaleManager>.Get();

    [Theory]
    [InlineData(1, 1, "Girl", "City/girl", 601, "City/girl")]
    [InlineData(2, 2, "Gaku", "City/gaku", 602, "City/clerk")]
    public void A_tale_is_told_from_the_rumour_to_its_reward_and_counts_in_the_ranking(int tale, int world, string whom,
        string begins, int level, string ends)
    {
        using RealGame game = new("veteran");
        OpenTile(game, tale);
        game.UntilScreen(Name_UI.UI_TaleUnexplore);
        game.Click("Close");
        game.UntilNoScreen(Name_UI.UI_TaleUnexplore);
        game.Press(Key.Escape);

        Talk(game, "City/mina", $"UIComponent_taleDialogChoose_{tale - 1}({Tales.GetTaleSteps(tale)[0].stepID})");
        Travel(game, world);
        game.Until(() => Trail() is { } trail
            && trail == SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldMarkerArray?[$"Talk_{whom}"]);
        Talk(game, begins);
        game.Until(() => Tales.GetTaleStatus(tale, -1) == EnumTaleStatus.Processing);
        Assert.False(game.IsOpen(Name_UI.UI_TaleDetail), "it still waits");
        UI_TaleDetail.Show(tale);
        PutAwayDetail(game);
        game.Seconds(2);
        Assert.False(game.IsOpen(Name_UI.UI_TaleDetail), "opened twice");
        Assert.Equal(EnumTaleStatus.Processing, Tales.GetTaleStatus(tale, -1));
        game.Enter(level);
        game.Win();
        game.LeaveResult();
        PutAwayDetail(game);
        Assert.False(UI_TaleDetail.IsTaleRewardCanGet(tale));
        Travel(game, 1);
        Talk(game, ends);
        game.Until(() => UI_TaleDetail.IsTaleRewardCanGet(tale));

        game.OnServer(call => Assert.Equal(1,
            call.Player.Part<Server.Tally>().Get(call.World, $"mail:6{tale}", Server.Period.Forever)));

        Claim(game, tale);
        game.SignInAgain();
        Assert.True(Tales.IsRewardReceived(tale));
        game.Sample(Name_UI.UI_TaleStory_rank);
        game.Until(() => game.Shows("MyCount") && game.Text("MyCount").EndsWith('1'));
    }

    [Theory]
    [InlineData(3, "City/merchant_start", "City/fountain", "City/student", "City/merchant_start")]
    [InlineData(4, "City/shion", "City/smith", "City/child_start", "City/shion")]
    public void A_tale_can_be_told_in_the_streets_alone(int tale, params string[] talks)
    {
        using RealGame game = new("veteran");
        Travel(game, 1);
        foreach (string talk in talks[..^1])
        {
            Talk(game, talk);
            PutAwayDetail(game);
        }
        Assert.False(UI_TaleDetail.IsTaleRewardCanGet(tale));
        Talk(game, talks[^1]);
        game.Until(() => UI_TaleDetail.IsTaleRewardCanGet(tale));
        Claim(game, tale);
    }

    [Fact]
    public void The_server_begins_no_tale_and_sends_no_letter_before_its_time()
    {
        using RealGame game = new("newcomer");
        game.Refuses(Server.Tasks.Acquire, Tales.GetTaleSteps(2)[0].stepID);
        game.Refuses(Server.Mails.SendPrepared, 61);
    }

    // It is noon on Wednesday the 6th.
    [Fact]
    public void Conditions_hold_when_none_of_their_terms_fails()
    {
        using RealGame game = new("veteran");
        int hour = Clock.LocalNow.Hour;
        foreach ((string condition, bool offered, bool listed) in ((string, bool, bool)[])[("", true, false),
            ("1 99 0", false, false), ("1 99", true, true),
            ("2 10101 0|3 TALE_CAT 0", true, true), ("2 10101 0|3 TALE_CAT 1", false, false), ($"4 >= {hour}:00", true, true),
            ($"4 < {hour}:00", false, true),
            ("5 = 3|6 < 15", true, true), ("5 = 7", false, true), ("9 9 9", true, true)])
        {
            Assert.Equal((condition, offered, listed),
                (condition, TaleConditions.isTaleChooseShowConditionFit(condition),
                    TaleConditions.isTaleShowConditionFit(condition)));
        }
        foreach ((string condition, bool met) in ((string, bool)[])[("", true), ("17 10101", false), ("17 10101 0", true),
            ("99 0 0", false), ("13 0 999", false)])
        {
            Assert.Equal((condition, met), (condition, TaleConditions.isStepAcquireConditionFullFill(condition)));
        }
    }

    static void Travel(RealGame game, int world)
    {
        if (game.Worlds.CurrentWorldID != world) game.Worlds.LoadWorld(world);
        game.Until(() => game.Worlds.CurrentWorldID == world && game.Shows("Menu"));
    }

    static void OpenTile(RealGame game, int tale)
    {
        game.Sample(Name_UI.UI_TaleStory);
        int type = Tales.GetTaleSteps(tale)[0].type;
        game.Click($"UIComponent_taleCitySlot_{type - 1}");
        game.Click(
            $"UIComponent_tale_{Tales.GetTaleListByType((EnumTaleType)type).FindIndex(row => row.taleID == tale)}({tale})");
    }

    static WorldMarker? Trail() => UIMgr.GetUI<UI_TaskCompass>(Name_UI.UI_TaskCompass)?.NowTraceMarker;

    static void Claim(RealGame game, int tale)
    {
        int crystals = GLMisc.GetMyItemNumber(5);
        OpenTile(game, tale);
        game.Click("Claim");
        game.Until(() => Tales.IsRewardReceived(tale) && !game.IsOpen(Name_UI.UI_TaleDetail));
        Assert.Equal(crystals + 30, GLMisc.GetMyItemNumber(5));
    }

    static void PutAwayDetail(RealGame game)
    {
        game.Until(() =>
        {
            if (!game.IsOpen(Name_UI.UI_TaleDetail) && game.IsOpen(Name_UI.UI_RewardShow)) game.Press(Key.Escape);
            return game.IsOpen(Name_UI.UI_TaleDetail);
        });
        game.Click("Close");
        game.UntilNoScreen(Name_UI.UI_TaleDetail);
    }

    static void Talk(RealGame game, string selector, string? choice = null)
    {
        BehaviourMgr stories = SceneSingleton<BehaviourMgr>.Get()!;
        game.Settle();
        stories.CreateDramaSelectorAgent(selector);
        game.Until(() =>
        {
            if (choice is not null && game.Shows(choice))
            {
                game.Click(choice);
                choice = null;
            }
            else if (!game.IsOpen(Name_UI.UI_TaleDialogChoose)) game.Press(Key.Enter);
            return stories.GetNowBTAgentCount() == 0;
        });
        Assert.Null(choice);
    }
}
