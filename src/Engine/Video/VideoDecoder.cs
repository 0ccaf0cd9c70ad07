using SkiaSharp;

namespace Kazro.Engine;

/// <summary>
/// Brings the pictures of a clip into a texture. The next one is unpacked on another thread meanwhile; those that come too late
/// are left out.
/// </summary>
sealed class VideoDecoder : IDisposable
{
    const int LargestSide = 4096;

    readonly SKCodec _codec;
    /// <summary>When each picture ends, in milliseconds.</summary>
    readonly int[] _ends;
    readonly byte[] _rows;
    readonly Action _unpack;
    Task _work = Task.CompletedTask;
    int _shown, _ahead;
    volatile bool _isBroken;

    /// <exception cref="InvalidDataException">The clip can't be read.</exception>
    public VideoDecoder(VideoClip clip)
    {
        using SKData file = SKData.Create(clip.File.Length);
        clip.File.Read(0, file.Span);
        _codec = SKCodec.Create(file) ?? throw new InvalidDataException("these are no pictures");
        if (_codec.FrameCount < 2) throw new InvalidDataException("its picture doesn't move");
        (int width, int height) = (_codec.Info.Width, _codec.Info.Height);
        if (width > LargestSide || height > LargestSide) throw new InvalidDataException($"{width} x {height} is too large");
        int end = 0;
        _ends = Array.ConvertAll(_codec.FrameInfo, frame => end += Math.Max(1, frame.Duration));
        _rows = new byte[width * height * 4];
        Texture = new Texture(width, height, TextureFormat.Rgba8, new byte[_rows.Length]);
        _unpack = Unpack;
        Unpack();
        Take();
    }

    public Texture Texture { get; }
    public double Length => _ends[^1] / 1000.0;

    /// <summary>Brings the picture of a time, or the nearest that there is.</summary>
    public void Show(double seconds)
    {
        if (!_work.IsCompleted || _isBroken) return;
        int place = Array.BinarySearch(_ends, (int)(seconds * 1000));
        int wanted = Math.Min(place >= 0 ? place + 1 : ~place, _ends.Length - 1);
        int next = (wanted + 1) % _ends.Length;
        if (_ahead == next) return;
        if (_ahead <= wanted && _ahead != _shown) Take();
        _ahead = next;
        _work = Task.Run(_unpack);
    }

    void Take()
    {
        _rows.CopyTo(Texture.Pixels!, 0);
        Texture.Upload();
        _shown = _ahead;
    }

    unsafe void Unpack()
    {
        SKImageInfo form = new(Texture.Width, Texture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        fixed (byte* first = _rows)
            _isBroken = _codec.GetPixels(form, (nint)first, new SKCodecOptions(_ahead)) != SKCodecResult.Success;
        Texture.Flip(_rows, Texture.Width * 4);
    }

    public void Dispose()
    {
        _work.ContinueWith(_ => _codec.Dispose(), TaskScheduler.Default);
        Objects.Destroy(Texture);
    }
}
