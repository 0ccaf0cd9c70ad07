using System.Numerics;

namespace Kazro.Engine;

/// <summary>One of the small pictures of a particle system.</summary>
struct Particle
{
    public Vector3 Position, Velocity;
    public Color Color;
    public float Age, Life, Size, Angle, Spin;
    public int Tile;
}
