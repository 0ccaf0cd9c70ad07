namespace Kazro.Client.World;

/// <summary>Turns an object while it is dragged; it swings back when let go.</summary>
public sealed class ObjectRotator : Component, IPressHandler
{
    const float BackTime = 0.6f;

    public float Sensitivity = 0.4f;
    public SceneObject TargetObject;

    Vector2 _mouseReference;
    bool _isRotating;
    float _originalRotate;
    TweenRotation _tween;

    protected override void OnStarted()
    {
        _originalRotate = TargetObject.Transform.LocalEulerAngles.Y;
        _tween = new TweenRotation { Duration = BackTime, IsOn = false };
        TargetObject.Add(_tween);
    }

    public void OnPress(bool pressed)
    {
        _isRotating = pressed;
        _mouseReference = Interface.TouchPosition;
        if (pressed) { _tween.IsOn = false; return; }
        _tween.From = TargetObject.Transform.LocalEulerAngles;
        _tween.To = _tween.From with { Y = _originalRotate };
        _tween.PlayForward();
        _tween.ResetToBeginning();
    }

    protected override void Update()
    {
        if (!_isRotating) return;
        Vector2 offset = Interface.TouchPosition - _mouseReference;
        TargetObject.Transform.LocalRotation *= Rotations.FromEuler(0, -(offset.X + offset.Y) * Sensitivity, 0);
        _mouseReference = Interface.TouchPosition;
    }
}
