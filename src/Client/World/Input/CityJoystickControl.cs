namespace Kazro.Client.World;

/// <summary>
/// The city's part of the on-screen controls: how they look in each mode of the world, and the button that opens the chat with
/// players near by.
/// </summary>
public sealed class CityJoystickControl : Component
{
    const double _TIME_UPDATE_NEAR_PLAYER_INTERVAL = 0.5;
    public const float _RADIUS_SCENES_NEAR_PLAYER = float.MaxValue;
    static readonly Vector3 RestScale = new(0.0026f), HeldScale = new Vector3(0.9f, 0.9f, 1) * 0.0026f;

    public SceneObject uiObj_btnA, uiObj_btnX;
    public Sprite uiSprite_A, uiSprite_X;
    /// <summary>Marks that somebody near by has said something.</summary>
    public Sprite uiSprite_Msg;
    public TouchStick uiObj_stick;
    /// <summary>For the first mode of the world, then for the other.</summary>
    [Names("sprite")] public string[] rightsp = [], rightspX = [];
    /// <summary>Ring and knob, for each mode.</summary>
    [Names("sprite")] public string[] leftsp = [];

    readonly List<Player> _listNearPlayer = [];
    bool _xbtnUseful;
    double _lastUpdateNearPlayerTime;
    readonly SignalListener _signals = new();

    /// <summary>Looks for players near by; off while the chat with them is open.</summary>
    public bool UpdateNearPlayerBtn { get; set; } = true;

    static Character? MasterCharacter => Singleton<PlayerManager>.Get().Master.BuddySubSystem.Main?.BindChar.OrNull();
    static bool IsChatOpen => UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_ChatBubble);

    public void setNewBubbleMsgSprite(bool isShow) => Show(uiSprite_Msg.Object, isShow);

    /// <summary>Gives the A button another picture of the common atlas.</summary>
    public void SetASprite(string name) => uiSprite_A.SpriteName = name;

    protected override void OnCreated()
    {
        _signals.Listen<Signal_Input__KeyPress>(OnKeyPress);
        _signals.Listen<Signal_Input__KeyRelease>(OnKeyRelease);
        _signals.Listen<Signal_World__ModeChangeRequest>(OnModeChange);
        ApplySprites();
        Show(uiObj_btnX, false);
    }

    protected override void OnDestroyed() => _signals.Dispose();

    protected override void Update()
    {
        if (UpdateNearPlayerBtn) UpdateNearPlayers();
        bool isBuilt = uiObj_stick.Transform.Children.Count > 0;
        uiSprite_A.IsOn = isBuilt;
        uiSprite_X.IsOn = isBuilt && _xbtnUseful;
        if (UIMgr.GetUI<UI_City>(Name_UI.UI_City) is not { } city) return;
        bool isMenuOpen = city.IsOpenMenu();
        Show(uiObj_btnA, !isMenuOpen);
        Show(uiObj_btnX, !isMenuOpen && _xbtnUseful);
    }

    void UpdateNearPlayers()
    {
        if (Singleton<CitySyncManager>.Valid() && Clock.RealTime - _lastUpdateNearPlayerTime >= _TIME_UPDATE_NEAR_PLAYER_INTERVAL)
        {
            _lastUpdateNearPlayerTime = Clock.RealTime;
            _listNearPlayer.Clear();
            Singleton<CitySyncManager>.Get().GetNearbyPlayers(_RADIUS_SCENES_NEAR_PLAYER, _listNearPlayer);
        }
        _xbtnUseful = _listNearPlayer.Count > 0 && MasterCharacter?.ActiveModel is { } model && model.IsStopped() && !IsChatOpen
            && !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Tutorial)
            && UIMgr.GetUI<UI_City>(Name_UI.UI_City)?.IsOpenMenu() != true;
        Show(uiObj_btnX, _xbtnUseful);
        if (!_xbtnUseful) return;
        foreach (Player player in _listNearPlayer)
            if (Singleton<MessageManager>.Get().IsBubbleHaveNewMessage(player.UserID)) setNewBubbleMsgSprite(true);
    }

    void OnModeChange(WorldMode mode, WorldChangeMode changeMode, bool immediate) => ApplySprites();

    void ApplySprites()
    {
        bool isFirst = SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldMode == WorldMode.WorldA;
        uiSprite_A.SpriteName = rightsp[isFirst ? 0 : 1];
        uiSprite_X.SpriteName = rightspX[isFirst ? 0 : 1];
        if (uiObj_stick.Ring.OrNull()?.GetComponent<Sprite>() is { } ring) ring.SpriteName = leftsp[isFirst ? 0 : 2];
        if (uiObj_stick.Knob.OrNull()?.GetComponent<Sprite>() is { } knob) knob.SpriteName = leftsp[isFirst ? 1 : 3];
    }

    void OnKeyPress(int index, string key) => Scale(index, key, HeldScale);

    void OnKeyRelease(int index, string key)
    {
        Scale(index, key, RestScale);
        if (index != 0 || key != nameof(ControlButton.X) || !WorldTargetInput.IsForWorld(index, key)) return;
        if (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_ColliderBlock)) return;  // a lesson goes on
        if (!IsChatOpen && _listNearPlayer.Count > 0) UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ChatBubble);
    }

    void Scale(int index, string key, Vector3 scale)
    {
        if (index != 0) return;
        if (key == nameof(ControlButton.A)) uiSprite_A.Transform.LocalScale = scale;
        else if (key == nameof(ControlButton.X)) uiSprite_X.Transform.LocalScale = scale;
    }

    static void Show(SceneObject o, bool show)
    {
        if (o.Active != show) o.Active = show;
    }
}
