namespace Kazro.Client.Ui;

/// <summary>A page of the result screen.</summary>
public abstract class ResultPage : Component
{
    protected static float Now => (float)Clock.RealTime;

    /// <summary>What the pad's main button does here.</summary>
    public abstract void Confirm();
}

/// <summary>A page that is looked at for a moment before it lets the player go on.</summary>
public abstract class LingeringPage : ResultPage
{
    const float _TIME_MIN_STAY = 2.3f, CloseSeconds = 0.5f;

    /// <summary>Says that a touch goes on.</summary>
    public SceneObject uiObj_anyKey;

    float _startTime, _beginCloseTime;
    bool _goonClicked;

    public override void Confirm() => CB_goon();

    public void CB_goon()
    {
        if (_goonClicked || (_startTime != 0 && Now - _startTime < _TIME_MIN_STAY)) return;
        _beginCloseTime = Now;
        _goonClicked = true;
        UISound.Play("ui/Play_ui_mainmenu_jiesuan_02");
    }

    protected virtual void GoOn(UI_LevelResult screen) { }

    protected void BeginStay()
    {
        _startTime = Now;
        _beginCloseTime = 0;
        _goonClicked = false;
        uiObj_anyKey.Active = false;
    }

    protected override void Update()
    {
        if (_startTime != 0 && Now - _startTime > _TIME_MIN_STAY) uiObj_anyKey.Active = true;
        if (_beginCloseTime == 0 || Now - _beginCloseTime <= CloseSeconds) return;
        _beginCloseTime = 0;
        if (UIMgr.GetUI<UI_LevelResult>(Name_UI.UI_LevelResult) is { } screen) GoOn(screen);
    }
}

/// <summary>A page of a lost level: once more, or back.</summary>
public abstract class LosePage : ResultPage
{
    public SceneObject uiObj_btnAgain;
    public Label uiLabel_beHit, uiLabel_time;

    public abstract void RefreshData(LevelContext in_context);

    public override void Confirm() => CB_quit();
    public void CB_again() => LevelSwitchMgr.LevelAgain();
    public void CB_quit() => LevelSwitchMgr.QuitLevel(true);

    protected static bool CanRepeat(LevelContext run) =>
        run.ActivityType == ActivityType.End || run.LevelGameData.IsRepeatableActivity;
}
