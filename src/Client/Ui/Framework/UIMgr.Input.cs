namespace Kazro.Client.Ui;

// Pad keys and sticks go to the top screen.
public sealed partial class UIMgr
{
    /// <summary>
    /// What opens so soon after a press was asked for by it. Anything else comes by itself and is to be seen for as long, before
    /// the player can answer it: what he presses until then was meant for something else.
    /// </summary>
    const double Moment = 0.8;
    /// <summary>Seconds without a press after which hands rest.</summary>
    const double Rest = 0.4;
    /// <summary>Who presses again and again pauses no longer than that.</summary>
    const double LongestPause = 1;
    /// <summary>By then he has seen it, and presses for it.</summary>
    const double LongestWait = 3;

    /// <summary>Real time until which a page waits for hands to rest: whoever still presses hasn't seen it yet.</summary>
    double _waitsUntil;
    /// <summary>Real time of the last press of anything, and the seconds after which hands rest from it.</summary>
    double _lastPress, _rest;
    /// <summary>Real time of the last press that can have asked for a screen.</summary>
    double _askedAt = double.NegativeInfinity;
    /// <summary>Real time of each pad key's last press; long ago for one that means nothing to a screen.</summary>
    readonly Dictionary<string, double> _pressedAt = [];
    /// <summary>The page that has come after the question in front, and lies behind it.</summary>
    UIBase? _behind;
    readonly SignalListener _signals = new();

    UIBase? getNowTopUIForInput() => InFront ?? getNowTopUI(static screen => !screen.IsNotice);

    /// <summary>A question in front keeps the keys, though a page that has come by itself since lies below it.</summary>
    UIBase? InFront => getNowTopUI(static screen => screen is { IsNotice: false, uiObj_UIContent.Active: true }
        && screen.Object.Layer == Layers.Find(NAME_UI_LAYER_FRONT)) is { HideJoyStick: true } question ? question : null;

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
        Interface.Choosing += callBack_choosing;
    }

    protected override void OnDestroyed()
    {
        _signals.Dispose();
        Interface.Choosing -= callBack_choosing;
        clearAllUICmd();
        foreach (UIBase screen in _dictUIs.Values.ToArray()) unloadUI(screen);
        _dictUIs.Clear();
        Interface.KeysMoveSelection = true;
    }

    /// <summary>For what appears by itself, whatever was pressed before.</summary>
    internal static void LetBeSeen() => Interface.DeafUntil = Math.Max(Interface.DeafUntil, Clock.RealTime + Moment);

    /// <summary>The same where a press costs something, or can't be taken back: the player must stop pressing first.</summary>
    internal static void LetHandsRest()
    {
        Interface.DeafUntil = Clock.RealTime + LongestPause;
        Me?._waitsUntil = Clock.RealTime + LongestWait;
    }

    /// <summary>No other page lies over it or beside it.</summary>
    internal static bool HasKeys(UIBase page) =>
        !AnyVisible(screen => screen != page && screen is { HideJoyStick: true, IsNotice: false });

    void callBack_choosing(SceneObject chosen) => Ask(chosen.GetComponentAbove<UIBase>());

    /// <summary>A press on that screen may open another. In a story and on the way into the game it only says "go on".</summary>
    void Ask(UIBase? pressed)
    {
        if (pressed is { Back: not BackStep.Leave }) _askedAt = Clock.RealTime;
    }

    /// <summary>Arrows steer the character or else move the frame; the keys that say "go on" are the pad's A.</summary>
    void StepKeyboard()
    {
        if (Interface.IsConfirmed && !IsProhibit())
        {
            callBack_keyPress(0, nameof(ControlButton.A));
            callBack_keyRelease(0, nameof(ControlButton.A));
        }
        if (Input.WasPressed(Key.Escape)) _askedAt = Clock.RealTime;
        // What it has opened has taken away the controls that tell of this key.
        if (Input.WasPressed(Key.Tab) && Interface.KeysMoveSelection && Interface.TakesKeys && !Interface.IsTyping)
            Hud.Press(ControlButton.Start);
        SpareBehind();
        // Stories and lessons go on by any key.
        UIBase? top = IsOpenedUIsHasDisableTrigger() ? null : getNowTopUIForInput();
        Interface.Page = top is { GoesOn: false } ? top.Object : null;
        Interface.KeysMoveSelection = WorldWithoutHero
            || SceneSingleton<WorldTargetInput>.Get() is not { HasControls: true };
        NotePress();
        // A fight that goes on waits for nobody.
        if (!Interface.IsDeaf || !Interface.KeysMoveSelection) _waitsUntil = 0;
        Interface.DeafUntil = Math.Max(Interface.DeafUntil, Math.Min(_waitsUntil, _lastPress + _rest));
    }

    /// <summary>Who answers a question twice means only that, not the page that has come behind it.</summary>
    void SpareBehind()
    {
        UIBase? question = InFront;
        if (question is null && _behind is null) return;
        UIBase? latest = getNowTopUI(static screen => screen is { HideJoyStick: true, IsNotice: false, Arrival: > 0 });
        if (question is null && latest is not null && latest == _behind) LetHandsRest();
        _behind = question is null || latest == question ? null : latest;
    }

    void NotePress()
    {
        double now = Input.WasAnyPressed || Input.WasTouched ? Clock.RealTime : Pads.InHand.PressedAt, pause = now - _lastPress;
        if (pause <= 0) return;
        _rest = pause < LongestPause ? LongestPause : Rest;
        _lastPress = now;
    }

    void callBack_keyPress(int index, string key)
    {
        // It came while a screen still opened, led out of a field, or pressed what is framed.
        bool isSpent = IsProhibit() || Interface.HasLeftField || key == nameof(ControlButton.A) && Interface.HasAccepted;
        _pressedAt[key] = isSpent ? double.NegativeInfinity : Clock.RealTime;
        if (key == nameof(ControlButton.Start)) _askedAt = Clock.RealTime;
        AnyVisible(screen => screen.TakesKey(key, isPress: true));
    }

    void callBack_keyRelease(int index, string key)
    {
        if (WaitNetShowMgr.BlocksInput) return;
        if (AnyVisible(screen => screen.TakesKey(key, isPress: false))) return;
        if (_pressedAt.GetValueOrDefault(key) < Interface.DeafUntil) return;
        if (getNowTopUIForInput() is not { } top) return;
        // Else the keys are the character's.
        if (top.HideJoyStick) Ask(top);
        top.HandleKey(index, key);
    }

    void callBack_stickMove(int index, ControlAxisDegree circle, Vector2 dir)
    {
        if (!WaitNetShowMgr.BlocksInput) getNowTopUIForInput()?.HandleAxis(index, dir);
    }
}
