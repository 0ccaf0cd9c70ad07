using Kazro.Client.Net;
using Xunit;

namespace Kazro.Server.Tests;

/// <summary>The machine's clock was a year ahead once. When it is right again, all goes on as if it had never been.</summary>
public sealed class ClockTests : IDisposable
{
    const int Boss = TestContent.BossActivity, Points = TestContent.SeasonLevel, Dear = 9;

    readonly TestServer _server = new(static folder =>
    {
        TestContent.Write(folder);
        File.WriteAllText(Path.Combine(folder, "server", "Season"), $"season_id,act_id\n5,{TestContent.SeasonActivity}");
        File.WriteAllText(Path.Combine(folder, "server", "ActivitySortReward"),
            "seasonid,rank_range_begin,rank_range_end,mail_title,mail_itemlist\n5,1,100,Place,[]");
    });

    readonly TestPlayer _mika;

    public ClockTests() => _mika = TestPlayer.Create(_server, "Mika");

    public void Dispose() => _server.Dispose();

    [Theory]
    [InlineData("a boss that is fought")]
    [InlineData("a boss that is over")]
    [InlineData("a season")]
    [InlineData("a festival")]
    [InlineData("a commission")]
    [InlineData("goods")]
    [InlineData("an emptied pass")]
    public void A_clock_that_was_ahead_takes_nothing_away(string what)
    {
        Wait(TimeSpan.FromDays(400));
        Use(what);
        _server.Clock.Ahead = TimeSpan.Zero;
        Check(what);
    }

    void Wait(TimeSpan time) => _server.Clock.Ahead += time;

    void Use(string what)
    {
        switch (what)
        {
            case "a boss that is fought" or "a boss that is over":
                _mika.Send<Proto_Activity_WorldBoss_Enter>(() => Proto_Activity_WorldBoss_Enter.GetUrl(Boss));
                if (what == "a boss that is over") Wait(TimeSpan.FromHours(1));
                LookAtBoss();
                break;
            case "a season":
                WinPoints();
                break;
            case "a festival":
                _mika.Send<Proto_EveryDayBusinessTask__info>(Proto_EveryDayBusinessTask__info.GetUrl);
                break;
            case "a commission":
                _mika.Send<Proto_TaskDelegate__waitPostList>(Proto_TaskDelegate__waitPostList.GetUrl);
                _mika.Send<Proto_TaskDelegate__post>(() => Proto_TaskDelegate__post.GetUrl(800));
                break;
            case "goods":
                _mika.Send<Proto_Trade__sell>(Proto_Trade__sell.GetUrl, _mika.Item(TestContent.Material).itemId, 2, Dear, 5);
                break;
            case "an emptied pass":
                _mika.Send<Proto_SeasonPassCard__buyLevel>(() => Proto_SeasonPassCard__buyLevel.GetUrl(2));
                _mika.Send<Proto_SeasonPassCard__upgradeNormal>(Proto_SeasonPassCard__upgradeNormal.GetUrl);
                _mika.Send<Proto_SeasonPassCard__getAllReward>(Proto_SeasonPassCard__getAllReward.GetUrl);
                break;
        }
    }

    void Check(string what)
    {
        switch (what)
        {
            case "a boss that is fought" or "a boss that is over":
                LookAtBoss();
                Wait(TimeSpan.FromMinutes(2));
                Assert.Equal("Battle", LookAtBoss());
                break;
            case "a season":
                WinPoints();
                Wait(TimeSpan.FromDays(31));
                Assert.Equal("Place", LastLetter().title);
                break;
            case "a festival":
                Assert.Equal(1, DayOfFestival());
                break;
            case "a commission":
                Assert.Equal(1, StatusOfCommission());
                Wait(TimeSpan.FromMinutes(11));
                Assert.Equal(20, StatusOfCommission());
                break;
            case "goods":
                _mika.Send<Proto_Trade__mySoldList>(Proto_Trade__mySoldList.GetUrl);
                Wait(TimeSpan.FromDays(5));
                Assert.Equal(2, LastLetter().itemlist!.Single().item_num);
                break;
            case "an emptied pass":
                _mika.Send<Proto_SeasonPassCard__info>(Proto_SeasonPassCard__info.GetUrl);
                Wait(TimeSpan.FromDays(31));
                Assert.Empty(_mika.Send<Proto_SeasonPassCard__info>(Proto_SeasonPassCard__info.GetUrl).DATA!.reward_list!);
                break;
        }
    }

    int DayOfFestival() =>
        _mika.Send<Proto_EveryDayBusinessTask__rewardInfo>(() => Proto_EveryDayBusinessTask__rewardInfo.GetUrl(1)).DATA!.days;

    string LookAtBoss() =>
        _mika.Send<Proto_Activity_WorldBoss_Info>(() => Proto_Activity_WorldBoss_Info.GetUrl(Boss)).ROOM_INFO!.status;

    int StatusOfCommission() =>
        _mika.Send<Proto_TaskDelegate__postedList>(Proto_TaskDelegate__postedList.GetUrl).DATA!.Single().status;

    ProtoData_Mail_BaseInfo LastLetter() => _mika.Send<Proto_Mail_Getlist>(Proto_Mail_Getlist.GetUrl, 1).MAIL_LIST![0];

    void WinPoints()
    {
        _mika.Send<Proto_Level_enter>(() => Proto_Level_enter.GetUrl(Points, 1));
        string result = $"result=2&levelId={Points}&star=1&starList=[]&attackCnt=1&sufferCnt=1&finishTime=1&totalScore=1";
        _mika.Post("/api" + Proto_Level_result.GetUrl(), System.Text.Encoding.ASCII.GetBytes(result + "&seasonScore=40"));
    }
}
