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
    /// <summary>
    /// Of each button whose attack hasn't begun: the fighter's state when it was pressed, and whether it was let go since.
    /// </summary>
    readonly (int Index, int StateNum, bool LetGo)?[] _presses = new (int, int, bool)?[(int)ControlButton.RS + 1];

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
        if (Steer(index) is not { } player || button == ControlButton.Void) return;
        // The press that ends the pause is no attack.
        if (pressed && button == ControlButton.A && Interface.HasAccepted) return;
        if (pressed) _presses[(int)button] = (index, player.StateNum, false);
        else if (_presses[(int)button] is var (_, stateNum, _)) _presses[(int)button] = (index, stateNum, true);
        Singleton<DCombatManager>.Get().ManualAttack(player, (int)button, pressed);
    }

    /// <summary>A tap is over before its attack begins, which may ask how long the button is held.</summary>
    void TellEarlyRelease()
    {
        for (int button = 0; button < _presses.Length; button++)
        {
            if (_presses[button] is not var (index, stateNum, letGo) || GetManualCombater(index) is not { } player
                || player.StateNum == stateNum || !IsAttackOf(player, button))
            {
                continue;
            }
            _presses[button] = null;
            if (letGo) Singleton<DCombatManager>.Get().ManualAttack(player, button, false);
        }
    }

    static bool IsAttackOf(DCombater player, int button) => player.State == DCombatDefine.State.Attack
        && player.BindChar!.SkillSystem.GetSelectSkillByKey(button)?.EntryAction is { } entry
        && player.Core.attackParams.activeSkillAction?.Owner == entry.Owner;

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
