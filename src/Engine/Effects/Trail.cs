using System.Numerics;

namespace Kazro.Engine;

/// <summary>A fading strip behind something that moves: the way of a blade, of a shot, of feet.</summary>
public sealed class Trail : EffectPart
{
    const int Most = 48;
    /// <summary>Squared sine of the angle below which one looks along the way.</summary>
    const float EndOn = 0.04f;

    readonly record struct Mark(Vector3 From, Vector3 To, float Time);

    /// <summary>Seconds until a place is forgotten.</summary>
    public float Life = 0.25f;
    /// <summary>
    /// The line in the object's space that draws the strip. Both in one place: a band of that width, turned to the camera.
    /// </summary>
    public Vector3 From, To;
    public float Width = 0.1f;
    /// <summary>Metres until a new place is noted.</summary>
    public float Every = 0.05f;
    /// <summary>From the newest place to the oldest.</summary>
    public Color[] Colors = [Color.White, Color.White with { A = 0 }];

    readonly Mark[] _marks = new Mark[Most];
    readonly Mesh _mesh = new()
    {
        Name = "Trail",
        Positions = new Vector3[Most * 2],
        Uvs = new Vector2[Most * 2],
        Colors = new uint[Most * 2],
        Indices = new int[(Most - 1) * 6],
        VertexCount = 0,
        IndexCount = 0,
    };
    Bounds _bounds = Bounds.Empty;
    int _count;
    float _time;

    public Trail()
    {
        CastsShadow = ShadowMode.Off;
        for (int i = 0; i + 1 < Most; i++)
            for (int k = 0; k < 6; k++) _mesh.Indices[i * 6 + k] = i * 2 + k switch { 0 or 3 => 0, 1 => 1, 2 or 4 => 3, _ => 2 };
    }

    public override Mesh? CurrentMesh => _count > 1 ? _mesh : null;
    public override Matrix4x4 MeshToWorld => Matrix4x4.Identity;
    public override Bounds WorldBounds => _bounds;
    public override bool IsAlive => true;

    private protected override void Restart()
    {
        _count = 0;
        _time = 0;
    }

    private protected override void Step(float seconds)
    {
        _time += seconds;
        while (_count > 0 && _time - _marks[_count - 1].Time > Life) _count--;
        var now = new Mark(Transform.ToWorldPoint(From), Transform.ToWorldPoint(To), _time);
        // The newest mark follows the object until it has gone far enough to leave it behind.
        if (_count < 2
            || Vector3.DistanceSquared(now.To, _marks[1].To) + Vector3.DistanceSquared(now.From, _marks[1].From) > Every * Every)
        {
            _count = Math.Min(_count + 1, Most);
            Array.Copy(_marks, 0, _marks, 1, _count - 1);
        }
        _marks[0] = now;
        Bounds bounds = Bounds.Empty;
        for (int i = 0; i < _count; i++) bounds = bounds.With(_marks[i].From).With(_marks[i].To);
        _bounds = new Bounds(bounds.Min - new Vector3(Width), bounds.Max + new Vector3(Width));
        _mesh.VertexCount = _count * 2;
        _mesh.IndexCount = Math.Max(0, _count - 1) * 6;
    }

    private protected override void FaceTo(Camera camera)
    {
        // What carries the trail may have moved since the step.
        if (_count > 0) _marks[0] = _marks[0] with { From = Transform.ToWorldPoint(From), To = Transform.ToWorldPoint(To) };
        Vector3 last = Vector3.Zero;
        for (int i = _count - 1; i >= 0; i--)
        {
            Mark mark = _marks[i];
            float phase = Math.Clamp((_time - mark.Time) / Life, 0, 1), at = phase * (Colors.Length - 1);
            Vector3 aside = Vector3.Zero;
            if (From == To)
            {
                Vector3 along = _marks[Math.Max(0, i - 1)].To - _marks[Math.Min(_count - 1, i + 1)].To;
                Vector3 sight = camera.IsOrthographic ? camera.Transform.Forward : mark.To - camera.Transform.Position;
                aside = Vector3.Cross(along, sight);
                // Seen from its end the band has no side of its own: it keeps the one it had, or it would twist.
                if (aside.LengthSquared() > EndOn * along.LengthSquared() * sight.LengthSquared())
                    last = Vector3.Normalize(aside);
                aside = last * (Width / 2 * (1 - phase));
            }
            _mesh.Positions[i * 2] = mark.From - aside;
            _mesh.Positions[i * 2 + 1] = mark.To + aside;
            _mesh.Uvs![i * 2] = new Vector2(phase, 0);
            _mesh.Uvs[i * 2 + 1] = new Vector2(phase, 1);
            int first = Math.Min((int)at, Math.Max(0, Colors.Length - 2));
            _mesh.Colors![i * 2] = _mesh.Colors[i * 2 + 1] =
                Color.Lerp(Colors[first], Colors[Math.Min(first + 1, Colors.Length - 1)], at - first).ToRgba();
        }
        _mesh.Upload();
    }
}
