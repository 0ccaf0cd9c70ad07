namespace Kazro.Game.Tests;

public sealed class ThirdDifficultyTests
{
    const int RandomPlay = 603;

    [Fact]
    public void Each_of_its_levels_opens_after_the_one_before_begins_and_ends()
    {
        using RealGame game = new("master");
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Level> levels);
        foreach (GameData_Level level in levels
            .Where(static level => level is { difficulty: (int)EnumLevelDiff.Nightmare } or { ID: RandomPlay })
            .OrderByDescending(static level => level.difficulty).ThenBy(static level => level.ID))
        {
            if (game.Master.Stamina < level.succ_itemnum)
            {
                game.Days(0.5);
                game.SignInAgain();
            }
            game.Skip(level.ID);
        }
    }
}
