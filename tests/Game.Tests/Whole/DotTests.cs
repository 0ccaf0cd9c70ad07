/*
 * Signs a "veteran" in to the real game and checks its red dots, on screen through IsLit or by
 * hint path through Daily.Dot. xUnit builds the class anew for each test, so no test sees what
 * another has claimed or equipped, and Dispose ends that game. The first test compares the paths
 * the code declares with those the dots watch; the others act as a player and look at the dots
 * again.
 */
using Kazro.Game.Tests.EveryDay;

namespace Kazro.Game.Tests;

/// <summary>Red dots as the player sees them, from the city down.</summary>
public sealed class DotTests : IDisposable
{
    readonly RealGame game = new("veteran");

    public void Dispose() => game.Dispose();

    [Fact]
    public void Whatever_waits_shows_in_the_street()
    {
        string[] watched = [.. Objects.FindAll<UIRedDot>().SelectMany(static dot => dot.HintPaths ?? [])];
        IEnumerable<string> paths = typeof(HintUIManager).GetFields().Select(static field => field.GetValue(null))
            .OfType<string>();
        Assert.NotEmpty(paths);
        // A dot on a parent covers what lies below it: "guild" covers "guild/myInfo/salary"
        // because "guild/" begins "guild/myInfo/salary/". The added slashes keep "guild" from
        // covering a path such as "guilds".
        Assert.All(paths,
            path => Assert.Contains(watched, above => $"{path}/".StartsWith($"{above}/", StringComparison.Ordinal)));
    }

    [Fact]
    public void The_dots_of_the_rank_lead_to_what_waits_and_pay_is_due_again_next_week()
    {
        game.CloseAll();
        Assert.True(IsLit("Rank"));
        game.Do("Rank");
        Assert.Equal(["Costume", "Challenges", "Salary", "Achievements", "Map"], Lit());
        game.Do("Costume", "Back", "Salary");
        game.Claim("Do");
        Assert.Equal(["Challenges", "Achievements", "Map"], Lit());

        game.CloseAll();
        game.Do("Menu", "GoGuild");
        game.Claim("Wage");
        game.CloseAll();
        Assert.False(Daily.Dot("guild/myInfo/salary"));
        game.Days(7);
        game.HearFromServer();
        game.CloseAll();
        Assert.True(Daily.Dot("guild/myInfo/salary") && Daily.Dot("clearance/salary"));

        // Keeps the order of this list, so the arrays expected above must name the buttons in the
        // same order.
        string[] Lit() => Array.FindAll(["Costume", "Challenges", "Salary", "Achievements", "Map"], IsLit);
    }

    [Fact]
    public void The_button_that_puts_on_the_best_puts_out_the_dot_at_the_equipment()
    {
        int[] rarest = [2113, 2123, 2133, 2143, 2303, 2403];
        game.OnServer(call =>
        {
            foreach (Server.Item item in call.Player.Inventory.items.Where(static item => item.cItemId is > 2100 and < 2500))
                item.level = 20;
            Server.Items.Give(call, rarest.Select(static id => new Server.Reward(id, 3)));  // they give less, being new
        });
        game.SignInAgain();
        // Gathered over all buddies, since one may have nothing better to wear. Without it the
        // test would also pass if the dot never lit at all.
        bool wasLit = false;
        foreach (Buddy buddy in game.Master.BuddySubSystem.Collection!)
        {
            game.OpenSheet(buddy.ID);
            wasLit |= Daily.Dot("menu/role/buddy/equip");
            game.Do("GoEquip", "QuickEquip", "Back");
            Assert.False(Daily.Dot("menu/role/buddy/equip"), $"{buddy.ID}");
        }
        Assert.True(wasLit);
    }

    [Fact]
    public void Signing_in_again_makes_no_activity_new()
    {
        game.SignInAgain();
        Assert.False(Daily.Dot("menu/activity"));
    }

    bool IsLit(string button) => game.Shows($"{button}/Hint/Dot");
}
