namespace Kazro.Client.Ui;

/// <summary>After a stage of the survival climb: passed, passed with a reward, or the end of the attempt.</summary>
public sealed class UI_Activity_Survival_result : UIBase
{
    public UI_Activity_Survival_result__pagePass uiScript_pagePass;
    public UI_Activity_Survival_result__pageEndWin uiScript_pageEndWin;
    public UI_Activity_Survival_result__pageEndLose uiScript_pageEndLose;

    public override void Init()
    {
        base.Init();
        ShowOnly(null);
    }

    // Behind it nothing is left to play.
    internal override bool TakesBackKey()
    {
        LevelSwitchMgr.QuitLevel(true);
        return true;
    }

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Activity_Survival_result__SetResult)cmd_SetResult);

    void cmd_SetResult(int in_activityId, bool in_win, int in_lv, int in_passTime, int in_allTime,
        ProtoData_Item[]? in_levelReward)
    {
        UIMgr.LetHandsRest();  // the next stage can't be taken back, nor is this one's reward told again
        if (!in_win)
        {
            ShowOnly(uiScript_pageEndLose);
            uiScript_pageEndLose.Refresh(in_activityId, in_lv, in_passTime);
            return;
        }
        bool isRewarded = in_levelReward is { Length: > 0 };
        UI_Activity_Survival_result__pagePass page = isRewarded ? uiScript_pageEndWin : uiScript_pagePass;
        ShowOnly(page);
        page.Refresh(in_lv, in_passTime, in_allTime);
        if (!isRewarded) return;
        uiScript_pageEndWin.uiCtrl_rewardList.RefreshData(in_levelReward);
        Singleton<SurvivalPlayManager>.Get().UpdateGotRewardLv(in_lv);
    }

    void ShowOnly(Component? shown)
    {
        foreach (Component page in (Component[])[uiScript_pagePass, uiScript_pageEndWin, uiScript_pageEndLose])
            page.Object.Active = page == shown;
    }
}
