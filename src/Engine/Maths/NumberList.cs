using System.Globalization;

namespace Kazro.Engine;

static class NumberList
{
    /// <summary>Numbers with commas between them, as many as are wanted; else none.</summary>
    public static float[]? Read(string text, int count)
    {
        string[] parts = text.Split(',');
        if (parts.Length != count) return null;
        var numbers = new float[count];
        for (int i = 0; i < count; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) return null;
        return numbers;
    }
}
