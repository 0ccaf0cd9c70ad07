/*
 * Simulates short-lived particles and turns them into one mesh of camera-aligned quads. Restart
 * sizes the arrays, resets the clock and seeds the dice. Step then moves the living, removes the
 * dead, begins new ones through Begin and Start, and ends with Measure, which sets bounds and mesh
 * counts. FaceTo rewrites the quads' corners for the camera about to draw, without changing the
 * simulation. All of them share _particles, whose first _count entries are alive, in no lasting
 * order. Restart must come before Step, since it makes the room that Begin fills.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>Where particles begin, and which way they leave.</summary>
public enum ParticleShape
{
    /// <summary>From a point, within <see cref="ParticleSystem.Spread"/> degrees of up.</summary>
    Cone,
    /// <summary>From a ball, away from its middle.</summary>
    Ball,
    /// <summary>From a level ring, outwards.</summary>
    Ring,
    /// <summary>From anywhere in a box, upwards.</summary>
    Box,
}

public enum ParticleLook
{
    /// <summary>Turned to whoever looks.</summary>
    Facing,
    /// <summary>Drawn out along its way.</summary>
    Streak,
    /// <summary>Lying on the ground.</summary>
    Flat,
}

/// <summary>Many small pictures that appear, fly and fade: sparks, dust, petals, light.</summary>
public sealed class ParticleSystem : EffectPart
{
    /// <summary>How many come in a second, and at once at the beginning.</summary>
    public float Rate;
    public int Burst;
    /// <summary>Seconds during which they come; then it begins anew, or ends.</summary>
    public float Duration = 1;
    public bool Loops = true;
    /// <summary>
    /// Seconds before the first particles. Step wraps its clock back to Delay, not to 0, so later
    /// loops don't wait again.
    /// </summary>
    public float Delay;
    /// <summary>Never more than these at a time; 0 for as many as can come.</summary>
    public int Most;

    public ParticleShape Shape;
    /// <summary>
    /// Full side lengths for Cone and Box, but radii for Ball and Ring: an X of 2 spans -1 to 1 in
    /// a box and -2 to 2 in a ball.
    /// </summary>
    public Vector3 Extent;
    public float Spread = 25;
    /// <summary>They stay behind when the object moves.</summary>
    public bool InWorld;

    /// <summary>From the least to the most: seconds, metres a second, metres, degrees, degrees a second.</summary>
    public Vector2 Life = Vector2.One, Speed = Vector2.One, Size = new(0.1f, 0.1f), Angle, Spin;
    /// <summary>
    /// Added to the velocity each second, along the world's axes with InWorld, else along the
    /// object's.
    /// </summary>
    public Vector3 Push;
    /// <summary>
    /// Divides the velocity by 1 + Drag * seconds, so even a long step can slow a particle but not
    /// reverse it.
    /// </summary>
    public float Drag;
    /// <summary>Degrees a second around the object's upright.</summary>
    public float Orbit;

    public ParticleLook Look;
    /// <summary>How many metres long for each metre a second.</summary>
    public float Stretch = 0.1f;
    /// <summary>Height for a width of 1.</summary>
    public float Tallness = 1;
    /// <summary>They begin in one of these colours, and run through the others together.</summary>
    public Color[] Colors = [Color.White];
    /// <summary>
    /// Multiplied onto the colour a particle began with, and spread evenly over its life. Empty
    /// leaves that colour alone.
    /// </summary>
    public Color[] ColorsOverLife = [];
    public Curve? SizeOverLife, AlphaOverLife;
    /// <summary>Columns and rows of the texture, one picture chosen for each particle, or all run through in its life.</summary>
    public Vector2 Tiles = Vector2.One;
    public bool RunsTiles;

    readonly Mesh _mesh = new() { Name = "Particles", VertexCount = 0, IndexCount = 0 };
    Particle[] _particles = [];
    Bounds _bounds = Bounds.Empty;
    int _count;
    /// <summary>
    /// _due holds the fraction of a particle that Rate still owes from earlier steps.
    /// </summary>
    float _time, _due;
    uint _dice;

    public override Mesh? CurrentMesh => _count > 0 ? _mesh : null;
    /// <summary>
    /// FaceTo writes corners in world space already; the object's matrix here would apply its place
    /// twice.
    /// </summary>
    public override Matrix4x4 MeshToWorld => Matrix4x4.Identity;
    public override Bounds WorldBounds => _bounds;
    public override bool IsAlive => _count > 0 || Loops || _time < Delay + Duration;
    public int Count => _count;

    private protected override void Restart()
    {
        _count = 0;
        _time = 0;
        _due = 0;
        // The lowest bit is set because Roll's shifts could never leave 0. The same InstanceId
        // gives the same rolls after each restart.
        _dice = (uint)InstanceId * 2654435761u | 1;
        CastsShadow = ShadowMode.Off;
        // Room for all that can live at once. Rate 10, longest life 2, Burst 5 and loops of 1
        // second give 1 + 20 + 5 * 3 = 36, as three bursts can overlap. It is worked out only
        // here, so later changes to these fields make no more room until the next Restart.
        int most = Most > 0
            ? Most
            : 1 + (int)MathF.Ceiling(Rate * Life.Y) + Burst * (Loops ? 1 + (int)(Life.Y / MathF.Max(0.05f, Duration)) : 1);
        if (_particles.Length != most) MakeRoom(most);
        // Step gives the first burst only when it crosses a positive Delay, so without one it has
        // to come from here.
        if (Delay <= 0) Begin(Burst);
        Measure();
    }

    /// <summary>
    /// The indices are written once, as two triangles for each quad: corners 0, 1, 2 and 0, 2, 3.
    /// Particle 1 gets 4, 5, 6, 4, 6, 7. Measure decides how many of them are drawn.
    /// </summary>
    void MakeRoom(int most)
    {
        _particles = new Particle[most];
        _mesh.Positions = new Vector3[most * 4];
        _mesh.Uvs = new Vector2[most * 4];
        _mesh.Colors = new uint[most * 4];
        _mesh.Indices = new int[most * 6];
        for (int i = 0; i < most; i++)
            for (int k = 0; k < 6; k++) _mesh.Indices[i * 6 + k] = i * 4 + k switch { 0 or 3 => 0, 1 => 1, 2 or 4 => 2, _ => 3 };
    }

    private protected override void Step(float seconds)
    {
        // A dead particle's slot takes the last living one, and i stays put because that one
        // hasn't moved yet. New particles begin after this loop, so they start with an age of 0.
        for (int i = 0; i < _count;)
        {
            if (Move(ref _particles[i], seconds)) i++;
            else _particles[i] = _particles[--_count];
        }
        float before = _time;
        _time += seconds;
        if (_time < Delay) { Measure(); return; }
        if (before < Delay && Delay > 0) Begin(Burst);
        // A long step counts only as far as the emission reaches.
        float running = (Loops ? _time : MathF.Min(_time, Delay + Duration)) - MathF.Max(before, Delay);
        // Comes after running is taken, which needs the unwrapped time. With Delay 0.5 and
        // Duration 1, a step from 1.4 to 1.7 emits for 0.3 seconds and leaves the clock at 0.7. A
        // step over several loops gives one burst. The 0.05 keeps a Duration of 0 from dividing by
        // zero.
        if (Loops && _time >= Delay + Duration)
        {
            _time = Delay + (_time - Delay) % MathF.Max(0.05f, Duration);
            Begin(Burst);
        }
        if (running > 0)
        {
            // At Rate 30 and 60 steps a second each step adds 0.5, so one particle comes every
            // second step. Those that find no room are dropped, not owed.
            _due += Rate * running;
            Begin((int)_due);
            _due -= (int)_due;
        }
        Measure();
    }

    /// <summary>
    /// False once the particle's life is over, which tells Step to remove it. Velocity changes
    /// before position, so Push already counts in the same step.
    /// </summary>
    bool Move(ref Particle p, float seconds)
    {
        p.Age += seconds;
        if (p.Age >= p.Life) return false;
        p.Velocity += Push * seconds;
        if (Drag > 0) p.Velocity /= 1 + Drag * seconds;
        p.Position += p.Velocity * seconds;
        p.Angle += p.Spin * seconds;
        if (Orbit == 0) return true;
        // Without InWorld positions are relative to the object, so its middle is the origin.
        Vector3 middle = InWorld ? Transform.Position : Vector3.Zero;
        Quaternion turn = Rotations.FromEuler(0, Orbit * seconds, 0);
        p.Position = middle + Vector3.Transform(p.Position - middle, turn);
        p.Velocity = Vector3.Transform(p.Velocity, turn);
        return true;
    }

    void Begin(int count)
    {
        for (; count > 0 && _count < _particles.Length; count--)
        {
            (Vector3 place, Vector3 way) = Start();
            ref Particle p = ref _particles[_count++];
            // The floor under Life keeps Age / Life in FaceTo from dividing by zero. Roll stays
            // below 1, so the colour index stays inside the array. The initialisers roll in the
            // order written: reordering them changes every later particle.
            p = new Particle
            {
                Position = place,
                Velocity = way * Between(Speed),
                Life = Math.Max(0.01f, Between(Life)),
                Size = Between(Size),
                Angle = Between(Angle),
                Spin = Between(Spin),
                Color = Colors.Length == 0 ? Color.White : Colors[(int)(Roll() * Colors.Length)],
                Tile = (int)(Roll() * Tiles.X * Tiles.Y),
            };
            // Converted once at birth, after which the object's movement no longer carries the
            // particle along.
            if (!InWorld) continue;
            p.Position = Transform.ToWorldPoint(p.Position);
            p.Velocity = Transform.ToWorldDirection(p.Velocity);
        }
    }

    (Vector3 Place, Vector3 Way) Start()
    {
        float turn = Roll() * MathF.Tau;
        (float sin, float cos) = MathF.SinCos(turn);
        switch (Shape)
        {
            case ParticleShape.Ball:
                // An even roll of the height spreads directions evenly over the ball; level is the
                // radius of the circle at that height.
                float y = Roll() * 2 - 1, level = MathF.Sqrt(1 - y * y);
                var away = new Vector3(sin * level, y, cos * level);
                return (away * Extent, away);
            case ParticleShape.Ring:
                var out_ = new Vector3(sin, 0, cos);
                return (out_ * Extent, out_);
            case ParticleShape.Box:
                return (new Vector3(Roll() - 0.5f, Roll() - 0.5f, Roll() - 0.5f) * Extent, Vector3.UnitY);
            // The square root keeps particles from crowding around the middle: with a Spread of
            // 25, half of them leave within 17.7 degrees of up.
            default:
                (float lean, float up) = MathF.SinCos(MathF.Sqrt(Roll()) * Spread * MathF.PI / 180);
                return (new Vector3(Roll() - 0.5f, Roll() - 0.5f, Roll() - 0.5f) * Extent,
                    new Vector3(sin * lean, up, cos * lean));
        }
    }

    float Between(Vector2 range) => range.X + (range.Y - range.X) * Roll();

    // Its own dice: what is only seen must never touch the battle's.
    float Roll()
    {
        _dice ^= _dice << 13;
        _dice ^= _dice >> 17;
        _dice ^= _dice << 5;
        // Only 24 bits are used, as many as a float holds exactly. With all 32 the result could
        // round up to 1, and Begin would index past the end of Colors.
        return (_dice >> 8) / (float)(1 << 24);
    }

    void Measure()
    {
        Bounds bounds = Bounds.Empty;
        float largest = 0;
        for (int i = 0; i < _count; i++)
        {
            ref Particle p = ref _particles[i];
            bounds = bounds.With(p.Position);
            largest = Math.Max(largest,
                p.Size * Math.Max(1, Tallness) + (Look == ParticleLook.Streak ? p.Velocity.Length() * Stretch : 0));
        }
        // Set even when nothing lives, else quads of dead particles would stay in the mesh.
        _mesh.VertexCount = _count * 4;
        _mesh.IndexCount = _count * 6;
        if (_count == 0) { _bounds = Bounds.Empty; return; }
        // The bounds so far hold only middles. A square of size 1 reaches 0.71 from its middle
        // when turned, so its whole size is margin enough at any angle.
        bounds = new Bounds(bounds.Min - new Vector3(largest), bounds.Max + new Vector3(largest));
        _bounds = InWorld ? bounds : bounds.Transformed(Transform.World);
    }

    private protected override void FaceTo(Camera camera)
    {
        Quaternion turn = camera.Transform.Rotation;
        Vector3 right = Vector3.Transform(Vector3.UnitX, turn);
        Vector3 up = Vector3.Transform(Vector3.UnitY, turn);
        Vector3 eye = camera.Transform.Position;
        ref readonly Matrix4x4 world = ref Transform.World;
        // Particles in the world keep their size in metres; the others grow with the object's
        // height scale.
        float scale = InWorld ? 1 : Transform.WorldScale.Y;
        for (int i = 0; i < _count; i++)
        {
            ref Particle p = ref _particles[i];
            float phase = p.Age / p.Life;
            // Halved because the corners lie at plus and minus x and y from the middle.
            float width = p.Size * scale * (SizeOverLife?.Evaluate(phase) ?? 1) / 2;
            float height = width * Tallness;
            Vector3 place = InWorld ? p.Position : Vector3.Transform(p.Position, world), x = right, y = up;
            if (Look == ParticleLook.Flat) (x, y) = (Vector3.UnitX, Vector3.UnitZ);
            // A streak that hardly moves has no direction to normalise, so it is drawn like a
            // facing one and may turn by its Angle.
            if (Look == ParticleLook.Streak && p.Velocity.LengthSquared() > 1e-8f)
            {
                Vector3 way = InWorld ? p.Velocity : Vector3.TransformNormal(p.Velocity, world);
                height += way.Length() * Stretch / 2;
                y = Vector3.Normalize(way);
                // At right angles to both the flight and the line of sight, so the streak shows
                // its full width. When it flies straight at the eye the product vanishes, and the
                // camera's right serves instead.
                Vector3 aside = Vector3.Cross(y, camera.IsOrthographic ? -camera.Transform.Forward : eye - place);
                x = aside.LengthSquared() < 1e-10f ? right : Vector3.Normalize(aside);
            }
            else if (p.Angle != 0)
            {
                (float sin, float cos) = MathF.SinCos(p.Angle * MathF.PI / 180);
                (x, y) = (x * cos + y * sin, y * cos - x * sin);
            }
            (x, y) = (x * width, y * height);
            int at = i * 4;
            Vector3[] corners = _mesh.Positions;
            // Lower left, upper left, upper right, lower right: MakeRoom's indices and
            // SetPicture's coordinates rely on this order.
            corners[at] = place - x - y;
            corners[at + 1] = place - x + y;
            corners[at + 2] = place + x + y;
            corners[at + 3] = place + x - y;
            SetPicture(at, p.Tile, phase);
            uint color = ColorOf(p, phase).ToRgba();
            _mesh.Colors![at] = color;
            _mesh.Colors[at + 1] = color;
            _mesh.Colors[at + 2] = color;
            _mesh.Colors[at + 3] = color;
        }
        _mesh.Upload();
    }

    void SetPicture(int at, int tile, float phase)
    {
        int columns = Math.Max(1, (int)Tiles.X), rows = Math.Max(1, (int)Tiles.Y);
        if (RunsTiles) tile = Math.Min((int)(phase * columns * rows), columns * rows - 1);
        // Tiles count from the top left, row by row, while v grows upwards. Tile 5 of 4 columns
        // and 2 rows has its left at 0.25 and its top at 0.5.
        float w = 1f / columns, h = 1f / rows, left = tile % columns * w, top = 1 - tile / columns * h;
        Vector2[] uvs = _mesh.Uvs!;
        uvs[at] = new(left, top - h);
        uvs[at + 1] = new(left, top);
        uvs[at + 2] = new(left + w, top);
        uvs[at + 3] = new(left + w, top - h);
    }

    Color ColorOf(in Particle p, float phase)
    {
        Color color = p.Color;
        if (ColorsOverLife.Length > 0)
        {
            // With three colours a phase of 0.75 gives 1.5, halfway from the second to the third.
            // With a single colour both ends of the blend are that one.
            float at = phase * (ColorsOverLife.Length - 1);
            int first = Math.Min((int)at, Math.Max(0, ColorsOverLife.Length - 2));
            color *= Color.Lerp(ColorsOverLife[first],
                ColorsOverLife[Math.Min(first + 1, ColorsOverLife.Length - 1)], at - first);
        }
        return AlphaOverLife is null ? color : color.WithAlpha(color.A * AlphaOverLife.Evaluate(phase));
    }
}
