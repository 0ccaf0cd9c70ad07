namespace Kazro.Game.Tests;

/// <summary>What the story's tasks ask of a player between its levels, past the screens that have tests of their own.</summary>
static class Growth
{
    const int Notebook = 21, Handbook = 22, CoreFood = 141, AttackCore = 2111, CityPool = 1;
    const int Core = 10107, Summon = 10110, Skill = 10202;

    public static void Grow(this RealGame game, int step)
    {
        PackageSystem bag = game.Master.PackageSubSystem;
        Buddy hero = game.Master.BuddySubSystem.Main!;
        if (step == Core)
        {
            Ask<Proto_Equip__newUpgrade>(game, Proto_Equip__newUpgrade.GetUrl(), bag.GetItemOfCsvId(AttackCore)!.itemId,
                new List<VecLongIntInt> { new(bag.GetItemOfCsvId(CoreFood)!.itemId, bag.GetItemNumber(CoreFood), CoreFood) },
                false);
        }
        if (step == Summon) Ask<Proto_Gacha__lottery>(game, Proto_Gacha__lottery.GetUrl(), CityPool, true);
        if (step == Skill)
        {
            Ask<Proto_Skill_levelUp>(game, Proto_Skill_levelUp.GetUrl(), hero.ID,
                hero.BindChar!.Data!.skills[(int)ControlButton.X]);
        }
        game.Train();
    }

    /// <summary>All books go to the main character, and it wears the best that there is.</summary>
    public static void Train(this RealGame game)
    {
        PackageSystem bag = game.Master.PackageSubSystem;
        foreach (int book in new[] { Notebook, Handbook })
            if (bag.GetItemNumber(book) is > 0 and var count)
            {
                Ask<Proto_Package_consume>(game, Proto_Package_consume.GetUrl(), bag.GetItemOfCsvId(book)!.itemId, count,
                    game.Master.BuddySubSystem.Main!.ID, 0);
            }
        game.Sample(Name_UI.UI_Character_equipCoreAndGem);
        game.Settle();
        game.SignInAgain();
    }

    /// <summary>
    /// Takes the points of the rank's challenges that are met, and the rewards of the ranks to which they lead.
    /// </summary>
    public static void RiseInRank(this RealGame game)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ClearanceChallenge> challenges);
        for (int rank = 1; rank == game.Master.ClearanceSubSystem.Level; rank++)
        {
            foreach (GameData_ClearanceChallenge row in challenges.Where(row => row.openLevel == rank && row.levelId == 0))
                if (game.Master.ClearanceSubSystem.GetChallengeStatus(row.ID) == EnumClearanceChallengeStatus_client.Completed)
                    Ask<Proto_ClearanceGetScore>(game, Proto_ClearanceGetScore.GetUrl(), row.ID);
            if (rank > 1) Ask<Proto_ClearanceGetLevelReward>(game, Proto_ClearanceGetLevelReward.GetUrl(), rank);
            game.SignInAgain();
            game.Settle();
        }
    }

    /// <summary>Waits for the stamina of a level and a second try.</summary>
    public static void Rest(this RealGame game)
    {
        if (game.Master.Stamina < 32) game.Days(0.25);
    }

    static void Ask<T>(RealGame game, string url, params object[] form) where T : Proto_Base, new()
    {
        Singleton<GameOnlineManager>.Get().ApiRequest<T>(url, static (body, text) => Assert.True(body.RESULT == 1, text), form);
        game.Settle();
    }
}
