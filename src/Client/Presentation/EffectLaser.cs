/*
 * Draws the beam as two crossed quads whose corners are recomputed in every step. Init makes the
 * beam object once, gives it a new material and notes the starting point; Tick then advances the
 * time and the scroll, and Rebuild writes corners, texture frame and alpha. The vertex and texture
 * arrays are those given to the mesh in MakeBeam.
 */
namespace Kazro.Client.Presentation;

/// <summary>A textured beam from where the effect began to where it is now.</summary>
public sealed class EffectLaser : EffectSegment
{
    static readonly ShaderParameter TintColor = "_TintColor";
    /// <summary>
    /// Two triangles for the quad of vertices 0 to 3, then two for 4 to 7.
    /// </summary>
    static readonly int[] Sides = [0, 3, 2, 0, 2, 1, 4, 7, 6, 4, 6, 5];

    readonly Vector3[] _vertices = new Vector3[8];
    readonly Vector2[] _uvs = new Vector2[8];
    Vector2 _tiles = Vector2.One, _speed, _timeScroll;
    Curve? _frameCurve, _alphaCurve;
    float _width, _timeElapse;
    Vector3 _beginPos;
    MeshRenderer? _laser;

    public override void Init(CommonEffect effect)
    {
        _tiles = effect.laserTiles;
        _frameCurve = effect.laserFrameCurve;
        _alphaCurve = effect.laserAlphaCurve;
        _width = effect.laserWidth;
        _speed = effect.laserSpeed;
        if (_laser == null) _laser = MakeBeam();
        Material material = new(effect.laserShader.OrNull() ?? Shader.Get("Effect/Additive")) { MainTexture = effect.laserTex };
        _laser!.Materials = [material];
        // In world space, so the start stays put while the effect moves on.
        _beginPos = _laser.Transform.Position;
        _timeElapse = 0;
        _timeScroll = Vector2.Zero;
        Rebuild();
    }

    MeshRenderer MakeBeam()
    {
        var beam = new SceneObject("laser");
        Misc.SetParent(beam.Transform, Transform, false);
        var renderer = beam.AddComponent<MeshRenderer>();
        renderer.Mesh = new Mesh { Positions = _vertices, Uvs = _uvs, Indices = Sides };
        renderer.CastsShadow = ShadowMode.Off;
        return renderer;
    }

    public override void Tick(float deltaTime)
    {
        _timeElapse += deltaTime;
        _timeScroll += _speed * deltaTime;
        Rebuild();
    }

    void Rebuild()
    {
        Vector3 end = _laser!.Transform.Position, up = new(0, _width / 2, 0), aside = new(0, 0, _width / 2);
        SetSide(0, _beginPos, end, up);
        SetSide(4, _beginPos, end, aside);
        // SetSide works in world space, but the mesh needs points relative to the effect.
        for (int i = 0; i < _vertices.Length; i++) _vertices[i] = Transform.ToLocalPoint(_vertices[i]);

        // Frames run from left to right, top row first: with 4 by 2 tiles, frame 5 is row 1,
        // column 1, so left 0.25, right 0.5, top 0.5, bottom 0. At least one column, or the
        // division would fail.
        int frame = (int)(_frameCurve?.Evaluate(_timeElapse) ?? 0), columns = Math.Max(1, (int)_tiles.X);
        int row = frame / columns, column = frame % columns;
        float left = column / _tiles.X;
        float right = (column + 1) / _tiles.X;
        float top = 1 - row / _tiles.Y;
        float bottom = 1 - (row + 1) / _tiles.Y;
        for (int i = 0; i < _uvs.Length; i += 4)
        {
            _uvs[i] = new(left, bottom);
            _uvs[i + 1] = new(right, bottom);
            _uvs[i + 2] = new(right, top);
            _uvs[i + 3] = new(left, top);
        }

        _laser.Mesh!.MeasureBounds();
        _laser.Mesh.Upload();
        Material material = _laser.Materials[0];
        material.MainTiling = new Vector4(1, 1, -_timeScroll.X, -_timeScroll.Y);
        material.SetColor(TintColor, material.GetColor(TintColor).WithAlpha(_alphaCurve?.Evaluate(_timeElapse) ?? 1));
    }

    /// <summary>
    /// The corner order must match the texture corners set in Rebuild: begin and end on one edge,
    /// then end and begin on the other.
    /// </summary>
    void SetSide(int first, Vector3 begin, Vector3 end, Vector3 half)
    {
        _vertices[first] = begin - half;
        _vertices[first + 1] = end - half;
        _vertices[first + 2] = end + half;
        _vertices[first + 3] = begin + half;
    }

    protected override void Stop() { }
}
