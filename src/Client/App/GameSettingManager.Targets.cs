namespace Kazro.Client.App;

// The world is drawn into a texture of its own, smaller than the window on weak devices, which the application's camera
// puts on the screen before the interface's cameras draw.
public sealed partial class GameSettingManager
{
    /// <summary>What a tier switches.</summary>
    /// <param name="Height">Of the world's picture, as a part of the window's.</param>
    sealed record Tier(
        int Device, int Quality, float Height, bool Hdr = false, bool PostProcessing = false, bool SmoothsEdges = false,
        bool Distortion = false, bool Mirrors = false,
        bool HighFrameRate = true, bool Msaa = false);

    const int RTCHAINCOUNT = 1;
    /// <summary>Cameras between these depths draw the world.</summary>
    const float BLITCAMDEPTH = 21, FirstWorldDepth = -100;
    const int FullDetail = 300, WithoutDistortion = 50;

    static readonly Tier Eco = new(1, 0, 0.6f, HighFrameRate: false);
    /// <summary>
    /// In place of the low one where the processor does the drawing: there forms cost much, but pixels little, and so do coarse
    /// shadows of what stands still.
    /// </summary>
    static readonly Tier Drawn = new(1, 1, 0.8f);
    static readonly Tier[] Tiers =
    [
        new(1, 0, 0.7f),
        new(1, 1, 0.7f, PostProcessing: true),
        new(2, 1, 0.8f, Hdr: true, PostProcessing: true, SmoothsEdges: true, Mirrors: true),
        new(2, 2, 0.9f, Hdr: true, PostProcessing: true, SmoothsEdges: true, Distortion: true, Mirrors: true),
        new(3, 2, 1, Hdr: true, PostProcessing: true, SmoothsEdges: true, Distortion: true, Mirrors: true),
    ];

    /// <summary>Survives the restart of the game, like the object that names it.</summary>
    static Shader? _distortionShader;

    /// <summary>They are large: each goes with its last user.</summary>
    readonly Dictionary<string, WeakReference<RenderTexture>> _rtDict = [];
    readonly List<Camera> _bindCameras = [];
    readonly DrawList _blitCommandBuffer = new();
    RenderTexture[] _mainRTChain = [];
    int _activeMainRTIndex;
    Camera? _blitCamera;
    Material? _smoothCopy, _plainCopy;
    bool _copiesStill;
    Tier _tier = Tiers[0];
    bool _isSoftware;

    /// <summary>Size of the texture that the world is drawn into.</summary>
    public int WidthMainRT { get; private set; }
    public int HeightMainRT { get; private set; }

    public bool MirrorReflect => _tier.Mirrors;
    public bool SupportHighFrameRate => _tier.HighFrameRate;
    public bool HFR => SupportHighFrameRate && HighFrameRate;
    public bool HDR => SupportHDRFormat && _tier.Hdr;
    /// <summary>OpenGL 3.3 promises the packed format.</summary>
    public bool SupportHDRFormat => true;
    public bool SupportMSAA { get; private set; }

    int Samples => _tier.Msaa && SupportMSAA ? 2 : 1;

    /// <summary>Applies the chosen tier, or the suitable one when none was ever chosen.</summary>
    public void ApplyGraphicSetting()
    {
        if (CurrentGraphicLevel == GraphicProfile.Level.Unknown) CurrentGraphicLevel = RecommendGraphicLevel;
        _tier = ChooseTier();
        _height = _tier.Height;
        Quality.Tier = _tier.Device;
        Quality.Level = _tier.Quality;
        Quality.BloomSteps = EcoMode ? 1 : Math.Max(1, (int)CurrentGraphicLevel - 1);
        if (_distortionShader != null) _distortionShader!.DetailLimit = _tier.Distortion ? FullDetail : WithoutDistortion;
        MakePicture();
        ApplyHighFrameRate();
        ApplySettingToPreviewScene();
    }

    Tier ChooseTier()
    {
        if (EcoMode) return Eco;
        Tier tier = Tiers[(int)CurrentGraphicLevel - 1];
        if (!_isSoftware || CurrentGraphicLevel == GraphicProfile.Level.Level0) return tier;
        // The higher ones mustn't show less there than the low one.
        return CurrentGraphicLevel == GraphicProfile.Level.Level1 ? Drawn : tier with { Quality = Drawn.Quality };
    }

    void ApplyHighFrameRate() => GameLoop.FrameRate = HFR ? 60 : 30;

    void TestGraphicLevel()
    {
        string gpu = GameLoop.Platform.Device.GraphicsDevice;
        GraphicProfile? lists = Main?.Graphic;
        _isSoftware = SoftwareDevice.IsOne(gpu);
        if (_isSoftware) RecommendGraphicLevel = GraphicProfile.Level.Level1;
        else if (lists == null) RecommendGraphicLevel = GraphicProfile.Level.Unknown;
        else if (lists!.ultraHighEndGPUModes.Contains(gpu)) RecommendGraphicLevel = GraphicProfile.Level.Level4;
        else if (lists.highEndGPUModes.Contains(gpu)) RecommendGraphicLevel = GraphicProfile.Level.Level3;
        else if (lists.midEndGPUModes.Contains(gpu)) RecommendGraphicLevel = GraphicProfile.Level.Level2;
        else if (lists.lowEndGPUModes.Contains(gpu)) RecommendGraphicLevel = GraphicProfile.Level.Level1;
        else RecommendGraphicLevel = GraphicProfile.Level.Unknown;
        UnknownDevices = RecommendGraphicLevel == GraphicProfile.Level.Unknown;
        if (UnknownDevices) RecommendGraphicLevel = GraphicProfile.Level.Level2;
        SupportMSAA = !gpu.Contains("Mali");
    }

    static void FindDistortionShader()
    {
        if (_distortionShader != null || Assets.Load<SceneObject>("Prefab/ShaderRef/SimpleDistortion") is not { } template)
            return;
        SceneObject holder = Objects.Copy(template);
        holder.Name = "DistortionRef";
        Scenes.KeepThroughLoads(holder);
        _distortionShader = holder.GetComponent<SimpleDistortionRef>()?.distortionShader;
    }

    void SetMainRTSize(int height)
    {
        (int screenWidth, int screenHeight) = ((int)GameLoop.Platform.ScreenSize.X, (int)GameLoop.Platform.ScreenSize.Y);
        (WidthMainRT, HeightMainRT) = height < screenHeight
            ? (height * screenWidth / screenHeight, height)
            : (screenWidth, screenHeight);
    }

    void CreateMainRT()
    {
        TextureFormat format = GetRTFormat(HDR);
        if (GetActiveMainRT() is { } now
            && (now.Width, now.Height, now.Format, now.Samples) == (WidthMainRT, HeightMainRT, format, Samples))
        {
            return;
        }
        Camera[] bound = [.. _bindCameras];
        ReleaseMainRT();
        _mainRTChain = new RenderTexture[RTCHAINCOUNT];
        for (int i = 0; i < RTCHAINCOUNT; i++)
        {
            _mainRTChain[i] = new RenderTexture(Math.Max(1, WidthMainRT), Math.Max(1, HeightMainRT), format, true, Samples)
            {
                Name = $"MainRTChain{i}",
            };
        }
        _activeMainRTIndex = 0;
        // Before the next frame is laid out: without it, what hangs over heads would be placed by the screen's size.
        foreach (Camera camera in bound)
            if (camera != null) SetupCamera(camera);
        Signals.Find<Signal_Setting__MainRTChange>()?.Invoke(_mainRTChain[0]);
    }

    void ReleaseMainRT()
    {
        foreach (Camera camera in _bindCameras)
            if (camera != null) camera.Target = null;
        _bindCameras.Clear();
        foreach (RenderTexture texture in _mainRTChain) Objects.DestroyNow(texture);
        _mainRTChain = [];
        _blitCommandBuffer.Clear();
    }

    public RenderTexture? GetActiveMainRT() => _activeMainRTIndex < _mainRTChain.Length ? _mainRTChain[_activeMainRTIndex] : null;

    /// <summary>
    /// Lets a world's camera draw into the world's picture, with the settings of the tier. Does so once for each camera and
    /// picture.
    /// </summary>
    public void SetupCamera(Camera cam)
    {
        if (cam.Depth is <= FirstWorldDepth or >= BLITCAMDEPTH || _bindCameras.Contains(cam)) return;
        ApplySettingToCamera(cam);
        if (GetActiveMainRT() is { } picture)
        {
            cam.Target = picture;
            cam.MayRepeat = true;
        }
        _bindCameras.Add(cam);
    }

    void ApplySettingToCamera(Camera cam)
    {
        if (cam.GetComponent<PostProcessing>() is not { } finish) return;
        finish.IsOn = _tier.PostProcessing;
        if (finish.IsOn && finish.Profile != null) finish.Profile!.SmoothsEdges = _tier.SmoothsEdges;
    }

    void InitBlitCamera()
    {
        _blitCamera = Main?.GetComponent<Camera>();
        _blitCommandBuffer.Clear();
        if (GetActiveMainRT() is { } picture) _blitCommandBuffer.Copy(picture, null, CopyMaterial());
    }

    /// <summary>
    /// Where nothing has smoothed the edges yet, this last copy does. Not behind a screen that covers the world: there it would
    /// take a third of each frame. Software drivers would also take the nearest pixel in a copy without a material.
    /// </summary>
    Material? CopyMaterial()
    {
        if (_tier.SmoothsEdges) return null;
        return _copiesStill ? _plainCopy ??= new Material("Screen/Copy") : _smoothCopy ??= SmoothCopy();
    }

    static Material SmoothCopy()
    {
        var copy = new Material("Screen/Finish");
        copy.SetKeyword("SMOOTH", true);
        return copy;
    }

    /// <summary>At the end of each frame: while a camera draws the world, its picture goes to the screen.</summary>
    public void SwapMainRT()
    {
        for (int i = _bindCameras.Count - 1; i >= 0; i--)
            if (_bindCameras[i] == null) _bindCameras.RemoveAt(i);
        if (_blitCamera == null) return;
        if (_bindCameras.Count == 0) _blitCamera!.Inserted.Clear();
        else if (_blitCamera!.Inserted.Count == 0) _blitCamera.Inserted.Add((DrawPoint.AfterEverything, _blitCommandBuffer));
        bool isStill = !_bindCameras.Exists(static camera => camera.IsRunning);
        if (isStill != _copiesStill)
        {
            _copiesStill = isStill;
            InitBlitCamera();
        }
        KeepPace();
    }

    public TextureFormat GetRTFormat(bool hdr) => hdr ? TextureFormat.Rgb11F : TextureFormat.Rgba8;

    /// <summary>
    /// The texture of that name, made anew when it has another size; 0 stands for the size of the world's picture.
    /// </summary>
    public RenderTexture CreateRenderTexture(string rtName, int width, int height, bool hdr, int aa)
    {
        if (width == 0) width = WidthMainRT;
        if (height == 0) height = HeightMainRT;
        TextureFormat format = GetRTFormat(hdr);
        if (NamedTexture(rtName) is { } known && (known.Width, known.Height, known.Format) == (width, height, format))
            return known;
        RenderTexture made = new(width, height, format, true, aa) { Name = rtName };
        _rtDict[rtName] = new WeakReference<RenderTexture>(made);
        return made;
    }

    RenderTexture? NamedTexture(string rtName) =>
        _rtDict.TryGetValue(rtName, out WeakReference<RenderTexture>? kept) && kept.TryGetTarget(out RenderTexture? known)
            ? known.OrNull()
            : null;

    public void DestroyRenderTexture(string rtName)
    {
        if (NamedTexture(rtName) is { } texture) Objects.DestroyNow(texture);
        _rtDict.Remove(rtName);
    }
}
