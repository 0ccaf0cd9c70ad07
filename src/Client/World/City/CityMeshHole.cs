namespace Kazro.Client.World;

/// <summary>Keeps an object lying on the ground.</summary>
public sealed class CityMeshHole : Component
{
    const float Interval = 0.5f, ProbeAbove = 1, ProbeLength = 5000, Clearance = 0.1f;

    static readonly int _terrain = Layers.Mask("Terrain");

    double _lastUpdateTime;

    protected override void Update()
    {
        if (Clock.RealTime - _lastUpdateTime < Interval) return;
        _lastUpdateTime = Clock.RealTime;
        Vector3 place = Transform.Position;
        bool found = Physics.Ray(place + new Vector3(0, ProbeAbove, 0), -Vector3.UnitY, ProbeLength, _terrain, out RayHit hit);
        float height = (found ? hit.Point.Y : 0) + Transform.LocalScale.Y / 2 + Clearance;
        if (height != place.Y) Transform.Position = place with { Y = height };
    }
}
