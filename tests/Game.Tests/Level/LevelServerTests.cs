using Kazro.Server;

namespace Kazro.Game.Tests;

/// <summary>What the server judges by its own tables, whatever a client says.</summary>
public class LevelServerTests
{
    [Fact]
    public void An_entry_needs_the_rank_for_its_multiplier_and_an_activity_its_own_entry()
    {
        using RealGame game = new("chapter1");
        Assert.False(Enters(game, 1101, 2));
        Assert.False(Enters(game, 1101, 0));
        Assert.All((int[])[701, 811, 821], level => Assert.False(Enters(game, level)));

        Send<Proto_Activity_Participate>(game, Proto_Activity_Participate.GetUrl(), 701);
        Assert.True(Enters(game, 701));
        End(game, 701, false);
        Assert.True(Enters(game, 701));
        End(game, 701, true);
        Assert.False(Enters(game, 701));
    }

    [Fact]
    public void A_story_level_pays_once_a_bonus_adds_its_own_and_places_follow_the_figures()
    {
        using RealGame game = new("veteran");
        Enters(game, 102);
        Assert.Equal(0, End(game, 102, true).REWARD!.gold);

        Enters(game, 602);
        Proto_Level_result result = End(game, 602, true);
        Assert.Equal((800, 400), (result.REWARD!.gold, result.REWARD.effectRewardList!.Single().itemNum));
        // No blow landed, none was taken, and no time has passed.
        Assert.Equal((result.RANK!.totalNum, 1, 1), (result.RANK.attackRank, result.RANK.sufferRank, result.RANK.timeRank));
    }

    [Fact]
    public void A_win_counts_only_with_a_report_under_the_key_that_came_with_the_content()
    {
        using RealGame game = new("chapter1");
        string key = Proto_Level_result.ReportKey;
        Enters(game, 1101);
        Proto_Level_result.ReportKey = "forged";
        Assert.NotEqual(1, End(game, 1101, true).RESULT);
        Proto_Level_result.ReportKey = key;
        Assert.Equal(1, End(game, 1101, true).RESULT);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void Only_the_month_card_brings_its_rewards(bool hasCard, int gifts)
    {
        using RealGame game = new("chapter1");
        if (hasCard)
            game.Server.Run(world => world.Database.Player(game.Master.UserID).Part<Cards.CardCase>().month.end = int.MaxValue);
        Enters(game, 1101);
        Assert.Equal(gifts, End(game, 1101, true).REWARD!.vipRewardList!.Length);
    }

    static bool Enters(RealGame game, int level, int times = 1) =>
        Send<Proto_Level_enter>(game, Proto_Level_enter.GetUrl(level, times)).RESULT == 1;

    static Proto_Level_result End(RealGame game, int level, bool won)
    {
        using LevelContext run = new(LevelRows.Find(level)!, ActivityType.End, null);
        return Send<Proto_Level_result>(game, Proto_Level_result.GetUrl(), won ? 2 : 1, level, run);
    }

    static T Send<T>(RealGame game, string url, params object[] form) where T : Proto_Base, new()
    {
        T? answer = null;
        Singleton<GameOnlineManager>.Get().ApiRequest<T>(url, (body, _) => answer = body, form);
        game.Until(() => answer is not null);
        return answer!;
    }
}
