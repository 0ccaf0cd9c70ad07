namespace Kazro.Client.Ui;

/// <summary>A notice about a task that slides in at the side of the screen, and goes by itself.</summary>
public abstract class SideToast : TaskToast
{
    const float SlideTime = 0.25f;

    public Label uiLabel_title, uiLabel_text;
    public SceneObject uiObj_clickDetail;
    public TweenPosition uiTween;

    protected override string StartAnimation => "";
    protected override string EndAnimation => "";

    public override void Init()
    {
        base.Init();
        uiObj_clickDetail.Active = GLMisc.IsNowAtCity();
        UISound.Play("ui/Play_ui_mainmenu_click_se_83");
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
}
