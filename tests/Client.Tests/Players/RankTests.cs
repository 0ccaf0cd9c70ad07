/*
 * Checks the player's rank (ClearanceSystem) and the challenges that raise it. Take plays the
 * server's list of challenges, game events are then raised as signals or by changing the player,
 * and the tests look at which reports reach the fake server. Ability challenges are reported when
 * their goal is reached, experience challenges by adding to a counter, and exams through a direct
 * call. The tables hold one or two rows for each case, so the ids in a request tell which
 * challenge caused it.
 */
namespace Kazro.Client.Tests.Players;

public sealed class RankTests : IDisposable
{
    const int Ability = 1, Exam = 2, Experience = 3;

    /// <summary>
    /// In Row, goal is the amount to reach and p1 what it applies to, so row 2 wants one core of
    /// level 5. Row 3 opens at rank 3 and stays shut in tests that run at rank 1. Rows 10 and 11
    /// differ in their goal alone, which lets them share a counter.
    /// </summary>
    readonly PlayerGame _game = new PlayerGame().Author(Row(1, Ability, EnumClearanceChallengeType.PlayerLevel, goal: 2),
        Row(2, Ability, EnumClearanceChallengeType.AttackCoreLevelP1HaveP2, p1: 5, goal: 1),
        Row(3, Ability, EnumClearanceChallengeType.TalentScore, goal: 99, level: 3),
        Row(4, Experience, EnumClearanceChallengeType.SigninDays, goal: 7),
        Row(5, Exam, EnumClearanceChallengeType.PlayerCombo, goal: 50),
        Row(10, Experience, EnumClearanceChallengeType.CompleteLevelIdP1TimesP2, p1: 30, goal: 1),
        Row(11, Experience, EnumClearanceChallengeType.CompleteLevelIdP1TimesP2, p1: 30, goal: 5),
        Row(12, Experience, EnumClearanceChallengeType.UseStaminiaHistory, goal: 100)).Author(new GameData_Item
        {
            ID = 50,
            itemType = (int)EnumItemType.CoreAttack,
        }).Author(new GameData_Buddy { ID = 1 }).Author(Exp(1, 0), Exp(2, 100), Exp(3, 200)).Begin();

    ClearanceSystem Rank => _game.Master.ClearanceSubSystem;
    ClearanceChallengeManager Challenges => Singleton<ClearanceChallengeManager>.Get();

    public void Dispose() => _game.Dispose();

    static GameData_ClearanceChallenge Row(int id, int group, EnumClearanceChallengeType type, int p1 = 0,
        int goal = 0, int level = 1) =>
        new()
        {
            ID = id,
            mainType = group,
            challengeType = (int)type,
            challengeParam1 = p1,
            challengeParam2 = goal,
            openLevel = level,
        };

    /// <summary>
    /// exp is the total at which a level begins: 100 for level 2 and 200 for level 3.
    /// </summary>
    static GameData_BuddyExp Exp(int level, int exp) => new() { ID = level, buddyID = 1, level = level, exp = exp };

    /// <summary>
    /// The leading null checks that a gap in the server's list is tolerated.
    /// </summary>
    void Take(int level, params (int Id, int Status, int Count, int Got)[] challenges) => Rank.ProtoParse_ClearanceList(
        new ProtoData_ClearanceList { level = level, ability = 5, skill = 6 },
        [null!, new ProtoData_ClearanceListLevelData { level = 2, rwd = 1,
            arr =
                [.. challenges.Select(x => new ProtoData_ClearanceListLevel
                {
                    id = x.Id,
                    s = x.Status,
                    c = x.Count,
                    f = x.Got,
                })] }], true);

    static void Raise<T>(Action<T> raise) where T : Delegate
    {
        // Find gives null when nobody listens; then nothing is raised, and a test sees that as
        // silence.
        if (Signals.Find<T>() is { } signal) raise(signal);
    }

    [Fact]
    public void The_server_tells_the_rank_and_what_is_done()
    {
        List<string> exp = PlayerGame.Hear<Signal_Player__ClearanceExpChange>();
        // Challenge 10 comes twice, with counts 3 and 9; the first is the one that holds.
        Take(1, (1, 1, 0, 0), (5, 3, 0, 1), (10, 2, 3, 0), (10, 2, 9, 0), (11, 2, 0, 0));
        Rank.ProtoParse_ClearanceList(new ProtoData_ClearanceList
        {
            level = 1,
            ability = 6,
            skill = 5,
            weekRewardTime = 9,
        }, null, false);
        // Rank experience is ability + skill: 5 + 6 = 11. The second message brings 6 + 5, the
        // same sum, so it raises no signal.
        Assert.Equal(["0 11"], exp);
        // Level 2 was marked by rwd, and level 1 counts as got although the list has no entry for
        // it. The salary counts as got once weekRewardTime is set.
        Assert.True(Rank.IsLevelRewardGot(1) && Rank.IsLevelRewardGot(2) && Rank.SalaryGot);
        Assert.Equal((true, false), (Rank.IsChallengeScoreGot(5), Rank.IsChallengeScoreGot(1)));
        Assert.Equal((3, EnumClearanceChallengeStatus_client.Completed),
            (Challenges.GetProgress(10), Rank.GetChallengeStatus(1)));
        Assert.True(Rank.IsAnyChallengeCompleteButRewardNotGot() && Rank.Practice_Done_Condition(0)
            && !Rank.Practice_Done_Condition(1));
        // The flag picks the direction of the conversion: 58 and 10 map to each other, and -1
        // means there is no counterpart.
        Assert.Equal((10, 58, -1),
            (ClearanceSystem.TypeConvert(58, true), ClearanceSystem.TypeConvert(10, false),
                ClearanceSystem.TypeConvert(63, true)));
    }

    [Fact, Logs("Response error")]
    public void What_is_reached_is_reported_once()
    {
        _game.Master.BuddySubSystem.Refresh([new ProtoData_buddyInfo { buddyid = 1, exp = 50 }], 1);
        Take(1);
        _game.Master.PackageSubSystem.UpdateData_numIncrease([new ProtoData_Item
        {
            itemId = 9,
            cItemId = 50,
            itemNum = 1,
            level = 4,
        }]);
        // A core of level 4 misses the 5 of challenge 2, and 50 experience is still buddy level 1.
        _game.ExpectSilence();

        // 100 experience is level 2, the goal of challenge 1. Level 3 follows before the answer,
        // yet one report goes out, with the 2 at which the goal was met.
        _game.Master.BuddySubSystem.Main!.Exp = 100;
        _game.Master.BuddySubSystem.Main.Exp = 200;
        FakeServer.Exchange report = _game.Answer("/clearance/ability/finish", """{"DATA":{"level":1},"LIST":[{"level":1,"arr":[{"id":1,"s":1}]}]}""");
        Assert.Equal(("1", "2"), (report["id"], report["param2"]));
        // The bag must hold the new level before the signal is raised, since the signal itself is
        // sent by hand here.
        _game.Master.PackageSubSystem.UpdateData_upgradeLevel(9, 5, 0);
        Raise<Signal_Equip__upgrade>(raise => raise(9, 50, 5));
        Assert.Equal("2", _game.Answer("/clearance/ability/finish", """{"RESULT":-1}""")["id"]);
        // The report of challenge 2 was refused, but it is not sent again: the next request is for
        // challenge 4.
        Raise<Signal_Equip__upgrade>(raise => raise(9, 50, 6));
        Raise<Signal_Player__MasterSignIn>(raise => raise(7));  // a day challenge is watched whatever its group
        Assert.Equal("4", _game.Answer("/clearance/ability/finish", "{}")["id"]);
        _game.ExpectSilence();
    }

    [Fact]
    public void Challenges_that_count_the_same_share_a_counter()
    {
        Take(1);
        // A lost level 30 and a won level 31 do not count; the won level 30 does, once for both
        // challenges.
        Raise<Signal_Level__Result>(raise => { raise(false, 30, 0, 1); raise(true, 31, 0, 1); raise(true, 30, 0, 1); });
        Assert.Equal(("[10,11]", "1"), Fields(_game.Answer("/clearance/experience/add", """{"COUNT":4}""")));
        // The server's COUNT replaces the local number, for 11 as well as 10.
        Assert.Equal(4, Challenges.GetProgress(11));

        // Rising from 0 to 50 is not spending; falling from 50 to 20 reports 30.
        _game.Master.Stamina = 50;
        _game.Master.Stamina = 20;
        Assert.Equal(("[12]", "30"),
            Fields(_game.Answer("/clearance/experience/add", """{"COUNT":30,"DATA":{"level":1},"LIST":[{"arr":[{"id":10,"s":1}]}]}""")));
        Raise<Signal_Level__Result>(raise => raise(true, 30, 0, 1));
        // 10 was marked done by the last answer, so the shared counter now reports for 11 alone.
        Assert.Equal("[11]",
            Fields(_game.Answer("/clearance/experience/add",
            """{"DATA":{"level":1},"LIST":[{"arr":[{"id":10,"s":1},{"id":11,"s":1},{"id":12,"s":1}]}]}""")).Ids);
        Raise<Signal_Player__MasterDataChangeStamina>(raise => raise(1, 2));
        // With 12 done as well, stamina is no longer watched for it.
        _game.ExpectSilence();

        static (string Ids, string Amount) Fields(FakeServer.Exchange request) => (request["ids"], request["param2"]);
    }

    [Fact]
    public void An_exam_reported_twice_answers_both_who_ask()
    {
        List<int> results = [];
        Rank.Proto_ClearanceSkillFinish(5, 0, 0, 60, results.Add);
        Rank.Proto_ClearanceSkillFinish(5, 0, 0, 60, results.Add);
        // One caller is answered with 0 before the server replies, the other with 1 afterwards,
        // and a single request is sent.
        Assert.Equal([0], results);
        _game.Answer("/clearance/skill/finish", """{"DATA":{"level":1},"LIST":[]}""");
        _game.ExpectSilence();
        Assert.Equal([0, 1], results);
    }

    [Fact]
    public void A_higher_rank_marks_the_activities_that_it_opens()
    {
        // Activities 40, 50, 60 and 70 open at ranks 4, 5, 6 and 7.
        HintObject_Activity.RefreshActivityList([.. new[]
        {
            4,
            5,
            6,
            7,
        }.Select(level => new ProtoData_Activity_ActivityData { act_id = level * 10, level_limit = level })]);
        var other = new Player { UserID = 8 };
        // If another player's rank counted, 9 would have marked 70 too.
        other.ClearanceSubSystem.Level = 9;
        Rank.Level = 4;
        HintObject_Activity.RemoveActivityIdFromLocalcache(40);
        // A rise in rank also asks for stamina, and that request must be answered before the next
        // one.
        _game.Answer("/buddy/checkstamina", "{}");
        // The jump from 4 to 6 marks both 50 and 60 and leaves the removed 40 alone; falling back
        // to 5 marks nothing and asks nothing.
        Rank.Level = 6;
        Rank.Level = 5;
        _game.Answer("/buddy/checkstamina", "{}");
        _game.ExpectSilence();
        Assert.Equal([50, 60], Singleton<PlayerDataCacheManager>.Get().Load<RD_Activity>().Select(row => row.activityId));
        // The list is reached through the class, not through the game, so it is emptied for the
        // tests that follow.
        HintObject_Activity.RefreshActivityList([]);
    }

    [Fact]
    public void The_weekly_reward_is_given_and_shown()
    {
        bool taken = false;
        Rank.Proto_ClearanceGetReward(() => taken = true);
        _game.Answer("/clearance/getWeekReward", """{"GET_ITEMLIST":[{"itemId":8,"cItemId":50,"itemNum":1}]}""");
        Assert.True(taken && Rank.SalaryGot);
        Assert.Equal(1, _game.Master.PackageSubSystem.GetItemNumber(50));
        // Having the salary does not hold back a second request; the server refuses it, and the
        // player gets a dialog instead of the callback.
        Rank.Proto_ClearanceGetReward(() => Assert.Fail("refused"));
        _game.Answer("/clearance/getWeekReward", """{"RESULT":-10126}""");
        Assert.Equal("UICmd_UI_PopConfirm__setContent", _game.Game.Commands[^1].Name);
    }
}
