namespace Kazro.Client.Presentation;

/// <summary>Takes an object smoothly to a position, scale and rotation. Off, its owner steps it.</summary>
public sealed class SmoothTransform : Component
{
    const float Arrived = 0.00001f;
    /// <summary>Turns aim a little beyond their end, so that they get there.</summary>
    const float BeyondEnd = 1.1f;

    /// <summary>All step with the physics in place of the frame.</summary>
    public static bool fixedUpdate;

    Transform _cached = null!;
    Vector3 _position, _speedForPosition, _scale, _speedForScale;
    float _smoothTimeForPosition, _smoothTimeForScale, _smoothTimeForRotation, _rotationLerp, _speedForRotationLerp;
    Quaternion _startRotation, _rotation;
    bool _dirtyPosition, _dirtyScale, _dirtyRotation;

    protected override void OnCreated()
    {
        _cached = Transform;
        _position = _cached.Position;
        _scale = _cached.LocalScale;
        _rotation = _cached.Rotation;
    }

    protected override void LateUpdate() { if (!fixedUpdate) Step(); }
    protected override void FixedUpdate() { if (fixedUpdate) Step(); }

    public static SmoothTransform Find(Transform self) =>
        self.Object.GetComponent<SmoothTransform>() ?? self.Object.AddComponent<SmoothTransform>();

    public static void Translate(Transform self, Vector3 position, float smoothTime)
    {
        SmoothTransform own = Find(self);
        own._position = position;
        own._smoothTimeForPosition = smoothTime;
        own._dirtyPosition = smoothTime != 0;
        if (own._dirtyPosition) return;
        own._cached.Position = position;
        own._speedForPosition = Vector3.Zero;
    }

    public static void Scale(Transform self, Vector3 scale, float smoothTime)
    {
        SmoothTransform own = Find(self);
        own._scale = scale;
        own._smoothTimeForScale = smoothTime;
        own._dirtyScale = smoothTime != 0;
        if (own._dirtyScale) return;
        own._cached.LocalScale = scale;
        own._speedForScale = Vector3.Zero;
    }

    public static void Rotate(Transform self, Quaternion rot, float smoothTime)
    {
        SmoothTransform own = Find(self);
        own._startRotation = own._cached.Rotation;
        own._rotation = rot;
        own._smoothTimeForRotation = smoothTime;
        own._rotationLerp = 0;
        own._dirtyRotation = smoothTime != 0;
        if (own._dirtyRotation) return;
        own._cached.Rotation = rot;
        own._speedForRotationLerp = 0;
    }

    /// <summary>One step by the owner. It moves on by the frame's time, whatever is given.</summary>
    public static void Tick(Transform self, float deltaTime) => Find(self).Step();

    /// <summary>Switches its own steps.</summary>
    public static void Enable(Transform self, bool value) => Find(self).IsOn = value;

    void Step()
    {
        if (_dirtyPosition)
        {
            _cached.Position = SmoothDamp.Step(_cached.Position, _position, ref _speedForPosition, _smoothTimeForPosition);
            _dirtyPosition = Exact.Distance(_cached.Position, _position) >= Arrived;
        }
        if (_dirtyScale)
        {
            _cached.LocalScale = SmoothDamp.Step(_cached.LocalScale, _scale, ref _speedForScale, _smoothTimeForScale);
            _dirtyScale = Exact.Distance(_cached.LocalScale, _scale) >= Arrived;
        }
        if (!_dirtyRotation) return;
        _rotationLerp = SmoothDamp.Step(_rotationLerp, BeyondEnd, ref _speedForRotationLerp, _smoothTimeForRotation);
        _dirtyRotation = _rotationLerp < 1;
        _cached.Rotation = _dirtyRotation ? Quaternion.Slerp(_startRotation, _rotation, _rotationLerp) : _rotation;
    }
}
