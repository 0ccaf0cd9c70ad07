namespace Kazro.Client.Ui;

/// <summary>Stretches a picture over the whole screen.</summary>
public sealed class ImageFullScreen : Component
{
    /// <summary>It keeps its shape and overflows one way.</summary>
    public bool KeepRatio;
    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 Padding;

    protected override void OnCreated()
    {
        if (!SceneSingleton<UIMgr>.Valid() || GetComponent<TextureWidget>() is not { } picture) return;
        VecInt2 screen = UIMgr.GetScreenSize(4);
        int width = screen.x, height = screen.y;
        if (KeepRatio && width > 0 && picture.Texture is { Width: > 0, Height: > 0 } texture)
        {
            if (texture.Height < texture.Width * height / width) width = height * texture.Width / texture.Height;
            else height = width * texture.Height / texture.Width;
        }
        picture.Size = new Vector2(width - (int)(Padding.X + Padding.Z), height - (int)(Padding.Y + Padding.W));
        Transform.LocalPosition += new Vector3((Padding.X - Padding.Z) / 2, (Padding.W - Padding.Y) / 2, 0);
    }
}
