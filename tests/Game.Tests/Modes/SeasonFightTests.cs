using Xunit.Abstractions;
using static Kazro.Game.Tests.Modes;

namespace Kazro.Game.Tests;

public sealed class SeasonFightTests(ITestOutputHelper output)
{
    const string Result = Name_UI.UI_Activity_Integral_result;

    [Fact]
    public void A_win_brings_all_points_and_a_loss_its_share_and_the_result_leads_into_the_next_fight()
    {
        using RealGame game = new("veteran");
        IntegralPlayManager play = Singleton<IntegralPlayManager>.Get();
        ActivityManager activities = Singleton<ActivityManager>.Get();
        activities.RequestDataList(null, () => play.RequestActivityInfo(activities.GetActivityData(Season), play.CB_prepare));
        game.UntilLevel(Season);
        Aid(true);
        game.Until(() => game.IsOpen(Result), seconds: 220);
        game.UntilScreen(Result);
        output.WriteLine($"{Levels.Run.LevelPassTime} s, {Levels.Team.Hp} HP left, {game.Text("Points")} points");
        Assert.Equal((true, "1000"), (Levels.Run.IsWin, game.Text("Points")));
        for (int i = 0; i < 10; i++)
        {
            game.PressAtOnce(Key.E);
            game.Seconds(0.2);
        }
        Assert.True(game.IsOpen(Result), "who still fights has begun another run");

        game.Click("GoOn");
        game.UntilLevel(Season);
        Assert.Equal(1000, play.Points);
        Aid(true);
        game.Until(() => Foes().Exists(foe => foe.Hp < foe.MaxHp * 0.9));
        game.Fall();
        game.UntilScreen(Result);
        Assert.InRange(int.Parse(game.Text("Points")), 100, 500);
        game.Press(Key.Escape);
        game.UntilCity();
    }
}
