namespace Kazro.Client.Ui;

/// <summary>
/// Freezes a blurred picture of the world on its texture widget, once, and switches the world's camera off: behind a screen
/// that covers it the world needn't be drawn. Behind the loading screen that waits: there the new world is drawn for the first
/// time, which would stall the frame in which the player comes back to it.
/// </summary>
public sealed class BlurEffect : Component
{
    const int _BLUR_SCREEN_SHOT_DEPTH = -5;

    /// <summary>The blur that the picture is taken through.</summary>
    sealed class BlurPP : Blur;

    /// <summary>The screen that it belongs to.</summary>
    public string PrefabName = "";
    /// <summary>The picture is as many times smaller than the screen; below 1 there is none.</summary>
    public int DownSample = 2;

    static readonly List<BlurEffect> _standing = [];

    Camera? _bindCamera;
    TextureWidget? _bindUITex;

    static Camera? MainCamera => SceneSingleton<GameMain>.Get()?.MainCamera.OrNull();

    protected override void OnCreated() => Freeze();
    protected override void Update() => Freeze();

    void Freeze()
    {
        if (_bindCamera is not null || UIMgr.IsAnyOpenOrAwaited(static screen => screen.CoversWorld)
            || (MainCamera ?? Camera.Main) is not { } camera || GetComponent<TextureWidget>() is not { } widget)
        {
            return;
        }
        _bindCamera = camera;
        _bindUITex = widget;
        if (DownSample < 1)
        {
            camera.Object.Active = false;
            return;
        }
        VecInt2 size = UIMgr.GetScreenSize(4);
        widget.Depth = _BLUR_SCREEN_SHOT_DEPTH;
        widget.Size = new Vector2(size.x, size.y);
        // The window may change while the picture stands.
        Object.Add(new Anchor { Stretch = Stretch.Cover, StaysSafe = false });
        RenderTexture picture = Singleton<GameSettingManager>.Get().CreateRenderTexture("UI_Blur", size.x / DownSample,
            size.y / DownSample, false, 1);
        // A screen over one that has frozen the world shows the same picture: drawing the world again would stall its opening.
        if (camera.Object.Active
            || !_standing.Exists(other => other._bindCamera == camera && other._bindUITex!.Texture == picture))
        {
            TakePicture(camera, picture);
        }
        camera.RestThisFrame();
        widget.Texture = picture;
        widget.Filled += _ => camera.Object.Active = false;
        _standing.Add(this);
        if (UIMgr.GetUI<UIBase>(PrefabName) is { IsPartOfStory: true }) widget.Alpha = 0;
    }

    /// <summary>What the player saw a frame ago will do, and spares the opening frame a whole world.</summary>
    static void TakePicture(Camera camera, RenderTexture picture)
    {
        if (camera.LastPicture is { } seen) GLMisc.AddImageEffect<BlurPP>(camera, blur => blur.Apply(seen, picture));
        else GLMisc.Snapshot(picture, () => GLMisc.AddImageEffect<BlurPP>(camera, null), null, camera);
        GLMisc.RemoveImageEffect<BlurPP>(camera);
    }

    protected override void OnDestroyed()
    {
        _standing.Remove(this);
        if (!UIMgr.IsOpenedUIsHasEnableBGBlur() && MainCamera is { } camera) camera.Object.Active = true;
    }
}
