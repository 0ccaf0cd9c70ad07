namespace Kazro.Client.Ui;

/// <summary>The result of a rank exam. The first pass is the server's to grant; later ones are judged here.</summary>
public sealed class UI_ClearanceLevelResult : UIBase
{
    const int Passed = 1, Failed = 0;

    public UI_ClearanceLevelResult_pageWin uiScript_pageWin;
    public UI_ClearanceLevelResult_pageLose uiScript_pageLose;

    /// <summary>Whether a value passes the exam.</summary>
    public static bool IsCompleteLocalJudge(int in_value, int in_goal, EnumClearanceChallengeType in_ccType)
    {
        string op = OperatorOf(in_ccType);
        return op.Contains(in_value == in_goal ? '=' : in_value < in_goal ? '<' : '>');
    }

    public override void Init()
    {
        base.Init();
        uiScript_pageWin.Object.Active = uiScript_pageLose.Object.Active = false;
    }

    public void callBack_updateChallengeResult(int in_result)
    {
        if (this == null || LevelSwitchMgr.GetLevelContext() is null || RankLooks.Rank.NowLevelCCData is not { } exam) return;
        (in_result == Passed ? uiScript_pageWin : (ExamResultPage)uiScript_pageLose).Show(exam);
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        if (LevelSwitchMgr.GetLevelContext() is not { } level || RankLooks.Rank.NowLevelCCData is not { } exam) return;
        int value = level.GetClearanceChallengeNeedReport().FirstOrDefault()?.y ?? exam.challengeParam2;
        if (!level.IsWin) callBack_updateChallengeResult(Failed);
        else if (RankLooks.Rank.IsDone(exam.ID))
        {
            callBack_updateChallengeResult(IsCompleteLocalJudge(value, exam.challengeParam2,
                (EnumClearanceChallengeType)exam.challengeType)
                ? Passed
                : Failed);
        }
        else
        {
            RankLooks.Rank.Proto_ClearanceSkillFinish(exam.ID, exam.challengeParam0, exam.challengeParam1, value,
                callBack_updateChallengeResult);
        }
    }

    internal override bool TakesBackKey()
    {
        LevelSwitchMgr.QuitLevel(true);
        return true;
    }

    protected override void callBack_Release_A(int in_index)
    {
        if (uiScript_pageWin.Object.Active) uiScript_pageWin.CB_quit();
        else if (uiScript_pageLose.Object.Active) uiScript_pageLose.CB_quit();
    }

    protected override void callBack_Release_B(int in_index)
    {
        if (uiScript_pageLose.Object.Active) uiScript_pageLose.CB_again();
        else base.callBack_Release_B(in_index);
    }

    static string OperatorOf(EnumClearanceChallengeType type)
    {
        if (type is EnumClearanceChallengeType.BreakArmor or EnumClearanceChallengeType.UseQTE) return ">=";
        int starType = ClearanceSystem.TypeConvert((int)type, true);
        Singleton<DataHub>.Get().GetDataList(out List<GameData_LevelStar> stars);
        return stars.Find(star => star.type == starType)?.op ?? "";
    }
}
