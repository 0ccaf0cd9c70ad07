namespace Kazro.Client.World;

/// <summary>Spins an object.</summary>
public sealed class RotateY : Component
{
    /// <summary>Degrees a frame.</summary>
    public Vector3 rotateSpeed = new(0, 12, 0);

    protected override void Update() => Transform.EulerAngles += rotateSpeed;
}
