using System.Globalization;

namespace Kazro.Engine;

/// <summary>A colour with alpha, each channel 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Reads RRGGBB or RRGGBBAA, with or without a leading #.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        if (text.StartsWith("#")) text = text[1..];
        if (text.Length is not (6 or 8)) return false;
        if (!uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint rgba)) return false;
        if (text.Length == 6) rgba = rgba << 8 | 0xFF;
        color = FromRgba(rgba);
        return true;
    }

    /// <summary>Reads '#' with 3, 4, 6 or 8 digits, or one of the common names.</summary>
    public static bool TryParseHtml(string text, out Color color)
    {
        if (text.StartsWith('#') && text.Length is 4 or 5)
        {
            Span<char> each = stackalloc char[(text.Length - 1) * 2];
            for (int i = 0; i < each.Length; i++) each[i] = text[1 + i / 2];
            return TryParse(each, out color);
        }
        if (text.StartsWith('#')) return TryParse(text, out color);
        string digits = text.ToLowerInvariant() switch
        {
            "white" => "ffffff",
            "black" => "000000",
            "red" => "ff0000",
            "lime" => "00ff00",
            "green" => "008000",
            "blue" => "0000ff",
            "yellow" => "ffff00",
            "cyan" or "aqua" => "00ffff",
            "magenta" or "fuchsia" => "ff00ff",
            "grey" or "gray" => "808080",
            "silver" => "c0c0c0",
            "orange" => "ffa500",
            "brown" => "a52a2a",
            "maroon" => "800000",
            "olive" => "808000",
            "navy" => "000080",
            "darkblue" => "0000a0",
            "lightblue" => "add8e6",
            "purple" => "800080",
            "teal" => "008080",
            _ => "",
        };
        return TryParse(digits, out color);
    }

    public static Color FromRgba(uint rgba) =>
        new((rgba >> 24) / 255f, (rgba >> 16 & 0xFF) / 255f, (rgba >> 8 & 0xFF) / 255f, (rgba & 0xFF) / 255f);

    public uint ToRgba() => Byte(R) << 24 | Byte(G) << 16 | Byte(B) << 8 | Byte(A);

    static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
