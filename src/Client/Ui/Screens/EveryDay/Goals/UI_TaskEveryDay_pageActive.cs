namespace Kazro.Client.Ui;

/// <summary>The day's tasks, its score, and the chests that the score opens.</summary>
public sealed class UI_TaskEveryDay_pageActive() : ProgrammePage(Name_UI.UI_TaskEveryDay)
{
    /// <summary>Chests that the score opens.</summary>
    public const int NUMBER_REWARD = 4;

    public Sprite uiSprite_scoreBar;
    public Label uiLabel_score;
    public SceneObject[] uiArrObj_btnRewards = [], uiArrObj_notOk = [], uiArrObj_canGet = [], uiArrObj_got = [];
    /// <summary>The score that each chest asks for.</summary>
    public Label[] uiArrLabel_need = [];
    public UICtrl_taskActive uiCtrl_taskActive;

    /// <summary>Scores whose chests were taken.</summary>
    List<int> _activeScoreRewardInfo = [];
    int _nowScore, _rewardClicked;

    static List<GameData_TaskType> Chests => UI_TaskEveryDay_page7Day.GetTaskTypeOfType((int)EnumTaskType.DailyActive);

    public void Refresh(List<int> in_activeScoreRewardInfo, int in_nowActiveScore)
    {
        _activeScoreRewardInfo = in_activeScoreRewardInfo;
        _nowScore = in_nowActiveScore;
        uiCtrl_taskActive.RefreshData(Tasks.GetLocalStepListOfTaskType(EnumTaskType.DailyActive, true, ""));
        uiLabel_score.Text = $"{_nowScore}";
        List<GameData_TaskType> chests = Chests;
        for (int i = 0; i < uiArrObj_btnRewards.Length; i++)
        {
            uiArrObj_notOk[i].Active = false;
            if (i >= chests.Count) continue;
            uiArrLabel_need[i].Text = $"{chests[i].value}";
            uiArrObj_got[i].Active = _activeScoreRewardInfo.Contains(chests[i].value);
            uiArrObj_canGet[i].Active = CanClaim(chests[i]);
            uiArrObj_notOk[i].Active = !uiArrObj_got[i].Active && _nowScore < chests[i].value;
        }
        if (chests.Count > 0) uiSprite_scoreBar.FillAmount = Math.Clamp((float)_nowScore / Math.Max(1, chests[^1].value), 0, 1);
    }

    bool CanClaim(GameData_TaskType? chest) =>
        chest is not null && _nowScore >= chest.value && !_activeScoreRewardInfo.Contains(chest.value);

    public void CB_get1() => getReward(0);
    public void CB_get2() => getReward(1);
    public void CB_get3() => getReward(2);
    public void CB_get4() => getReward(3);

    /// <summary>Shows what a chest holds.</summary>
    void getReward(int in_index)
    {
        _rewardClicked = in_index;
        GameData_TaskType? chest = Chests.ElementAtOrDefault(in_index);
        List<ProtoData_Item> rewards = Prizes.ItemsOf(chest?.rewardShow ?? "");
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopRewardDetail);
        UIMgr.CmdUI<UICmd_UI_PopRewardDetail__SetContent>.Send(Localization.Get("Code_UI_TaskEveryDay_v2__reward"), "", rewards,
            true, CanClaim(chest), false, Localization.Get("UI_TaskEveryDay_v2__get"), callBack_getReward);
    }

    void callBack_getReward()
    {
        if (Chests.ElementAtOrDefault(_rewardClicked) is not { } chest || !CanClaim(chest)) return;
        _claim.Send<Proto_EveryDayTask__getActiveReward>(Proto_EveryDayTask__getActiveReward.GetUrl(chest.value), body =>
        {
            Prizes.Receive(body.DATA?.ITEM_LIST, Prizes.TaskTitle);
            Programmes.Proto_getLoginDays(false, null);
            if (IsHubOpen) PlayEffect("eff_UI_kaixiang", uiArrObj_btnRewards[_rewardClicked].Transform, Vector3.Zero);
        });
    }
}
