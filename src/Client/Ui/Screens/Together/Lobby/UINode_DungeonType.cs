namespace Kazro.Client.Ui;

/// <summary>A co-op dungeon in the lobby's list.</summary>
public sealed class UINode_DungeonType : Component
{
    public SceneObject uiObj_choose, uiObj_unchoose;
    public Label uiLabel_choose, uiLabel_unchoose;

    public int LevelID { get; private set; } = -1;

    public void Init(GameData_Level in_level)
    {
        LevelID = in_level.ID;
        uiLabel_choose.Text = in_level.name;
        uiLabel_unchoose.Text = in_level.name;
    }
    public void Callback_choose(int in_levelId)
    {
        uiObj_choose.Active = in_levelId == LevelID;
        uiObj_unchoose.Active = in_levelId != LevelID;
    }

    public void CB_click()
    {
        if (GLMisc.GetLevelLockState(LevelID)) return;
        Coop.Lobby?.Callback_chooseDungeonId(LevelID);
        Coop.Lobby?.CB_refreshRoomList();
    }
}
