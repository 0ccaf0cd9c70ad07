using SkiaSharp;

namespace Kazro.ContentTool;

/// <summary>
/// Pictures that the game downloads when a screen shows them, so that events change without an update: PNG files, or a file of sprite recipes for a
/// folder of them.
/// </summary>
sealed class WebPictureBuilder(string ending) : Builder("images", ending)
{
    public override void Build(Job job, Output output)
    {
        if (job.File.Path.EndsWith(".png", StringComparison.Ordinal))
        {
            Deliver(output, Below(job.File), job.File.ReadBytes());
            return;
        }
        foreach (SpriteRecipe recipe in SpriteRecipe.Read(job.File))
        {
            using var bitmap = new SKBitmap((int)(recipe.Size.Width * AtlasPacker.PixelsPerUnit), (int)(recipe.Size.Height * AtlasPacker.PixelsPerUnit));
            bitmap.Erase(SKColors.Transparent);
            using var canvas = new SKCanvas(bitmap);
            canvas.Scale(AtlasPacker.PixelsPerUnit);
            recipe.Draw(canvas);
            using SKData picture = bitmap.Encode(SKEncodedImageFormat.Png, 100);
            Deliver(output, $"{Below(job.File)}/{recipe.Name}", picture.ToArray());
        }
    }

    // The client asks for them by this ending.
    static void Deliver(Output output, string path, byte[] data) => output.AddFile($"image/{path}.a.png", data);
}
