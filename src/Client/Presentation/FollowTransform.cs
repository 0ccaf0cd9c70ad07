namespace Kazro.Client.Presentation;

/// <summary>Takes an object where another one is, at once or smoothly.</summary>
public sealed class FollowTransform : Component
{
    /// <summary>All step with the physics in place of the frame.</summary>
    public static bool fixedUpdate;

    Transform? _self, _target;
    float _posSmoothTime, _rotSmoothTime;
    Vector3 _speedForPosition;

    /// <param name="posSmooth">Seconds; 0 keeps it there.</param>
    /// <param name="rotSmooth">The part of the turn that is left which each step makes; 0 keeps it turned alike.</param>
    public static void Follow(Transform self, Transform? target, float posSmooth, float rotSmooth)
    {
        FollowTransform own = self.Object.GetComponent<FollowTransform>() ?? self.Object.AddComponent<FollowTransform>();
        own._self = self;
        own._target = target;
        own._posSmoothTime = posSmooth;
        own._rotSmoothTime = rotSmooth;
        own.IsOn = target != null;
        own.Step();
    }

    protected override void LateUpdate() { if (!fixedUpdate) Step(); }
    protected override void FixedUpdate() { if (fixedUpdate) Step(); }

    void Step()
    {
        if (_self == null || _target == null) return;
        _self!.Position = _posSmoothTime > 0
            ? SmoothDamp.Step(_self.Position, _target!.Position, ref _speedForPosition, _posSmoothTime)
            : _target!.Position;
        _self.Rotation = _rotSmoothTime > 0
            ? Quaternion.Slerp(_self.Rotation, _target.Rotation, _rotSmoothTime)
            : _target.Rotation;
    }
}
