/*
 * Shows the activity pages, the results of the tower and the arena, and the screens between the
 * dungeons of a long run. In asks the server for the activity, enters its level if the day still
 * allows it, and lets the given action lead to the screen; otherwise it opens the screen where the
 * player stands. UI_GroupRisk_buff ends a dungeon this way and picks a buff, and AfterDungeon goes
 * on from there to the screens that follow.
 */
using Kazro.Client.Battle;
using Kazro.Client.Combat;
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The screens inside the tower, the runs of dungeons and the season's arena.</summary>
static class ModeSamples
{
    const int Tower = 831, Season = 841, LongRun = 2001, Defence = 2002;

    public static void UI_Activity__tower() => ShowPage(Tower);
    public static void UI_Activity__risk() => ShowPage(LongRun);
    public static void UI_Activity__defence() => ShowPage(Defence);

    public static void UI_Activity_Survival_result() => ShowStage(true, [new ProtoData_Item(510, 10, 1, 1, 0, 0, 0, 0, 0)]);
    public static void UI_Activity_Survival_result__pass() => ShowStage(true, null);

    public static IEnumerator UI_Activity_Survival_result__lost()
    {
        ShowStage(false, null);
        yield return Wait.Seconds(2);
    }

    public static IEnumerator UI_Activity_Integral_result() =>
        In(Season, Name_UI.UI_Activity_Integral_result, static () => Signals.Find<Signal_Level__PlayerCancel>()?.Invoke());

    public static IEnumerator UI_GroupRisk_assist() => In(Defence, Name_UI.UI_GroupRisk_assist, static () => { });
    public static void UI_GroupRisk_team() => OpenAlone(Name_UI.UI_GroupRisk_team);

    public static IEnumerator UI_GroupRisk_buff()
    {
        // The level's context is read inside the action, which In runs only after entering, so it
        // isn't touched when the day's entries are used up.
        yield return GameMain.RunTask(In(LongRun, Name_UI.UI_GroupRisk_buff,
            static () => Signals.Find<Signal_Level__GroupRiskDungeonEnd>()
                ?.Invoke(LevelSwitchMgr.GetLevelContext()!.GroupRiskDungeonId, 1, false)));
        // Picks the first buff by its index, 0. In has already waited for the buff screen, so the
        // choice doesn't come before it.
        Signals.Find<Signal_Play_GroupRisk__SelectBuff>()?.Invoke(0);
    }

    public static IEnumerator UI_GroupRisk() => AfterDungeon(Name_UI.UI_GroupRisk);
    public static IEnumerator UI_GroupRisk_dungeonEnd() => AfterDungeon(Name_UI.UI_GroupRisk_dungeonEnd);
    public static IEnumerator UI_GroupRisk_levelEnd() => AfterDungeon(Name_UI.UI_GroupRisk_levelEnd);

    public static void UI_GroupRisk_showReward()
    {
        Open(Name_UI.UI_GroupRisk_showReward);
        // Takes the rewards from the first row of the long run, so that run must have at least
        // one; a missing list or an empty one throws.
        UIMgr.CmdUI<UICmd_UI_GroupRisk_showReward__SetContent>.Send(
            RiskScreen.ParseRewards(GLMisc.GetLongLevelReward(LongRun)![0].rewardShow), false, true);
    }

    static IEnumerator AfterDungeon(string screen)
    {
        // The continue button belongs to the buff screen, so that sample has to finish before the
        // button can be pressed and the next screen opened.
        yield return GameMain.RunTask(UI_GroupRisk_buff());
        UIMgr.GetUI<UI_GroupRisk_buff>(Name_UI.UI_GroupRisk_buff)!.CB_conitinue();
        Open(screen);
    }

    static void ShowPage(int activity)
    {
        Open(Name_UI.UI_Activity);
        // The jump to the activity is handed over as a callback and not made here, so UI_Activity
        // runs it when it is ready. The screen is looked up only at that moment.
        UIMgr.CmdUI<UICmd_UI_Activity__setContent>.Send(
            () => UIMgr.GetUI<UI_Activity>(Name_UI.UI_Activity)!.CallBack_gotoActivity(activity));
    }

    /// <summary>
    /// The result is opened in the callback of the request, so this can return before anything is
    /// on the screen. A caller that needs the screen has to wait for it.
    /// </summary>
    static void ShowStage(bool won, ProtoData_Item[]? reward) => Singleton<SurvivalPlayManager>.Get()
        .RequestSurvivalInfo(Tower, () =>
        {
            OpenAlone(Name_UI.UI_Activity_Survival_result);
            UIMgr.CmdUI<UICmd_UI_Activity_Survival_result__SetResult>.Send(Tower, won, 5, 74, 263, reward);
        });

    /// <summary>
    /// Enters and does what leads to the screen. When the day's entries are used up, that is shown in the city.
    /// </summary>
    static IEnumerator In(int activity, string screen, Action leadThere)
    {
        ActivityManager activities = Singleton<ActivityManager>.Get();
        ProtoData_Activity_ActivityData? offer = null;
        activities.RequestDataList(null, () => offer = activities.GetActivityData(activity));
        // The callback fills offer, and the captured variable is polled here, because the limits
        // and the level below come from that reply.
        yield return Wait.Until(() => offer is not null);
        // With a day_limit of 3, a u_day_limit of 2 still enters the level, while 3 opens the
        // screen at once and skips leadThere.
        if (offer!.u_day_limit >= offer.day_limit) Open(screen);
        else
        {
            Client.Ui.UI_Team.GetNowLevelTeam(offer.level_id);
            activities.RequestActivity(activity);
            yield return Wait.Until(static () => GLMisc.GetFrameTime() > 2 && IsCalm());
            // A calm level may still have the boss screen open or coming, and the action shouldn't
            // fall into it.
            yield return Wait.Until(static () => !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_BossShow));
            leadThere();
        }
        // Both branches end here, so a caller may use the screen as soon as this finishes, however
        // long leadThere takes to bring it up.
        yield return Wait.Until(() => UIMgr.GetUI<UIBase>(screen) != null);
    }
}
