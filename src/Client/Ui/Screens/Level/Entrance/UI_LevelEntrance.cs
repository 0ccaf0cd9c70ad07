namespace Kazro.Client.Ui;

/// <summary>The entrance of a level that a story or something in the world leads to.</summary>
public sealed class UI_LevelEntrance : EntranceDialog
{
    const int _TITLEBG_WIDTH_INCRE = 52;

    public Label uiLabel_number, uiLabel_cost;
    public Sprite uiSprite_titleBg, uiSprite_cost;
    /// <summary>Icon and number; a level that costs nothing has none.</summary>
    public SceneObject uiObj_cost;
    public Sprite[] uiArrSprite_trait = [];

    protected override string SceneFolder => "MainLine_scene";

    /// <summary>Shows the entrance, or goes right in where the level has none.</summary>
    public static void TryEnterLevel(int in_levelId)
    {
        if (LevelRows.Find(in_levelId) is not { } level) return;
        Singleton<LevelDataManager>.Get().Callback_updateLevelLimit(level.ID);
        if (level.isDirectEnter == 1)
        {
            UI_Team.EnterLevel(in_levelId, UI_Team.GetNowLevelTeam(in_levelId), null, ActivityType.End, null, 1, false);
            return;
        }
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_LevelEntrance);
        UIMgr.CmdUI<UICmd_UI_LevelEntrance__setContent>.Send(in_levelId);
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_LevelEntrance__setContent)cmd_Protoback);

    protected override void refresh(GameData_Level level)
    {
        (uiLabel_number.Text, uiLabel_title.Text) = level.NameParts;
        uiSprite_titleBg.Width = uiLabel_title.Width + _TITLEBG_WIDTH_INCRE;
        uiCtrl_rewardList.RefreshData(OfferedRewardList.EntriesOf(level, null));
        LevelLooks.ShowTraits(uiArrSprite_trait, level);
    }

    protected override void refresh_levelCost(GameData_Level level)
    {
        uiObj_cost.Active = level.succ_itemid > 0;
        uiLabel_cost.Text = "x" + level.succ_itemnum;
        LevelLooks.ShowItem(uiSprite_cost, level.succ_itemid);
    }
}
