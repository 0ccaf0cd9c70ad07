/*
 * Draws a label as an outline where there is one, the face over it, and the pictures last. Paint
 * chooses strikes and colours and runs PaintGlyphs once per strike, which walks all lines and
 * sends a quad for each visible character to the painter. A glyph that is late is replaced by a
 * substitute or left out, and painter.MissesGlyphs records it while the rest is still drawn.
 * PaintMarks works without a layout and fills rectangles from the same atlas.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>Turns laid-out text into quads of the glyph atlas, each on whole pixels where the label stands straight.</summary>
static class TextPainter
{
    /// <summary>
    /// Fetched at the first use and kept for later paints.
    /// </summary>
    static Shader? _shader;
    static Shader Shader => _shader ??= Shader.Get("Sprite/Colored");

    public static void Paint(WidgetPainter painter, Label label, TextLayout layout)
    {
        // Labels that are a little smaller or larger for a moment keep their glyphs; lasting large differences get their own.
        float scale = painter.Scale is > 0.7f and < 1.5f ? 1 : Math.Clamp(MathF.Round(painter.Scale * 2) / 2, 0.5f, 4);
        // Pixels per layout unit, used both to choose strikes and to round positions. A painter
        // scale of 1.6 doubles to 3.2, rounds to 3 and counts as 1.5.
        float pixels = painter.Pixels * scale;
        painter.Use(GlyphAtlas.Texture, Shader);
        if (label.OutlineWidth > 0 && label.OutlineColor.A > 0)
        {
            uint color = label.OutlineColor.WithAlpha(label.OutlineColor.A * painter.Alpha).ToRgba();
            // Never thinner than half a pixel. Passing false below keeps markup colours out of the
            // outline.
            Strike outlines = GlyphAtlas.StrikeFor(label.DrawnFontSize * pixels, label.IsBold, Math.Max(0.5f, label.OutlineWidth * pixels));
            PaintGlyphs(painter, label, layout, outlines, pixels, color, color, false);
        }
        uint top = (label.GradientTop * label.Color).WithAlpha(label.GradientTop.A * painter.Alpha).ToRgba();
        uint bottom = (label.GradientBottom * label.Color).WithAlpha(label.GradientBottom.A * painter.Alpha).ToRgba();
        PaintGlyphs(painter, label, layout, GlyphAtlas.StrikeFor(label.DrawnFontSize * pixels, label.IsBold, 0), pixels, top, bottom, true);
        if (layout.Pictures.Count > 0) PaintPictures(painter, label, layout);
    }

    static void PaintGlyphs(WidgetPainter painter, Label label, TextLayout layout, Strike strike, float pixels, uint top, uint bottom, bool hasOwnColors)
    {
        float unit = 1 / pixels, u = 1f / GlyphAtlas.Width, v = 1f / GlyphAtlas.Height;
        bool isStraight = painter.IsStraight;
        // Added before rounding where the label is straight, so that the final position falls on
        // whole pixels.
        Vector2 origin = isStraight ? painter.Origin : default;
        ReadOnlySpan<TextCharacter> characters = layout.Characters;
        ReadOnlySpan<TextLine> lines = layout.Lines;
        // Kept across lines, so a colour that runs over a line break needs no new lookup.
        ushort color = 0;
        uint charTop = top, charBottom = bottom;
        for (int line = 0; line < lines.Length; line++)
        {
            Vector2 start = label.StartOf(line) + origin;
            // One rounding per line, so that its glyphs don't jump up and down against each other.
            float baseline = MathF.Round((start.Y - TextLayout.Baseline * label.DrawnFontSize) * pixels);
            for (int i = lines[line].First; i < lines[line].End; i++)
            {
                ref readonly TextCharacter c = ref characters[i];
                // Besides blanks this passes over the zero-width entry that Read adds after each
                // surrogate pair, and the four blanks under a picture.
                if (c.Rune is ' ' or '\n' or '\u3000' or '\u00A0' or '\u200B') continue;
                float pen = (start.X + c.X) * pixels;
                int phase = 0;
                float whole;
                if (Fonts.IsWide(c.Rune)) whole = MathF.Round(pen);
                else
                {
                    // Nearest quarter of a pixel, split into a whole pixel and a phase of 0 to 3.
                    // A pen at 10.9 gives 44 quarters, so pixel 11 and phase 0. Floor keeps the
                    // phase positive left of zero: -0.25 gives pixel -1 and phase 3.
                    float quarters = MathF.Round(pen * 4);
                    whole = MathF.Floor(quarters / 4);
                    phase = (int)(quarters - whole * 4);
                }
                int found = strike.Find(c.Rune, phase);
                float size = unit;
                if (found <= 0)
                {
                    // Results without a glyph that are not late are skipped without setting
                    // MissesGlyphs.
                    if (found != GlyphAtlas.Late) continue;
                    painter.MissesGlyphs = true;
                    found = GlyphAtlas.Substitute(strike, c.Rune, out float ratio);
                    if (found <= 0) continue;
                    // The substitute comes from another size, so its offsets and extent are scaled
                    // to fit this one.
                    size *= ratio;
                }
                if (hasOwnColors && c.Color != color)
                {
                    // Index 0 of Colors is only a placeholder that Read puts there, so 0 takes the
                    // label's gradient instead of a lookup.
                    color = c.Color;
                    (charTop, charBottom) = color == 0 ? (top, bottom) : Tagged(layout.Colors[color], painter.Alpha);
                }
                ref readonly Glyph glyph = ref GlyphAtlas.Glyphs[found];
                float x = whole * unit + glyph.X * size, y = baseline * unit + glyph.Y * size;
                // V is the glyph's upper edge and grows downwards in the atlas, so the low edge of
                // the quad takes V plus the height.
                float left = glyph.U * u, low = (glyph.V + glyph.Height) * v, right = (glyph.U + glyph.Width) * u, high = glyph.V * v;
                // FlatQuad gets positions with the origin already in them, Quad gets them without
                // it.
                if (isStraight) painter.FlatQuad(x, y, x + glyph.Width * size, y + glyph.Height * size, left, low, right, high, charBottom, charTop);
                else painter.Quad(x, y, x + glyph.Width * size, y + glyph.Height * size, left, low, right, high, charBottom, charTop);
            }
        }
    }

    /// <summary>
    /// The same colour for top and bottom, so tagged text has no gradient. Only the alpha byte is
    /// scaled: 0x80 at 0.5 gives 64.5, cut to 0x40.
    /// </summary>
    static (uint, uint) Tagged(uint color, float alpha)
    {
        uint tinted = color & 0xFFFFFF00 | (uint)((color & 0xFF) * alpha + 0.5f);
        return (tinted, tinted);
    }

    /// <summary>Square, as wide as the four blanks that it stands over.</summary>
    static void PaintPictures(WidgetPainter painter, Label label, TextLayout layout)
    {
        uint color = Color.White.WithAlpha(painter.Alpha).ToRgba();
        ReadOnlySpan<TextLine> lines = layout.Lines;
        for (int line = 0; line < lines.Length; line++)
            for (int i = lines[line].First; i < lines[line].End; i++)
            {
                TextCharacter c = layout.Characters[i];
                if (c.Picture == 0) continue;
                // Numbers count from 1, as 0 means that no picture begins here.
                AtlasSprite picture = layout.Pictures[c.Picture - 1];
                if (picture == null) continue;
                painter.Use(picture.Texture, Shader);
                // The side follows the font size, while the middle follows the blanks. At size 20
                // it is 23; with blanks of 5 the middle lies 10 after c.X, so the picture reaches
                // 1.5 beyond them on either side.
                float size = label.DrawnFontSize * 1.15f;
                Vector2 start = label.StartOf(line);
                float x = start.X + c.X + c.Advance * 2 - size / 2, y = start.Y - TextLayout.LineHeight * label.DrawnFontSize / 2 - size / 2;
                Rect uv = picture.Uv;
                painter.Quad(x, y, x + size, y + size, uv.X, uv.Y, uv.Right, uv.Top, color, color);
            }
    }

    public static void PaintMarks(WidgetPainter painter, List<(Rect Rect, Color Color)> marks)
    {
        if (marks.Count == 0) return;
        painter.Use(GlyphAtlas.Texture, Shader);
        // One point for both corners, so the rectangle has no texture detail and its size doesn't
        // matter.
        float u = 2f / GlyphAtlas.Width, v = 2f / GlyphAtlas.Height;
        foreach ((Rect rect, Color own) in marks)
        {
            uint color = own.WithAlpha(own.A * painter.Alpha).ToRgba();
            painter.Quad(rect.X, rect.Y, rect.Right, rect.Top, u, v, u, v, color, color);
        }
    }
}
