namespace Kazro.Client.Ui;

// Screens that hide others, the player's controls, and the block on touches.
public sealed partial class UIMgr
{
    void processUIFeatureWhenOpen(UIBase opened)
    {
        if (opened.HideJoyStick) SetJoyStick(false);
        if (!opened.HideOtherUI) return;
        if (!_dictTempHideUI.TryGetValue(opened.PrefabName, out List<UIBase>? hidden)) _dictTempHideUI[opened.PrefabName] = hidden = [];
        foreach ((string name, UIBase screen) in _dictUIs.ToArray())
        {
            if (name == opened.PrefabName || name is Name_UI.UI_Tutorial or Name_UI.UI_Loading || !screen.IsUIContentShow() || hidden.Contains(screen))
                continue;
            screen.HideUIContent();
            hidden.Add(screen);
        }
    }

    void processUIFeatureWhenClose(UIBase closed)
    {
        if (closed.HideOtherUI && _dictTempHideUI.Remove(closed.PrefabName, out List<UIBase>? hidden))
            foreach (UIBase screen in hidden)
                if (getUI(screen.PrefabName) is { } still) still.ShowUIContent();
        bool isWanted = !IsOpenedUIsHasHideJoystick() && !IsUiChatExpaned() && !_isLanding && DramaAgent.NowUiManualShowStatus && !WorldWithoutHero;
        if (closed.HideJoyStick && isWanted) SetJoyStick(true);
    }

    /// <summary>Hides all that is shown but one screen, until <see cref="RecoverNowShownUI"/>. The loading screen is closed.</summary>
    public static void HideNowShownUI(string in_exceptionName) => Me?.hideNowShownUI(in_exceptionName);

    void hideNowShownUI(string except)
    {
        // What an earlier call has hidden stays on the list, or nobody would show it again.
        _listNowShownUI.RemoveAll(static screen => screen == null);
        foreach ((string name, UIBase screen) in _dictUIs.ToArray())
        {
            if (name == Name_UI.UI_Loading) hideUI(screen);
            else if (name != Name_UI.UI_GVETeam_Loading && name != except && screen.IsUIContentShow())
            {
                screen.HideUIContent();
                _listNowShownUI.Add(screen);
            }
        }
        ShowWorld(true);
    }

    public static void RecoverNowShownUI() => Me?.recoverNowShownUI();

    void recoverNowShownUI()
    {
        foreach (UIBase screen in _listNowShownUI)
            if (screen != null) screen.ShowUIContent();
        _listNowShownUI.Clear();
        ShowWorld(false);
    }

    // Behind a blurring screen stands a picture of the world, and its camera is off.
    static void ShowWorld(bool show)
    {
        if (IsOpenedUIsHasEnableBGBlur() && SceneSingleton<GameMain>.Get().OrNull()?.MainCamera.OrNull() is { } camera) camera.Object.Active = show;
    }

    /// <summary>Switches the player's controls. The keyboard moves among buttons while they are off.</summary>
    public static void SetJoyStick(bool in_enable)
    {
        if (!SceneSingleton<WorldTargetInput>.Valid()) return;
        Signals.Find<Signal_Input__TargetBindEnable>()?.Invoke(0, in_enable);
        if (!in_enable && GLMisc.InCity() && Singleton<CharacterManager>.Get().Target.OrNull() is { } character) character.Stop();
        Signals.Find<Signal_Input__VirtualControlEnable>()?.Invoke(in_enable);
    }

    static bool WorldWithoutHero => SceneSingleton<WorldSceneMgr>.Get().OrNull()?.CurrentWorldType is WorldType.Title or WorldType.Debut or WorldType.Drama;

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
