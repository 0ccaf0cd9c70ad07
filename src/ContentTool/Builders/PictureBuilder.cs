using SkiaSharp;

namespace Kazro.ContentTool;

/// <summary>Loose pictures: PNG files, kept as they are.</summary>
sealed class PictureBuilder(string folder, string prefix, string list = "main") : Builder(folder, ".png")
{
    public override void Build(Job job, Output output)
    {
        byte[] data = job.File.ReadBytes();
        using SKCodec? codec = SKCodec.Create(new MemoryStream(data));
        if (codec is null) throw new ContentFault(job.File.Path, 0, "this is no picture");
        output.Add(prefix + Below(job.File), "texture", data, list);
    }
}
