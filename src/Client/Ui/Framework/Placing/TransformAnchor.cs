namespace Kazro.Client.Ui;

/// <summary>What a screen puts in its place when it begins to show.</summary>
interface IPlacedByScreen;

/// <summary>Pins an object to a place of the screen, whatever its size.</summary>
public sealed class TransformAnchor : Component, IPlacedByScreen
{
    public UIAnchorPosition AnchorPositon = UIAnchorPosition.MiddleCenter;
    /// <summary>In interface units.</summary>
    [Authored] Vector3 _offsetToAnchor;

    /// <summary>Done when the screen begins to show.</summary>
    public void SetPositionAccordingToAnchor()
    {
        if (!SceneSingleton<UIMgr>.Valid()) return;
        Vector3 target = UIMgr.GetUIAnchorPosition(AnchorPositon) + _offsetToAnchor * UIMgr.GetUiScaleChange();
        Transform.Position = target with { Z = Transform.Position.Z };
    }
}
