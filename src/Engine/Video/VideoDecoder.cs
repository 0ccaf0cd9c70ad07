namespace Kazro.Engine;

/// <summary>Reads one clip. The engine brings none: a program that has one gives it to <see cref="Open"/>.</summary>
public abstract class VideoDecoder : IDisposable
{
    /// <summary>Makes a decoder for the clip at a path; none when it can't be read.</summary>
    public static Func<string, VideoDecoder?>? Open { get; set; }

    public abstract double Length { get; }
    /// <summary>Holds the picture of the time shown last.</summary>
    public abstract Texture Texture { get; }
    /// <summary>Brings the picture of a time, in seconds from the beginning.</summary>
    public abstract void Show(double seconds);
    public abstract void Dispose();
}
