using System.Numerics;
using SkiaSharp;

namespace Kazro.Engine;

/// <summary>A texture that cameras draw into. It keeps its contents between frames.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTexture(int width, int height, TextureFormat format = TextureFormat.Rgba8, bool depth = true, int samples = 1)
        : base(width, height, format)
    {
        HasDepth = depth;
        Samples = samples;
    }

    /// <summary>Where cameras without a target draw; copied to the window when the frame is done.</summary>
    public static RenderTexture Screen => Painter.Screen;

    public bool HasDepth { get; }
    public int Samples { get; }

    internal GpuTarget? Target;
    /// <summary>When, by which camera and from where.</summary>
    internal (int Frame, int Camera, Matrix4x4 View) LastDrawn = (-1, 0, default);

    /// <summary>Draws a texture over the whole of this one: as it is, or through a material that gets it as "_MainTex".</summary>
    public void Fill(Texture from, Material? material = null)
    {
        if (Gpu.Ready()) Painter.Copy(from, this, material);
    }

    /// <summary>
    /// What it holds now, 4 bytes a pixel, rows from the bottom up; none without a picture. Waits for the graphics device.
    /// </summary>
    public byte[]? ReadPixels() => Gpu.Ready() ? Painter.Read(this) : null;

    /// <summary>What it holds now as a PNG file's bytes.</summary>
    public byte[]? ToPng()
    {
        if (ReadPixels() is not { } rows) return null;
        Flip(rows, Width * 4);
        using var picture = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        System.Runtime.InteropServices.Marshal.Copy(rows, 0, picture.GetPixels(), rows.Length);
        using SKData png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    protected private override void OnKilled()
    {
        Target?.Dispose();
        Target = null;
        base.OnKilled();
    }
}
