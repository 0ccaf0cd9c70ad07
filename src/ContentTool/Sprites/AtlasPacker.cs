using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kazro.ContentTool;

/// <summary>
/// Draws sprites and puts them on one texture, each with a rim of its own edge, so that neighbours never shine in.
/// </summary>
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
        foreach (SpriteRecipe recipe in recipes.OrderByDescending(static r => r.Size.Height).ThenBy(static r => r.Name,
            StringComparer.Ordinal))
        {
            int width = (int)MathF.Ceiling(recipe.Size.Width * PixelsPerUnit);
            int height = (int)MathF.Ceiling(recipe.Size.Height * PixelsPerUnit);
            if (x + width + 2 * Rim > WidestRow) { x = 0; y += row; row = 0; }
            _placed.Add(new Placed(recipe, width, height, x + Rim, y + Rim));
            x += width + 2 * Rim;
            row = Math.Max(row, height + 2 * Rim);
            _width = Math.Max(_width, x);
        }
        // Even, so that half its size shows the same places.
        (_width, _height) = (_width + 1 & ~1, y + row + 1 & ~1);
    }

    public byte[] Write()
    {
        using var bitmap = new SKBitmap(new SKImageInfo(_width, _height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        foreach (Placed sprite in _placed) Draw(sprite, bitmap);
        using SKBitmap half = Halve(bitmap);
        using SKData whole = bitmap.Encode(SKEncodedImageFormat.Png, 100), halved = half.Encode(SKEncodedImageFormat.Png, 100);
        var data = new MemoryStream();
        using var writer = new BinaryWriter(data);
        writer.Write(_placed.Count);
        foreach (Placed sprite in _placed)
        {
            writer.Write(sprite.Recipe.Name);
            // The engine counts rows from the bottom.
            foreach (float value in new float[] { sprite.X, _height - sprite.Y - sprite.Height, sprite.Width, sprite.Height })
                writer.Write(value);
            foreach (float value in sprite.Recipe.Border) writer.Write(value);
            writer.Write(1f / PixelsPerUnit);
        }
        writer.Write((int)whole.Size);
        writer.Write(whole.ToArray());
        writer.Write(halved.ToArray());
        return data.ToArray();
    }

    /// <summary>The mean of each four pixels, as the graphics device makes its smaller forms.</summary>
    static SKBitmap Halve(SKBitmap whole)
    {
        var half = new SKBitmap(new SKImageInfo(whole.Width / 2, whole.Height / 2, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        ReadOnlySpan<byte> from = whole.GetPixelSpan();
        Span<byte> to = half.GetPixelSpan();
        for (int y = 0, at = 0; y < half.Height; y++)
            for (int x = 0; x < half.Width; x++)
                for (int channel = 0; channel < 4; channel++, at++)
                {
                    int first = 2 * y * whole.RowBytes + 8 * x + channel, below = first + whole.RowBytes;
                    to[at] = (byte)((from[first] + from[first + 4] + from[below] + from[below + 4] + 2) / 4);
                }
        return half;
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
        // RGBA as it lies in memory; straight colours, as the engine wants them.
        uint[] pixels = Array.ConvertAll(own.Pixels,
            static c => c.Alpha == 0 ? 0 : (uint)(c.Red | c.Green << 8 | c.Blue << 16 | c.Alpha << 24));
        SpreadColor(pixels, sprite.Width, sprite.Height);
        Span<uint> all = MemoryMarshal.Cast<byte, uint>(target.GetPixelSpan());
        for (int y = -Rim; y < sprite.Height + Rim; y++)
        {
            ReadOnlySpan<uint> from = pixels.AsSpan(Math.Clamp(y, 0, sprite.Height - 1) * sprite.Width, sprite.Width);
            Span<uint> to = all.Slice((sprite.Y + y) * target.Width + sprite.X - Rim, sprite.Width + 2 * Rim);
            to[..Rim].Fill(from[0]);
            from.CopyTo(to[Rim..]);
            to[^Rim..].Fill(from[^1]);
        }
    }

    /// <summary>Clear pixels take the colour of what lies beside them: it shows through where the texture is smoothed.</summary>
    static void SpreadColor(uint[] pixels, int width, int height)
    {
        uint[] before = new uint[pixels.Length];
        for (int pass = 0; pass < 4; pass++)
        {
            pixels.CopyTo(before, 0);
            for (int y = 0, i = 0; y < height; y++)
                for (int x = 0; x < width; x++, i++)
                {
                    if (before[i] != 0) continue;
                    uint beside = x > 0 ? before[i - 1] : 0;
                    if (beside == 0 && x + 1 < width) beside = before[i + 1];
                    if (beside == 0 && y > 0) beside = before[i - width];
                    if (beside == 0 && y + 1 < height) beside = before[i + width];
                    pixels[i] = beside & 0x00FFFFFF;
                }
        }
    }
}
