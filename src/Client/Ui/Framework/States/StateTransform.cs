namespace Kazro.Client.Ui;

/// <summary>Where an object stands in a look, on the screen whatever its parent does.</summary>
[Authored]
public sealed class StateTransform : UIStateController.IState
{
    [Authored] Transform? _rectTransform;
    /// <summary>In the world; the angles and the scale are the object's own.</summary>
    public Vector3 position, rotation, scale;

    public Transform? transform
    {
        get => _rectTransform;
        set
        {
            if (_rectTransform == value) return;
            _rectTransform = value;
            CopyComToData();
        }
    }

    public override EngineObject? GetComponent() => _rectTransform;

    public override EngineObject? CopyDataToCom()
    {
        if (_rectTransform == null) return _rectTransform;
        Show(_rectTransform!.Object, enable);
        if (!enable) return _rectTransform;
        _rectTransform.Position = position;
        _rectTransform.LocalEulerAngles = rotation;
        _rectTransform.LocalScale = scale;
        return _rectTransform;
    }

    public override EngineObject? CopyComToData()
    {
        if (_rectTransform != null)
        {
            position = _rectTransform!.Position;
            rotation = _rectTransform.LocalEulerAngles;
            scale = _rectTransform.LocalScale;
        }
        return _rectTransform;
    }

    public override EngineObject? DefauleHide()
    {
        if (_rectTransform != null) Show(_rectTransform!.Object, false);
        return _rectTransform;
    }
}
