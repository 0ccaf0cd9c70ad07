namespace Kazro.Client.Battle;

// Keys and sticks become requests of the fighter that their player steers.
public sealed partial class DCombatFramePlayer
{
    /// <summary>A client with that many server frames still to run gives no commands.</summary>
    const int TooFarBehind = 3;

    readonly SignalListener _signals = new();
    bool _enableInput;
    float _lastManualTime;
    (int Index, ControlAxisDegree Circle, Vector2 Dir)? _lateStick;
    /// <summary>The last button, its fighter's state then, and whether it was let go before that ended.</summary>
    (int Index, ControlButton Button, int StateNum, bool LetGo) _press;

    /// <summary>Milliseconds since the player last touched anything.</summary>
    public int ManualTimeInterval => (int)(MathF.Max(0, _watch.time - _lastManualTime) * 1000);

    public void EnableInput(bool value) => _enableInput = value;
    public bool CanInput() => Played && _enableInput && _serverFrameInfoPool.Count < TooFarBehind;

    /// <param name="index">Of the input device's player.</param>
    public DCombater? GetManualCombater(int index) =>
        Singleton<DCombatManager>.Get().GetValidCombater(TargetOf(index)) is { InManual: true } own ? own : null;

    static Character? TargetOf(int index) => SceneSingleton<WorldTargetInput>.Get()?.GetPlayerTarget(index);

    void ListenToInput()
    {
        _signals.Listen<Signal_Input__KeyPress>(Callback_InputKeyPress);
        _signals.Listen<Signal_Input__KeyRelease>(Callback_InputKeyRelease);
        _signals.Listen<Signal_Input__LStickMove>(Callback_LStickMove);
        _signals.Listen<Signal_Input__RStickMove>(Callback_RStickMove);
    }

    void Callback_InputKeyPress(int index, string key) => Attack(index, key, true);
    void Callback_InputKeyRelease(int index, string key) => Attack(index, key, false);

    void Attack(int index, string key, bool pressed)
    {
        ControlButton button = ControlButton.Void;
        if (key.Length > 0 && !Enum.TryParse(key, true, out button) || button > ControlButton.RS) return;
        if (Steer(index) is not { } player) return;
        if (pressed) _press = (index, button, player.StateNum, false);
        else if (_press.Button == button) _press.LetGo = _press.StateNum == player.StateNum;
        Singleton<DCombatManager>.Get().ManualAttack(player, (int)button, pressed);
    }

    /// <summary>A tap is over before its attack begins, which may ask how long the button is held.</summary>
    void TellEarlyRelease()
    {
        if (!_press.LetGo || GetManualCombater(_press.Index) is not { } player || player.StateNum == _press.StateNum) return;
        _press.LetGo = false;
        Singleton<DCombatManager>.Get().ManualAttack(player, (int)_press.Button, false);
    }

    void Callback_LStickMove(int index, ControlAxisDegree circle, Vector2 dir)
    {
        // A stick tells only of changes: let go while this client lags, it would keep the fighter running.
        _lateStick = Played && _enableInput && !CanInput() ? (index, circle, dir) : null;
        if (Steer(index) is not { } player) return;
        DCombatManager manager = Singleton<DCombatManager>.Get();
        Vector3 way = SceneSingleton<WorldCameraCradle>.Get()!.AxisToDirInWorld(dir);
        if (circle == ControlAxisDegree.Circle1) manager.ManualStop(player);
        else if (circle == ControlAxisDegree.Circle2) manager.ManualTurn(player, way);
        else manager.ManualMove(player, way, true);
    }

    // The view is the player's own: it turns also while this client lags.
    void Callback_RStickMove(int index, Vector2 dir)
    {
        if (!Played || !_enableInput) return;
        float factor = 1 + Singleton<GameSettingManager>.Get().CameraManualRotFactor;
        SceneSingleton<WorldCameraCradle>.Get()?.ChangeManualRotation(new Vector2(dir.Y, dir.X) * factor);
    }

    /// <summary>The fighter whom a player takes in hand now; none when he can't.</summary>
    DCombater? Steer(int index)
    {
        if (!CanInput() || GetManualCombater(index) is not { } player) return null;
        _lastManualTime = _watch.time;
        player.SetSearchTarget(null);
        return player;
    }
}
