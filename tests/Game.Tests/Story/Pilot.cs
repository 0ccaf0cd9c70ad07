namespace Kazro.Game.Tests;

/// <summary>Plays levels as an idle player would: aided battle fights and follows the guide, and he only reads on.</summary>
static class Pilot
{
    static readonly string[] Pages = [Name_UI.UI_Dialog, Name_UI.UI_Dialog_choose, Name_UI.UI_ItemReward, Name_UI.UI_RewardShow,
        Name_UI.UI_Tutorial, Name_UI.UI_LevelUp];

    static DCombatSetting Setting => Singleton<DCombatSetting>.Get();

    /// <summary>How a run went.</summary>
    public sealed record Outcome(int Level, bool Won, int Seconds, int LowestPercent, int Hits,
        int Combo, EnumLevelRank Rank, int Stars, string Left);

    public static int StarsOf(LevelContext run) => run.LevelResultProto?.REWARD?.starList?.Length ?? 0;

    /// <summary>
    /// Each win took two to four minutes, with a little for luck since aided battle loses no second, and few earned all stars.
    /// One may have taken longer: with two of his team fallen, the last one needs his time.
    /// </summary>
    public static void AssertBalanced(List<(int Level, int Seconds, int Stars)> wins)
    {
        const int Shortest = 105, Usual = 240, Longest = 300, MostByLuck = 2;
        Assert.All(wins, static win => Assert.InRange(win.Seconds, Shortest, Longest));
        Assert.InRange(wins.Count(static win => win.Seconds > Usual), 0, 1);
        Assert.InRange(wins.Count(static win => win.Stars == 3), 0, MostByLuck);
    }

    extension(GameData_Task step)
    {
        public int UniId => GLMisc.GetCommonTaskUniIDByStepId(step.ID);
        public bool IsDone => Singleton<TaskManager>.Get().GetLocalStepStatus(step.UniId) == (int)EnumTaskStepStatus.Completed;
    }

    public static IEnumerable<GameData_Task> MainSteps()
    {
        const int First = 10101;
        DataHub tables = Singleton<DataHub>.Get();
        for (GameData_Task? step = tables.GetData<GameData_Task>(First); step is not null;
            step = tables.GetData<GameData_Task>(step.autoNextStepId))
        {
            yield return step;
        }
    }

    /// <summary>Goes from step to step without the tale between them. <see cref="LifeTests"/> lives it.</summary>
    /// <param name="clear">Wins a level.</param>
    /// <param name="until">Ends before this level.</param>
    public static void SkimTheStory(this RealGame game, Action<int> clear, int until = 0)
    {
        const int LevelGoal = 5;
        foreach (GameData_Task step in MainSteps())
        {
            int level = step.goal.Split(' ') is [var kind, var goal, _] && kind == $"{LevelGoal}" ? int.Parse(goal) : 0;
            if (level != 0 && level == until) return;
            if (level != 0) clear(level);
            else if (step.pointerName.Length > 0) game.Follow(step.UniId, () => step.IsDone);
            else game.Grow(step.ID);
            Singleton<TaskManager>.Get().TryCompleteLocalStep(step.UniId, true);
            game.ReadOn(() => step.IsDone && game.IsFree(), $"the end of step {step.ID}");
        }
    }

    public static void SetOut(this RealGame game, int level)
    {
        foreach ((int seat, Buddy buddy) in game.Master.BuddySubSystem.Collection!.Take(Team.Seats).Index())
            game.Master.TeamSubSystem.Current!.AddBuddy(seat, buddy);
        UI_Team.EnterLevel(level, UI_Team.GetNowLevelTeam(level), null, ActivityType.End, null, 1, false);
    }

    /// <summary>Plays the level that is being entered to its end, and goes back to the city.</summary>
    /// <param name="fights">By aided battle.</param>
    /// <param name="hand">Called once a frame.</param>
    public static Outcome Play(this RealGame game, bool fights = true, Hand? hand = null)
    {
        game.UntilWorld(WorldType.Level);
        LevelContext run = LevelSwitchMgr.GetLevelContext()!;
        DCombatTeam team = Singleton<DCombatManager>.Get().GetManualCombatTeam()!;
        long full = team.Hp, lowest = full;
        Setting.EnableAidedBattle(true);
        Setting.ToggleAidedBattle(fights && hand is null);
        game.Until(() =>
        {
            lowest = Math.Min(lowest, team.Hp);
            hand?.Act();
            if (game.IsOpen(Name_UI.UI_Respawn)) game.Click("GiveUp");
            return run.IsRecordStopped;
        }, $"the end of level {run.LevelId}", seconds: 600);
        hand?.Rest();
        var outcome = new Outcome(run.LevelId, run.IsWin, run.LevelPassTime, (int)(100 * lowest / full), run.MasterBeHit,
            run.MasterCombo, (EnumLevelRank)run.GetLevelRank(), 0, run.IsWin ? "" : Left());
        Leave(game);
        return outcome with { Stars = StarsOf(run) };
    }

    /// <summary>Wins a level without a fight.</summary>
    public static void Skip(this RealGame game, int level)
    {
        game.SetOut(level);
        game.UntilLevel(level);
        LevelSwitchMgr.DoLevelEnd(true);
        Leave(game);
    }

    static void Leave(RealGame game)
    {
        game.ReadOn(() => game.IsOpen(Name_UI.UI_LevelResult));
        game.Settle();
        LevelSwitchMgr.QuitLevel(true);
        game.UntilCity();
        if (game.IsOpen(Name_UI.UI_Chapter)) game.Click("uiObj_btnClose");
    }

    /// <summary>Who is still there, and which steps of the level have ended.</summary>
    static string Left() =>
        string.Join(", ",
            Singleton<CharacterManager>.Get().Characters.Where(one => one.ActiveModel is { Object.IsActiveInTree: true })
                .Select(one => $"{one.Data!.alias} {one.Position:F1}")) + " after "
        + string.Join(' ',
            Objects.Find("Level")!.GetComponentsBelow<WorldReceiver>().Select(one => one.eventParam.GetGameObject(0))
                .Where(seen => seen is { Name: "Done", Active: true })
            .Select(done => done!.Transform.Parent!.Parent!.Object.Name).Distinct());

    /// <summary>Runs where a step of a task points, also by the ferry, and uses what is there.</summary>
    public static void Follow(this RealGame game, int step, Func<bool> done)
    {
        UI_TaskCompass.SetTrace(step);
        game.Until(() =>
        {
            game.Seconds(1.5);
            UI_AutoMove.AutoMove = true;
            game.Until(() => !UI_AutoMove.AutoMove || !game.IsFree() || done(),
                $"the goal of {GLMisc.GetStepIdByUniID(step)}", seconds: 120);
            game.Seconds(0.3);
            if (game.IsFree() && !done()) game.Press(Key.E, 0.2);
            game.Frames(5);
            game.ReadOn(() => done() || game.IsFree());
            return done();
        }, $"step {GLMisc.GetStepIdByUniID(step)}", seconds: 180);
    }

    /// <summary>The player stands in the city, and nothing is being told.</summary>
    public static bool IsFree(this RealGame game) =>
        game.Shows("Menu") && !game.IsOpen(Name_UI.UI_ItemReward) && !game.Worlds.IsLoadingWorld();

    /// <summary>Something waits for the player to read on.</summary>
    public static bool IsTold(this RealGame game) => Pages.Any(game.IsOpen);

    /// <summary>Turns the pages of whatever is told or shown.</summary>
    public static void ReadOn(this RealGame game, Func<bool> done,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(done))] string what = "") =>
        game.Until(() =>
        {
            if (done()) return true;
            // These two open by themselves.
            if (game.IsOpen(Name_UI.UI_TaskEveryDay) || game.IsOpen(Name_UI.UI_Announce)) game.Press(Key.Escape, 0.2);
            else if (game.IsTold()) game.Press(Key.Enter, 0.2);
            return false;
        }, what, seconds: 120);
}
