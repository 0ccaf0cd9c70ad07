using SkiaSharp;

namespace Kazro.ContentTool;

/// <summary>
/// Loose pictures: PNG and WebP files, kept as they are, or a file of sprite recipes for a folder of them. "snow.repeat.png" is the picture
/// "snow", which repeats beyond its edges.
/// </summary>
sealed class PictureBuilder(string folder, string prefix, string list = "main", string ending = ".png") : Builder(folder, ending)
{
    const string Repeats = ".repeat";

    public static byte[] Draw(SpriteRecipe recipe)
    {
        using var bitmap = new SKBitmap((int)(recipe.Size.Width * AtlasPacker.PixelsPerUnit), (int)(recipe.Size.Height * AtlasPacker.PixelsPerUnit));
        bitmap.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(AtlasPacker.PixelsPerUnit);
        recipe.Draw(canvas);
        using SKData picture = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return picture.ToArray();
    }

    public override void Build(Job job, Output output)
    {
        if (job.File.Path.EndsWith(".txt", StringComparison.Ordinal))
        {
            foreach (SpriteRecipe recipe in SpriteRecipe.Read(job.File)) output.Add($"{prefix}{Below(job.File)}/{recipe.Name}", "texture", Draw(recipe), list);
            return;
        }
        byte[] data = job.File.ReadBytes();
        using SKCodec? codec = SKCodec.Create(new MemoryStream(data));
        if (codec is null) throw new ContentFault(job.File.Path, 0, "this is no picture");
        string path = prefix + Below(job.File);
        if (path.EndsWith(Repeats, StringComparison.Ordinal)) output.Add(path[..^Repeats.Length], "pattern", data, list);
        else output.Add(path, "texture", data, list);
    }
}
