namespace Kazro.Client.Ui;

/// <summary>Gives an object outside the interface root the root's scale.</summary>
public sealed class UIScaleKeeper : Component
{
    protected override void Update() => Transform.LocalScale = UIMgr.UiScaleRatio;
}
