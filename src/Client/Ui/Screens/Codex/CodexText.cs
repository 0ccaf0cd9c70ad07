namespace Kazro.Client.Ui;

/// <summary>The forms of the codex's texts, and how its parts are put below each other.</summary>
static class CodexText
{
    const string TEXT_START_SPACE = "\u3000";

    public static string Plain(string text) => text.Replace('^', '\n');

    public static string Paragraphs(string text) => TEXT_START_SPACE + text.Replace("^", "\n" + TEXT_START_SPACE);

    public static string[] Entries(string key) => Localization.Get(key).Split('|');

    /// <summary>"name#text", or a text alone.</summary>
    public static (string Name, string Text) Fields(string entry) =>
        entry.Split('#') is [var name, var text, ..] ? (name, text) : ("", entry);

    public static float HeightOf(Transform part) => WidgetBounds.Of(part, part).Size.Y;

    /// <summary>A copy of a hidden template beside it, at a height.</summary>
    public static T CopyAt<T>(T template, Transform parent, float y) where T : Component
    {
        T copy = Objects.Copy(template, parent);
        copy.Object.Active = true;
        GLMisc.SetLocalY(copy.Transform, y);
        return copy;
    }

    /// <summary>Writes a name above its paragraphs, or those alone; gives the height at which the next ones begin.</summary>
    public static float AddParagraphs(string entry, Label name, Label text, Transform parent,
        float y, float nameHeight, float gap)
    {
        (string heading, string paragraphs) = Fields(entry);
        if (entry.Contains('#'))
        {
            CopyAt(name, parent, y).Text = heading;
            y -= nameHeight;
        }
        Label written = CopyAt(text, parent, y);
        written.Text = Paragraphs(paragraphs);
        return y - written.Height - gap;
    }
}
