namespace Kazro.Client.World;

/// <summary>Turns an object towards a rotation at a constant speed.</summary>
public sealed class ConstRotation : Component
{
    const float Reached = 0.001f;

    /// <summary>Steps with physics in place of frames.</summary>
    public static bool fixedUpdate;

    Transform _cachedTransform = null!;
    Quaternion _destRot = Quaternion.Identity;
    float _time;
    bool _dirty;

    /// <summary>Turns by one radian in <paramref name="time"/> seconds; at once for 0.</summary>
    public static void Rotate(Transform transform, Quaternion rotation, float time)
    {
        if (transform.Rotation == rotation) return;
        ConstRotation turn = Of(transform);
        turn._dirty = time > 0;
        turn._destRot = rotation;
        turn._time = time;
        if (time <= 0) transform.Rotation = rotation;
    }

    public static void Tick(Transform transform, float deltaTime) => Of(transform).Step(deltaTime);
    public static void Enable(Transform transform, bool value) => Of(transform).IsOn = value;

    static ConstRotation Of(Transform transform) =>
        transform.Object.GetComponent<ConstRotation>() ?? transform.Object.AddComponent<ConstRotation>();

    protected override void OnCreated() => _cachedTransform = Transform;
    protected override void LateUpdate() { if (!fixedUpdate) Step(Clock.Delta); }
    protected override void FixedUpdate() { if (fixedUpdate) Step(Clock.FixedStep); }

    void Step(float deltaTime)
    {
        if (!_dirty) return;
        Quaternion now = _cachedTransform.Rotation;
        float left = Rotations.Angle(now, _destRot);
        if (left < Reached)
        {
            _cachedTransform.Rotation = _destRot;
            _dirty = false;
            return;
        }
        float most = deltaTime / _time * 180 / 3.1415927f;
        _cachedTransform.Rotation = most >= left ? _destRot : Quaternion.Slerp(now, _destRot, most / left);
    }
}
