namespace Kazro.Client.Ui;

/// <summary>Base of the two endings of an exam: what it asked for, and the way back.</summary>
public abstract class ExamResultPage : Component
{
    public Sprite uiSprite_challengeIcon;
    public Label uiLabel_challenge;

    public virtual void Show(GameData_ClearanceChallenge exam)
    {
        UIMgr.LetBeSeen();
        Object.Active = true;
        uiSprite_challengeIcon.Source = RankLooks.Icon(exam);
        uiLabel_challenge.Text = GLMisc.GetClearanceChallengeDesc(exam);
    }

    public void CB_quit() => LevelSwitchMgr.QuitLevel(true);
}

public sealed class UI_ClearanceLevelResult_pageWin : ExamResultPage
{
    public Transform uiTrans_successIcon;

    public override void Show(GameData_ClearanceChallenge exam)
    {
        base.Show(exam);
        LevelLooks.PlayEffect("eff_UI_kaohechenggong", uiTrans_successIcon);
    }
}

public sealed class UI_ClearanceLevelResult_pageLose : ExamResultPage
{
    public override void Show(GameData_ClearanceChallenge exam)
    {
        base.Show(exam);
        UIMgr.LetHandsRest();
    }

    public void CB_again() => LevelSwitchMgr.LevelAgain();
}
