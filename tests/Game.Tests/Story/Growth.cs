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
            Ask<Proto_Equip__newUpgrade>(game, Proto_Equip__newUpgrade.GetUrl(), bag.GetItemOfCsvId(AttackCore)!.itemId,
                new List<VecLongIntInt> { new(bag.GetItemOfCsvId(CoreFood)!.itemId, bag.GetItemNumber(CoreFood), CoreFood) }, false);
        if (step == Summon) Ask<Proto_Gacha__lottery>(game, Proto_Gacha__lottery.GetUrl(), CityPool, true);
        if (step == Skill) Ask<Proto_Skill_levelUp>(game, Proto_Skill_levelUp.GetUrl(), hero.ID, hero.BindChar!.Data!.skills[(int)ControlButton.X]);
        game.Train();
    }

    /// <summary>All books go to the main character, and it wears the best that there is.</summary>
    public static void Train(this RealGame game)
    {
        PackageSystem bag = game.Master.PackageSubSystem;
        foreach (int book in new[] { Notebook, Handbook })
            if (bag.GetItemNumber(book) is > 0 and var count)
                Ask<Proto_Package_consume>(game, Proto_Package_consume.GetUrl(), bag.GetItemOfCsvId(book)!.itemId, count,
                    game.Master.BuddySubSystem.Main!.ID, 0);
        game.Sample(Name_UI.UI_Character_equipCoreAndGem);
        game.Settle();
        game.SignInAgain();
    }

    static void Ask<T>(RealGame game, string url, params object[] form) where T : Proto_Base, new()
    {
        Singleton<GameOnlineManager>.Get().ApiRequest<T>(url, static (body, text) => Assert.True(body.RESULT == 1, text), form);
        game.Settle();
    }
}
