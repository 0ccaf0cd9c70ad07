using SkiaSharp;

namespace Kazro.ContentTool;

/// <summary>Loose pictures: PNG files, kept as they are. "snow.repeat.png" is the picture "snow", which repeats beyond its edges.</summary>
sealed class PictureBuilder(string folder, string prefix, string list = "main") : Builder(folder, ".png")
{
    const string Repeats = ".repeat";

    public override void Build(Job job, Output output)
    {
        byte[] data = job.File.ReadBytes();
        using SKCodec? codec = SKCodec.Create(new MemoryStream(data));
        if (codec is null) throw new ContentFault(job.File.Path, 0, "this is no picture");
        string path = prefix + Below(job.File);
        if (path.EndsWith(Repeats, StringComparison.Ordinal)) output.Add(path[..^Repeats.Length], "pattern", data, list);
        else output.Add(path, "texture", data, list);
    }
}
