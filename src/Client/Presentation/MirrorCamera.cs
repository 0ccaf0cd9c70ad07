namespace Kazro.Client.Presentation;

/// <summary>Draws what a flat mirror shows, once in each frame in which some camera looks at the mirror.</summary>
public sealed class MirrorCamera : Component
{
    public int textureSize = 512;
    public float clipPlaneOffset = 0.07f;
    public float farClipPlane = 1000;
    public int reflectLayers = -1;
    public bool normalForward = true;
    public float aspectRatio;
    public SceneObject[] mirrorObjects = [];
    [Optional] public Shader? replaced;
    [Optional] public Camera? mainCamera;

    readonly DrawList _cb = new();
    Renderer?[] mirrorRenderers = [];
    Material?[] mirrorMaterials = [];
    Camera _camera = null!;
    Frustum _mirrorCamfrustum;
    RenderTexture? _reflectionTexture;
    int _oldReflectionTextureSize;
    Matrix4x4 _reflectionMatrix;
    int _renderFrame = -1;

    public Camera? MainCamera => mainCamera != null ? mainCamera : Camera.Current != null ? Camera.Current : Camera.Main;
    public RenderTexture? ReflectionTexture => _reflectionTexture;

    protected override void OnCreated()
    {
        _camera = GetComponent<Camera>() ?? Object.AddComponent<Camera>();
        // It draws only when asked.
        _camera.IsOn = false;
        _camera.Replacement = replaced;
        _camera.Inserted.Add((DrawPoint.AfterTransparent, _cb));
        mirrorRenderers = new Renderer?[mirrorObjects.Length];
        mirrorMaterials = new Material?[mirrorObjects.Length];
        for (int i = 0; i < mirrorObjects.Length; i++)
        {
            if (mirrorObjects[i] == null) { Debug.LogError("Mirror Camera Object Missing"); continue; }
            mirrorRenderers[i] = mirrorObjects[i].GetComponent<Renderer>();
            mirrorMaterials[i] = mirrorRenderers[i]?.OwnMaterials().FirstOrDefault();
            MirrorReflection reflection = mirrorObjects[i].GetComponent<MirrorReflection>()
                ?? mirrorObjects[i].AddComponent<MirrorReflection>();
            reflection.mirrorCamera = this;
        }
    }

    protected override void OnEnabled() => ShowOnMirrors(_reflectionTexture);
    protected override void OnDisabled() => ShowOnMirrors(null);

    protected override void OnDestroyed()
    {
        if (_reflectionTexture == null) return;
        _camera.Target = null;
        Objects.DestroyNow(_reflectionTexture);
    }

    void ShowOnMirrors(RenderTexture? texture)
    {
        foreach (Material? material in mirrorMaterials)
            if (material != null) material!.MainTexture = texture;
    }

    /// <summary>Draws a living model's renderer into the mirror; for whoever answers "OnBeforeRender".</summary>
    public void DrawRendererToCB(Renderer r)
    {
        if (_mirrorCamfrustum.Meets(r.WorldBounds)) _cb.Draw(r);
    }

    public void RenderMirror()
    {
        if (!IsRunning || _renderFrame == Clock.Frame || MainCamera is not { } viewer) return;
        _renderFrame = Clock.Frame;
        RefreshTexture();
        _camera.Clear = viewer.Clear;
        _camera.ClearColor = viewer.ClearColor;
        _camera.Sky = viewer.Sky;
        _camera.IsOrthographic = viewer.IsOrthographic;
        _camera.OrthographicSize = viewer.OrthographicSize;
        _camera.Aspect = aspectRatio > 0 ? aspectRatio : viewer.CurrentAspect;

        Vector3 p = Transform.Position, n = normalForward ? Transform.Forward : Transform.Up;
        _reflectionMatrix = Reflection(n, -Vector3.Dot(n, p) - clipPlaneOffset);
        Vector3 place = Transform.Position;
        float far = _camera.Far;
        Matrix4x4 view = _reflectionMatrix * viewer.View;
        Vector3 seenNormal = Vector3.Normalize(Vector3.TransformNormal(n, view));
        Vector3 seenPlace = Vector3.Transform(p + n * clipPlaneOffset, view);
        _camera.ViewOverride = view;
        _camera.ProjectionOverride = Camera.CutBehind(viewer.Projection,
            new Vector4(seenNormal, -Vector3.Dot(seenPlace, seenNormal)));
        _camera.FlipsFaces = true;
        Transform.Position = Vector3.Transform(place, _reflectionMatrix);
        _camera.Far = farClipPlane;
        _camera.LayerMask = reflectLayers & ~(1 << Layers.Water);  // without the mirrors themselves

        _cb.Clear();
        _mirrorCamfrustum = Frustum.Of(_camera.View * _camera.Projection);
        Object.SendMessage("OnBeforeRender", this);
        _camera.Render();
        Object.SendMessage("OnAfterRender");

        Transform.Position = place;
        _camera.Far = far;
        _camera.FlipsFaces = false;
    }

    void RefreshTexture()
    {
        if (_reflectionTexture == null || _oldReflectionTextureSize != textureSize)
        {
            Objects.DestroyNow(_reflectionTexture);
            _reflectionTexture = new RenderTexture(textureSize, textureSize) { Name = "MirrorTexture_" + InstanceId };
            _oldReflectionTextureSize = textureSize;
            ShowOnMirrors(_reflectionTexture);
        }
        _camera.Target = _reflectionTexture;
    }

    /// <summary>Through the plane of all points x with normal · x + d = 0.</summary>
    static Matrix4x4 Reflection(Vector3 normal, float d)
    {
        float a = normal.X;
        float b = normal.Y;
        float c = normal.Z;
        return new Matrix4x4(
            1 - 2 * a * a, -2 * a * b, -2 * a * c, 0,
            -2 * a * b, 1 - 2 * b * b, -2 * b * c, 0,
            -2 * a * c, -2 * b * c, 1 - 2 * c * c, 0,
            -2 * a * d, -2 * b * d, -2 * c * d, 1);
    }
}
