namespace Kazro.Client.Ui;

/// <summary>Counts down to the moment at which the world boss appears.</summary>
public sealed class UI_Activity_Boss_startWait : UIBase
{
    public SceneObject uiObj_content;
    public Label uiLabel_time;

    float _countEndTime;
    bool _closed;
    int _written = -1;

    /// <summary>Cut towards zero: the last second is shown for two.</summary>
    int SecondsLeft => (int)(_countEndTime - Clock.RealTime);

    public override void Init()
    {
        base.Init();
        if (LevelSwitchMgr.GetLevelContext() is null) return;
        _countEndTime = BossPlayManager.OfLevel?.StartTime ?? _countEndTime;
        _closed = false;
        if (SecondsLeft < 0) uiObj_content.Active = false;
    }

    public void CB_back() => LevelSwitchMgr.QuitLevel(true);

    protected override void setupDelegateCmd() { }

    protected override void Update()
    {
        base.Update();
        if (_closed) return;
        int left = SecondsLeft;
        if (left < 0)
        {
            closeMe();
            _closed = true;
            return;
        }
        uiObj_content.Active = true;
        if (left != _written) uiLabel_time.Text = GLMisc.FormTimeStringInHour(_written = left);
    }
}
