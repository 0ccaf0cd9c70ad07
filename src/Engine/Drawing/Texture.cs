namespace Kazro.Engine;

public enum TextureFormat { Rgba8, Alpha8, Rgb11F, Rgba16F, Depth24 }
public enum TextureFilter { Point, Linear, Mipmapped }
public enum TextureWrap { Clamp, Repeat }

/// <summary>A picture that materials sample. Pixels stay readable until <see cref="DropPixels"/>.</summary>
public class Texture : Asset
{
    public Texture(int width, int height, TextureFormat format = TextureFormat.Rgba8, byte[]? pixels = null)
    {
        if (width <= 0 || height <= 0) throw new ArgumentException($"a texture can't be {width} x {height}");
        Width = width;
        Height = height;
        Format = format;
        Pixels = pixels;
    }

    public int Width { get; protected set; }
    public int Height { get; protected set; }
    public TextureFormat Format { get; }
    public TextureFilter Filter { get; set; } = TextureFilter.Linear;
    public TextureWrap Wrap { get; set; } = TextureWrap.Clamp;

    /// <summary>Rows from the bottom up. After a change call <see cref="Upload"/>.</summary>
    public byte[]? Pixels { get; private set; }
    internal int Version { get; private set; } = 1;
    /// <summary>The rows that changed since they were last taken to the graphics device.</summary>
    internal (int From, int To) Changed { get; set; } = (0, int.MaxValue);

    public void Upload() { Version++; Changed = (0, int.MaxValue); }

    /// <summary>Takes only some rows to the graphics device: for atlases that grow while the game runs.</summary>
    public void UploadRows(int from, int to)
    {
        Version++;
        Changed = (Math.Min(from, Changed.From), Changed.To == int.MaxValue ? to : Math.Max(to, Changed.To));
    }

    /// <summary>Frees the readable copy once it is on the graphics device.</summary>
    public void DropPixels() => DropsPixels = true;
    internal bool DropsPixels { get; private set; }
    internal void ForgetPixels() => Pixels = null;

    /// <summary>What the graphics device holds of it; freed on the main thread.</summary>
    internal IDisposable? Device;

    protected private override void OnKilled()
    {
        Device?.Dispose();
        Device = null;
        Pixels = null;
    }
}

/// <summary>A texture that cameras draw into. It keeps its contents between frames.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTexture(int width, int height, TextureFormat format = TextureFormat.Rgba8, bool depth = true, int samples = 1) : base(width, height, format)
    {
        HasDepth = depth;
        Samples = samples;
    }

    public bool HasDepth { get; }
    public int Samples { get; }
}
