using System.Text.RegularExpressions;

namespace Kazro.Client.Helpers;

// Colours of screens, with channels from 0 to 255.
public static partial class GLMisc
{
    [GeneratedRegex(@"\[(-|[0-9a-fA-F]{6}|[0-9a-fA-F]{8})\]")]
    private static partial Regex ColorTag { get; }

    public static Color Color(int in_r, int in_g, int in_b) => Color(in_r, in_g, in_b, 255);
    public static Color Color(int in_r, int in_g, int in_b, int in_alpha) =>
        new(in_r / 255f, in_g / 255f, in_b / 255f, in_alpha / 255f);

    public static Color LerpColor(Color in_from, Color in_to, float in_ratio) =>
        Engine.Color.Lerp(in_from, in_to, Math.Clamp(in_ratio, 0, 1));

    /// <summary>The colour of a reward of a co-op battle, by what it is for.</summary>
    public static Color GetRewardTypeColor(int in_type) => in_type switch
    {
        1 => Color(0, 162, 255),
        2 => Color(182, 78, 255),
        3 => Color(255, 150, 0),
        _ => Engine.Color.White,
    };

    /// <summary>The text without the tags that colour it.</summary>
    public static string StripOutColorString(string? in_str) => ColorTag.Replace(in_str ?? "", "");
}
