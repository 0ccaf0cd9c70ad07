/*
 * Plays the main story through the game's own screens. Begin gets from the title through the
 * prologue and registration into the city; FollowTheStory then takes the steps of Pilot.MainSteps
 * in order and picks a way to fulfil each from its goal. Steps with a level go through Clear,
 * which trains, sees to the stamina, gets to the entrance and fights. Begin has to run first,
 * because the steps start from the city's street.
 */
namespace Kazro.Game.Tests;

// From the first start along the main tasks.
sealed partial class Life
{
    /// <summary>
    /// The first four are matched with the first number of a goal, LastOfChapter1 with the second,
    /// a level's ID.
    /// </summary>
    const int LevelGoal = 5, SummonGoal = 22, SkillGoal = 15, CoreGoal = 1002, LastOfChapter1 = 1105;

    /// <summary>The title, the prologue with its lessons, and the registration.</summary>
    public void Begin()
    {
        DoUntil(() => game.Worlds?.CurrentWorldType == WorldType.Level, WayIn);
        int tries = 0;
        // Waits by game.Until, not by the class's own Until, whose Attend would press keys amid
        // the prologue.
        game.Until(() =>
        {
            game.PlayThePrologue(tries++);
            return game.Worlds.CurrentWorldType != WorldType.Level;
        }, "the end of the prologue", seconds: 600);
        Note("the prologue");
        Do("Register", "Yes");
        Until(() => IsInCity, seconds: 300, meanwhile: () => game.Press(Key.Enter, 0.2));
        Note($"{game.Master.Name} is in the city");
    }

    /// <summary>The first evening, to the end of the first chapter, with the keyboard alone.</summary>
    public void FollowTheStory()
    {
        List<(int, int, int)> wins = [];
        foreach (GameData_Task step in Pilot.MainSteps())
        {
            // "5 1105" becomes [5, 1105]. A word that is no number counts as 0, and even an empty
            // goal yields one entry, so goal[0] exists.
            int[] goal = [.. step.goal.Split(' ').Select(static word => int.TryParse(word, out int number) ? number : 0)];
            if (goal[0] == LevelGoal) wins.Add(Clear(LevelRows.Find(goal[1])!, step));
            else if (step.pointerName.Length > 0) RunTo(step, () => step.IsDone);
            else if (goal[0] == SummonGoal) Draw();
            else if (goal[0] == SkillGoal) RaiseASkill();
            else if (goal[0] == CoreGoal) StrengthenACore();
            else Train();
            GoHome();
            // Some steps are done by the deed itself; the others still have to be claimed.
            if (!step.IsDone) Visit("GoTask", "Claim");
            Until(() => step.IsDone, $"the end of step {step.ID}");
            if (goal[0] == LevelGoal && goal[1] == LastOfChapter1) ByKeys = false;
        }
        Pilot.AssertBalanced(wins);
    }

    /// <summary>Lets the tracker run to the step's place, also by the ferry, and uses what is there.</summary>
    void RunTo(GameData_Task step, Func<bool> done)
    {
        GoHome();
        Until(done, $"the place of step {step.ID}", seconds: 300, () =>
        {
            // Until calls this again after a return, so a tracker on another step or a button out
            // of reach just costs a round.
            if (UI_TaskCompass.NowTraceUniId != step.UniId || !IsInCity || !TryPress("Auto")) return;
            game.Until(() => !UI_AutoMove.AutoMove || !IsInCity || done(), $"the way of step {step.ID}", seconds: 120);
            game.Seconds(0.3);
            if (!done()) game.Press(Key.E, 0.2);
            game.Seconds(Leisure);
        });
    }

    /// <summary>Mostly at the first try.</summary>
    (int Level, int Seconds, int Stars) Clear(GameData_Level level, GameData_Task step)
    {
        for (int tries = 0; tries < 3; tries++)
        {
            Train();
            Afford(level);
            if (step.gotoUI.Length == 0) RunTo(step, () => game.IsOpen(Name_UI.UI_LevelEntrance));
            else ChooseOnTheMap(level);
            FillTheTeam();
            Do("Start");
            // A defeat leads to the next try, which trains again first.
            if (PlayLevel() is { IsWin: true } run) return (level.ID, run.LevelPassTime, Pilot.StarsOf(run));
        }
        throw new Xunit.Sdk.XunitException($"level {level.ID} is too hard for what he has");
    }

    void ChooseOnTheMap(GameData_Level level)
    {
        const int BossPlace = 5;
        // Level 1105 gives place 5 and so Boss_5, 1103 gives Level_3. The chapters' slots count
        // from 0, hence the chapterId - 1 below.
        int place = level.ID % 10;
        Visit("GoChallenge");
        game.Seconds(1);  // its lesson opens it anew
        Do($"UIComponent_chapterSlot_{level.chapterId - 1}/Chapter", $"{(place == BossPlace ? "Boss" : "Level")}_{place}");
    }

    /// <summary>Who lacks the stamina has to wait.</summary>
    void Afford(GameData_Level level)
    {
        if (level.succ_itemid > 0 && Ledger.Held(level.succ_itemid) < level.succ_itemnum) Sleep();
    }
}
