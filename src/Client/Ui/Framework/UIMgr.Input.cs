namespace Kazro.Client.Ui;

// Pad keys and sticks go to the top screen.
public sealed partial class UIMgr
{
    /// <summary>The pad's A pressed what the player has framed: its release means nothing more.</summary>
    bool _isTaken;
    readonly SignalListener _signals = new();

    UIBase? getNowTopUIForInput() => getNowTopUI(static screen => !screen.IsNotice);

    protected override void OnCreated()
    {
        _signals.Listen<Signal_Input__KeyPress>(callBack_keyPress);
        _signals.Listen<Signal_Input__KeyRelease>(callBack_keyRelease);
        _signals.Listen<Signal_Input__LStickMove>(callBack_stickMove);
        _signals.Listen<Signal_World__LoadBegin>(callBack_worldLoadBegin);
        _signals.Listen<Signal_World__LoadEnd>(callBack_worldLoadEnd);
        _signals.Listen<Signal_Level__Start>(callBack_levelStart);
        _signals.Listen<Signal_Register__SetState>(callBack_registerState);
        _signals.Listen<Signal_Setting__OrientationChange>(callBack_orientationChange);
    }

    protected override void OnDestroyed()
    {
        _signals.Dispose();
        clearAllUICmd();
        foreach (UIBase screen in _dictUIs.Values.ToArray()) unloadUI(screen);
        _dictUIs.Clear();
        Interface.KeysMoveSelection = true;
    }

    /// <summary>What has just appeared takes no answer: the player hasn't read it yet.</summary>
    bool IsTopNew => getNowTopUIForInput() is { IsNew: true };

    /// <summary>Arrows steer the character or else move the frame; the keys that say "go on" are the pad's A.</summary>
    void StepKeyboard()
    {
        if (Interface.IsConfirmed && !IsProhibit())
        {
            callBack_keyPress(0, nameof(ControlButton.A));
            callBack_keyRelease(0, nameof(ControlButton.A));
        }
        if (Input.WasPressed(Key.Escape)) Interface.TakenAt = Clock.RealTime;
        Interface.TakesAnswers = !IsTopNew;
        Interface.KeysMoveSelection = WorldWithoutHero
            || SceneSingleton<WorldTargetInput>.Get() is not { HasControls: true };
    }

    void callBack_keyPress(int index, string key)
    {
        if (key == nameof(ControlButton.A)) _isTaken = Interface.AcceptedIn == Clock.Frame;
        AnyVisible(screen => screen.TakesKey(key, isPress: true));
    }

    void callBack_keyRelease(int index, string key)
    {
        if (WaitNetShowMgr.BlocksInput) return;
        if (AnyVisible(screen => screen.TakesKey(key, isPress: false))) return;
        if (IsTopNew) return;
        if (key != nameof(ControlButton.A) || !_isTaken) getNowTopUIForInput()?.HandleKey(index, key);
    }

    void callBack_stickMove(int index, ControlAxisDegree circle, Vector2 dir)
    {
        if (!WaitNetShowMgr.BlocksInput) getNowTopUIForInput()?.HandleAxis(index, dir);
    }
}
