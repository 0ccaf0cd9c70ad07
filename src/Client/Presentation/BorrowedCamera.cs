namespace Kazro.Client.Presentation;

/// <summary>While this is on, the world is seen from here: by its own camera, with the sky and the finish that it has.</summary>
public sealed class BorrowedCamera : Component
{
    Transform? _camera;
    (Vector3 Position, Quaternion Rotation) _own;

    protected override void LateUpdate()
    {
        if (_camera == null)
        {
            if ((_camera = Camera.Main.OrNull()?.Transform) is null) return;
            _own = (_camera.LocalPosition, _camera.LocalRotation);
        }
        _camera!.SetPositionAndRotation(Transform.Position, Transform.Rotation);
    }

    protected override void OnDisabled()
    {
        if (_camera != null) (_camera!.LocalPosition, _camera.LocalRotation) = _own;
        _camera = null;
    }
}
