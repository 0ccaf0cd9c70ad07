using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// A band that sweeps around the object's upright and fades: the crescent that a blade leaves, a wave, a fan on the ground.
/// Its picture runs from the head (0) to the tail across, and from the inner edge (0) to the outer one upwards.
/// </summary>
public sealed class Arc : EffectPart
{
    const int Pieces = 32;

    /// <summary>Metres to the inner and to the outer edge.</summary>
    public Vector2 Radius = new(0.5f, 1.5f);
    /// <summary>Degrees to the right of forward, where it begins and where it ends.</summary>
    public float From = 90, To = -90;
    /// <summary>Seconds until it begins, that its head takes to the end, and that it is seen.</summary>
    public float Delay, Sweep = 0.08f, Life = 0.25f;
    /// <summary>Metres that it climbs on its way.</summary>
    public float Rise;
    /// <summary>Pointed at both ends, and its tail catches up with its head.</summary>
    public bool IsCrescent = true;
    public Color Color = Color.White;
    public Curve? SizeOverLife, AlphaOverLife;

    readonly Mesh _mesh = new()
    {
        Name = "Arc",
        Positions = new Vector3[(Pieces + 1) * 2],
        Uvs = new Vector2[(Pieces + 1) * 2],
        Colors = new uint[(Pieces + 1) * 2],
        Indices = new int[Pieces * 6],
    };
    float _time;

    public Arc()
    {
        CastsShadow = ShadowMode.Off;
        for (int i = 0; i < Pieces; i++)
            for (int k = 0; k < 6; k++) _mesh.Indices[i * 6 + k] = i * 2 + k switch { 0 or 3 => 0, 1 => 1, 2 or 4 => 3, _ => 2 };
    }

    float Age => _time - Delay;

    public override Mesh? CurrentMesh => Age >= 0 && Age < Life ? _mesh : null;
    public override Matrix4x4 MeshToWorld => Transform.World;
    public override Bounds WorldBounds => new Bounds(new Vector3(-Reach), new Vector3(Reach)).Transformed(Transform.World);
    public override bool IsAlive => Age < Life;

    float Reach => Radius.Y * Size + MathF.Abs(Rise);
    float Size => SizeOverLife?.Evaluate(Age / Life) ?? 1;

    private protected override void Restart() => _time = 0;
    private protected override void Step(float seconds) => _time += seconds;

    private protected override void FaceTo(Camera camera)
    {
        float phase = Math.Clamp(Age / Life, 0, 1), size = Size;
        float toGo = Sweep > 0 ? Math.Max(0, 1 - Age / Sweep) : 0;
        float head = 1 - toGo * toGo;
        float tail = IsCrescent ? head * phase * phase * 0.8f : 0;
        uint color = Color.WithAlpha(Color.A * (AlphaOverLife?.Evaluate(phase) ?? 1 - phase * phase)).ToRgba();
        for (int i = 0; i <= Pieces; i++)
        {
            float back = (float)i / Pieces, way = head + (tail - head) * back;
            // Widest a little behind its head, and thinner as it fades.
            float width = IsCrescent ? MathF.Sin(MathF.PI * MathF.Pow(back, 0.6f)) * (1 - 0.6f * phase) : 1;
            (float sin, float cos) = MathF.SinCos((From + (To - From) * way) * MathF.PI / 180);
            Vector3 outwards = new Vector3(sin, 0, cos) * size, up = Vector3.UnitY * (Rise * way);
            _mesh.Positions[i * 2] = outwards * (Radius.Y - (Radius.Y - Radius.X) * width) + up;
            _mesh.Positions[i * 2 + 1] = outwards * Radius.Y + up;
            _mesh.Uvs![i * 2] = new Vector2(back, 0);
            _mesh.Uvs[i * 2 + 1] = new Vector2(back, 1);
            _mesh.Colors![i * 2] = _mesh.Colors[i * 2 + 1] = color;
        }
        _mesh.Upload();
    }
}
