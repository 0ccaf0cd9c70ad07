namespace Kazro.Game.Tests;

public sealed class CollectionTests
{
    const int Ruri = 5, SecondLook = 5;

    [Fact]
    public void Looks_and_a_buddy_made_of_shards_are_still_there_at_the_next_sign_in()
    {
        using RealGame game = new("collector");
        Assert.NotEqual(0, game.Master.Portrait_headId);
        game.OpenSheet(game.Hero.ID);
        game.Do("GoLooks", "Turn", $"UIComponent_avatar_{SecondLook}", "Dress", "Back", "Back");
        game.Do("Portrait", "UIComponent_Clearance_portrait_13", "UsePortrait", "Back");
        game.OpenSheet(Ruri);
        game.Do("Unlock", "Use");

        game.SignInAgain();
        Assert.Equal((SecondLook, 13), (game.Hero.Avatar!.Data!.ID, game.Master.Portrait_headId));
        Assert.NotNull(GLMisc.GetBuddyOfMine(Ruri));
    }
}
