namespace Kazro.Client.Ui;

/// <summary>
/// For one whose team has fallen while others fight on: he follows them in turn, pays to come back, or gives up.
/// </summary>
public sealed class UI_WatchBattle : UIBase
{
    const int _LINE_WIDTH_OFFSET = -172;
    const string PadButtons = "A|B|Y|X|RB|LB|RT|LT";
    const int PadShown = 0, PadHidden = 2;

    public SceneObject uiObj_nodeRevive, uiObj_btnRevive, uiObj_btnSwitch;
    public Sprite uiSprite_own, uiSprite_consume, uiSprite_topLine;
    public Label uiLabel_ownCount, uiLabel_consume, uiLabel_reviveTimes, uiLabel_user;

    readonly List<Player> _listPlayer = [];
    GameData_Level? _level;
    int _current, _respawnTime, _respawnNeed = 1;
    /// <summary>From the request until the team stands again, which is some steps after the answer.</summary>
    bool _isReviving;

    /// <summary>What a revival costs; none where the level has no revivals.</summary>
    GameData_Item? Price =>
        _level is { canRespawn: 1 } && Singleton<DataHub>.Get().GetData<GameData_Respawn>(_level.respawnId) is { } row
            ? Singleton<DataHub>.Get().GetData<GameData_Item>(row.itemId)
            : null;

    bool HasRevivalLeft => _respawnTime < _level!.respawnNum;
    bool CanPay => GLMisc.GetMyItemNumber(Price!.ID) >= _respawnNeed;

    public override void Init()
    {
        base.Init();
        uiSprite_topLine.Width = _LINE_WIDTH_OFFSET + (int)GLMisc.GetUIRootSize().X;
    }

    public void CB_Switch()
    {
        if (_listPlayer.Count > 0) Watch((_current + 1) % _listPlayer.Count);
    }

    public void CB_Revive()
    {
        if (Price is null || _isReviving || LevelSwitchMgr.GetLevelContext() is { IsRecordStopped: true }) return;
        if (!HasRevivalLeft) UI_FloatText.Tell(Name_FloatText.ReviveNoEnough);
        else if (!CanPay) UI_FloatText.Tell(Name_FloatText.NotEnoughItem);
        else Proto_respawn();
    }

    public void CB_levelQuit()
    {
        bool isReplay = Singleton<MultiGroupPlayManager>.Valid() && Coop.Rooms.IsReplay;
        bool isRunning = LevelSwitchMgr.GetLevelContext() is { IsRecordStopped: false }
            && !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Activity_Boss_startWait);
        if (isReplay || isRunning) UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_LevelQuit);
    }

    // Closed, it would leave the fallen player without any button.
    internal override bool TakesBackKey()
    {
        CB_levelQuit();
        return true;
    }

    protected override void OnCreated() => _signals.Listen<Signal_Combat__RefreshWatchBattleUI>(callback_respawn);
    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_WatchBattle__setContent)cmd_setContent);

    protected override void showEndProcess()
    {
        base.showEndProcess();
        ShowControls(true);
    }

    static void ShowControls(bool shown)
    {
        SceneSingleton<TutorialJoystickMgr>.Get()?.SetJoystickBtn(PadButtons, shown ? PadShown : PadHidden);
        UIMgr.SetJoyStick(shown);
    }

    void cmd_setContent(int in_levelId)
    {
        if (LevelRows.Find(in_levelId) is not { } level) return;
        _level = level;
        uiObj_nodeRevive.Active = Price is not null;
        if (Price is { } item) OfferRevival(item);
        _listPlayer.Clear();
        _listPlayer.AddRange(Coop.Rooms.GetAllPlayerData().Where(static player => player.UserID != Coop.Master.UserID));
        uiObj_btnSwitch.Active = _listPlayer.Count > 1;
        uiLabel_user.Object.Active = _listPlayer.Count > 0;
        if (_listPlayer.Count > 0) Watch(0);
        ShowControls(false);
    }

    void Watch(int index)
    {
        Player watched = _listPlayer[_current = index];
        uiLabel_user.Text = StrangerText.Plain(watched.Name);
        Signals.Find<Signal_Play__SwitchView>()?.Invoke(watched.UserID);
    }

    void OfferRevival(GameData_Item item)
    {
        uiSprite_own.Source = uiSprite_consume.Source = UIAtlasMgr.Item?.GetSprite(item.icon);
        uiLabel_ownCount.Text = LevelLooks.Times(GLMisc.GetMyItemNumber(item.ID));
        uiLabel_consume.Text = LevelLooks.Times(1);
        uiLabel_reviveTimes.Text = "-";
        GLMisc.SetButtonEnable(uiObj_btnRevive, false, false);
        UI_Respawn.Proto_Level_respawnInfo(body =>
        {
            if (!this.IsAlive() || body?.RESPAWN_DATA is not { } info) return;
            _respawnTime = info.respcount;
            _respawnNeed = info.currespusenum;
            uiLabel_consume.Text = LevelLooks.Times(info.currespusenum);
            uiLabel_reviveTimes.Text = LevelLooks.Times(_level!.respawnNum - _respawnTime);
            GLMisc.SetButtonEnable(uiObj_btnRevive, HasRevivalLeft && CanPay, false);
            UIMgr.LetHandsRest();  // who still fights pays nothing
        });
    }

    void Proto_respawn()
    {
        _isReviving = true;
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Level_respawn>(Proto_Level_respawn.GetUrl(), (body, text) =>
        {
            _isReviving = body.RESULT == 1;
            if (_isReviving)
            {
                Coop.Master.PackageSubSystem.UpdateData_numDecrease(body.USE_ITEMLIST);
                UISound.Play("ui/Play_ui_mainmenu_click_139");
            }
            else Debug.LogError("Response error: " + text);
            Signals.Find<Signal_Combat__RespawnTeam>()?.Invoke(_isReviving);
        });
    }

    void callback_respawn(bool b_isOwn)
    {
        if (!b_isOwn) return;
        Signals.Find<Signal_Combat__SetBattleUIVisible>()?.Invoke(true);
        closeMe();
    }
}
