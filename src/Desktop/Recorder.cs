using SkiaSharp;

namespace Kazro.Desktop;

/// <summary>
/// Writes what is on the screen into an animated WebP file, picture by picture and half as large, which gives smooth edges: the
/// game's clock waits for it. Clips in content/videos are made with it.
/// </summary>
sealed class Recorder : Component
{
    /// <summary>Of a picture.</summary>
    public const double Seconds = 0.04;
    const int Quality = 28;

    readonly List<Task<byte[]>> _pictures = [];

    public static void Start(string file, float seconds)
    {
        SceneObject place = new("Recorder");
        Scenes.KeepThroughLoads(place);
        Recorder recorder = place.AddComponent<Recorder>();
        recorder.BeginTask(recorder.Record(file, (int)(seconds / Seconds)));
    }

    IEnumerator Record(string file, int count)
    {
        while (_pictures.Count < count)
        {
            yield return Wait.EndOfFrame;
            byte[] rows = RenderTexture.Screen.ReadPixels()!;
            (int width, int height) = (RenderTexture.Screen.Width, RenderTexture.Screen.Height);
            _pictures.Add(Task.Run(() => Encode(rows, width, height)));
            // pictures as they are take much memory
            if (_pictures.Count > Environment.ProcessorCount) _pictures[^Environment.ProcessorCount].Wait();
        }
        File.WriteAllBytes(file, Join([.. _pictures.Select(static picture => picture.Result)], RenderTexture.Screen.Width / 2,
            RenderTexture.Screen.Height / 2));
        Log.Information($"{file}: {new FileInfo(file).Length / 1024} KB");
        GameLoop.Quit();
    }

    static byte[] Encode(byte[] rows, int width, int height)
    {
        // The engine's rows go from the bottom up.
        using var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        for (int y = 0; y < height; y++)
        {
            System.Runtime.InteropServices.Marshal.Copy(rows, (height - 1 - y) * width * 4,
                picture.GetPixels() + y * width * 4, width * 4);
        }
        using SKBitmap small = picture.Resize(new SKImageInfo(width / 2, height / 2, picture.ColorType, picture.AlphaType),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using SKData data = small.Encode(SKEncodedImageFormat.Webp, Quality);
        return data.ToArray();
    }

    /// <summary>Puts pictures, WebP files each, into one file that shows them in turn.</summary>
    static byte[] Join(byte[][] pictures, int width, int height)
    {
        const int FileHead = 12, IsAnimated = 2, CoversLast = 2;
        using MemoryStream stream = new();
        using BinaryWriter writer = new(stream);
        writer.Write("RIFF\0\0\0\0WEBPVP8X"u8);
        writer.Write(10);
        writer.Write(IsAnimated);
        Write3(width - 1);
        Write3(height - 1);
        writer.Write("ANIM"u8);
        writer.Write(6);
        writer.Write(0);          // background
        writer.Write((short)1);   // shown once
        foreach (byte[] picture in pictures)
        {
            writer.Write("ANMF"u8);
            writer.Write(16 + picture.Length - FileHead);
            Write3(0);
            Write3(0);
            Write3(width - 1);
            Write3(height - 1);
            Write3((int)(Seconds * 1000));
            writer.Write((byte)CoversLast);
            writer.Write(picture.AsSpan(FileHead));
        }
        writer.Seek(4, SeekOrigin.Begin);
        writer.Write((int)stream.Length - 8);
        return stream.ToArray();

        void Write3(int value)
        {
            writer.Write((short)value);
            writer.Write((byte)(value >> 16));
        }
    }
}
