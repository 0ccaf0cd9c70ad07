namespace Kazro.Client.Ui;

/// <summary>Drives all tweens of its object's tree together.</summary>
public sealed class UICtrl_TweenController : Component
{
    public float duration { set { } }

    public void PlayForward() { }
    public void PlayReverse() { }
    public void ResetToBeginning() { }
}
