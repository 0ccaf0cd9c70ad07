using System.Buffers;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>A texture on the graphics device.</summary>
sealed unsafe class GpuTexture : GpuObject
{
    /// <summary>Pixels. The interface can do without a picture for a frame sooner than the world.</summary>
    const int LeastLarge = 1 << 20, LeastLargeFlat = 1 << 18;
    static int _tookLargeIn = -1;

    /// <summary>Those on the device that have changed since: characters come in, clips go on.</summary>
    public static readonly List<Texture> Stale = [];

    public uint Name { get; private set; } = Gpu.Gl.GenTexture();
    uint _other;
    int _version;
    TextureFilter _filter = (TextureFilter)(-1);
    TextureWrap _wrap = (TextureWrap)(-1);
    bool _hasLevels;

    /// <summary>Binds what a material shows: the picture brought up to date, white for none.</summary>
    public static void Bind(int unit, Texture? texture, Texture fallback)
    {
        if (texture == null) texture = fallback;
        // Better a few frames without it than one that waits.
        else if (CameraQueue.DrawsAgain && (texture!.IsBeingUnpacked || CanWait(texture!)))
        {
            texture = DrawWays.StandInFor(texture!);
            Texture.MissedIn = Clock.Frame;
        }
        if (texture is RenderTexture target) GpuTarget.Of(target).Resolve();
        GpuTexture device = Of(texture!);
        Gpu.BindTexture(unit, device.Name);
        if (device._filter != texture!.Filter || device._wrap != texture.Wrap) device.SetSampling(texture);
    }

    /// <summary>
    /// Before anything of a frame is drawn: later, a driver on the processor would first finish all that is under way.
    /// </summary>
    public static void RenewStale()
    {
        for (int i = 0; i < Stale.Count; i++)
            if (Stale[i] != null && Stale[i].Device is not null) Of(Stale[i]);
        Stale.Clear();
    }

    /// <summary>A software driver takes a third of a frame for a large picture: each frame takes over one.</summary>
    static bool CanWait(Texture texture) =>
        Gpu.IsSoftware && texture.Device is null && IsLarge(texture) && _tookLargeIn == Clock.Frame;

    static bool IsLarge(Texture texture) => texture is not RenderTexture
        && texture.Width * texture.Height >= (Camera.Current is { IsOrthographic: true } ? LeastLargeFlat : LeastLarge);

    public static GpuTexture Of(Texture texture)
    {
        if (texture.Device is null || texture.Device.Context != Gpu.Context)
        {
            if (texture.Device is not null) texture.Upload();  // another device has nothing of it yet
            texture.Device = new GpuTexture();
        }
        if (texture.Device._version == texture.Version) return texture.Device;
        if (texture.Device._version == 0 && IsLarge(texture)) _tookLargeIn = Clock.Frame;
        double began = FrameTimes.BeginPart();
        texture.Device.Upload(texture);
        FrameTimes.EndPart(began, "picture", texture);
        return texture.Device;
    }

    void Upload(Texture texture)
    {
        GL gl = Gpu.Gl;
        (int from, int to) = texture.Changed;
        bool isWhole = from <= 0 && to >= texture.Height;
        if (Gpu.IsSoftware && isWhole && _version > 0 && texture is not RenderTexture) TakeOtherPlace();
        Gpu.EditTexture(Name);
        (InternalFormat inner, PixelFormat format, PixelType type, int size) = Layout(FormatOf(texture));
        // The bytes' order in windows, for which software drivers have their fastest ways. They choose it when the inner format
        // leaves it open.
        if (texture is RenderTexture && inner == InternalFormat.Rgba8)
        {
            inner = InternalFormat.Rgba;
            format = PixelFormat.Bgra;
        }
        // First, so that the driver makes room for all levels at once.
        if (_version == 0) SetSampling(texture);
        using MemoryHandle held = texture.HoldPixels();
        byte* pixels = (byte*)held.Pointer;
        bool isNew = _version == 0 || pixels is null;
        if (isNew)
        {
            gl.TexImage2D(TextureTarget.Texture2D, 0, inner, (uint)texture.Width, (uint)texture.Height, 0, format,
                type, isWhole ? pixels : null);
            if (texture.Format == TextureFormat.Alpha8) SetAlphaOnly(gl);
        }
        if (pixels is not null && !(isNew && isWhole))
        {
            from = Math.Clamp(from, 0, texture.Height);
            to = Math.Clamp(to, from, texture.Height);
            if (to > from)
            {
                gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, from, (uint)texture.Width, (uint)(to - from), format, type,
                    pixels + (long)from * texture.Width * size);
            }
        }
        _hasLevels = false;
        if (texture.Filter == TextureFilter.Mipmapped) MakeLevels(texture);
        _version = texture.Version;
        texture.Uploaded();
        Bytes = BytesOf(texture) * (_other == 0 ? 1 : 2);
    }

    /// <summary>
    /// For a picture that changes again and again. A driver on the processor may still draw the last frame: whoever wrote over
    /// what that shows would wait for it.
    /// </summary>
    void TakeOtherPlace()
    {
        (Name, _other) = (_other == 0 ? Gpu.Gl.GenTexture() : _other, Name);
        _version = 0;
    }

    /// <summary>Mipmaps take another third.</summary>
    long BytesOf(Texture texture) =>
        (long)texture.Width * texture.Height * Layout(FormatOf(texture)).Size * (_filter == TextureFilter.Mipmapped ? 4 : 3) / 3;

    /// <summary>
    /// The smaller forms of the bound picture. A driver on the processor draws them, which takes it thirty times as long as
    /// halving.
    /// </summary>
    void MakeLevels(Texture texture)
    {
        _hasLevels = true;
        using MemoryHandle held = texture.HoldPixels();
        if (!Gpu.IsSoftware || held.Pointer is null || texture.Format != TextureFormat.Rgba8)
        {
            Gpu.Gl.GenerateMipmap(TextureTarget.Texture2D);
            return;
        }
        int width = texture.Width, height = texture.Height;
        uint* level = (uint*)NativeMemory.Alloc((nuint)(Math.Max(1, width / 2) * Math.Max(1, height / 2)), sizeof(uint));
        uint* from = (uint*)held.Pointer;
        for (int number = 1; width > 1 || height > 1; number++)
        {
            Halve(from, width, height, level);
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            Gpu.Gl.TexImage2D(TextureTarget.Texture2D, number, InternalFormat.Rgba8, (uint)width, (uint)height, 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, level);
            from = level;
        }
        NativeMemory.Free(level);
    }

    /// <summary>Each pixel is the mean of four. <paramref name="to"/> may be <paramref name="from"/> itself.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Halve(uint* from, int width, int height, uint* to)
    {
        const uint half = 0x00FF00FF, round = 0x00020002;
        int right = width > 1 ? 1 : 0, above = height > 1 ? width : 0;
        for (int y = 0; y < Math.Max(1, height / 2); y++)
        {
            uint* row = from + 2L * y * width;
            for (int x = 0; x < Math.Max(1, width / 2); x++, row += 2)
            {
                // Two channels at a time, with room for their sums between them.
                uint a = row[0], b = row[right], c = row[above], d = row[above + right];
                uint even = (a & half) + (b & half) + (c & half) + (d & half) + round;
                uint odd = (a >> 8 & half) + (b >> 8 & half) + (c >> 8 & half) + (d >> 8 & half) + round;
                *to++ = even >> 2 & half | (odd >> 2 & half) << 8;
            }
        }
    }

    /// <summary>One channel that reads as white with alpha: glyphs go through the same shaders as pictures.</summary>
    static void SetAlphaOnly(GL gl)
    {
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureSwizzleR, (int)GLEnum.One);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureSwizzleG, (int)GLEnum.One);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureSwizzleB, (int)GLEnum.One);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureSwizzleA, (int)GLEnum.Red);
    }

    void SetSampling(Texture texture)
    {
        GL gl = Gpu.Gl;
        Gpu.EditTexture(Name);
        if (texture.Filter == TextureFilter.Mipmapped && _version > 0 && !_hasLevels) MakeLevels(texture);
        _filter = texture.Filter;
        _wrap = texture.Wrap;
        Bytes = BytesOf(texture) * (_other == 0 ? 1 : 2);
        GLEnum small = _filter switch
        {
            TextureFilter.Point => GLEnum.Nearest,
            TextureFilter.Linear => GLEnum.Linear,
            _ => GLEnum.LinearMipmapLinear,
        };
        GLEnum wrap = _wrap == TextureWrap.Clamp ? GLEnum.ClampToEdge : GLEnum.Repeat;
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)small);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter,
            (int)(_filter == TextureFilter.Point ? GLEnum.Nearest : GLEnum.Linear));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)wrap);
        if (texture.Format != TextureFormat.Depth24) return;
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareFunc, (int)GLEnum.Lequal);
    }

    /// <summary>As asked for, but packing floats would cost a processor that draws a fifth of the frame.</summary>
    public static TextureFormat FormatOf(Texture texture) =>
        Gpu.IsSoftware && texture is RenderTexture { Format: TextureFormat.Rgb11F } ? TextureFormat.Rgba8 : texture.Format;

    public static (InternalFormat Inner, PixelFormat Format, PixelType Type, int Size) Layout(TextureFormat format) =>
        format switch
        {
            TextureFormat.Alpha8 => (InternalFormat.R8, PixelFormat.Red, PixelType.UnsignedByte, 1),
            TextureFormat.Rgb11F => (InternalFormat.R11fG11fB10f, PixelFormat.Rgb, PixelType.Float, 12),
            TextureFormat.Rgba16F => (InternalFormat.Rgba16f, PixelFormat.Rgba, PixelType.HalfFloat, 8),
            TextureFormat.Depth24 => (InternalFormat.DepthComponent24, PixelFormat.DepthComponent, PixelType.UnsignedInt, 4),
            _ => (InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte, 4),
        };

    protected override void Free(GL gl)
    {
        Delete(gl, Name);
        if (_other != 0) Delete(gl, _other);
    }

    static void Delete(GL gl, uint name)
    {
        Gpu.ForgetTexture(name);
        gl.DeleteTexture(name);
    }
}
