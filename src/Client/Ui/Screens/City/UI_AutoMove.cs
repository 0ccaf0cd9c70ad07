namespace Kazro.Client.Ui;

/// <summary>
/// In the city: what to do now, and a button that lets the character run there by itself until the player acts.
/// </summary>
public sealed class UI_AutoMove : UIBase
{
    const float _TIME_TEMP_NOT_AUTO_MOVE = 1, LeastOpen = 1;
    const int None = -1;

    /// <summary>Game time of the last push of the stick, 0 when that is long ago.</summary>
    static float _tempNotAutoMoveBaginTime;

    public SceneObject uiObj_on, uiObj_off;
    /// <summary>Shown while there is a way to the task.</summary>
    public SceneObject uiObj_content2;
    public Label uiLabel_taskName, uiLabel_taskDesc;

    int _lastTimeTraceId = None;

    /// <summary>The character runs to its task.</summary>
    public static bool AutoMove { get; set; }
    /// <summary>The player moves it himself, or did so a moment ago.</summary>
    public static bool TempNotAutoMove { get; private set; }
    /// <summary>Game time at which that ended.</summary>
    public static float TempNotAutoMoveEndTime { get; private set; }

    static float GameTime => (float)Clock.GameTime;

    protected override string StartAnimation => "";
    protected override string EndAnimation => "";

    protected override void setupDelegateCmd() { }

    protected override void OnCreated()
    {
        _signals.Listen<Signal_Input__KeyPress>(callBack_key);
        _signals.Listen<Signal_Input__KeyRelease>(callBack_key);
        _signals.Listen<Signal_Input__LStickMove>(callBack_stickMove);
        _signals.Listen<Signal_UI__worldCovered>(() =>
        {
            if (IsVisible) DeactiveAuto(true);
        });
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiObj_content2.Active = false;
        _lastTimeTraceId = UI_TaskCompass.NowTraceUniId;
        Refresh();
    }

    protected override void Update()
    {
        base.Update();
        if (_tempNotAutoMoveBaginTime > 0 && GameTime - _tempNotAutoMoveBaginTime > _TIME_TEMP_NOT_AUTO_MOVE)
        {
            _tempNotAutoMoveBaginTime = 0;
            TempNotAutoMove = false;
            TempNotAutoMoveEndTime = GameTime;
        }
        if (UI_TaskCompass.NowTraceUniId == _lastTimeTraceId) return;
        _lastTimeTraceId = UI_TaskCompass.NowTraceUniId;
        Refresh();
    }

    void callBack_key(int index, string key)
    {
        if (key == nameof(ControlButton.Y)) return;  // it works the button itself
        // Whoever wants to talk a moment too early goes on.
        if (key != nameof(ControlButton.A) || WorldUse.IsOffered) DeactiveAuto(false);
    }

    void callBack_stickMove(int index, ControlAxisDegree circle, Vector2 dir)
    {
        _tempNotAutoMoveBaginTime = GameTime;
        TempNotAutoMove = true;
    }

    void Refresh()
    {
        GLMisc.SetActive(uiObj_on, AutoMove);
        GLMisc.SetActive(uiObj_off, !AutoMove);
        if (GLMisc.GetTaskDataByUniID(UI_TaskCompass.NowTraceUniId) is not { } step) return;
        uiLabel_taskName.Text = step.name;
        uiLabel_taskDesc.Text = step.stepIntro;
    }

    /// <summary>Ends the run. Whoever has only just come may still hold a key.</summary>
    public static void DeactiveAuto(bool in_force)
    {
        UI_AutoMove? screen = UIMgr.GetUI<UI_AutoMove>(Name_UI.UI_AutoMove);
        if (!in_force && (!AutoMove || screen is not null && Now - screen._timeBeginShow < LeastOpen)) return;
        AutoMove = false;
        StopCharacter();
        screen?.Refresh();
    }

    static void StopCharacter()
    {
        if (Singleton<CharacterManager>.Get().Target is { } character) character.Stop();
    }

    public void CB_auto()
    {
        AutoMove = !AutoMove;
        Refresh();
        if (!AutoMove) StopCharacter();
    }

    /// <summary>Opens the map where the task leads.</summary>
    public void CB_teleport()
    {
        if (!HelperGotoUI.CheckSystemIsOpen(EnumSystemOpen.Clearance_map)) return;
        if (GLMisc.GetTaskDataByUniID(UI_TaskCompass.NowTraceUniId)?.Port is { } port)
        {
            if (!UI_Teleport.IsOpen(port))
            {
                UI_FloatText.Tell(Name_FloatText.CommonUse, Localization.Get("Code_teleport_notOpen"));
                return;
            }
            UI_Teleport.StartWorldId = port.portWorldId;
        }
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Teleport);
    }

    /// <summary>Opens the page that the task is on.</summary>
    public void CB_detail()
    {
        if (UI_TaskCompass.NowTraceUniId <= 0 || !HelperGotoUI.CheckSystemIsOpen(EnumSystemOpen.Task)) return;
        TaskData? step = GLMisc.GetTaskDataByUniID(UI_TaskCompass.NowTraceUniId);
        if (step?.taskType == (int)EnumTaskType.DailyActive) HelperGotoUI.Go("目标/活跃度", true);
        else if (step?.taskType == (int)EnumTaskType.Tale)
        {
            if (Singleton<TaleManager>.Get().GetTaleDataOfStepID(step.stepId) is { } tale) UI_TaleDetail.Show(tale.taleID);
            else HelperGotoUI.Go("故事", true);  // so far a rumour
        }
        else
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Task);
            UIMgr.CmdUI<UICmd_UI_Task__CenterOnStep>.Send(UI_TaskCompass.NowTraceUniId);
        }
    }
}
