namespace Kazro.Client.Ui;

// Screens that hide others, the player's controls, and the block on touches.
public sealed partial class UIMgr
{
    /// <summary>
    /// Screens whose content is away because of others. Who took it away isn't noted: that follows from what is open.
    /// </summary>
    readonly List<UIBase> _covered = [];
    int _lastArrival;
    /// <summary>A story has taken away all screens that had arrived by then, but one.</summary>
    int _curtainArrival;
    string _curtainException = "";

    void processUIFeatureWhenOpen(UIBase opened)
    {
        if (opened.HideJoyStick) SetJoyStick(false);
        RefreshCovered();
    }

    void processUIFeatureWhenClose(UIBase closed)
    {
        closed.Arrival = 0;
        RefreshCovered();
        bool isWanted = !IsOpenedUIsHasHideJoystick() && !IsUiChatExpaned() && !_isLanding && DramaAgent.NowUiManualShowStatus
            && !WorldWithoutHero;
        if (closed.HideJoyStick && isWanted) SetJoyStick(true);
    }

    /// <summary>Takes away what others cover now, and brings back what none covers any more.</summary>
    void RefreshCovered()
    {
        // Showing and hiding may open and close others.
        for (int i = 0; i < _dictUIs.Count; i++)
        {
            UIBase screen = _dictUIs.GetAt(i).Value;
            if (screen.Arrival == 0) continue;
            bool isAway = _covered.Contains(screen), isCovered = IsCovered(screen);
            if (isCovered && !isAway && screen.IsUIContentShow())
            {
                _covered.Add(screen);
                screen.HideUIContent();
            }
            else if (!isCovered && isAway)
            {
                _covered.Remove(screen);
                screen.ShowUIContent();
            }
        }
    }

    bool IsCovered(UIBase screen)
    {
        if (screen.Yields == Yield.ToNothing) return false;
        if (screen.Arrival <= _curtainArrival && screen.PrefabName != _curtainException) return true;
        for (int i = 0; i < _dictUIs.Count; i++)
            if (_dictUIs.GetAt(i).Value is { HideOtherUI: true } other && other.Arrival > screen.Arrival)
                return screen.Yields == Yield.ToScreens;
        return false;
    }

    /// <summary>
    /// Hides all that is shown but one screen, until <see cref="RecoverNowShownUI"/>. The loading screen is closed.
    /// </summary>
    public static void HideNowShownUI(string in_exceptionName) => Me?.hideNowShownUI(in_exceptionName);

    void hideNowShownUI(string except)
    {
        foreach (UIBase screen in _dictUIs.Values.ToArray())
            if (screen.CoversWorld) hideUI(screen);
        _curtainArrival = _lastArrival;
        _curtainException = except;
        RefreshCovered();
        ShowWorld(true);
    }

    public static void RecoverNowShownUI() => Me?.recoverNowShownUI();

    void recoverNowShownUI()
    {
        _curtainArrival = 0;
        RefreshCovered();
        ShowWorld(false);
    }

    // Behind a blurring screen stands a picture of the world, and its camera is off.
    static void ShowWorld(bool show)
    {
        if (IsOpenedUIsHasEnableBGBlur() && SceneSingleton<GameMain>.Get()?.MainCamera.OrNull() is { } camera)
            camera.Object.Active = show;
    }

    /// <summary>Switches the player's controls. The keyboard moves among buttons while they are off.</summary>
    public static void SetJoyStick(bool in_enable)
    {
        if (!SceneSingleton<WorldTargetInput>.Valid()) return;
        Signals.Find<Signal_Input__TargetBindEnable>()?.Invoke(0, in_enable);
        if (!in_enable && GLMisc.InCity() && Singleton<CharacterManager>.Get().Target.OrNull() is { } character) character.Stop();
        Signals.Find<Signal_Input__VirtualControlEnable>()?.Invoke(in_enable);
    }

    static bool WorldWithoutHero =>
        SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldType is WorldType.Title or WorldType.Debut or WorldType.Drama;

    /// <summary>Nothing takes touches until it is released as often.</summary>
    public static void RetainProhibit() => Me?.SetProhibit(+1);
    public static void ReleaseProhibit() => Me?.SetProhibit(-1);
    public static bool IsProhibit() => Me is { _prohibitCount: > 0 };

    void SetProhibit(int change)
    {
        _prohibitCount = Math.Max(0, _prohibitCount + change);
        if (uiTrans_Prohibit != null) uiTrans_Prohibit.Active = _prohibitCount > 0;
    }

    /// <summary>Lifts all blocks. The screens forget theirs, or they would give them back a second time.</summary>
    public static void resetProhibit()
    {
        if (Me is not { } me) return;
        foreach (UIBase screen in me._dictUIs.Values) screen.ForgetProhibit();
        me.SetProhibit(-me._prohibitCount);
    }
}
