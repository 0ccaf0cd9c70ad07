namespace Kazro.Client.Ui;

/// <summary>The time that is left of a level, and the warning that it is running out.</summary>
public sealed class UI_LevelTime : BattleBlock
{
    public SceneObject uiObj_time, uiObj_notice;
    public Label uiLabel_time, uiLabel_notice;

    int _levelLength, _countDownNotifySeconds = 30, _countDownLastSec = -1, _shownSeconds = -1;
    /// <summary>Battle time at which the warning began; 0 while there is none.</summary>
    float _countDownStart;
    float _countDownLength;

    protected override ControlButton Place => ControlButton.LevelTime;

    public override void Init()
    {
        base.Init();
        BeginLevel();
        if (LevelSwitchMgr.GetLevelContext() is { } run) _countDownNotifySeconds = run.LevelGameData.endNotifySec;
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_LevelTime__SetTime)cmd_SetTime);

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Play_Survival__StartNewLevel>(_ => BeginLevel());
    }

    protected override void Update()
    {
        base.Update();
        if (!this.IsAlive()) return;
        if (_levelLength > 0 && LevelSwitchMgr.GetLevelContext() is { } run)
            ShowTime(Math.Max(0, _levelLength - run.LevelPassTime));
        if (_countDownStart != 0) StepNotice(Math.Max(0, _countDownLength - (GLMisc.GetFrameTime() - _countDownStart)));
    }

    void BeginLevel()
    {
        _levelLength = GLMisc.GetNowLevelTimeLimit(LevelSwitchMgr.GetLevelContext()?.LevelGameData);
        _countDownStart = 0;
        _countDownLength = 0;
        _countDownLastSec = -1;
        uiObj_time.Active = _levelLength > 0;
        uiObj_notice.Active = false;
    }

    void cmd_SetTime(float in_countDownTime)
    {
        _countDownStart = GLMisc.GetFrameTime();
        _countDownLength = in_countDownTime;
        uiObj_notice.Active = true;
        uiLabel_notice.Text = LevelLooks.Text(Name_FloatText.TimeRunOut, _countDownNotifySeconds);
    }

    void ShowTime(int seconds)
    {
        if (seconds != _shownSeconds) uiLabel_time.Text = GLMisc.FormTimeStringInHour(_shownSeconds = seconds);
    }

    void StepNotice(float left)
    {
        if ((int)left != _countDownLastSec) GLMisc.PlayUIEffect("eff_UI_daojishi", uiObj_UIContent.Transform, false);
        _countDownLastSec = (int)left;
        if (left == 0)
        {
            _countDownStart = 0;
            uiObj_notice.Active = false;
        }
    }
}
