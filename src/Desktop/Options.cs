using System.Numerics;

namespace Kazro.Desktop;

/// <summary>What the program was started with.</summary>
/// <param name="Size">Of the window; none takes as much as the desktop offers.</param>
sealed record Options(Vector2? Size)
{
    public const string Usage = "usage: play [--size 1280x720]";

    /// <summary>None when the arguments make no sense.</summary>
    public static Options? Parse(string[] arguments)
    {
        Options options = new((Vector2?)null);
        for (int i = 0; i < arguments.Length; i++)
        {
            if (arguments[i] != "--size" || ++i == arguments.Length) return null;
            string[] sides = arguments[i].Split('x');
            if (sides.Length != 2 || !int.TryParse(sides[0], out int width) || !int.TryParse(sides[1], out int height) || width < 1 || height < 1) return null;
            options = options with { Size = new Vector2(width, height) };
        }
        return options;
    }
}
