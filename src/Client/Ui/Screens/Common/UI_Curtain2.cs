namespace Kazro.Client.Ui;

/// <summary>Covers the view at once, and uncovers it softly.</summary>
public sealed class UI_Curtain2 : UIBase
{
    public Sprite uiSprite_bg;
    public TweenAlpha uiTween_alpha;

    protected override void setupDelegateCmd() { }

    public override void Init()
    {
        base.Init();
        uiTween_alpha.IsOn = false;
        uiSprite_bg.Alpha = 1;
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        _timeTermDelay = uiTween_alpha.Duration;
        uiTween_alpha.PlayReverse();
        uiTween_alpha.ResetToBeginning();
    }
}
