namespace Kazro.Client.Ui;

/// <summary>The page of an activity that is one level.</summary>
public sealed class ActivityDetail__Level : ActivityPanel
{
    /// <summary>The step of loading at which the entry begins.</summary>
    const int StepBegun = 10;

    public Label uiLabel_intro1, uiLabel_intro2;
    public Panel uiPanel_intro2;
    public Sprite[] arr2DSprite_monsterTrait = [];
    public SceneObject[] uiArrObj_rewardTitle = [];
    public UICtrl_Activity_Level_rewardList uiCtrl_reward;
    public EntryCost uiScript_cost;
    public ChallengeLine[] uiArrScript_challenge = [];
    public SceneObject uiObj_starsTitle, uiObj_btnSweep;

    protected override ActivityType Kind => ActivityType.Level;

    /// <summary>The one way into such an activity.</summary>
    public static void EnterActivityLevel(ProtoData_Activity_ActivityData? in_activity)
    {
        if (in_activity is null || !ActivityEntry.MayPress(nameof(CB_enterLevel))) return;
        if (LevelRows.Find(in_activity.level_id) is not { } level || !ActivityEntry.Allows(in_activity, level)) return;
        Signals.Find<Signal_Net__LoadingStep>()?.Invoke(Singleton<PlayerManager>.Get().Master.UserID, StepBegun);
        UI_Team.EnterLevel(level.ID, UI_Team.GetNowLevelTeam(level.ID), null, ActivityType.Level, in_activity, 1, false);
    }

    public override void Init(ProtoData_Activity_ActivityData? in_activity, bool in_open)
    {
        uiScript_cost.uiScript_tip.Reset();
        base.Init(in_activity, in_open);
        uiObj_btnSweep.Active = in_open && Level is { canSweep: not 0 };
    }

    public override void CallBack_refreshTeamHead(Buddy?[]? in_buddyList)
    {
        base.CallBack_refreshTeamHead(in_buddyList);
        if (this != null && Hub is not null) refresh_levelCost();
    }

    /// <summary>A level for several is entered from its room, when all are there.</summary>
    public void CB_enterLevel()
    {
        if (Level is not { gveType: > 0 }) EnterActivityLevel(_activity);
        else if (ActivityEntry.IsOpen(_activity!)) UI_GVETeam.Open(_activity!.act_id);
    }

    public void CB_sweep()
    {
        if (_activity is not null) UI_Sweep.TryOpen(_activity.level_id, _buddyList, _activity);
    }

    protected override void refresh(ProtoData_Activity_ActivityData in_activity)
    {
        GLMisc.ResetDraggablePanelPosition_vert(uiPanel_intro2, 0);
        uiLabel_intro2.Text = Description(in_activity);
        if (Level is not { } level) return;
        LevelLooks.ShowOne(uiArrObj_rewardTitle, level.rewardTitleType);
        uiLabel_intro1.Text = $"[909090]{level.desc}[-]";
        LevelLooks.ShowTraits(arr2DSprite_monsterTrait, level);
        uiCtrl_reward.RefreshData(RewardsOf(level, _buddyList));
        ShowCostItem(uiScript_cost.uiSprite_icon, uiScript_cost.uiScript_tip, level.succ_itemid);
        refresh_levelCost();
        refresh_levelStar(level);
    }

    void refresh_levelCost()
    {
        if (Level is { } level) uiScript_cost.Show(level, _buddyList, 1);
    }

    void refresh_levelStar(GameData_Level level)
    {
        List<int> earned = Singleton<LevelDataManager>.Get().GetLevelChallengeStar(level.ID);
        List<int> conditions = GLMisc.ParseIntFromStr(level.starCondition, '|');
        uiObj_starsTitle.Active = conditions.Count > 0;
        for (int i = 0; i < uiArrScript_challenge.Length; i++)
        {
            uiArrScript_challenge[i].Object.Active = i < conditions.Count;
            if (i < conditions.Count)
            {
                uiArrScript_challenge[i].Init(Singleton<DataHub>.Get().GetData<GameData_LevelStar>(conditions[i]),
                    earned.Contains(conditions[i]));
            }
        }
    }
}
