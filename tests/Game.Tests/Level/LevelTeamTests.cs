namespace Kazro.Game.Tests;

public sealed class LevelTeamTests
{
    const int Shion = 3, Gaku = 4, Ruri = 5, Kagero = 6, LentKagero = 106;

    [Theory]
    [InlineData(601, LentKagero, Shion, Ruri)]
    [InlineData(602, Gaku, Shion, Ruri)]
    public void Who_belongs_to_a_story_comes_along_and_those_who_fought_are_paid(int level, params int[] fighters)
    {
        using RealGame game = new("veteran");
        BuddySystem owned = game.Master.BuddySubSystem;
        foreach ((int seat, int id) in ((int[])[Shion, Ruri, Kagero]).Index()) game.Master.TeamSubSystem.Current!.AddBuddy(seat, owned.GetBuddy(id));
        Dictionary<int, int> before = owned.Collection!.ToDictionary(static buddy => buddy.ID, static buddy => buddy.Exp);

        UI_Team.EnterLevel(level, UI_Team.GetNowLevelTeam(level), null, ActivityType.End, null, 1, false);
        game.UntilLevel(level);
        Assert.Equal(fighters, game.Master.TeamSubSystem.Current!.Standings.Select(static buddy => buddy!.ID));
        game.Win();
        game.SignInAgain();

        Assert.Equal(fighters.Where(static id => id != LentKagero).Order(),
            game.Master.BuddySubSystem.Collection!.Where(buddy => buddy.Exp > before[buddy.ID]).Select(static buddy => buddy.ID).Order());
    }
}
