/*
 * Draws a label in passes over one layout: an outline where there is one, the face over it, then
 * the pictures. Paint picks strikes and colours, PaintGlyphs hands each line to PaintRow, and
 * PaintRow looks up a glyph per character and writes its corners straight into room reserved from
 * the painter. Both glyph passes report whether they had all their glyphs; if not, Paint takes
 * back the quads of both and keeps the result in label.WasWhole for the next paint. PaintMarks
 * stands apart and draws plain rectangles with the same texture and shader.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Kazro.Engine;

/// <summary>Turns laid-out text into quads of the glyph atlas, each on whole pixels where the label stands straight.</summary>
static class TextPainter
{
    /// <summary>What is typed, or counts, gets its next characters at once.</summary>
    const int NextCharacters = 8;

    static Shader? _shader;
    static Shader Shader => _shader ??= Shader.Get("Sprite/Colored");

    public static void Paint(WidgetPainter painter, Label label, TextLayout layout)
    {
        // Labels that are a little smaller or larger for a moment keep their glyphs; lasting large differences get their own.
        float scale = painter.Scale is > 0.7f and < 1.5f ? 1 : Math.Clamp(MathF.Round(painter.Scale * 2) / 2, 0.5f, 4);
        // Pixels per layout unit. A painter scale of 1.2 counts as 1, while 1.8 doubles to 3.6,
        // rounds to 4 and gives 2, so a growing label asks for few different strike sizes.
        float pixels = painter.Pixels * scale;
        painter.Use(GlyphAtlas.Texture, Shader);
        GlyphAtlas.Spare = label.WasWhole ? NextCharacters : 0;
        // Counted before the outline, so that outline and face are taken back together.
        int before = painter.Quads;
        bool isWhole = true;
        if (label.OutlineWidth > 0 && label.OutlineColor.A > 0)
        {
            uint color = label.OutlineColor.WithAlpha(label.OutlineColor.A * painter.Alpha).ToRgba();
            // An outline is at least half a pixel wide: 0.2 units at 1 pixel per unit become 0.5.
            // The face asks for its strike with width 0.
            Strike outlines = GlyphAtlas.StrikeFor(label.DrawnFontSize * pixels, label.IsBold,
                Math.Max(0.5f, label.OutlineWidth * pixels));
            isWhole = PaintGlyphs(painter, label, layout, outlines, pixels, color, color, false);
        }
        uint top = label.Inked((label.GradientTop * label.Color).WithAlpha(label.GradientTop.A * painter.Alpha).ToRgba());
        uint bottom = label.GradientBottom == label.GradientTop
            ? top
            : label.Inked((label.GradientBottom * label.Color).WithAlpha(label.GradientBottom.A * painter.Alpha).ToRgba());
        // The &= still makes this call after an outline with holes, so the face's glyphs are
        // looked up in the same paint.
        isWhole &= PaintGlyphs(painter, label, layout, GlyphAtlas.StrikeFor(label.DrawnFontSize * pixels, label.IsBold, 0),
            pixels, top, bottom, true);
        label.WasWhole = isWhole;
        // A text with holes is worse than one that comes a moment later.
        if (!isWhole) painter.TakeBack(painter.Quads - before);
        else if (layout.HasPictures) PaintPictures(painter, label, layout);
    }

    /// <returns>Whether all characters were there.</returns>
    static bool PaintGlyphs(WidgetPainter painter, Label label, TextLayout layout, Strike strike, float pixels, uint top,
        uint bottom, bool hasOwnColors)
    {
        if (layout.IsPlain) return PaintRow(painter, label, 0, layout, layout.Plain, strike, pixels, top, bottom, false);
        bool isWhole = true;
        for (int line = 0; line < layout.Lines.Length; line++)
        {
            isWhole &= PaintRow(painter, label, line, layout, layout.Row(layout.Lines[line]), strike,
                pixels, top, bottom, hasOwnColors);
        }
        return isWhole;
    }

    /// <summary>
    /// Returns false if a late glyph had no substitute either. As T is a struct, the runtime
    /// compiles a version for each row type, and row.Next costs no interface call.
    /// </summary>
    static bool PaintRow<T>(WidgetPainter painter, Label label, int line, TextLayout layout, T row,
        Strike strike, float pixels, uint top,
        uint bottom, bool hasOwnColors)
        where T : struct, TextLayout.IRow
    {
        // Keeps sums above zero, so that cutting off is rounding down.
        const int Above = 1 << 20;
        bool isStraight = painter.IsStraight;
        float unit = 1 / pixels, z = painter.Height;
        // A straight label gets the origin before rounding, so that it is the final position that
        // falls on whole pixels. Otherwise Turn places the corners at the end.
        Vector2 start = label.StartOf(line) + (isStraight ? painter.Origin : default);
        float penStart = start.X * pixels;
        // Rounded once for the whole row, so its glyphs share a baseline. With start.Y 100, font
        // size 20 and 1.5 pixels per unit, 119.85 becomes 120, which is 80 units.
        float baseline = MathF.Round((start.Y - TextLayout.Baseline * label.DrawnFontSize) * pixels) * unit;
        // The writes below go through bare references without bounds checks, so a row must not
        // yield more visible characters than its line has entries.
        WidgetPainter.Room room = painter.Reserve(layout.Lines[line].End - layout.Lines[line].First);
        // The room is for all characters, so that each of them writes its corners without asking.
        ref float corners = ref Unsafe.As<Vector3, float>(ref MemoryMarshal.GetReference(room.Positions));
        ref float places = ref Unsafe.As<Vector2, float>(ref MemoryMarshal.GetReference(room.Uvs));
        ref uint colors = ref MemoryMarshal.GetReference(room.Colors);
        // In the order of the corners: bottom left, top left, top right, bottom right.
        Vector128<uint> own = Vector128.Create(bottom, top, top, bottom), tints = own;
        ushort color = 0;
        int quads = 0;
        bool isWhole = true;
        while (row.Next(out int rune, out float x, out ushort tag))
        {
            if (rune <= ' ') continue;
            // Narrow characters begin on quarters of a pixel, wide ones on whole ones.
            float pen = penStart + x * pixels;
            // Position in quarter pixels, shifted up by Above. A pen at -0.25 gives 4194303.5, cut
            // to 4194303: its low two bits are 3 and the rest is pixel -1, and -1 + 3/4 is -0.25
            // again. Wide characters always get 0 in the low bits.
            int quarters = rune >= Fonts.FirstWide && Fonts.IsWide(rune)
                ? Down(pen + 0.5f + Above) * 4
                : Down(pen * 4 + 0.5f + Above * 4);
            int found = strike.Find(rune, quarters & 3);
            float size = unit;
            if (found <= 0)
            {
                // Other results without a glyph are passed over and don't count as a hole; only
                // late ones do, when nothing can stand in.
                if (found != GlyphAtlas.Late) continue;
                painter.MissesGlyphs = true;
                found = GlyphAtlas.Substitute(strike, rune, out float ratio);
                if (found <= 0)
                {
                    isWhole = false;
                    continue;
                }
                size *= ratio;
            }
            // Tints are worked out only when the tag changes, and tag 0 brings the label's
            // gradient back. A tagged character has one colour at all corners.
            if (hasOwnColors && tag != color)
            {
                color = tag;
                tints = color == 0 ? own : Vector128.Create(Tagged(label.Inked(layout.ColorOf(color)), painter.Alpha));
            }
            ref readonly Glyph glyph = ref GlyphAtlas.Glyphs[found];
            // Whole pixels only; the quarter is already in the glyph that Find chose.
            float left = ((quarters >> 2) - Above) * unit;
            // Left, bottom, right, top; the shuffles below pick from these by index, and z fills
            // the gaps.
            Vector128<float> box = Vector128.Create(left, baseline, left, baseline) + glyph.Box * size;
            // Bottom left, top left, top right, bottom right: three numbers each.
            Vector128.Shuffle(box, Vector128.Create(0, 1, 0, 0)).WithElement(2, z).StoreUnsafe(ref corners);
            Vector128.Shuffle(box, Vector128.Create(3, 3, 2, 3)).WithElement(1, z).StoreUnsafe(ref corners, 4);
            Vector128.Shuffle(box, Vector128.Create(0, 2, 1, 0)).WithElement(0, z).WithElement(3, z).StoreUnsafe(ref corners, 8);
            // Place has the same order as the box, so the corners match those of the positions.
            Vector128.Shuffle(glyph.Place, Vector128.Create(0, 1, 0, 3)).StoreUnsafe(ref places);
            Vector128.Shuffle(glyph.Place, Vector128.Create(2, 3, 2, 1)).StoreUnsafe(ref places, 4);
            tints.StoreUnsafe(ref colors);
            // One quad takes 4 corners of 3 numbers, 4 places of 2 and 4 colours.
            corners = ref Unsafe.Add(ref corners, 12);
            places = ref Unsafe.Add(ref places, 8);
            colors = ref Unsafe.Add(ref colors, 4);
            quads++;
        }
        // Only the corners written, as skipped characters leave the end of the room unused.
        if (!isStraight) painter.Turn(room.Positions[..(quads * 4)]);
        painter.Add(quads);
        return isWhole;
    }

    // Plainly cut off: the checked conversion costs more than all else here.
    static int Down(float value) => float.ConvertToIntegerNative<int>(value);

    /// <summary>
    /// Fades the lowest byte and keeps the other three: 0xFF000080 at alpha 0.5 gives 128 * 0.5 +
    /// 0.5, cut to 64, so 0xFF000040. Alpha must lie within 0 to 1, or the sum spills out of its
    /// byte.
    /// </summary>
    static uint Tagged(uint color, float alpha) => color & 0xFFFFFF00 | (uint)((color & 0xFF) * alpha + 0.5f);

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
                AtlasSprite picture = layout.PictureOf(c.Picture);
                if (picture == null) continue;
                painter.Use(picture.Texture, Shader);
                // Only the first of the four blanks carries the number. With an advance of 5 the
                // side is 20 and the middle lies 10 after c.X, so the picture starts just where
                // the blanks do.
                float size = c.Advance * 4;
                Vector2 start = label.StartOf(line);
                float x = start.X + c.X + c.Advance * 2 - size / 2;
                float y = start.Y - TextLayout.LineHeight * label.DrawnFontSize / 2 - size / 2;
                Rect uv = picture.Uv;
                painter.Quad(x, y, x + size, y + size, uv.X, uv.Y, uv.Right, uv.Top, color, color);
            }
    }

    public static void PaintMarks(WidgetPainter painter, List<(Rect Rect, Color Color)> marks)
    {
        if (marks.Count == 0) return;
        painter.Use(GlyphAtlas.Texture, Shader);
        // Both corners get the same place, so the whole rectangle samples a single point of the
        // atlas, whatever its size.
        float u = 2f / GlyphAtlas.Width, v = 2f / GlyphAtlas.Height;
        foreach ((Rect rect, Color own) in marks)
        {
            uint color = own.WithAlpha(own.A * painter.Alpha).ToRgba();
            painter.Quad(rect.X, rect.Y, rect.Right, rect.Top, u, v, u, v, color, color);
        }
    }
}
