namespace Kazro.Client.Presentation;

/// <summary>Moves, scales and turns an object evenly over a time, once or again and again.</summary>
public sealed class LinearTransform : Component
{
    /// <summary>One of the three movements; vectors, or angles in x.</summary>
    struct Channel
    {
        public Vector3 Start, End;
        public float Period;
        public double Began;
        public bool Loops, Runs;

        public void Begin(Vector3 start, Vector3 end, float period, bool loop)
        {
            Start = start;
            End = end;
            Period = period;
            Loops = loop;
            Began = Clock.GameTime;
            Runs = true;
        }

        /// <summary>How far along it is; none once a period is over.</summary>
        public float? Phase()
        {
            float elapsed = (float)(Clock.GameTime - Began);
            if (elapsed < Period) return elapsed / Period;
            if (Loops) Began = Clock.GameTime;
            else Runs = false;
            return null;
        }
    }

    Transform _cached = null!;
    CapsuleController? _cc;
    Channel _position, _scale, _rotation;
    Vector3 _axis;

    protected override void OnCreated()
    {
        _cached = Transform;
        _cc = GetComponent<CapsuleController>();
    }

    static LinearTransform Find(Transform self)
    {
        LinearTransform own = self.Object.GetComponent<LinearTransform>() ?? self.Object.AddComponent<LinearTransform>();
        own.IsOn = true;
        return own;
    }

    public static void Translate(Transform self, Vector3 position, Vector3 dest, float period, bool loop) =>
        Find(self)._position.Begin(position, dest, period, loop);

    public static void Scale(Transform self, Vector3 scale, Vector3 dest, float period, bool loop) =>
        Find(self)._scale.Begin(scale, dest, period, loop);

    public static void Rotate(Transform self, Vector3 axis, float angle, float dest, float period, bool loop)
    {
        LinearTransform own = Find(self);
        own._axis = axis;
        own._rotation.Begin(new Vector3(angle), new Vector3(dest), period, loop);
    }

    /// <summary>It still moves in some way.</summary>
    public static bool Active(Transform self) => self.Object.GetComponent<LinearTransform>() is { } own && own.Runs;

    bool Runs => _position.Runs || _scale.Runs || _rotation.Runs;

    protected override void LateUpdate()
    {
        if (_position.Runs && _position.Phase() is { } way)
        {
            Vector3 p = Vector3.Lerp(_position.Start, _position.End, way);
            if (_cc == null) _cached.Position = p;
            else _cc!.Move(p - _cached.Position);
        }
        if (_scale.Runs && _scale.Phase() is { } size) _cached.LocalScale = Vector3.Lerp(_scale.Start, _scale.End, size);
        if (_rotation.Runs && _rotation.Phase() is not null)
        {
            float step = Clock.Delta / _rotation.Period * (_rotation.End.X - _rotation.Start.X);
            _cached.LocalRotation = Exact.Normalize(Exact.Multiply(_cached.LocalRotation, Rotations.AngleAxis(step, _axis)));
        }
        if (!Runs) IsOn = false;
    }
}
