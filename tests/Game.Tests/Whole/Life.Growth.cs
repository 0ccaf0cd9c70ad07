/*
 * Spends what the player has earned on his characters and takes him up through the ranks.
 * RiseToRank is the main path: for each rank it trains, learns the talents asked for, passes an
 * exam through PassExam and collects the points through TakePoints, until the rank goes up. The
 * order matters, because points can be taken only from challenges that are completed. The smaller
 * methods open a buddy's page and press through one kind of growth.
 */
namespace Kazro.Game.Tests;

// The characters grow with what he has earned, and he rises in rank.
sealed partial class Life
{
    /// <summary>
    /// IDs count from 1 and rows from 0: the buddy with ID 7 is in UIComponent_buddy_6.
    /// </summary>
    static string RowOf(Buddy buddy) => $"UIComponent_buddy_{buddy.ID - 1}";

    void OpenPage(Buddy buddy, string page)
    {
        Visit("GoCharacter", RowOf(buddy), page);
        game.Seconds(1);  // a lesson may come
    }

    /// <summary>The books go to the main character, and it wears the best that there is.</summary>
    void Train()
    {
        Buddy hero = game.Hero;
        // With no books, or at the highest level his awakening allows, no experience could be
        // gained and the wait below would never end well.
        if (game.Bag.GetItemOfType(EnumItemType.ExpItem).Count > 0 && hero.Level < GLMisc.GetBuddyMaxLevel(hero, hero.Awaken))
        {
            int before = hero.Exp;
            OpenPage(hero, "GoLevel");
            Do("OneKey", "Materials/Confirm");
            Until(() => hero.Exp > before);
        }
        OpenPage(hero, "GoEquip");
        Do("QuickEquip");
    }

    void RaiseASkill()
    {
        OpenPage(game.Hero, "GoSkill");
        Do("Raise", "Yes");
    }

    void StrengthenACore()
    {
        // Train also leaves the equipment page open, and the presses below start from there.
        Train();
        Do("Attack/Core", "Strengthen", "OneKey", "Materials/Confirm");
        if (game.IsOpen(Name_UI.UI_PopConfirm)) Do("Yes");
    }

    void LearnTalents(int count)
    {
        OpenPage(game.Hero, "GoTalent");
        for (int place = 0; place < count; place++) Do($"Talent{place}", "Activate");
    }

    /// <summary>From a level's entrance: whoever has joined since takes a free seat.</summary>
    void FillTheTeam()
    {
        // Read anew at each call, since every join changes the standings.
        Buddy?[] Seats() => game.Master.TeamSubSystem.Current!.Standings;
        // Stops when no seat is empty or when nobody is left outside the team. With seats [A,
        // null, null] the first free one is 1.
        while (Array.IndexOf(Seats(), null) is >= 0 and var seat
            && game.Master.BuddySubSystem.Collection!.Except(Seats()).FirstOrDefault() is { } buddy)
        {
            Do("Team", $"Seat{seat}", RowOf(buddy), "Join");
            // The seat must be filled before the loop looks again, or the same buddy could be sent
            // to it twice.
            Until(() => Seats().Contains(buddy) && Reaches("Fight"));
            GoBack();
        }
    }

    /// <summary>He takes every exam but that of a long combo, which asks for more skill than he has.</summary>
    public void RiseToRank(int goal)
    {
        const int TalentChallenge = 8, ComboExam = 54;
        Train();
        Tables.GetDataList(out List<GameData_ClearanceChallenge> challenges);
        ClearanceSystem rank = game.Master.ClearanceSubSystem;
        // Goes by the rank he has at the start: from rank 1 to a goal of 3 it runs for 1 and 2. A
        // goal already reached costs nothing but the training.
        for (int page = rank.Level; page < goal; page++)
        {
            List<GameData_ClearanceChallenge> asked = challenges.FindAll(row => row.openLevel == page);
            if (page > 1) Visit("GoClearance", "Challenges", "LevelReward", "Window/Do");
            // Talents come before the exam, and as many are learned as the challenge's second
            // parameter says.
            if (asked.Find(static row => row.challengeType == TalentChallenge) is { } talents)
                LearnTalents(talents.challengeParam2);
            Visit("GoClearance", "Challenges");
            if (asked.Find(static row => row is { levelId: > 0, challengeType: not ComboExam }) is { } exam) PassExam(exam);
            TakePoints(asked);
            // Had the points not sufficed, the next round would look for challenges of a rank he
            // doesn't have. The message lists those whose points are already taken.
            Assert.True(rank.Level > page,
                $"no way on from rank {page}: "
                    + $"{string.Join(' ', challenges.Where(row => rank.IsChallengeScoreGot(row.ID)).Select(row => row.ID))}");
            Note($"rank {rank.Level}");
        }
    }

    bool PointsWait(GameData_ClearanceChallenge row) =>
        game.Master.ClearanceSubSystem.GetChallengeStatus(row.ID) == EnumClearanceChallengeStatus_client.Completed
        && !game.Master.ClearanceSubSystem.IsChallengeScoreGot(row.ID);

    void TakePoints(List<GameData_ClearanceChallenge> challenges)
    {
        // The filter is asked as the loop reaches each row, so a challenge completed by an earlier
        // step still counts if it stands later in the list.
        foreach (GameData_ClearanceChallenge row in challenges.Where(PointsWait))
        {
            Do($"UIComponent_clearanceChallenge_{row.ID}", "TakePoints");
            DoUntil(() => Gallery.IsCalm() && !game.IsOpen(Name_UI.UI_ClearanceLevelUp), ["Read"]);
        }
    }

    /// <summary>No aid is allowed: he strikes, dodges what glints, and now and then uses a skill.</summary>
    void PassExam(GameData_ClearanceChallenge exam)
    {
        const int MostTries = 4, SkillEach = 30;
        Key[] skills = [Key.U, Key.I, Key.R];
        Hand hand = new(pushes: false, dodges: true);
        Do($"UIComponent_clearanceChallenge_{exam.ID}", "TakeExam");
        // The count of acts runs on through all tries, so a new try goes on with the next skill
        // instead of starting over.
        for (int tries = 1, acts = 0; ; tries++)
        {
            Until(() => game.IsOpen(Name_UI.UI_ClearanceLevelResult), seconds: 300, meanwhile: () =>
            {
                if (game.IsOpen(Name_UI.UI_ClearanceDialog))
                {
                    // The hand lets go before Enter is pressed, so that no fighting input goes
                    // into the dialog.
                    hand.Rest();
                    game.Press(Key.Enter, 0.05);
                    return;
                }
                hand.Act();
                // At act 30 the index is 1, which is I; at 60 it is R and at 90 U, then round
                // again.
                if (++acts % SkillEach == 0) game.Press(skills[acts / SkillEach % skills.Length], 0.05);
            });
            hand.Rest();
            Note($"exam {exam.ID} {(Levels.Run.IsWin ? "passed" : "failed")} in {Levels.Run.LevelPassTime} s");
            if (Levels.Run.IsWin) break;
            // A lost fourth try ends the test here, since 4 < 4 is false; up to three losses lead
            // to Again.
            Assert.True(tries < MostTries, $"exam {exam.ID} can't be passed");
            Do("Again");
            // The lost result has to close first, or the next wait would end at once and judge the
            // old run.
            game.UntilNoScreen(Name_UI.UI_ClearanceLevelResult);
        }
        Do("Passed/Quit");
        // TakePoints looks for waiting points once and passes over the rest, so the exam must
        // count as completed before this returns.
        Until(() => PointsWait(exam));
    }
}
