/*
 * Reads lines of a name and a value into two tables, whole numbers as sizes and the rest as
 * colours, and looks up texts in them. Once there is a colour, elements from layout files must use
 * these names; elsewhere a literal value passes too.
 */
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>The named colours and text sizes. Layouts may use no others, which keeps all screens alike.</summary>
sealed class Palette()
{
    public const string File = "palette.txt", Layouts = "layouts";

    readonly Dictionary<string, Color> _colors = [];
    readonly Dictionary<string, string> _sizes = [];

    public Palette(SourceFile file) : this()
    {
        string[] lines = file.ReadText().Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            // Skips empty lines, names without a value and names that begin with "#". Words after
            // the value are ignored.
            if (lines[i].Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [[not '#', ..] name, string value, ..])
                continue;
            if (int.TryParse(value, out _)) _sizes[name] = value;
            else
            {
                _colors[name] = Color.TryParse(value, out Color color)
                    ? color
                    : throw new ContentFault(File, i + 1, $"{value} is no colour and no size");
            }
        }
    }

    /// <summary>"cyan", or "cyan/40" for 40 % of it.</summary>
    public Color ReadColor(string text, Element at)
    {
        string[] parts = text.Split('/');
        int percent = 100;
        // "cyan/40" multiplies A by 40 / 100 and leaves the other channels alone. A share that is
        // no number falls through to the checks below.
        if (_colors.TryGetValue(parts[0], out Color color) && (parts.Length == 1 || int.TryParse(parts[1], out percent)))
            return color with { A = color.A * percent / 100 };
        if (!Binds(at) && Color.TryParse(text, out color)) return color;
        throw at.Fault($"\"{text}\" is no colour of {File}: {string.Join(' ', _colors.Keys)}");
    }

    public string ReadSize(string text, Element at) =>
        _sizes.GetValueOrDefault(text)
        ?? (Binds(at) ? throw at.Fault($"\"{text}\" is no text size of {File}: {string.Join(' ', _sizes.Keys)}") : text);

    /// <summary>
    /// A palette without colours binds nobody, not even to its sizes.
    /// </summary>
    bool Binds(Element at) => _colors.Count > 0 && at.File.StartsWith(Layouts + "/", StringComparison.Ordinal);
}
