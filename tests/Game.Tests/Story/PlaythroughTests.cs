/*
 * Plays whole levels with real keys, aided battle or a Hand, and checks who wins, how long it
 * takes and which stars are earned. Most tests bring the player to a level by SkimTheStory, Skip
 * or SetOut, and then let Pilot.Play run it to its end and return to the city. Clear wraps this
 * for levels that may take several tries. Outcomes are written to the output, so a failed balance
 * check can be read from the runs.
 */
using Kazro.Game.Tests.EveryDay;
using Xunit.Abstractions;

namespace Kazro.Game.Tests;

/// <summary>The prologue and the levels beside the story are played to their end. The output tells how each run went.</summary>
public sealed class PlaythroughTests(ITestOutputHelper output)
{
    const int Debut = 4;

    [Fact]
    public void The_prologue_teaches_each_key_and_ends_where_the_character_is_made()
    {
        using RealGame game = new(null, prologue: true);
        game.Until(() =>
        {
            game.Press(Key.Enter, 0.2);
            return game.Worlds?.CurrentWorldType == WorldType.Level;
        }, "the prologue", seconds: 300);
        // The order is that in which the prologue teaches the keys; each lesson must be closed
        // before the next is awaited.
        foreach (Key lesson in new[] { Key.W, Key.J, Key.Space, Key.LeftShift, Key.E, Key.R })
        {
            game.Until(() =>
            {
                if (game.IsOpen(Name_UI.UI_Tutorial)) return true;
                // The lessons of these three keys are reached by playing on: W while a guide
                // marker shows, J where there is none. The others are only waited for.
                if (lesson is Key.Space or Key.E or Key.R) game.Press(WorldGuideMarker.Current is null ? Key.J : Key.W, 0.15);
                return false;
            }, $"the lesson of {lesson}", seconds: 120);
            game.Seconds(0.6);
            // Q belongs to no lesson, so it must leave the page open.
            game.Press(Key.Q);
            Assert.True(game.IsOpen(Name_UI.UI_Tutorial), $"another key has ended the lesson of {lesson}");
            game.Press(lesson, 0.2);
            game.UntilNoScreen(Name_UI.UI_Tutorial);
        }
        game.ReadOn(() => game.Worlds.CurrentWorldID == Debut && game.Shows("Register"));
        game.Restart();
        game.Until(() =>
        {
            game.Press(Key.Enter, 0.2);
            // Checked at each poll, so that a prologue that starts again fails the test even if
            // the registration would follow.
            Assert.NotEqual(WorldType.Level, game.Worlds?.CurrentWorldType);
            return game.Shows("Register");
        }, "the registration, without the prologue", seconds: 300);
    }

    [Fact]
    public void What_the_story_has_given_opens_and_wins_the_hard_levels()
    {
        using RealGame game = new("newcomer");
        // Skip wins each level without a fight, so the hard levels below are met with what the
        // story gives, not with what fighting well has added.
        game.SkimTheStory(game.Skip);
        game.RiseInRank();
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Level> levels);
        // The list is filled before anything is asserted: each level is played to its win in the
        // order of the table, and only then are the times and stars judged together.
        Pilot.AssertBalanced([.. levels.Where(level => level is { Kind: EnumLevelType.Challenge, difficulty: 2 })
            .Select(level => Clear(game, level.ID))]);
    }

    [Fact]
    public void A_grown_team_meets_what_a_level_asks_for()
    {
        const int Fullest = 5, Opening = 3101;
        using RealGame game = new("master");
        game.OnServer(static call =>
        {
            foreach (Server.Buddy buddy in call.Player.Buddies.list)
            {
                buddy.awaken = Fullest;
                Server.Buddies.AddExp(call.Tables, buddy, int.MaxValue);
            }
        });
        // The buddies were changed on the server, so the client has to sign in again to play with
        // them.
        game.SignInAgain();
        game.Skip(Opening);
        foreach (int level in new[] { 2102, 2105, 3102 }) Clear(game, level);
    }

    /// <summary>Mostly at the first try.</summary>
    (int Level, int Seconds, int Stars) Clear(RealGame game, int level)
    {
        game.Rest();
        game.Train();
        Pilot.Outcome? outcome = null;
        // No outcome yet also counts as not won, so the first try always runs; a win ends the
        // loop, and after three losses the assertion below fails.
        for (int tries = 0; tries < 3 && outcome is not { Won: true }; tries++)
        {
            game.SetOut(level);
            // The assignment sits inside the message, so each try is both kept for the loop and
            // written out.
            output.WriteLine($"{outcome = game.Play()} at level {game.Master.Level}");
        }
        Assert.True(outcome!.Won, $"{outcome}");
        return (level, outcome.Seconds, outcome.Stars);
    }

    [Theory]
    [InlineData(1, "Alley", 601)]
    [InlineData(2, "Dock", 602)]
    public void A_random_play_stands_in_the_city_and_leads_to_its_level(int world, string spot, int level)
    {
        using RealGame game = new("chapter1");
        game.Worlds.LoadWorld(world, spot);
        game.UntilScreen(Name_UI.UI_LevelEntrance_Random);
        game.Click("Start");
        // The click has already set out, so Play only waits for the level to load.
        Pilot.Outcome outcome = game.Play();
        output.WriteLine($"{outcome}");
        Assert.Equal((level, true), (outcome.Level, outcome.Won));
    }

    [Fact]
    public void The_first_boss_beats_who_only_attacks_and_falls_to_who_also_dodges()
    {
        const int Lord = 1105;
        using RealGame game = new("newcomer");
        // Stops before the boss's level, so that he is met with the strength the story has given
        // by then.
        game.SkimTheStory(game.Skip, until: Lord);
        bool Beats(Hand hand)
        {
            game.SetOut(Lord);
            Pilot.Outcome outcome = game.Play(hand: hand);
            output.WriteLine($"{outcome}");
            return outcome.Won;
        }
        Assert.False(Beats(new Hand(pushes: false, dodges: false)));
        // Nobody dodges well every time.
        Hand dodging = new(pushes: false, dodges: true);
        // A win ends the tries, so the dodging hand plays at most three times.
        Assert.True(Beats(dodging) || Beats(dodging) || Beats(dodging));
    }

    [Fact]
    public void Standing_still_loses()
    {
        using RealGame game = new("newcomer");
        game.SetOut(1101);
        // With neither aided battle nor a hand, nobody fights.
        Pilot.Outcome outcome = game.Play(fights: false);
        output.WriteLine($"{outcome}");
        // The lowest percentage of 0 shows that the team fell, rather than that the time ran out.
        Assert.Equal((false, 0), (outcome.Won, outcome.LowestPercent));
    }

    [Fact]
    public void Who_guards_in_time_earns_the_star_that_aided_battle_leaves()
    {
        const int Glint = 100, Parries = 2, GuardStar = 10;
        using RealGame game = new("newcomer");
        game.Enter(1101);
        LevelContext run = LevelSwitchMgr.GetLevelContext()!;
        int parried = 0;
        using SignalListener signals = new();
        // The signal carries the running total, so it replaces the count instead of adding to it.
        signals.Listen<Signal_BattleStatistic__parry>(total => parried = total);
        List<DCombater> enemies = [];
        game.Until(() =>
        {
            enemies.Clear();
            Singleton<DCombatManager>.Get().GetValidCombatersByCamp(Camp.Blue, enemies);
            if (enemies.Exists(enemy => enemy.HasBuff(Glint))) game.Press(Key.LeftShift, 0.5);
            return parried >= Parries;
        });
        // Play takes over the level already entered and lets aided battle finish it; the result is
        // then read from the same run.
        output.WriteLine($"{game.Play()}");
        Assert.Contains(GuardStar, run.LevelResultProto!.REWARD!.starList!);
    }
}
