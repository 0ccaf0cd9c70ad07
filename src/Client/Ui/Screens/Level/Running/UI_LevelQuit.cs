namespace Kazro.Client.Ui;

/// <summary>The pause: the level's goals, or what a run of dungeons has brought so far.</summary>
public sealed class UI_LevelQuit : PausingScreen
{
    public SceneObject uiObj_goals, uiObj_btnRetry;
    public Transform uiTrans_btnQuit;
    public SceneObject[] uiArrObj_goal = [];
    public Label[] uiArrLabel_goal = [], uiArrLabel_count = [];
    public Sprite[] uiArrSprite_icon = [];
    public UICtrl_GroupRisk_rewardList uiCtrl_rewardList;

    public void CB_Setting() => UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Setting);

    protected override void setupDelegateCmd() { }
    // Nothing asks before the run is thrown away: that takes its button.
    protected override void callBack_Release_A(int in_index) => CB_OnButtonClick_back();
    protected override void callBack_Release_B(int in_index) => CB_OnButtonClick_back();

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiCtrl_rewardList.Object.Active = NowWorld == WorldType.GroupRisk;
        uiObj_goals.Active = NowWorld != WorldType.GroupRisk;
        if (NowWorld == WorldType.GroupRisk) uiCtrl_rewardList.RefreshData(Singleton<GroupRiskPlayManager>.Get().ListGotItem);
        ShowGoals();
        if (CanRetry) return;
        uiObj_btnRetry.Active = false;
        GLMisc.SetLocalX(uiTrans_btnQuit, 0);
    }

    void ShowGoals()
    {
        if (_level?.Kind == EnumLevelType.Clearance
            && Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.NowLevelCCData is { } exam)
        {
            ShowGoal(0, GLMisc.GetClearanceChallengeDesc(exam));
        }
        else if (_level is null || _level.starCondition.Split('|')[0].Length == 0)
            ShowGoal(0, Localization.Get("UI_LevelQuit_victory"));
        else
            for (int i = 0; i < uiArrObj_goal.Length; i++)
            {
                if (_level.StarAt(i) is not { } star) continue;
                (int item, string? count) = _level.HasEarned(star)
                    ? (0, Localization.Get("UI_TaskComplete__complete"))
                    : LevelLooks.StarPrize(star);
                ShowGoal(i, GLMisc.GetLevelStarDesc(star), count, item);
            }
    }

    void ShowGoal(int line, string text, string? count = null, int prize = 0)
    {
        uiArrObj_goal[line].Active = true;
        uiArrLabel_goal[line].Text = text;
        uiArrLabel_count[line].Text = count ?? "";
        uiArrSprite_icon[line].Object.Active = prize > 0;
        LevelLooks.ShowItem(uiArrSprite_icon[line], prize);
    }
}
