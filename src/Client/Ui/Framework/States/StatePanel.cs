namespace Kazro.Client.Ui;

/// <summary>Place and view of a clipping panel in a look.</summary>
[Authored]
public sealed class StatePanel : UIStateController.IState
{
    [Authored] Panel? _panel;
    public Vector3 localPosition;
    /// <summary>Of the clip region.</summary>
    public Vector2 offset, center, size;

    public Panel? panel
    {
        get => _panel;
        set
        {
            if (_panel == value) return;
            _panel = value;
            CopyComToData();
        }
    }

    public override EngineObject? GetComponent() => _panel;

    public override EngineObject? CopyDataToCom()
    {
        if (_panel == null) return _panel;
        Show(_panel!.Object, enable);
        if (!enable) return _panel;
        _panel.Transform.LocalPosition = localPosition;
        _panel.ClipOffset = offset;
        _panel.ClipRegion = new Vector4(center, size.X, size.Y);
        return _panel;
    }

    public override EngineObject? CopyComToData()
    {
        if (_panel == null) return _panel;
        Vector4 region = _panel!.ClipRegion;
        localPosition = _panel.Transform.LocalPosition;
        offset = _panel.ClipOffset;
        center = new Vector2(region.X, region.Y);
        size = new Vector2(region.Z, region.W);
        return _panel;
    }

    public override EngineObject? DefauleHide()
    {
        if (_panel != null) Show(_panel!.Object, false);
        return _panel;
    }
}
