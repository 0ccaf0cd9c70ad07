namespace Kazro.Client.Ui;

public enum UISafeAreaAlign { Top, Bottom, Left, Right }

/// <summary>Keeps its widget clear of an edge of the screen that a notch or a round corner cuts off.</summary>
public sealed class SafeAreaAlign : Component, IPlacedByScreen
{
    public UISafeAreaAlign AlignSafeArea = UISafeAreaAlign.Left;

    Vector3 _oriLocalPosition;
    bool _first = true;

    /// <summary>
    /// Done when the screen begins to show and whenever the device is turned; always from the place that was laid out.
    /// </summary>
    public void SetSafeAreaAlign()
    {
        if (!SceneSingleton<UIMgr>.Valid()) return;
        if (_first) _oriLocalPosition = Transform.LocalPosition;
        _first = false;
        Transform.LocalPosition = _oriLocalPosition + UIMgr.GetUISafeAreaOffset(AlignSafeArea);
    }
}
