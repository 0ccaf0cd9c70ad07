namespace Kazro.Client.Ui;

/// <summary>
/// The hub's page of the survival climb: the next stage, the season, its rewards, and the way back to the first stage.
/// </summary>
public sealed class ActivityDetail__Survival : ActivityPanel
{
    public Label uiLabel_intro1, uiLabel_layer, uiLabel_session, uiLabel_btnResetText, uiLabel_btnGoText;
    public UICtrl_Activity_Survival_rewardList uiCtrl_reward;
    public SceneObject uiObj_btnReset, uiObj_btnGo;
    public SceneObject[] uiArrObj_rewardTitle = [];
    public ActivityCost uiScript_cost;

    protected override ActivityType Kind => ActivityType.Survival;

    static SurvivalPlayManager Play => Singleton<SurvivalPlayManager>.Get();

    static GameData_SurvivalReset? ResetPrice =>
        Rows<GameData_SurvivalReset>().Find(static row => row.seasonId == Play.SeasonId && row.resetCount == Play.ResetCount + 1);

    public void CB_prepare() => Enter(nameof(CB_prepare));

    public void CB_reset()
    {
        if (_activity is null || ResetPrice is not { } price || Belongings.Row(price.itemId) is not { } item) return;
        string text = LevelLooks.Text("Code_ActivityDetail__Survival__reset", price.itemNum, item.name)
            + $"\n{Localization.Get("UI_LevelResult__have")} {GLMisc.GetMyItemNumber(item.ID)}";
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopRewardDetail);
        UIMgr.CmdUI<UICmd_UI_PopRewardDetail__SetContent>.Send(Localization.Get("UI_Talent_Reset"), text,
            [Belongings.Record(item.ID, 1)], false, true, false,
            Localization.Get("UI_CommonUseItemPop1or2_v2__confirm"), doReset);
    }

    public void CB_showIntro()
    {
        if (_activity is { act_id: var id })
            UI_PopConfirm_helpText.Explain($"Code_UI_SurvivalHelpTip__title_{id}", $"Code_UI_SurvivalHelpTip__intro_{id}");
    }

    public void CB_rank()
    {
        if (_activity is null) return;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_SurvivalRankTip);
        UIMgr.CmdUI<UICmd_UI_SurvivalRankTip__SetContent>.Send(_activity.act_id);
    }

    protected override void refresh(ProtoData_Activity_ActivityData in_activity)
    {
        uiObj_btnReset.Active = false;
        Play.RequestSurvivalInfo(in_activity.act_id, callback_refreshInfo);
        if (Level is { } level) LevelLooks.ShowOne(uiArrObj_rewardTitle, level.rewardTitleType);
    }

    void doReset()
    {
        if (_activity is null || ResetPrice is not { } price || Belongings.Lacks(price.itemId, price.itemNum)) return;
        Play.Proto_reset(_activity.act_id, callback_refreshInfo);
    }

    void callback_refreshInfo()
    {
        if (this == null || _activity is null) return;
        uiLabel_intro1.Text = $"[909090]{LevelLooks.Lines(_activity.desc)}[-]";
        ShowSeason(Play.OpenStatus);
        int cost = uiScript_cost.Show(Level?.succ_itemid ?? 0, Level?.succ_itemnum ?? 0);
        // The player may have gone on to another page by now.
        if (Level is not null && Object.IsActiveInTree) Hub?.CallBack_refreshTopCostItem(cost);
        uiCtrl_reward.RefreshData([.. Rows<GameData_SurvivalLevelReward>().Where(static row => row.seasonId == Play.SeasonId)
            .OrderBy(static row => row.level)]);
    }

    void ShowSeason(bool isOn)
    {
        bool stagesLeft = Play.NowNeedPassLv <= Play.MaxLv;
        if (!isOn) uiLabel_layer.Text = "";
        else if (stagesLeft) uiLabel_layer.Text = LevelLooks.Text("Code_UI_Activity_Survival__lv", Play.NowNeedPassLv);
        else uiLabel_layer.Text = Localization.Get("Code_ActivityDetail__Survival__over");
        uiLabel_session.Text = isOn
            ? SeasonTimes(Play.SeasonBeginTime, Play.SeasonEndTime)
            : Localization.Get("Code_ActivityPage__over");
        uiObj_btnReset.Active = isOn && Play.ResetMax > 0;
        GLMisc.SetButtonEnable(uiObj_btnReset, Play.ResetCount < Play.ResetMax && Play.NowNeedPassLv > 1, true);
        GLMisc.SetButtonEnable(uiObj_btnGo, isOn && stagesLeft && (Play.TodayCount < Play.TodayMax || Play.TodayMax == 0), false);
        string resets = $"{Math.Max(0, Play.ResetMax - Play.ResetCount)}/{Play.ResetMax}";
        uiLabel_btnResetText.Text = LevelLooks.Text("Code_UI_Activity_Survival__reset", isOn ? resets : "");
        uiLabel_btnGoText.Text = LevelLooks.Text("Code_UI_Activity_Survival__go",
            isOn && Play.TodayMax >= 1 ? $"{Play.TodayCount}/{Play.TodayMax}" : "");
    }

    static List<T> Rows<T>() where T : class, DataBase, new()
    {
        Singleton<DataHub>.Get().GetDataList(out List<T> rows);
        return rows;
    }
}
