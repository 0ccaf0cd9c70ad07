namespace Kazro.Client.Ui;

/// <summary>What a level outside the chapter map is, gives and costs, and who goes in.</summary>
public abstract class EntranceDialog : UIBase
{
    public Label uiLabel_title, uiLabel_desc;
    public TextureWidget uiTexture_scene;
    public SceneObject[] uiArrObj_rewardTitle = [];
    public OfferedRewardList uiCtrl_rewardList;
    public TeamHeads uiScript_heads;

    protected int _levelId = -1;
    protected GameData_Level? _levelData;
    protected Buddy?[]? _buddyList;

    /// <summary>Where its pictures lie.</summary>
    protected abstract string SceneFolder { get; }

    public override void Init()
    {
        base.Init();
        uiCtrl_rewardList.ClearComponent();
    }

    public override void BackExtCallBack() => ClearLevelData();
    public void CB_back() => closeMe();
    public void CB_close() => closeMe();
    public void CB_team() => UI_Team.Open(_levelId, CallBack_refreshTeamHead);
    public void ClearLevelData() => Singleton<LevelDataManager>.Get().Clear();

    public void CB_enterLevel()
    {
        if (LevelRows.Find(_levelId) is not null)
            UI_Team.EnterLevel(_levelId, _buddyList, null, ActivityType.End, null, 1, false);
    }

    public void CallBack_refreshTeamHead(Buddy?[]? in_buddyList)
    {
        if (!this.IsAlive() || !IsVisible) return;
        uiScript_heads.Show(_levelId, _buddyList = in_buddyList);
        if (_levelData is not null) refresh_levelCost(_levelData);
    }

    protected abstract void refresh(GameData_Level level);
    protected abstract void refresh_levelCost(GameData_Level level);

    protected void cmd_Protoback(int in_levelId)
    {
        _levelId = in_levelId;
        if (in_levelId < 0 || (_levelData = LevelRows.Find(in_levelId)) is not { } level) return;
        LevelLooks.ShowOne(uiArrObj_rewardTitle, level.rewardTitleType);
        uiLabel_desc.Text = LevelLooks.Lines(level.desc);
        uiTexture_scene.Texture = GLMisc.LoadUITexture(level.icon, SceneFolder);
        uiCtrl_rewardList.ResetPanelPosition();
        CallBack_refreshTeamHead(UI_Team.GetNowLevelTeam(in_levelId));
        refresh(level);
    }
}
