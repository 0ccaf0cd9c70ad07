/*
 * Opens the windows around activities, seasons, ranks and exams, with content where they need it.
 * Samples that return nothing send all they have at once; those that return an IEnumerator wait
 * for a window or a level in between. The hub's samples go through ShowHub, and the exam's results
 * first play the start of the exam level through UI_LevelTime__arena.
 */
using System.Collections;
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The hub of activities, the season, the player's rank and the leaderboards.</summary>
static class ChallengeSamples
{
    const int Trial = 703, Tower = 831, Season = 841, Exam = 10003;

    /// <summary>
    /// Looked up anew at each use; the table must hold this row, as no caller checks for null.
    /// </summary>
    static GameData_ClearanceChallenge ExamRow => Singleton<DataHub>.Get().GetData<GameData_ClearanceChallenge>(Exam)!;

    public static IEnumerator UI_Activity() => ShowHub(Trial, null);
    public static IEnumerator UI_Activity__season() => ShowHub(Season, null);
    public static IEnumerator UI_IntegralRankTip() => ShowHub(Season, Name_UI.UI_IntegralRankTip);
    public static IEnumerator UI_IntegralAddupRewardTip() => ShowHub(Season, Name_UI.UI_IntegralAddupRewardTip);
    public static IEnumerator UI_IntegralRankRewardTip() => ShowHub(Season, Name_UI.UI_IntegralRankRewardTip);

    public static void UI_SurvivalRankTip()
    {
        Open(Name_UI.UI_SurvivalRankTip);
        UIMgr.CmdUI<UICmd_UI_SurvivalRankTip__SetContent>.Send(Tower);
    }

    public static void UI_Activity_rank() => ShowDamages(1000);
    public static void UI_Activity_rank__few() => ShowDamages(20);

    static void ShowDamages(int places)
    {
        MasterPlayer player = Singleton<PlayerManager>.Get().Master;
        Open(Name_UI.UI_Activity_rank);
        // Place 4 is the player, the others have user 0. Names take place * 37 % 1000, so place 28
        // gets 36, and no two of 1000 places share a number. The damage falls with the place:
        // 800,000 for the first, 400,000 for the player and 2,395 for place 1000.
        UIMgr.CmdUI<UICmd_UI_Activity__showRank>.Send([.. Enumerable.Range(1, places)
            .Select(place => new ProtoData_Activity_WorldBoss__getRank
            {
                rank = place, userId = place == 4 ? player.UserID : 0,
                userName = place == 4 ? player.Name : $"隊員{place * 37 % 1000}",
                harmHp = 2_400_000 / (place + 2),
            })]);
    }

    public static void UI_Rank() => Open(Name_UI.UI_Rank);
    public static void UI_Clearance_intro() => Open(Name_UI.UI_Clearance_intro);
    public static void UI_Clearance_challenge() => Open(Name_UI.UI_Clearance_challenge);
    public static void UI_ClearanceLevelTip() => Open(Name_UI.UI_ClearanceLevelTip);

    public static void UI_ClearanceLevelUp()
    {
        Open(Name_UI.UI_ClearanceLevelUp);
        UIMgr.CmdUI<UICmd_UI_ClearanceLevelUp__SetContent>.Send(9, 10);
    }

    public static void UI_ClearanceNotify()
    {
        Open(Name_UI.UI_ClearanceNotify);
        UIMgr.CmdUI<UICmd_UI_ClearanceNotify__SetContent>.Send(10001);
    }

    public static void UI_ClearanceDialog()
    {
        OpenAlone(Name_UI.UI_ClearanceDialog);
        UIMgr.CmdUI<UICmd_UI_ClearanceDialog__ShowText>.Send(Localization.Get("Exam_first_3"),
            Localization.Get("Speaker_mina"), 301, "", 0, true);
    }

    public static IEnumerator UI_ClearanceSkillGoal()
    {
        OpenAlone(Name_UI.UI_ClearanceSkillGoal);
        yield return Settle();
        // Written straight into the label, which is why the window has to be settled first.
        UIMgr.GetUI<UI_ClearanceSkillGoal>(Name_UI.UI_ClearanceSkillGoal)!.uiLabel_text.Text =
            GLMisc.GetClearanceChallengeDesc(ExamRow);
    }

    public static IEnumerator UI_ClearanceLevelResult() => EndExam(true);
    public static IEnumerator UI_ClearanceLevelResult__failed() => EndExam(false);

    public static IEnumerator UI_LevelTime__arena()
    {
        // Set before the level is entered, so that the exam is already known while it loads.
        Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.NowLevelCCData = ExamRow;
        LevelSwitchMgr.EnterLevel(ExamRow.levelId, null, ActivityType.End, null, 1);
        // Without this wait the loop below could find everything calm before the dialog has even
        // come, and end too early.
        yield return Wait.Until(static () => UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_ClearanceDialog));
        while (!IsCalm() || UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_ClearanceDialog))
        {
            // One click a frame until the dialog is gone. It may still be in preparation, and then
            // there is nothing to click yet.
            UIMgr.GetUI<UI_ClearanceDialog>(Name_UI.UI_ClearanceDialog)?.CB_clickBG();
            yield return null;
        }
    }

    static IEnumerator EndExam(bool passed)
    {
        // The level must be running and its dialog clicked away before it can be ended as passed
        // or failed.
        yield return GameMain.RunTask(UI_LevelTime__arena());
        LevelSamples.End(ExamRow.levelId, passed);
        yield return Wait.Until(static () => UIMgr.GetUI<UIBase>(Name_UI.UI_ClearanceLevelResult) != null);
    }

    static IEnumerator ShowHub(int activity, string? tip)
    {
        HelperGotoUI.Go($"活动/{activity}", false);
        yield return Settle();
        // Opened after the hub has settled, so that the tip comes on top of it.
        if (tip is not null) Open(tip);
    }
}
