/*
 * Walks through the guild's window to its boss page, and from there into a fight if the sample
 * needs one. The steps build on each other: OnPage reaches the page, InFight opens the boss and
 * enters, and Ended finishes the fight and waits for the result. Each takes an action to run once
 * its own state is reached.
 */
using static Kazro.Desktop.Gallery;
using Window = Kazro.Client.Ui.UI_Guild;

namespace Kazro.Desktop;

/// <summary>The pages of the two shared bosses, and the screens of their fights.</summary>
static class BossSamples
{
    const int WorldBoss = 811;

    /// <summary>
    /// Looked up at each use; the guild's window must be shown by then.
    /// </summary>
    static UI_Guild_pageBoss Page => Window.Shown!.uiScript_pageMyBoss;

    public static IEnumerator UI_Guild__boss() => OnPage(static () => { });
    public static IEnumerator UI_Guild__bossRank() => OnPage(static () => Page.CB_showRank());
    public static IEnumerator UI_Guild__bossRewards() => OnPage(static () => Page.CB_showRewardDetail());

    public static IEnumerator UI_Activity__boss()
    {
        Open(Name_UI.UI_Activity);
        UIMgr.CmdUI<UICmd_UI_Activity__setContent>.Send(null);
        UIMgr.GetUI<UI_Activity>(Name_UI.UI_Activity)!.CallBack_gotoActivity(WorldBoss);
        yield return Settle();
    }

    public static IEnumerator UI_worldBossRank() =>
        InFight(static () => UIMgr.GetUI<UI_worldBossRank>(Name_UI.UI_worldBossRank)!.CB_showRank());

    public static IEnumerator UI_Activity_Boss_startWait() => InFight(static () =>
    {
        const int Seconds = 45;
        // The start lies 45 seconds after the server's present time, so the waiting window has
        // something to count down.
        int start = (int)Singleton<GameOnlineManager>.Get().ApiServerTimeSec + Seconds;
        Singleton<GuildBossPlayManager>.Get().SetWorldBossInfo(new ProtoData_Guild__bossInfo { startTime = start });
        Open(Name_UI.UI_Activity_Boss_startWait);
    });

    // The boss stays alive: the guild can start only two a day.
    public static IEnumerator UI_Activity_Boss_result() => Ended(static () => LevelSwitchMgr.DoLevelEnd(true));
    public static IEnumerator UI_Activity_Boss_result__lost() => Ended(static () => LevelSwitchMgr.DoLevelEnd(false));
    public static IEnumerator UI_Activity_Boss_result__fallen() =>
        Ended(static () => Signals.Find<Signal_Level__EndEvent>()?.Invoke(LevelEndEvent.PlayerDead));

    static IEnumerator Ended(Action end)
    {
        yield return GameMain.RunTask(InFight(end));
        yield return Wait.Until(static () => UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Activity_Boss_result));
    }

    /// <summary>
    /// Settles twice, as the page can only be switched once the window is up, and used once the
    /// switch is done.
    /// </summary>
    static IEnumerator OnPage(Action show)
    {
        Open(Name_UI.UI_Guild);
        yield return Settle();
        Window.Shown!.CallBack_switchMyGuildBoss();
        yield return Settle();
        show();
    }

    static IEnumerator InFight(Action show)
    {
        // A boss that is already open is left as it is, so that running a sample again doesn't use
        // up another start.
        yield return GameMain.RunTask(OnPage(static () => { if (!Page.uiObj_open.Active) Page.CB_open(); }));
        yield return Settle();
        Page.CB_go();
        // Being calm isn't enough by itself: the frame time must also have passed 2 before the
        // sample goes on.
        yield return Wait.Until(static () => GLMisc.GetFrameTime() > 2 && IsCalm());
        show();
    }
}
