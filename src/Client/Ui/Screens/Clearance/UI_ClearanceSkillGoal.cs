namespace Kazro.Client.Ui;

/// <summary>What the exam that is being played asks for.</summary>
public sealed class UI_ClearanceSkillGoal : UIBase
{
    public Label uiLabel_text;

    public override void Init()
    {
        base.Init();
        if (LevelSwitchMgr.GetLevelContext() is not null && RankLooks.Rank.NowLevelCCData is { } exam)
            uiLabel_text.Text = GLMisc.GetClearanceChallengeDesc(exam);
    }
}
