namespace Kazro.Client.World;

// After the fight: who reports the result, and which screen shows it.
public sealed partial class LevelSwitchMgr
{
    const int Lost = 1;

    /// <summary>
    /// Reports how the run went and gives the player what it brings. The callback runs only when the server agrees.
    /// </summary>
    public static void Proto_level_result(LevelContext? mo_levelContext, Action? in_cbAction)
    {
        if (mo_levelContext is not { } run)
        {
            Debug.LogError("LevelContext null");
            return;
        }
        bool win = run.IsWin;
        run.SetLevelResult(null);
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Level_result>(Proto_Level_result.GetUrl(), (body, text) =>
        {
            if (run.ActivityType is ActivityType.GroupRisk or ActivityType.Integral && !Belongings.Accepted(body, text))
            {
                RunRetry.Ask(() => Proto_level_result(run, in_cbAction), RunRetry.LeaveKey, static () => QuitLevel(true));
                return;
            }
            if (Fails(body, text)) return;
            Master.PackageSubSystem.UpdateData_numDecrease(body.USE_ITEMLIST);
            if (win) RecordWin(run, body);
            Signals.Find<Signal_Level__Result>()?.Invoke(win, run.LevelId, run.MasterBeHit, run.GetLevelRank());
            TellActivity(run, win);
            run.SetLevelResult(body);
            in_cbAction?.Invoke();
        }, win ? LevelHistory.Won : Lost, run.LevelId, run);
    }

    static void RecordWin(LevelContext run, Proto_Level_result answer)
    {
        LevelDataManager records = Singleton<LevelDataManager>.Get();
        int[] before = OpenDungeons();
        int id = run.LevelId;
        records.UpdateLevelHistory(id, LevelHistory.Won, run.GetLevelRank(), answer.LEVEL_COUNT, records.GetLevelSweepCount(id),
            answer.REWARD?.starList);
        int[] opened = [.. OpenDungeons().Except(before)];
        foreach (int dungeon in opened) HintObject_Dungeon.AddClearanceIdToLocalcache(dungeon);
        if (opened.Length > 0) Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();

        static int[] OpenDungeons() =>
            [.. GLMisc.GetLevelDataByChapterId().SelectMany(static chapter => chapter).Select(static level => level.dungeonId)];
    }

    static void TellActivity(LevelContext run, bool win)
    {
        if (run.Activity is { } activity) Signals.Find<Signal_Activity__Result>()?.Invoke(activity.task_type, win);
    }

    void callBack_showResultUI()
    {
        // He has left, or asked for another try, while the ending was played.
        if (_nowLevelContext is null && (_isBetweenRuns || Worlds.IsLoadingWorld())) return;
        if (_nowLevelContext is not { } run)
        {
            Debug.LogError("Level context is null");
            return;
        }
        GameData_Level level = run.LevelGameData;
        if (run.IsWin && level.notShowResult == 1) QuitLevel(true);
        else if (level.gveType >= 1) ReportCoop(run);
        else if (run.ActivityType == ActivityType.WorldBoss)
        {
            ShowBossResult(run);
            TellActivity(run, run.IsWin);
        }
        else if (run.ActivityType == ActivityType.Survival) Singleton<SurvivalPlayManager>.Get().CallBack_lvEnd(run.IsWin);
        else if (run.ActivityType == ActivityType.GroupRisk) EndGroupRisk(run);
        else if (run.ActivityType == ActivityType.Integral)
        {
            Proto_level_result(run, () =>
            {
                Open(Name_UI.UI_Activity_Integral_result);
                Signals.Find<Signal_Play_IntegralRank__Finish>()?.Invoke(run.IsWin, run.LevelId, run);
            });
        }
        else if (level.Kind == EnumLevelType.GuildBoss) ShowBossResult(run);
        else if (Worlds.CurrentWorldType == WorldType.Exam) Open(Name_UI.UI_ClearanceLevelResult);
        // its story has reported it
        else if (run.IsWin && level.Kind == EnumLevelType.Main) run.WhenAnswered(static () => ShowResult(true));
        else Proto_level_result(run, () => ShowResult(run.IsWin));
    }

    /// <summary>The battle server gets everybody's figures: most damage first, then fewest hits taken.</summary>
    static void ReportCoop(LevelContext run)
    {
        MultiGroupPlayManager room = Singleton<MultiGroupPlayManager>.Get();
        List<VecDCombatStatistic> figures = [.. room.GetAllPlayerData().OfType<Player>().Select(static player => player.UserID)
            .Select(user => new VecDCombatStatistic(user, run.GetDCombatHarm(user), run.GetDCombatTeamCombo(user),
                run.GetDCombatTeamBeHit(user), 0)).OrderByDescending(static figure => figure.v2)
            .ThenBy(static figure => figure.v4),];
        if (figures is [var best, ..]) best.v5 = 1;
        room.SendReq_pvpOver(Master.UserID, run.IsWin, figures);
    }

    void EndGroupRisk(LevelContext run)
    {
        if (!run.IsWin)
        {
            Proto_level_result(run, () =>
            {
                if (run.GroupRiskPassedDungeonId < 1) ShowResult(false);
                else Open(Name_UI.UI_GroupRisk_levelEnd);
            });
        }
        else if (GLMisc.GetLongLevelReward(_nowLevelId) is [.., var last] dungeons)
        {
            Signals.Find<Signal_Level__GroupRiskDungeonEnd>()
                ?.Invoke(last.ID, GLMisc.GetLongLevelDesign(_nowLevelId)?.Count ?? dungeons.Count, true);
        }
    }

    static void ShowBossResult(LevelContext run)
    {
        Open(Name_UI.UI_Activity_Boss_result);
        Signals.Find<Signal_Play_WorldBoss__Finish>()?.Invoke(run.IsWin, run.LevelId);
    }

    static void ShowResult(bool win)
    {
        Open(Name_UI.UI_LevelResult);
        UIMgr.CmdUI<UICmd_UI_LevelResult__SetResult>.Send(win);
    }

    /// <summary>Opens a screen unless it is there already.</summary>
    public static void Open(string screen)
    {
        if (!UIMgr.IsUIOpenedOrPrepareOpen(screen)) UIMgr.CmdUI<UICmd_OpenUI>.Send(screen);
    }
}
