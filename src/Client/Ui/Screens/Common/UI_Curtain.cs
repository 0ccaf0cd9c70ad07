namespace Kazro.Client.Ui;

/// <summary>Covers the view softly while it is open.</summary>
public sealed class UI_Curtain : UIBase
{
    public Sprite uiSprite_bg;
    public TweenAlpha uiTween_alpha;

    protected override void setupDelegateCmd() { }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiTween_alpha.PlayForward();
        uiTween_alpha.ResetToBeginning();
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        _timeTermDelay = uiTween_alpha.Duration;
        uiTween_alpha.PlayReverse();
        uiTween_alpha.ResetToBeginning();
    }
}
