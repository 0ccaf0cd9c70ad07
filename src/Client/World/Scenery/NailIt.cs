namespace Kazro.Client.World;

/// <summary>Holds an object where it was first seen.</summary>
public sealed class NailIt : Component
{
    Vector3 _oriPosition, _oriAngle;
    bool _inited;

    protected override void LateUpdate()
    {
        if (!_inited)
        {
            _oriPosition = Transform.Position;
            _oriAngle = Transform.EulerAngles;
            _inited = true;
            return;
        }
        if (Transform.Position != _oriPosition) Transform.Position = _oriPosition;
        if (Transform.EulerAngles != _oriAngle) Transform.EulerAngles = _oriAngle;
    }
}
