namespace Kazro.Game.Tests;

public sealed class SeasoningTests
{
    [Theory]
    [InlineData("newcomer", 2, 1)]
    [InlineData("chapter1", 3, 12)]
    [InlineData("veteran", 6, 35)]
    public void A_seasoned_account_stands_in_the_city_also_on_a_later_day(string account, int buddies, int level)
    {
        using RealGame game = new(account);
        game.Days(2);
        game.SignInAgain();
        Assert.True(Misc.GetServerTime_tsSec() > new DateTimeOffset(RealGame.Beginning.AddDays(2)).ToUnixTimeSeconds());
        Assert.InRange(Enumerable.Range(1, 7).Count(id => game.Master.BuddySubSystem.GetBuddy(id) is not null), buddies, 7);
        Assert.Equal(level, game.Master.BuddySubSystem.Main!.Level);
        // Whatever is locked is opened by playing.
        if (account == "veteran")
            Assert.All(ClientCsvCacheSystem.GetAll_systemOpen(), row => Assert.True(SystemOpenParam.IsOk(row.type, row.param)));
        game.Click("Menu");
        game.Click("CloseMenu");
    }
}
