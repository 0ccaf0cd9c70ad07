namespace Kazro.Client.Presentation;

/// <summary>
/// Draws the living models' shadows into a texture, which the projector on the same object throws onto the scene.
/// </summary>
public sealed class ShadowCamera : Component
{
    public const float DEPTH = -100;
    const float Distance = 10;
    const float CastHeight = 0.5f;
    const int DefaultSize = 256;

    static readonly ShaderParameter ShadowTex = "_ShadowTex", Intensive = "_Intensive";

    [Optional] public RenderTexture? shadowTexture;
    [Optional] public Shader? castShader;

    readonly DrawList _cb = new();
    /// <summary>For fading models: taken anew in each frame, so that they never pile up.</summary>
    readonly List<Material> _fadingMats = [];
    int _fadingUsed;
    Projector _projector = null!;
    Camera _camera = null!;
    Frustum _frustum;
    float _height;
    Material _castMat = null!;

    protected override void OnCreated()
    {
        _projector = GetComponent<Projector>() ?? Object.AddComponent<Projector>();
        if (shadowTexture == null) shadowTexture = new RenderTexture(DefaultSize, DefaultSize, depth: false) { Name = "Shadow" };
        if (_projector.Material == null) _projector.Material = new Material("World/Projected");
        _projector.Material!.SetTexture(ShadowTex, shadowTexture);
        if (castShader == null) castShader = Shader.Get("World/Cast");
        _castMat = new Material(castShader!);

        _camera = GetComponent<Camera>() ?? Object.AddComponent<Camera>();
        _camera.IsOn = true;
        _camera.Clear = ClearMode.Color;
        _camera.ClearColor = Color.Black;
        _camera.IsOrthographic = true;
        _camera.OrthographicSize = _projector.OrthographicSize;
        _camera.Depth = DEPTH;
        _camera.Near = _projector.Near;
        _camera.Far = _projector.Far;
        _camera.Target = shadowTexture;
        _camera.LayerMask = 0;
        _camera.Inserted.Clear();
        _camera.Inserted.Add((DrawPoint.BeforeImageEffects, _cb));
        _camera.BeforeOwnRender += BeginShadow;
        if (GetComponent<Blur>() == null) Object.AddComponent<Blur>().Steps = 1;
    }

    protected override void OnDestroyed() => _camera.BeforeOwnRender -= BeginShadow;

    void BeginShadow(Camera camera)
    {
        if (!IsRunning) return;
        _cb.Clear();
        _fadingUsed = 0;
        _frustum = Frustum.Of(_camera.View * _camera.Projection);
        Object.SendMessage("OnBeforeRender", this);
    }

    /// <summary>Stands over a place; what is well below it throws no shadow.</summary>
    public void FollowPosition(Vector3 pos)
    {
        Transform.Position = pos - Transform.Forward * Distance;
        _height = pos.Y - CastHeight;
    }

    /// <summary>Lets a living model's renderer throw its shadow; for whoever answers "OnBeforeRender".</summary>
    public void DrawRendererToCB(Renderer r)
    {
        if (r.Materials.Count == 0 || !_frustum.Meets(r.WorldBounds) || r.Transform.Position.Y < _height) return;
        float alpha = r.Materials[0].Color.A;
        _cb.Draw(r, alpha >= 1 ? _castMat : FadingMat(alpha));
    }

    Material FadingMat(float alpha)
    {
        if (_fadingUsed == _fadingMats.Count) _fadingMats.Add(new Material(castShader!));
        Material material = _fadingMats[_fadingUsed++];
        material.SetFloat(Intensive, alpha);
        return material;
    }
}
