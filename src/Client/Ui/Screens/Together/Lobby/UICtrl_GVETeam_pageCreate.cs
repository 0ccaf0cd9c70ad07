namespace Kazro.Client.Ui;

/// <summary>The form for a new room: how hard, for whom, and whether strangers see it.</summary>
public sealed class UICtrl_GVETeam_pageCreate : LobbyPage
{
    const int RNK_LEVEL_MIN = 1, RNK_LEVEL_MAX = 21;
    const float Dimmed = 0.4f;

    /// <summary>Up the list of ranks is towards the lowest.</summary>
    public SceneObject uiObj_btnUp, uiObj_btnDown;
    public SceneObject uiObj_btnCreate;
    public Label uiLabel_dungeonType, uiLabel_rnkLimit, uiLabel_pwdText;
    public Grid uiGrid_diff;
    public InputField uiInput_pwd;
    public UICtrl_SwitchControl uiCtrl_switch;
    public UICtrl_GVETeam_diffSelector[] arrCtrl_diff = [];

    GVETeam_roomCreator _roomData;

    int LevelId => GLMisc.GetLevelIdByGVETypeAndDiff(_roomData.DungeonType, _roomData.DungeonDiff);

    public override void Init()
    {
        _roomData = new(LevelRows.Find(Coop.Rooms.NowDungeonId)?.gveType ?? _roomData.DungeonType, 1, RNK_LEVEL_MIN, true, "");
        uiCtrl_switch.Register(refreshPrivacy);
        uiCtrl_switch.Refresh();
        initDiffSelector(_roomData.DungeonType);
        refreshType();
        refreshRnkLimit();
        refreshPrivacy();
        uiInput_pwd.SetQuietly("");
        OnChange_status();
    }

    public void Callback_chooseDiff(int in_diff)
    {
        _roomData.DungeonDiff = in_diff;
        refreshType();
        foreach (UICtrl_GVETeam_diffSelector selector in arrCtrl_diff) selector.Callback_choose(in_diff);
    }

    public void CB_IncreaseRnkLimit() => MoveRnkLimit(1);
    public void CB_decreaseRnkLimit() => MoveRnkLimit(-1);

    public void OnChange_status()
    {
        _roomData.Pwd = uiInput_pwd.Value;
        uiLabel_pwdText.Alpha = uiInput_pwd.Value.Length > 0 ? 1 : Dimmed;
    }

    public void CB_confirm()
    {
        Coop.Rooms.NowDungeonId = LevelId;
        if (Coop.Lobby is not { } lobby) return;
        IsUp = false;
        lobby.Callback_chooseDungeonId(LevelId);
        lobby.Callback_createRoom(_roomData);
    }

    void initDiffSelector(int type)
    {
        List<GameData_Level> levels = GLMisc.GetGVELevelListByType(type) ?? [];
        for (int i = 0; i < arrCtrl_diff.Length; i++)
        {
            arrCtrl_diff[i].Object.Active = i < levels.Count;
            if (i < levels.Count) arrCtrl_diff[i].Init(type, levels[i].difficulty);
        }
        uiGrid_diff.Arrange();
        GLMisc.SetButtonEnable(uiObj_btnCreate, levels.Count > 0, false);
        if (levels.Count > 0)
            Callback_chooseDiff((levels.Find(static level => level.ID == Coop.Rooms.NowDungeonId) ?? levels[0]).difficulty);
    }

    void MoveRnkLimit(int by)
    {
        _roomData.RnkLimit = Math.Clamp(_roomData.RnkLimit + by, RNK_LEVEL_MIN, RNK_LEVEL_MAX);
        refreshRnkLimit();
    }

    void refreshRnkLimit()
    {
        uiObj_btnUp.Active = _roomData.RnkLimit > RNK_LEVEL_MIN;
        uiObj_btnDown.Active = _roomData.RnkLimit < RNK_LEVEL_MAX;
        uiLabel_rnkLimit.Text = Coop.RankName(_roomData.RnkLimit) ?? "";
    }

    void refreshType() => uiLabel_dungeonType.Text = LevelRows.Find(LevelId)?.name ?? Localization.Get("UI_GVE_errorLevel");
    void refreshPrivacy() => _roomData.IsPublic = uiCtrl_switch.GetSwitchState() == EnumSwitchState.ON;
}
