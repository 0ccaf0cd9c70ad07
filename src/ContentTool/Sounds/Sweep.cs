using System.Globalization;

namespace Kazro.ContentTool;

/// <summary>A value that stays, or moves evenly to the ear from one to another: "800" or "800>200".</summary>
readonly record struct Sweep(float From, float To)
{
    public static implicit operator Sweep(float value) => new(value, value);

    public float At(float part)
    {
        if (From == To) return From;
        if (From > 0 && To > 0) return From * MathF.Pow(To / From, Math.Clamp(part, 0, 1));
        return From + (To - From) * Math.Clamp(part, 0, 1);
    }

    public static Sweep? Parse(string text, Func<string, float?> read)
    {
        string[] ends = text.Split('>');
        if (ends.Length > 2 || read(ends[0]) is not { } from) return null;
        if (ends.Length == 1) return new Sweep(from, from);
        return read(ends[1]) is { } to ? new Sweep(from, to) : null;
    }

    public static float? Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : null;
}
