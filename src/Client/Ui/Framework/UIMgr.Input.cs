namespace Kazro.Client.Ui;

// Pad keys and sticks go to the top screen.
public sealed partial class UIMgr
{
    /// <summary>Only tell something: keys are for the screen below.</summary>
    static readonly HashSet<string> _withoutInput =
    [
        Name_UI.UI_ClearanceNotify, Name_UI.UI_LevelChallengeStarNotify, Name_UI.UI_ClearanceLevelUp, Name_UI.UI_TaskCenterUpdate,
        Name_UI.UI_TaskCenterUpdate_tale, Name_UI.UI_TaskSideUpdate, Name_UI.UI_TaskSideUpdate_tale,
    ];

    /// <summary>The pad's A pressed what the player has framed: its release means nothing more.</summary>
    bool _isTaken;

    UIBase? getNowTopUIForInput() => getNowTopUI(static name => !_withoutInput.Contains(name));

    protected override void OnCreated()
    {
        SignalManager signals = Singleton<SignalManager>.Get();
        signals.Subscribe<Signal_Input__KeyPress>(callBack_keyPress);
        signals.Subscribe<Signal_Input__KeyRelease>(callBack_keyRelease);
        signals.Subscribe<Signal_Input__LStickMove>(callBack_stickMove);
        signals.Subscribe<Signal_World__LoadBegin>(callBack_worldLoadBegin);
        signals.Subscribe<Signal_World__LoadEnd>(callBack_worldLoadEnd);
        signals.Subscribe<Signal_Level__Start>(callBack_levelStart);
        signals.Subscribe<Signal_Register__SetState>(callBack_registerState);
        signals.Subscribe<Signal_Setting__OrientationChange>(callBack_orientationChange);
    }

    protected override void OnDestroyed()
    {
        SignalManager signals = Singleton<SignalManager>.Get();
        signals.Unsubscribe<Signal_Input__KeyPress>(callBack_keyPress);
        signals.Unsubscribe<Signal_Input__KeyRelease>(callBack_keyRelease);
        signals.Unsubscribe<Signal_Input__LStickMove>(callBack_stickMove);
        signals.Unsubscribe<Signal_World__LoadBegin>(callBack_worldLoadBegin);
        signals.Unsubscribe<Signal_World__LoadEnd>(callBack_worldLoadEnd);
        signals.Unsubscribe<Signal_Level__Start>(callBack_levelStart);
        signals.Unsubscribe<Signal_Register__SetState>(callBack_registerState);
        signals.Unsubscribe<Signal_Setting__OrientationChange>(callBack_orientationChange);
        clearAllUICmd();
        foreach (UIBase screen in _dictUIs.Values.ToArray()) unloadUI(screen);
        _dictUIs.Clear();
        Interface.KeysMoveSelection = true;
    }

    void callBack_keyPress(int index, string key)
    {
        if (key == nameof(ControlButton.A)) _isTaken = Interface.AcceptedIn == Clock.Frame;
        if (GetUI<UI_Tutorial>(Name_UI.UI_Tutorial).OrNull() is { } tutorial && TutorialDisablesKeys && tutorial.IsJoystickKeyCanCloseTutorialUI(key))
            tutorial.CallBack_close();
    }

    void callBack_keyRelease(int index, string key)
    {
        if (WaitNetShowMgr.BlocksInput) return;
        if (GetUI<UI_Tutorial>(Name_UI.UI_Tutorial).OrNull() is { } tutorial && !TutorialDisablesKeys)
        {
            if (tutorial.IsJoystickKeyCanCloseTutorialUI(key)) tutorial.CallBack_close();
            return;
        }
        if (key != nameof(ControlButton.A) || !_isTaken) getNowTopUIForInput()?.HandleKey(index, key);
    }

    void callBack_stickMove(int index, ControlAxisDegree circle, Vector2 dir)
    {
        if (!WaitNetShowMgr.BlocksInput) getNowTopUIForInput()?.HandleAxis(index, dir);
    }

    static bool TutorialDisablesKeys => Singleton<TutorialManager>.Get().GetNowTutorialDisabledJoystickKey_returnNotSafe() is not null;
}
