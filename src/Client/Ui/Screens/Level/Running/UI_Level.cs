namespace Kazro.Client.Ui;

/// <summary>The buttons of a running level: pause and help.</summary>
public sealed class UI_Level : UIBase
{
    public SceneObject uiObj_buttons, uiObj_help;

    /// <summary>A script of the battle forbids pausing.</summary>
    public static bool Disabled { get; set; }

    protected override void OnCreated() => Signals.Subscribe<Signal_Input__KeyPress>(OnKey);
    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_Input__KeyPress>(OnKey);

    // What opens the menu in the city pauses here, and ends the pause.
    void OnKey(int index, string key)
    {
        if (key != nameof(ControlButton.Start) || UIMgr.IsProhibit()) return;
        if (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Tutorial)) return;  // it goes on by that key
        if (UIMgr.GetUI<UI_LevelQuit>(Name_UI.UI_LevelQuit) is { } pause)
        {
            if (UIMgr.HasKeys(pause)) pause.closeMe();
        }
        else if (uiObj_buttons.IsActiveInTree && IsUIContentShow() && !UIMgr.IsOpenedUIsHasHideJoystick())
            CB_OnButtonClick_level();
    }

    public override void Init()
    {
        base.Init();
        Disabled = false;
    }

    public void CB_OnButtonClick_level()
    {
        bool isReplay = PausingScreen.IsCoop && Singleton<MultiGroupPlayManager>.Get().IsReplay;
        bool isRunning = LevelSwitchMgr.GetLevelContext() is { IsRecordStopped: false }
            && !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Activity_Boss_startWait);
        if (!Disabled && (isReplay || isRunning || PausingScreen.IsArena)) UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_LevelQuit);
    }

    public void CB_showUITelescreen()
    {
        // After "again" the button is there until the loading screen covers it.
        if (LevelSwitchMgr.IsBetweenRuns || SceneSingleton<WorldSceneMgr>.Get()!.IsLoadingWorld()) return;
        if (LevelSwitchMgr.GetLevelContext() is null)
        {
            Debug.LogError("Help without a level");
            return;
        }
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_LevelQuit_help);
        UIMgr.CmdUI<UICmd_UI_LevelQuit_help__setContent>.Send();
    }

    protected override void setupDelegateCmd() { }

    // The prologue is no level: it has neither a pause nor a help.
    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiObj_buttons.Active = LevelSwitchMgr.GetLevelContext() is not null || PausingScreen.IsCoop || PausingScreen.IsArena;
        uiObj_help.Active = LevelSwitchMgr.GetLevelContext() is not null;
    }
}
