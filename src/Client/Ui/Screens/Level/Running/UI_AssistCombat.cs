namespace Kazro.Client.Ui;

/// <summary>The switch that lets the game fight for the player. Its gears turn while it is on.</summary>
public sealed class UI_AssistCombat : BattleBlock
{
    /// <summary>Degrees in a frame.</summary>
    const float _ANGULAR_RATE = 0.5f;
    const float TutorialAfter = 2;
    const int Tutorial = 300, TutorialStep = 10501202;

    public SceneObject uiObj_gear1, uiObj_gear2;
    /// <summary>Shines while it is on.</summary>
    public SceneObject uiObj_on;

    bool _isTuToCheck;

    static DCombatSetting Setting => Singleton<DCombatSetting>.Get();
    bool _isOpen { get => uiObj_on.Active; set => uiObj_on.Active = value; }

    protected override ControlButton Place => ControlButton.BattleAssist;

    public override void Init()
    {
        base.Init();
        Callback_openAssist();
        _isTuToCheck = false;
    }

    public void Callback_openAssist() => _isOpen = Setting.InAidedBattle;

    public void CB_autoSwitch()
    {
        if (!_isOpen && Setting.PromptAidedBattle) UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_AssistCombat_confirm);
        else Setting.ToggleAidedBattle(_isOpen = !_isOpen);
    }

    protected override void Update()
    {
        base.Update();
        if (!this.IsAlive()) return;
        if (_isOpen)
        {
            uiObj_gear1.Transform.LocalEulerAngles += new Vector3(0, 0, _ANGULAR_RATE);
            uiObj_gear2.Transform.LocalEulerAngles -= new Vector3(0, 0, _ANGULAR_RATE);
        }
        if (_isTuToCheck || Now - _timeBeginShow <= TutorialAfter) return;
        _isTuToCheck = true;
        if (IsTutorialDue()) Singleton<TutorialManager>.Get().Tutorial_start(Tutorial);
    }

    static bool IsTutorialDue() =>
        !Singleton<TutorialManager>.Get().IsComplete(Tutorial)
        && Singleton<TaskManager>.Get().GetLocalStepStatus(GLMisc.GetCommonTaskUniIDByStepId(TutorialStep))
            == (int)EnumTaskStepStatus.Completed && SceneSingleton<BehaviourMgr>.Get()!.IsOkToStartNewDrama(true);
}
