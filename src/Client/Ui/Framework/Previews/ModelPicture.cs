namespace Kazro.Client.Ui;

/// <summary>Shows on its texture widget what the camera of a preview sees, as sharp as the window is.</summary>
public sealed class ModelPicture : Component
{
    const float InterfaceHeight = 1080;
    const int Samples = 4;

    public Camera camera;
    /// <summary>What reaches beyond the picture fades out.</summary>
    public bool hasSoftSides;

    RenderTexture? _picture;
    /// <summary>Gets the picture in the frame after this one's.</summary>
    TextureWidget? _waiting;
    int _madeIn;

    protected override void OnCreated()
    {
        if (GetComponent<TextureWidget>() is not { } widget) return;
        GetComponent<Anchor>()?.Place();  // one that grows with the window has its size from there
        Vector2 pixels = widget.Size * (GameLoop.Platform.ScreenSize.Y / InterfaceHeight);
        _picture = new RenderTexture(Math.Max(1, (int)pixels.X), Math.Max(1, (int)pixels.Y), samples: Samples)
        {
            Name = Object.Name,
        };
        camera.Target = _picture;
        camera.KeepsDetail = true;
        widget.Shader = Shader.Get(hasSoftSides ? "Sprite/Figure" : "Sprite/Rendered");
        if (!SoftwareDevice.IsOne(GameLoop.Platform.Device.GraphicsDevice))
        {
            widget.Texture = _picture;
            return;
        }
        // A frame that builds a screen is long already, and to draw a figure takes a processor half of another.
        camera.RestThisFrame();
        _waiting = widget;
        _madeIn = Clock.Frame;
    }

    protected override void Update()
    {
        if (_waiting is null || Clock.Frame == _madeIn) return;
        _waiting.Texture = _picture;
        _waiting = null;
    }

    protected override void OnDestroyed() => Objects.DestroyNow(_picture);
}
