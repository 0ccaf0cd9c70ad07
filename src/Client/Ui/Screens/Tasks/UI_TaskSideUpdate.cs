namespace Kazro.Client.Ui;

/// <summary>Says at the side of the screen what has happened to a task, and goes by itself.</summary>
public sealed class UI_TaskSideUpdate : UIBase
{
    /// <summary>How long all notices about tasks stay.</summary>
    public const float TIME_TASK_UPDATE_AUTO_HIDE = 4;
    const float SlideTime = 0.25f;

    public Label uiLabel_title, uiLabel_text;
    public SceneObject uiObj_clickDetail;
    public TweenPosition uiTween;

    protected override string StartAnimation => "";
    protected override string EndAnimation => "";

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_TaskSideUpdate__SetContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        uiObj_clickDetail.Active = GLMisc.IsNowAtCity();
        UISound.Play("ui/Play_ui_mainmenu_click_se_83");
        if (GLMisc.PlayUIEffect("eff_UI_renwubiankuan", uiObj_clickDetail.Transform, false) is { } effect) Misc.SetLayer(effect.Object, Object.Layer);
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiTween.Duration = SlideTime;
        uiTween.PlayForward();
        uiTween.ResetToBeginning();
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        _timeTermDelay = SlideTime;
        uiTween.Duration = SlideTime;
        uiTween.PlayReverse();
        uiTween.ResetToBeginning();
    }

    protected override void Update()
    {
        base.Update();
        if (_timeBeginShow <= 0 || Now - _timeBeginShow <= TIME_TASK_UPDATE_AUTO_HIDE) return;
        _timeBeginShow = 0;
        closeMe();
    }

    void cmd_setContent(int in_uniID, string in_title, string in_text)
    {
        uiLabel_title.Text = in_title;
        uiLabel_text.Text = in_text;
    }
}
