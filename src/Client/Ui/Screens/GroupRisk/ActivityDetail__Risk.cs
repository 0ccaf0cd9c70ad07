namespace Kazro.Client.Ui;

/// <summary>The hub's page of a run of dungeons, over a picture of its place; grey and locked while it isn't open.</summary>
public sealed class ActivityDetail__Risk : ActivityPanel
{
    const string _LEVEL_BG_PATH = "GroupRisk";

    public SceneObject uiObj_lock, uiobj_trait, uiobj_gain;
    public TextureWidget uiTexture_bg;
    public Label uiLabel_intro, uiLabel_timeStart, uiLabel_timeEnd, uiLabel_lock;
    public Sprite[] arr2DSprite_monsterTrait = [], arr2DSprite_traitBg = [];
    public UICtrl_Activity_GroupRisk_rewardList uiCtrl_reward;
    public ActivityCost uiScript_cost;

    protected override ActivityType Kind => ActivityType.GroupRisk;

    public override void Init(ProtoData_Activity_ActivityData? in_activity, bool in_open)
    {
        uiobj_trait.Active = uiLabel_intro.Object.Active = in_open;
        uiObj_lock.Active = uiTexture_bg.IsGrey = !in_open;
        base.Init(in_activity, in_open);
    }

    public bool checkHasGain() => _activity is not null && LevelLooks.HasGain(_activity.level_id);

    public void CB_enterLevel() => Enter(nameof(CB_enterLevel));

    public void CB_showIntro()
    {
        if (_activity is not null)
            UI_PopConfirm_helpText.Explain("UI_GroupRisk_actIntroTitle", $"UI_GroupRisk_actIntroContent{_activity.act_id}");
    }

    public void CB_gain()
    {
        if (_activity is not null) UI_DungeonGain.Open(_activity.level_id);
    }

    protected override void refresh(ProtoData_Activity_ActivityData in_activity)
    {
        uiLabel_lock.Text = LevelLooks.Text("Code_ActivityPage__unlockLevel", GLMisc.GetClearanceText(in_activity.level_limit));
        uiLabel_timeStart.Text = Moment("UI_GroupRisk_startTime", in_activity.start_date, in_activity.daily_start_date1);
        uiLabel_timeEnd.Text = Moment("UI_GroupRisk_endTime", in_activity.end_date, in_activity.daily_end_date1);
        uiobj_gain.Active = checkHasGain();
        if (Level is not { } level) return;
        uiTexture_bg.Texture = GLMisc.LoadUITexture(level.icon, _LEVEL_BG_PATH);
        uiLabel_intro.Text = LevelLooks.Lines(level.desc);
        ShowTraits(level.enemyTrait.Split('|') is [{ Length: > 0 }, ..] traits ? traits : []);
        uiCtrl_reward.RefreshData(RewardsOf(level));
        if (uiScript_cost.Show(in_activity.item_id1, in_activity.item_num1) is > 0 and var item)
            Hub?.CallBack_refreshTopCostItem(item);
    }

    /// <summary>From the right.</summary>
    void ShowTraits(string[] traits)
    {
        for (int i = 1; i <= arr2DSprite_monsterTrait.Length; i++)
        {
            arr2DSprite_monsterTrait[^i].Object.Active = arr2DSprite_traitBg[^i].Object.Active = i <= traits.Length;
            if (i <= traits.Length) arr2DSprite_monsterTrait[^i].Source = LevelLooks.Trait(traits[^i]);
        }
    }

    static string Moment(string key, long date, string time) =>
        LevelLooks.Text(key, Misc.Timestamp2FormattedString(date, "yyyy/MM/dd"),
            Misc.TimeString2FormartedString(time, "HH:mm:ss"));
}
