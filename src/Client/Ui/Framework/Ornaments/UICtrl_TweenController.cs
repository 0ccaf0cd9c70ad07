namespace Kazro.Client.Ui;

/// <summary>Drives all tweens of its object together.</summary>
public sealed class UICtrl_TweenController : Component
{
    readonly List<Tween> _listTween = [];

    public float duration { set { foreach (Tween tween in _listTween) tween.Duration = value; } }
    public float delay { set { foreach (Tween tween in _listTween) tween.Delay = value; } }

    protected override void OnCreated()
    {
        Collect<UICtrl_Tween2DSpriteFill>();
        Collect<UICtrl_TweenAlpha>();
        Collect<TweenAlpha>();
        Collect<TweenPosition>();
        Collect<TweenScale>();
        Collect<TweenRotation>();
    }

    void Collect<T>() where T : Tween { if (GetComponent<T>() is { } tween) _listTween.Add(tween); }

    public void PlayForward() { foreach (Tween tween in _listTween) tween.PlayForward(); }
    public void PlayReverse() { foreach (Tween tween in _listTween) tween.PlayReverse(); }
    public void ResetToBeginning() { foreach (Tween tween in _listTween) tween.ResetToBeginning(); }
    public void SetEnabled(bool enabled) { foreach (Tween tween in _listTween) tween.IsOn = enabled; }
}
