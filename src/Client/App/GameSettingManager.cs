namespace Kazro.Client.App;

/// <summary>The player's settings and what they change.</summary>
public sealed class GameSettingManager : IDisposable
{
    readonly Dictionary<string, RenderTexture> _rtDict = [];

    /// <summary>Of the texture that the world is drawn into, in pixels.</summary>
    public int HeightMainRT => (int)GameLoop.Platform.ScreenSize.Y;

    public void Init() { }
    public void Term() { }

    /// <summary>Shows the main render target that was drawn last.</summary>
    public void SwapMainRT() { }

    /// <summary>The texture of that name, made anew when it has another size; 0 stands for the size of the world's picture.</summary>
    public RenderTexture CreateRenderTexture(string rtName, int width, int height, bool hdr, int aa)
    {
        if (width == 0) width = (int)GameLoop.Platform.ScreenSize.X;
        if (height == 0) height = HeightMainRT;
        TextureFormat format = hdr ? TextureFormat.Rgb11F : TextureFormat.Rgba8;
        if (_rtDict.TryGetValue(rtName, out RenderTexture? texture) && texture != null && (texture.Width, texture.Height, texture.Format) == (width, height, format)) return texture;
        return _rtDict[rtName] = new RenderTexture(width, height, format, true, aa) { Name = rtName };
    }

    public void Dispose() { }
}
