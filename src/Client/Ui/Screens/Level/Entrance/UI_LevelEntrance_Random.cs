namespace Kazro.Client.Ui;

/// <summary>The entrance of something that is going on in the city, with its stars and bonuses.</summary>
public sealed class UI_LevelEntrance_Random : EntranceDialog
{
    public SceneObject uiObj_btnUp;
    public EntryCost uiScript_cost;
    public ChallengeLine[] uiArrScript_star = [];

    protected override string SceneFolder => "Random_scene";

    public void CB_gain() => UI_DungeonGain.Open(_levelId);

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_LevelEntrance_Random__setContent)cmd_Protoback);

    protected override void refresh(GameData_Level level)
    {
        uiLabel_title.Text = level.name;
        uiObj_btnUp.Active = LevelLooks.HasGain(level.ID);
        uiCtrl_rewardList.RefreshData(OfferedRewardList.EntriesOf(level, _buddyList ?? []));
        List<int> ids = GLMisc.ParseIntFromStr(level.starCondition, '|');
        for (int i = 0; i < uiArrScript_star.Length; i++)
        {
            uiArrScript_star[i].Object.Active = i < ids.Count;
            if (i < ids.Count && Singleton<DataHub>.Get().GetData<GameData_LevelStar>(ids[i]) is { } star)
                uiArrScript_star[i].Init(star, level.HasEarned(star));
        }
    }

    protected override void refresh_levelCost(GameData_Level level) => uiScript_cost.Show(level, _buddyList, 1);
}
