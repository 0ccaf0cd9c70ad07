/*
 * Stages a fight in the preview world and then brings it into the state that a part of the
 * battle's screen needs. Most samples hand Stage a list of targets and, if need be, an action that
 * changes the fight once it is ready. The boss's introduction needs no fight and is filled from a
 * table row.
 */
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The battle's screen, in a fight of the actor preview that stands still.</summary>
static class BattleSamples
{
    const int PreviewWorld = 1001, EntranceSteps = 45;

    public static IEnumerator UI_PlayerHP() =>
        Stage("noise_slime,noise_soldier", static battle => Hurt(battle.GetManualCombater()!, 0.15f));

    /// <summary>
    /// Far more than a gauge should need, yet half of the maximum, so that as much again still fits
    /// an int.
    /// </summary>
    public static IEnumerator UI_PlayerHPHead() =>
        Stage("noise_brute", static battle => battle.GetManualCombater()!.EarnRp(int.MaxValue / 2));

    public static IEnumerator UI_PlayerHeadInfo() => Stage("noise_hound", static battle =>
    {
        DCombatTeam team = battle.GetManualCombatTeam()!;
        Hurt(team.GetCombaterInQueue(1)!, 0.5f);
        Hurt(team.GetCombaterInQueue(2)!, 0.2f);
        team.GetCombaterInQueue(2)!.CurCD = 7;
    });

    /// <summary>
    /// The combo is run as a task of the component that shows it, since it has to be sent again and
    /// again.
    /// </summary>
    public static IEnumerator UI_PlayerComboInfo() =>
        Stage("noise_slime*3", static _ => Objects.FindFirst<UI_PlayerComboInfo>()!.BeginTask(KeepCombo()));

    public static IEnumerator UI_BossHp() => Stage("deep_queen");

    public static IEnumerator UI_Tutorial__ultimate() => Stage("deep_queen", static battle =>
    {
        battle.GetManualCombater()!.EarnRp(int.MaxValue / 2);
        Open(Name_UI.UI_Tutorial);
        UIMgr.CmdUI<UICmd_UI_Tutorial__Init>.Send(Name_UI.UI_PlayerHPHead, "Ultimate", false, "Lesson_ougi", false, 0, false);
    });

    public static IEnumerator UI_BossHp__two() => Stage("rust_guardian,hollow_conductor");

    public static void UI_BossShow()
    {
        GameData_Character boss = Singleton<DataHub>.Get().GetData<GameData_Character>(5101)!;
        OpenAlone(Name_UI.UI_BossShow);
        UIMgr.CmdUI<UICmd_UI_BossShow__Init>.Send(boss.model, boss.name, boss._subname, boss.attackType + 1);
    }

    static IEnumerator Stage(string targets, Action<DCombatManager>? arrange = null)
    {
        // Set before the world is loaded, and cleared once the fight has settled, so that it
        // doesn't carry over to a later preview.
        ActorPreviewMainMgr.Cast = new PreviewCast("ren,ruri,shion", targets, 1, true);
        SceneSingleton<WorldSceneMgr>.Get()!.LoadWorld(PreviewWorld);
        yield return Wait.Until(static () => Bout.IsReady);
        yield return GameMain.RunTask(Settle());
        ActorPreviewMainMgr.Cast = null;
        foreach (DCombater target in SceneSingleton<ActorPreviewMainMgr>.Get()!.Targets)
        {
            target.Core.DropTree();
            target.InFighting = true;
            Hurt(target, 0.7f);
            target.EarnQp(target.MaxQp / 2);
        }
        // Runs the entrance in one go, without a frame between the steps. What arrange changes
        // comes last, so neither these steps nor the values set above can overwrite it.
        for (int step = 0; step < EntranceSteps; step++) Bout.Loop.UpdateFrame(DCombatFramePlayer.StepSeconds);
        arrange?.Invoke(Bout.Combat);
    }

    static IEnumerator KeepCombo()
    {
        // Has no end of its own: from 128 on it sends a number higher by one every two seconds of
        // real time.
        for (int combo = 128; ; combo++)
        {
            UIMgr.CmdUI<UICmd_UI_PlayerComboInfo__Refresh>.Send(combo);
            double next = Clock.RealTime + 2;
            yield return Wait.Until(() => Clock.RealTime > next);
        }
    }

    /// <summary>
    /// The cast drops the fraction: half of 1001 becomes 500.
    /// </summary>
    static void Hurt(DCombater fighter, float left) => fighter.Core.SetHp((long)(fighter.MaxHp * left));
}
