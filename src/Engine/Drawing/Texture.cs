using System.Buffers;
using SkiaSharp;

namespace Kazro.Engine;

public enum TextureFormat { Rgba8, Alpha8, Rgb11F, Rgba16F, Depth24 }
public enum TextureFilter { Point, Linear, Mipmapped }
public enum TextureWrap { Clamp, Repeat }

/// <summary>A picture that materials sample. Pixels stay readable until <see cref="DropPixels"/>.</summary>
public class Texture : Asset
{
    const int LargestSide = 16384;
    static readonly Dictionary<string, Texture> Plains = [];

    public Texture(int width, int height, TextureFormat format = TextureFormat.Rgba8, byte[]? pixels = null)
    {
        if (width <= 0 || height <= 0 || width > LargestSide || height > LargestSide)
            throw new ArgumentException($"a texture can't be {width} x {height}");
        int size = width * height * GpuTexture.Layout(format).Size;
        if (pixels is not null && pixels.Length < size)
            throw new ArgumentException($"a texture of {width} x {height} takes {size} bytes, not {pixels.Length}");
        Width = width;
        Height = height;
        Format = format;
        Pixels = pixels;
    }

    public int Width { get; private set; }
    public int Height { get; private set; }
    public TextureFormat Format { get; }
    public TextureFilter Filter { get; set; } = TextureFilter.Linear;
    public TextureWrap Wrap { get; set; } = TextureWrap.Clamp;

    /// <summary>Rows from the bottom up. After a change call <see cref="Upload"/>.</summary>
    public byte[]? Pixels
    {
        get => field ??= _decoded?.Result.ToArray();
        private set;
    }

    /// <summary>
    /// The rows of a file, maybe still on their way from another thread: whoever needs them first waits for the rest. Most are
    /// only passed on to the graphics device, so they stay out of the collector's way.
    /// </summary>
    Task<SKData>? _decoded;

    /// <summary>The last frame that went without a picture rather than wait for it.</summary>
    public static int MissedIn { get; internal set; } = -1;

    internal bool IsBeingUnpacked => _decoded is { IsCompleted: false };

    /// <summary>The pixels for the graphics device; nothing where there are none.</summary>
    internal MemoryHandle HoldPixels() => _decoded is null ? Pixels.AsMemory().Pin() : DecodedPlace();
    unsafe MemoryHandle DecodedPlace() => new((void*)_decoded!.Result.Data);

    internal int Version { get; private set; } = 1;
    /// <summary>The rows that changed since they were last taken to the graphics device.</summary>
    internal (int From, int To) Changed { get; private set; } = (0, int.MaxValue);

    public void Upload() => UploadRows(0, int.MaxValue);

    /// <summary>Takes only some rows to the graphics device: for atlases that grow while the game runs.</summary>
    public void UploadRows(int from, int to)
    {
        Version++;
        if (Device is not null && Changed.To == 0) GpuTexture.Stale.Add(this);
        Changed = (Math.Min(from, Changed.From), Math.Max(to, Changed.To));
    }

    /// <summary>A new atlas is empty: only the rows that get filled need to go to the graphics device.</summary>
    internal void BeginEmpty() => Changed = (int.MaxValue, 0);

    /// <summary>Frees the readable copy once it is on the graphics device.</summary>
    public void DropPixels() => _dropsPixels = true;
    bool _dropsPixels;

    void ForgetPixels()
    {
        Pixels = null;
        if (_decoded is { IsCompletedSuccessfully: true } rows) rows.Result.Dispose();
        _decoded = null;
    }

    internal void Uploaded()
    {
        Changed = (int.MaxValue, 0);
        if (_dropsPixels) ForgetPixels();
    }

    /// <summary>Shows another form of its picture from now on: a finer one.</summary>
    internal void TakeOver(Texture other)
    {
        Width = other.Width;
        Height = other.Height;
        _decoded = other._decoded;
        Device?.Dispose();
        Device = null;
        Upload();
    }

    /// <summary>What the graphics device holds of it.</summary>
    internal GpuTexture? Device;

    /// <summary>
    /// Reads a PNG, JPEG or WebP file's bytes. One that can't be read gives none and a line in the log that names it.
    /// </summary>
    /// <param name="brokenLater">With this it is unpacked while the game goes on, and another thread calls it if that
    /// fails.</param>
    public static Texture? Decode(string name, ReadOnlySpan<byte> file, Action? brokenLater = null)
    {
        try
        {
            Texture texture = brokenLater is null ? Decode(file) : Begin(file, brokenLater);
            texture.Name = name;
            return texture;
        }
        catch (InvalidDataException e)
        {
            Log.Warning($"picture {name}: {e.Message}");
            return null;
        }
    }

    /// <summary>A picture of a bundle. Nobody reads its pixels.</summary>
    internal static Texture Read(byte[] data, TextureWrap wrap)
    {
        Texture texture = Begin(data);
        texture.Wrap = wrap;
        texture.Filter = TextureFilter.Mipmapped;
        texture.DropPixels();
        return texture;
    }

    internal static Texture Decode(ReadOnlySpan<byte> file)
    {
        using SKCodec codec = Open(file);
        return new Texture(codec.Info.Width, codec.Info.Height) { _decoded = Task.FromResult(Unpack(codec, RoomFor(codec))) };
    }

    /// <summary>Known by its size at once, and unpacked while the game goes on. One that turns out broken is clear.</summary>
    internal static Texture Begin(ReadOnlySpan<byte> file, Action? broken = null)
    {
        SKCodec codec = Open(file);
        var texture = new Texture(codec.Info.Width, codec.Info.Height);
        SKData rows = RoomFor(codec);
        texture._decoded = Task.Run(() =>
        {
            using (codec)
            {
                try { return Unpack(codec, rows); }
                catch (InvalidDataException e)
                {
                    Log.Warning($"{texture}: {e.Message}");
                    broken?.Invoke();
                    rows.Span.Clear();
                    return rows;
                }
            }
        });
        return texture;
    }

    static SKCodec Open(ReadOnlySpan<byte> file)
    {
        using SKData data = SKData.CreateCopy(file);
        SKCodec codec = (file.IsEmpty ? null : SKCodec.Create(data))
            ?? throw new InvalidDataException("this is no PNG, JPEG or WebP picture");
        if (codec.Info.Width <= LargestSide && codec.Info.Height <= LargestSide) return codec;
        using (codec) throw new InvalidDataException($"{codec.Info.Width} x {codec.Info.Height} is too large");
    }

    static SKData RoomFor(SKCodec codec)
    {
        int bytes = codec.Info.Width * codec.Info.Height * 4;
        return SKData.Create(Allocator.Borrow(bytes), bytes, (place, _) => Allocator.Return(place, bytes));
    }

    static SKData Unpack(SKCodec codec, SKData rows)
    {
        (int width, int height) = (codec.Info.Width, codec.Info.Height);
        rows.Span.Clear();
        SKCodecResult result = codec.GetPixels(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul),
            rows.Data);
        // What came of a cut-off download is shown: half a picture says more than none.
        if (result is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
            throw new InvalidDataException($"it can't be decoded ({result})");
        Flip(rows.Span, width * 4);
        return rows;
    }

    /// <summary>Turns rows from the top down into rows from the bottom up, or back.</summary>
    internal static void Flip(Span<byte> rows, int rowSize)
    {
        Span<byte> held = new byte[rowSize];
        for (int low = 0, high = rows.Length - rowSize; low < high; low += rowSize, high -= rowSize)
        {
            Span<byte> a = rows.Slice(low, rowSize), b = rows.Slice(high, rowSize);
            a.CopyTo(held);
            b.CopyTo(a);
            held.CopyTo(b);
        }
    }

    /// <summary>One pixel of "white", "gray", "black" or "clear".</summary>
    public static Texture Plain(string color)
    {
        if (Plains.TryGetValue(color, out Texture? known) && known != null) return known;
        byte[] pixel = color switch
        {
            "white" => [255, 255, 255, 255],
            "gray" => [128, 128, 128, 255],
            "black" => [0, 0, 0, 255],
            "clear" => [0, 0, 0, 0],
            _ => throw new FormatException($"there is no plain texture \"{color}\""),
        };
        return Plains[color] = new Texture(1, 1, TextureFormat.Rgba8, pixel) { Name = color };
    }

    protected private override void OnKilled()
    {
        Device?.Dispose();
        Device = null;
        ForgetPixels();
    }
}
