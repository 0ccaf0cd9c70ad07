/*
 * Takes the player into levels, bosses and activities and out again. OpenActivity or a visit leads
 * to the press that starts a battle; Fight then waits for the caller's sign that it is over and
 * answers the windows that come up meanwhile. The outcome is noted from Levels.Run or the boss's
 * room before LeaveBattle returns to the city, where the next errand can begin. PlayLevel joins
 * these steps for fights that end in the ordinary result window.
 */
namespace Kazro.Game.Tests;

// Levels, bosses and activities. Aided battle fights; he chooses and reads on.
sealed partial class Life
{
    const int WorldBoss = 811, TowerStages = 3;

    /// <summary>From the press that starts a battle.</summary>
    void Fight(Func<bool> isOver, Action? meanwhile = null)
    {
        // Without this wait isOver would be asked while he is still in the city, where an earlier
        // battle's state could answer it.
        Until(() => game.Worlds.CurrentWorldType != WorldType.City && !game.Worlds.IsLoadingWorld(), "the battle");
        Until(isOver, $"the end of level {Levels.Run.LevelId}", seconds: 1200, () =>
        {
            // One thing is done at a time, windows before all else, since they lie over the
            // battle. The caller's own action has its turn when none is open and Assist is already
            // on or can't be pressed.
            if (game.IsOpen(Name_UI.UI_LevelQuit_help)) TryPress("Window/Close");
            else if (game.IsOpen(Name_UI.UI_AssistCombat_confirm)) TryPress("Yes");
            else if (game.IsOpen(Name_UI.UI_Respawn)) TryPress("GiveUp");
            else if (!Singleton<DCombatSetting>.Get().InAidedBattle && TryPress("Assist")) return;
            else meanwhile?.Invoke();
        });
    }

    /// <summary>To its result, and back to the city.</summary>
    LevelContext PlayLevel()
    {
        Fight(() => game.IsOpen(Name_UI.UI_LevelResult));
        // Kept here, so that the caller can still ask for the outcome after the battle has been
        // left.
        LevelContext run = Levels.Run;
        game.Settle();
        Note($"level {run.LevelId} {(run.IsWin ? "won" : "lost")} in {run.LevelPassTime} s with {Pilot.StarsOf(run)} stars; "
            + $"hero {game.Hero.Level}, stamina {game.Master.Stamina}");
        LeaveBattle();
        return run;
    }

    void LeaveBattle() => DoUntil(() => IsInCity, ["Quit", "GoOn", "Rewards"]);

    void OpenActivity(int id)
    {
        // The cost is seen to first; otherwise Start could be refused.
        Afford(LevelRows.Find(id)!);
        Visit("GoActivity");
        game.UntilScreen(Name_UI.UI_Activity);
        ProtoData_Activity_ActivityData activity = Singleton<ActivityManager>.Get().GetActivityData(id)!;
        // The sort counts from 1 and the slots from 0: sort 3 is slot 2. The slot is pressed until
        // the activity's own button answers.
        DoUntil(() => TryPress($"Activity{id}"), [$"UIComponent_activityTypeSlot_{activity.sort - 1}"]);
        Do("Buttons/Start");
    }

    public void PlayTheTrials()
    {
        foreach (int trial in new[] { 704, 701, 702, 703 })
        {
            OpenActivity(trial);
            Assert.True(PlayLevel().IsWin, $"trial {trial}");
        }
        Train();
    }

    public void FightTheWorldBoss()
    {
        OpenActivity(WorldBoss);
        FellSharedBoss();
    }

    public void FightTheGuildsBoss()
    {
        Visit("GoGuild", "ActivityTab", "Doors/Boss", "Start");
        FellSharedBoss();
    }

    void FellSharedBoss()
    {
        // Asks the boss's room and not a result window, so the harm and the rank are read while
        // the room is still there.
        Fight(static () => BossPlayManager.OfLevel is { Finished: true });
        BossPlayManager room = BossPlayManager.OfLevel!;
        Note(
            $"boss {Levels.Run.LevelId}: {room.MasterHarm} of {room.BossMaxHp}, place {room.MasterRank}, {room.FailCount} falls");
        // The boss must be down and he must have had a part in it; a win by the others alone isn't
        // enough.
        Assert.True(room is { BossHp: 0, MasterHarm: > 0 });
        LeaveBattle();
    }

    /// <returns>Whether they have won.</returns>
    public bool FightTogether(int level)
    {
        OpenActivity(level);
        Do("Join", "Ready");
        game.KeepsPace = true;  // the partners are programs of their own, which take a while to start
        // A started lockstep isn't enough: the client's frame must be above 0, which shows that
        // the shared battle moves.
        game.Until(static () => DCombatFramePlayer.InLockstep && DCombatFramePlayer.Current is { ClientFrame: > 0 },
            "the partners", seconds: 120);
        game.KeepsPace = false;
        return PlayLevel().IsWin;
    }

    public void ClimbTheTower()
    {
        OpenActivity(Modes.Tower);
        for (int stage = 1; stage <= TowerStages; stage++)
        {
            Fight(() => game.IsOpen(Name_UI.UI_Activity_Survival_result));
            // Of three stages two are followed by GoOn; the last leaves its result open for Quit.
            if (stage == TowerStages) break;
            Do("GoOn");
            // The old result must be gone, or the next Fight would take it for its own end at
            // once.
            game.UntilNoScreen(Name_UI.UI_Activity_Survival_result);
        }
        Do("Quit");
        DoUntil(() => IsInCity, ["Yes", "Quit"]);
        Note($"{TowerStages} stages of the tower");
    }

    public void FightInTheArena()
    {
        OpenActivity(Modes.Season);
        Fight(() => game.IsOpen(Name_UI.UI_Activity_Integral_result));
        Note("the season's arena");
        LeaveBattle();
    }

    public void GoOnTheRuns()
    {
        foreach (int run in new[] { Modes.LongRun, Modes.Defence })
        {
            OpenActivity(run);
            // A choice of buffs can come up during the run, so it is answered as part of the
            // fight.
            Fight(() => game.IsOpen(Name_UI.UI_GroupRisk_levelEnd), () =>
            {
                if (game.IsOpen(Name_UI.UI_GroupRisk_buff)) game.TakeBuff();
            });
            Note($"run {run} {(Levels.Run.IsWin ? "won" : "lost")}");
            LeaveBattle();
        }
    }
}
