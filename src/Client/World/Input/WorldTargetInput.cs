namespace Kazro.Client.World;

/// <summary>
/// Binds the on-screen controls and pads to up to two players, and tells of every change of their sticks and buttons. It moves
/// nobody: what is played in the world does.
/// </summary>
// Before everything that steps characters.
[RunOrder(-100)]
public sealed partial class WorldTargetInput : Component
{
    readonly Player[] _players = [new Player(0), new Player(1)];
    bool _canInput, _outsideForce, _steers;
    int _steersSince;
    TouchControls? _touchMgr;
    readonly SignalListener _signals = new();

    public Player Main => _players[0];

    /// <summary>Keys and the on-screen controls are there to steer with, also while a pad is used instead.</summary>
    public bool HasControls => _touchMgr is { WakesWhenTouched: true };

    public bool CanInput() => _canInput;

    /// <summary>The character that a player controls now; none while a story or a screen holds him.</summary>
    public Character? GetPlayerTarget(int index) => PlayerAt(index)?.Target;

    /// <summary>How a stick was told of last.</summary>
    public Vector2 GetPlayerAxis(ControlAxis axisName, int index) => PlayerAt(index)?.AxisOf(axisName) ?? Vector2.Zero;

    public Vector2 GetPlayerAxis(ControlAxis axisName, Character? target)
    {
        foreach (Player player in _players)
            if (player.Target is { } own && own == target) return player.AxisOf(axisName);
        return Vector2.Zero;
    }

    /// <summary>Not for a screen or a talk: since the key was pressed, the player could steer all the time.</summary>
    public static bool IsForWorld(int index, string key) => SceneSingleton<WorldTargetInput>.Get() is not { } input
        || input.PlayerAt(index) is not { } player || (input._steers && player.PressedIn(key) > input._steersSince);

    /// <summary>Shows or hides the on-screen controls, which work as before.</summary>
    public void ShowVirtualInput(bool value)
    {
        if (_touchMgr?.GetComponentBelow<Camera>(inactiveToo: true) is { } camera) camera.IsOn = value;
    }

    protected override void OnCreated()
    {
        _signals.Listen<Signal_Input__Enable>(OnEnable);
        _signals.Listen<Signal_Input__VirtualControlEnable>(OnVirtualControlEnable);
        _signals.Listen<Signal_Input__TargetChange>(OnTargetChange);
        _signals.Listen<Signal_Input__TargetBindEnable>(OnTargetBindEnable);
        _signals.Listen<Signal_World__TargetChange>(OnWorldTargetChange);
        _signals.Listen<Signal_World__CameraTransformChange>(OnCameraTransformChange);
        _signals.Listen<Signal_Input__RefreshAxis>(OnRefreshAxis);
        _signals.Listen<Signal_Input__InterruptLStickMove>(OnInterruptLStickMove);
        _touchMgr = GetComponentBelow<TouchControls>(inactiveToo: true);
        OnEnable(false, false);
    }

    protected override void OnDestroyed() => _signals.Dispose();

    protected override void Update()
    {
        Pad active = Pads.Active;
        // A pad takes over; a touch of the screen brings its controls back.
        if (_touchMgr is { Works: true } && active != Pads.None && (active != _touchMgr.Device || !_canInput))
            _touchMgr.Works = false;
        // What was held on a pad that is gone is let go.
        foreach (Player player in _players)
            if (player.Device is { IsAttached: false }) player.Bind(null);
        if (!_canInput) return;
        if (_touchMgr is { Works: true })
        {
            Main.Bind(_touchMgr.Device);
            UpdatePlayer(Main);
            return;
        }
        for (int i = 0; i < Pads.Attached.Count; i++)
        {
            Pad pad = Pads.Attached[i];
            if (pad.WasUsed && pad != _touchMgr?.Device && GetPlayerByDevice(pad) is { } player) UpdatePlayer(player);
        }
    }

    void UpdatePlayer(Player player)
    {
        player.Update(_outsideForce, isExact: player.Device == _touchMgr?.Device);
        _outsideForce = false;
    }

    Player? PlayerAt(int index) => index is 0 or 1 ? _players[index] : null;

    /// <summary>Whoever has the pad, else the first player without one, who gets it.</summary>
    Player? GetPlayerByDevice(Pad device)
    {
        if (device == _touchMgr?.Device)
        {
            Main.Bind(device);
            return Main;
        }
        foreach (Player player in _players)
        {
            if (player.Device is { } own && (!own.IsAttached || own == _touchMgr?.Device)) player.Bind(null);
            if (player.Device == device) return player;
        }
        foreach (Player player in _players)
        {
            if (player.Device is not null) continue;
            player.Bind(device);
            return player;
        }
        return null;
    }

    /// <summary>The player whose pad was used last.</summary>
    Player? ActivePlayer => Pads.Active == Pads.None ? null : GetPlayerByDevice(Pads.Active);

    void OnEnable(bool formalEnable, bool actualEnable)
    {
        OnVirtualControlEnable(actualEnable);
        _canInput = formalEnable;
        if (!formalEnable) ActivePlayer?.ResetAxises();
    }

    void OnVirtualControlEnable(bool enable)
    {
        if (enable && !_steers) _steersSince = Clock.Frame;
        _steers = enable;
        if (_touchMgr is null) return;
        if (!enable) Main.ResetAxis(ControlAxis.Right);
        _touchMgr.Works = enable;
        _touchMgr.WakesWhenTouched = enable;
    }

    void OnTargetChange(int index, Character? target) => PlayerAt(index)?.SetTarget(target);
    void OnWorldTargetChange(Character? target) => Main.SetTarget(target);
    void OnCameraTransformChange() => _outsideForce = true;

    void OnTargetBindEnable(int index, bool enable)
    {
        if (PlayerAt(index) is { } player) player.BindEnable = enable;
    }

    void OnRefreshAxis()
    {
        if (_canInput) ActivePlayer?.UpdateLeftAxis(true);
    }

    void OnInterruptLStickMove() => ActivePlayer?.ResetAxis(ControlAxis.Left);
}
