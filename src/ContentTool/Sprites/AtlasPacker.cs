using SkiaSharp;

namespace Kazro.ContentTool;

/// <summary>Draws sprites and puts them on one texture, each with a rim of its own edge, so that neighbours never shine in.</summary>
sealed class AtlasPacker
{
    /// <summary>Pixels for an interface unit: sharp on windows up to twice as high as the interface.</summary>
    public const int PixelsPerUnit = 2;
    const int Rim = 4, WidestRow = 2048;

    readonly record struct Placed(SpriteRecipe Recipe, int Width, int Height, int X, int Y);

    readonly List<Placed> _placed = [];
    int _width, _height;

    public AtlasPacker(IEnumerable<SpriteRecipe> recipes)
    {
        int x = 0, y = 0, row = 0;
        foreach (SpriteRecipe recipe in recipes.OrderByDescending(static r => r.Size.Height).ThenBy(static r => r.Name, StringComparer.Ordinal))
        {
            int width = (int)MathF.Ceiling(recipe.Size.Width * PixelsPerUnit), height = (int)MathF.Ceiling(recipe.Size.Height * PixelsPerUnit);
            if (x + width + 2 * Rim > WidestRow) { x = 0; y += row; row = 0; }
            _placed.Add(new Placed(recipe, width, height, x + Rim, y + Rim));
            x += width + 2 * Rim;
            row = Math.Max(row, height + 2 * Rim);
            _width = Math.Max(_width, x);
        }
        _height = y + row;
    }

    public byte[] Write()
    {
        using var bitmap = new SKBitmap(new SKImageInfo(_width, _height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        foreach (Placed sprite in _placed) Draw(sprite, bitmap);
        using SKData picture = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        var data = new MemoryStream();
        using var writer = new BinaryWriter(data);
        writer.Write(_placed.Count);
        foreach (Placed sprite in _placed)
        {
            writer.Write(sprite.Recipe.Name);
            // The engine counts rows from the bottom.
            foreach (float value in new float[] { sprite.X, _height - sprite.Y - sprite.Height, sprite.Width, sprite.Height }) writer.Write(value);
            foreach (float value in sprite.Recipe.Border) writer.Write(value);
            writer.Write(1f / PixelsPerUnit);
        }
        writer.Write(picture.ToArray());
        return data.ToArray();
    }

    static void Draw(Placed sprite, SKBitmap target)
    {
        using var own = new SKBitmap(new SKImageInfo(sprite.Width, sprite.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        own.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(own))
        {
            canvas.Scale(PixelsPerUnit);
            sprite.Recipe.Draw(canvas);
        }
        SKColor[] pixels = own.Pixels;
        SpreadColor(pixels, sprite.Width, sprite.Height);
        for (int y = -Rim; y < sprite.Height + Rim; y++)
            for (int x = -Rim; x < sprite.Width + Rim; x++)
                target.SetPixel(sprite.X + x, sprite.Y + y, pixels[Math.Clamp(y, 0, sprite.Height - 1) * sprite.Width + Math.Clamp(x, 0, sprite.Width - 1)]);
    }

    /// <summary>Clear pixels take the colour of what lies beside them: it shows through where the texture is smoothed.</summary>
    static void SpreadColor(SKColor[] pixels, int width, int height)
    {
        for (int pass = 0; pass < 4; pass++)
        {
            SKColor[] before = (SKColor[])pixels.Clone();
            for (int i = 0; i < pixels.Length; i++)
            {
                if (before[i] != SKColor.Empty) continue;
                int x = i % width, y = i / width;
                foreach ((int dx, int dy) in new[] { (-1, 0), (1, 0), (0, -1), (0, 1) })
                {
                    if (x + dx < 0 || x + dx >= width || y + dy < 0 || y + dy >= height) continue;
                    SKColor beside = before[i + dy * width + dx];
                    if (beside != SKColor.Empty) { pixels[i] = beside.WithAlpha(0); break; }
                }
            }
        }
    }
}
