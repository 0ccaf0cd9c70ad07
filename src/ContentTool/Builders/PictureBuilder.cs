using SkiaSharp;

namespace Kazro.ContentTool;

/// <summary>
/// Loose pictures: PNG and WebP files, kept as they are, or a file of sprite recipes for a folder of them. "snow.repeat.png" is
/// the picture "snow", which repeats beyond its edges.
/// </summary>
sealed class PictureBuilder(string folder, string prefix, string list = "main", string ending = ".png") : Builder(folder, ending)
{
    const string Repeats = ".repeat";
    /// <summary>
    /// Pixels up to which a recipe is drawn finer than the interface's units: a larger picture would stall the frame that first
    /// shows it.
    /// </summary>
    const float LongestFineSide = 1400;

    public static byte[] Draw(SpriteRecipe recipe)
    {
        float scale = Math.Clamp(LongestFineSide / Math.Max(recipe.Size.Width, recipe.Size.Height), 1, AtlasPacker.PixelsPerUnit);
        using var bitmap = new SKBitmap((int)(recipe.Size.Width * scale), (int)(recipe.Size.Height * scale));
        bitmap.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(scale);
        recipe.Draw(canvas);
        using SKData picture = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return picture.ToArray();
    }

    public static byte[] Read(SourceFile file)
    {
        byte[] data = file.ReadBytes();
        using SKCodec? codec = SKCodec.Create(new MemoryStream(data));
        return codec is not null ? data : throw new ContentFault(file.Path, 0, "this is no picture");
    }

    public override void Build(Job job, Output output)
    {
        if (job.File.Path.EndsWith(".txt", StringComparison.Ordinal))
        {
            foreach (SpriteRecipe recipe in SpriteRecipe.Read(job.File))
                output.Add($"{prefix}{Below(job.File)}/{recipe.Name}", "texture", Draw(recipe), list);
            return;
        }
        byte[] data = Read(job.File);
        string path = prefix + Below(job.File);
        if (path.EndsWith(Repeats, StringComparison.Ordinal)) output.Add(path[..^Repeats.Length], "pattern", data, list);
        else output.Add(path, "texture", data, list);
    }
}
