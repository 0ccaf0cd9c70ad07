/*
 * Polls LoginProcess.Progress in every Update for the bar, and runs two animations at their own
 * pace: a light that moves around the dots, and a title that grows by full stops.
 */
namespace Kazro.Client.Ui;

/// <summary>Shows how far the login has come.</summary>
public sealed class UI_LoginShow : UIBase
{
    const float DotSeconds = 0.1f, TitleSeconds = 0.5f;

    /// <summary>Eight in a circle.</summary>
    public Sprite[] uiArrSprite_dot = [];
    public Label uiLabel_Title;
    public ProgressBar uiBar_progress;

    int _nowHighlightIconIdx, _counter;
    float _lastHighlightIconSwitchTime;

    protected override void setupDelegateCmd() { }

    protected override void Update()
    {
        base.Update();
        uiBar_progress.Value = LoginProcess.Progress;
        if (Now - _lastHighlightIconSwitchTime > DotSeconds)
        {
            _lastHighlightIconSwitchTime = Now;
            // The remainder leads from the last dot back to the first.
            _nowHighlightIconIdx = (_nowHighlightIconIdx + 1) % uiArrSprite_dot.Length;
            GLMisc.LightDot(uiArrSprite_dot, _nowHighlightIconIdx);
        }
        if (!GLMisc.IsTimeIntervalOk_careAboutKey(nameof(UI_LoginShow), TitleSeconds)) return;
        // Runs 1, 2, 3 and then 1 again, since 3 % 3 + 1 is 1.
        _counter = _counter % 3 + 1;
        uiLabel_Title.Text = Localization.Get("UI__NowLoading") + new string('.', _counter);
    }
}
