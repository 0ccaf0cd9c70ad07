namespace Kazro.Client.Ui;

// Opening and closing: while a screen slides in, nothing takes touches.
public abstract partial class UIBase
{
    const float LongestOpening = 1.5f, ShortestClosing = 0.15f;
    /// <summary>The part of an opening after which nothing shines through any more.</summary>
    const float Solid = 0.75f;

    enum Opening { Idle, Left, Playing, Requested }

    StatePlayer? _animator;
    Opening _animationState;
    int _prohibitCounter;
    bool _hidesForClosing;

    protected virtual string StartAnimation => "UI_Common_open";
    protected virtual string EndAnimation => "UI_Common_close";

    public bool InAnimation => _animationState > Opening.Idle;

    bool IsFullScreen => HideOtherUI && EnableBGBlur;

    bool Has(string animation)
    {
        if (animation.Length == 0) return false;
        if (_animator == null) _animator = GetComponent<StatePlayer>();
        return _animator != null && _animator.HasClip(animation);
    }

    void BeginOpenAnimation()
    {
        if (!Has(StartAnimation)) return;
        if (uiObj_UIContent.Transform.Find("Left")?.Object.GetComponent<Widget>() is { } left) left.Alpha = 0;
        // From one full screen to the next: the bright world between them would flash.
        bool isNext = IsFullScreen && UIMgr.AnyVisible(other => other != this && other.EnableBGBlur);
        _animator!.PlayClip(StartAnimation, isNext ? Solid : 0);
        ShowEffectsAndModels(false);
        RetainProhibit();
        _animationState = Opening.Requested;
    }

    void StepOpenAnimation()
    {
        if (_animationState == Opening.Idle || _animator == null) return;
        bool isOpening = _animator.IsCurrent(StartAnimation);
        if (isOpening && _animationState == Opening.Requested) _animationState = Opening.Playing;
        else if (!isOpening && _animationState == Opening.Playing) _animationState = Opening.Left;
        if (_animationState != Opening.Left && Now - _timeBeginShow <= LongestOpening) return;
        _animator.PlayClip(StartAnimation, 1);
        EndOpenAnimation();
        ShowEffectsAndModels(true);
    }

    void BeginCloseAnimation()
    {
        if (Has(EndAnimation))
        {
            _animator!.PlayClip(EndAnimation);
            ShowEffectsAndModels(false);
            _hidesForClosing = true;
            _timeTermDelay = Math.Max(ShortestClosing, _animator.LengthOf(EndAnimation));
        }
        if (InAnimation) EndOpenAnimation();
    }

    void EndOpenAnimation()
    {
        _animationState = Opening.Idle;
        if (_prohibitCounter > 0) ReleaseProhibit();
    }

    void RetainProhibit()
    {
        UIMgr.RetainProhibit();
        _prohibitCounter++;
    }

    void ReleaseProhibit()
    {
        UIMgr.ReleaseProhibit();
        _prohibitCounter--;
    }

    /// <summary>All touch blocks were lifted at once: there is nothing left to give back.</summary>
    internal void ForgetProhibit() => _prohibitCounter = 0;

    // Effects and models don't move with the animation, so they wait until it is over.
    void ShowEffectsAndModels(bool show)
    {
        foreach (CommonEffect effect in Object.GetComponentsBelow<CommonEffect>(true))
            Misc.SetLayer(effect.Object, show && effect.Transform.Parent is { } parent ? parent.Object.Layer : Layers.Hidden);
        foreach (SimpleModelImage image in Object.GetComponentsBelow<SimpleModelImage>(true))
            GLMisc.SetActive(image.uiCamera_core, show);
        foreach (SimpleModelCharacter character in Object.GetComponentsBelow<SimpleModelCharacter>(true))
            GLMisc.SetActive(character.uiCamera_character, show);
    }

    void HideEnabledEffect(CommonEffect effect)
    {
        if (InAnimation && Misc.IsAncestorOf(Transform, effect.Transform)) Misc.SetLayer(effect.Object, Layers.Hidden);
    }
}
