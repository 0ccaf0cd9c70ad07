using Xunit.Abstractions;

namespace Kazro.Game.Tests;

/// <summary>Every level is played to its end, against the real server and tables. The output tells how each run went.</summary>
public sealed class PlaythroughTests(ITestOutputHelper output)
{
    const int FirstStep = 10101, LevelGoal = 5, Debut = 4;
    /// <summary>Two to four minutes, and a little for luck: aided battle loses no second.</summary>
    const int Shortest = 105, Longest = 240;
    const int MostByLuck = 2;

    int _mastered;

    static TaskManager Tasks => Singleton<TaskManager>.Get();
    static DataHub Tables => Singleton<DataHub>.Get();

    static int UniOf(GameData_Task step) => GLMisc.GetUniIDByStepId(step.ID, "_" + TaskManager.COMMONTASK_SUFFIX);
    static bool IsDone(GameData_Task step) => Tasks.GetLocalStepStatus(UniOf(step)) == (int)EnumTaskStepStatus.Completed;

    [Fact]
    public void The_prologue_teaches_each_key_and_ends_where_the_character_is_made()
    {
        using RealGame game = new(null, prologue: true);
        game.Until(() =>
        {
            game.Press(Key.Enter, 0.2);
            return game.Worlds.OrNull()?.CurrentWorldType == WorldType.Level;
        }, "the prologue", seconds: 300);
        foreach (Key lesson in new[] { Key.W, Key.J, Key.Space, Key.LeftShift, Key.E, Key.R })
        {
            game.Until(() =>
            {
                if (game.IsOpen(Name_UI.UI_Tutorial)) return true;
                if (lesson is Key.Space or Key.E or Key.R) game.Press(WorldGuideMarker.Current is null ? Key.J : Key.W, 0.15);
                return false;
            }, $"the lesson of {lesson}", seconds: 120);
            game.Seconds(0.6);
            game.Press(Key.Q);
            Assert.True(game.IsOpen(Name_UI.UI_Tutorial), $"another key has ended the lesson of {lesson}");
            game.Press(lesson, 0.2);
            game.UntilNoScreen(Name_UI.UI_Tutorial);
        }
        game.ReadOn(() => game.Worlds.CurrentWorldID == Debut && game.Shows("Register"));
        SceneSingleton<KZMain>.Get().Restart();
        game.Frames(3);
        game.Until(() =>
        {
            game.Press(Key.Enter, 0.2);
            Assert.NotEqual(WorldType.Level, game.Worlds.OrNull()?.CurrentWorldType);
            return game.Shows("Register");
        }, "the registration, without the prologue", seconds: 300);
    }

    [Fact]
    public void Who_follows_the_tasks_and_uses_what_they_give_comes_to_the_end_of_the_story()
    {
        using RealGame game = new("newcomer");
        FollowTheStory(game, fights: true);
    }

    [Fact]
    public void What_the_story_has_given_opens_and_wins_the_hard_levels()
    {
        using RealGame game = new("newcomer");
        FollowTheStory(game, fights: false);
        game.RiseInRank();
        Tables.GetDataList(out List<GameData_Level> levels);
        foreach (GameData_Level level in levels.Where(level => level is { Kind: EnumLevelType.Challenge, difficulty: 2 }))
        {
            game.Rest();
            Clear(game, () => game.SetOut(level.ID));
        }
    }

    /// <param name="fights">Else each level is won as it begins, which brings the same rewards.</param>
    void FollowTheStory(RealGame game, bool fights)
    {
        for (GameData_Task? step = Tables.GetData<GameData_Task>(FirstStep); step is not null; step = Tables.GetData<GameData_Task>(step.autoNextStepId))
        {
            if (step.goal.Split(' ') is [var kind, var level, _] && kind == $"{LevelGoal}")
            {
                if (fights) Clear(game, () => SetOut(game, step, int.Parse(level)));
                else game.Skip(int.Parse(level));
            }
            else if (step.pointerName.Length > 0) game.Follow(UniOf(step), () => IsDone(step));
            else game.Grow(step.ID);
            Tasks.TryCompleteLocalStep(UniOf(step), true);
            game.ReadOn(() => IsDone(step) && game.IsFree(), $"the end of step {step.ID}");
        }
    }

    static void SetOut(RealGame game, GameData_Task step, int level)
    {
        if (step.pointerName.Length == 0) game.SetOut(level);
        else
        {
            game.Follow(UniOf(step), () => game.IsOpen(Name_UI.UI_LevelEntrance));
            game.Click("Start");
        }
    }

    /// <summary>At the first or second try.</summary>
    void Clear(RealGame game, Action setOut)
    {
        game.Train();
        Pilot.Outcome? outcome = null;
        for (int tries = 0; tries < 2 && outcome is not { Won: true }; tries++)
        {
            setOut();
            output.WriteLine($"{outcome = game.Play()} at level {game.Master.Level}");
        }
        Assert.True(outcome!.Won, $"{outcome}");
        Assert.InRange(outcome.Seconds, Shortest, Longest);
        if (outcome.Stars == 3) Assert.True(++_mastered <= MostByLuck, $"aided battle has earned all stars of {_mastered} levels");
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
        Pilot.Outcome outcome = game.Play();
        output.WriteLine($"{outcome}");
        Assert.Equal((level, true), (outcome.Level, outcome.Won));
    }

    [Fact]
    public void Standing_still_loses()
    {
        using RealGame game = new("newcomer");
        game.SetOut(1101);
        Pilot.Outcome outcome = game.Play(fights: false);
        output.WriteLine($"{outcome}");
        Assert.Equal((false, 0), (outcome.Won, outcome.LowestPercent));
    }

    [Fact]
    public void Who_guards_in_time_earns_the_star_that_aided_battle_leaves()
    {
        const int Glint = 100, Parries = 2;
        using RealGame game = new("newcomer");
        game.Enter(1101);
        int parried = 0;
        using SignalListener signals = new();
        signals.Listen<Signal_BattleStatistic__parry>(total => parried = total);
        List<DCombater> enemies = [];
        game.Until(() =>
        {
            enemies.Clear();
            Singleton<DCombatManager>.Get().GetValidCombatersByCamp(Camp.Blue, enemies);
            if (enemies.Exists(enemy => enemy.HasBuff(Glint))) game.Press(Key.LeftShift, 0.5);
            return parried >= Parries;
        });
        Pilot.Outcome outcome = game.Play();
        output.WriteLine($"{outcome}");
        Assert.Equal(3, outcome.Stars);
    }
}
