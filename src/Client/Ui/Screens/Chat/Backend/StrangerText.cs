using System.Globalization;
using System.Text;

namespace Kazro.Client.Ui;

/// <summary>Makes what other players wrote harmless before it goes into a label, or into a text of the game.</summary>
public static class StrangerText
{
    /// <summary>More than any name, notice or line that the game lets a player write.</summary>
    const int Longest = 256;

    /// <summary>Has no width. Behind a bracket, it keeps labels from reading a tag there.</summary>
    const char Unseen = '\u200B';

    /// <summary>A name or a notice: every character stands for itself.</summary>
    public static string Plain(string? text) => Tame(text, keepsCodes: false);

    /// <summary>A chat line: the same, but for its emoji and links.</summary>
    public static string Line(string? text) => Tame(text, keepsCodes: true);

    /// <summary>The text of a key, with numbers and strangers' texts in its places.</summary>
    public static string Format(string key, params object?[] values) =>
        string.Format(CultureInfo.InvariantCulture, Localization.Get(key),
            [.. values.Select(static value => value is string text ? Plain(text) : value)]);

    /// <summary>Without control characters, marks of direction and halves of surrogate pairs.</summary>
    public static string Visible(string text)
    {
        var visible = new StringBuilder(text.Length);
        foreach (Rune rune in text.EnumerateRunes())
            if (Rune.GetUnicodeCategory(rune) is not (UnicodeCategory.Control or UnicodeCategory.Format
                or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator))
            {
                visible.Append(rune.ToString());
            }
        return visible.ToString();
    }

    static string Tame(string? text, bool keepsCodes)
    {
        if (string.IsNullOrEmpty(text)) return "";
        bool isLink = keepsCodes && text.StartsWith(ChatHyperLinkDataBase.HYPER_LINK_FLAG_BEGIN, StringComparison.Ordinal);
        int longest = isLink ? ChatHyperLinkDataBase.LongestLink : Longest;
        text = Visible(text.Length > longest ? text[..longest] : text);
        var tamed = new StringBuilder(text.Length);
        for (int i = 0; i < text.Length; i++)
        {
            // Dialogs break their lines at a circumflex; chat lines don't.
            tamed.Append(text[i] == '^' && !keepsCodes ? '＾' : text[i]);
            if (text[i] == '[' && !(keepsCodes && BeginsCode(text.AsSpan(i)))) tamed.Append(Unseen);
        }
        return tamed.ToString();
    }

    static bool BeginsCode(ReadOnlySpan<char> text) =>
        text.StartsWith(ChatSendRules.EmojiFlag) || text.StartsWith(ChatHyperLinkDataBase.HYPER_LINK_FLAG_BEGIN);
}
