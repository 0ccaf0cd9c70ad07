namespace Kazro.Client.Ui;

/// <summary>Where a thing takes touches in a look.</summary>
[Authored]
public sealed class StateBoxCollider : UIStateController.IState
{
    [Authored] BoxCollider? _collider;
    public Vector3 localPosition, center, size;

    public BoxCollider? collider
    {
        get => _collider;
        set
        {
            if (_collider == value) return;
            _collider = value;
            CopyComToData();
        }
    }

    public override EngineObject? GetComponent() => _collider;

    public override EngineObject? CopyDataToCom()
    {
        if (_collider == null) return _collider;
        Show(_collider!.Object, enable);
        if (enable)
        {
            _collider.Transform.LocalPosition = localPosition;
            _collider.Center = center;
            _collider.Size = size;
        }
        return _collider;
    }

    public override EngineObject? CopyComToData()
    {
        if (_collider != null)
        {
            localPosition = _collider!.Transform.LocalPosition;
            center = _collider.Center;
            size = _collider.Size;
        }
        return _collider;
    }

    public override EngineObject? DefauleHide()
    {
        if (_collider != null) Show(_collider!.Object, false);
        return _collider;
    }
}
