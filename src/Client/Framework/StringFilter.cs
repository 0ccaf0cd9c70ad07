using System.Buffers;
using System.Text.RegularExpressions;

namespace Kazro.Client.Framework;

/// <summary>
/// Masks forbidden words in what players type. Between a word's letters, anything that is neither ideograph, Latin
/// letter nor digit is skipped, so that blanks and points don't hide it.
/// </summary>
public sealed partial class StringFilter
{
    const char IdeographicSpace = '\u3000';

    static readonly SearchValues<char> _blanks = SearchValues.Create("\t\n\v\f\r \u0085\u00A0\u1680"
        + "\u2000\u2001\u2002\u2003\u2004\u2005\u2006\u2007\u2008\u2009\u200A\u2028\u2029\u202F\u205F\u3000");

    // By first character: one slot for every code unit.
    readonly WordGroup?[] MEMORYLEXICON = new WordGroup?[char.MaxValue + 1];

    /// <summary>Surrogates (emoji among them), private and unassigned characters, dingbats.</summary>
    [GeneratedRegex(@"[\p{Cs}\p{Co}\p{Cn}\u2702-\u27B0]")]
    private static partial Regex filter_pattern { get; }

    public void SetBlackWords(IEnumerable<string?> words)
    {
        Array.Clear(MEMORYLEXICON);
        IEnumerable<string> normalised = words.Where(w => !string.IsNullOrEmpty(w)).Select(w => ToDBC(w!).Trim());
        foreach (string word in normalised.Distinct().Order(StringComparer.Ordinal))
        {
            if (word.Length > 0) (MEMORYLEXICON[word[0]] ??= new WordGroup()).Add(word[1..]);
        }
    }

    /// <summary>The text with forbidden words masked; matches of <paramref name="ignoreRegex"/> come out unchanged.</summary>
    public string Filter(string? source, char replaceChar, string ignoreRegex)
    {
        if (string.IsNullOrEmpty(source)) return "";
        string clean = filter_pattern.Replace(source, "");
        if (clean.Length == 0) return "";
        char[] text = clean.Replace(IdeographicSpace, ' ').ToCharArray();
        MatchCollection ignored = Regex.Matches(clean, ignoreRegex);
        foreach (Match match in ignored) text.AsSpan(match.Index, match.Length).Fill(IdeographicSpace);

        string lookup = ToDBC(new string(text));
        if (MEMORYLEXICON[lookup[0]] is { } first && IsWholeWord(clean, lookup[0], first)) text.AsSpan().Fill(replaceChar);
        else Mask(text, lookup, replaceChar);

        foreach (Match match in ignored) match.ValueSpan.CopyTo(text.AsSpan(match.Index));
        return new string(text);
    }

    /// <summary>
    /// How many characters after <paramref name="cursor"/> the rest of a word takes up; 0 when it isn't there. Unlike
    /// the first character, the rest is matched by case and width.
    /// </summary>
    public static int Check(ReadOnlySpan<char> source, string blackWord, int cursor)
    {
        int start = cursor;
        foreach (char w in blackWord)
        {
            do
            {
                if (++cursor >= source.Length) return 0;
            }
            while (!IsSignificant(source[cursor]));
            if (source[cursor] != w) return 0;
        }
        return cursor - start;
    }

    /// <summary>Whether the text holds white space of any kind.</summary>
    public static bool CheckBlankChar(string content) => content.AsSpan().ContainsAny(_blanks);

    /// <summary>Full-width forms become ASCII, capitals small.</summary>
    public static string ToDBC(string input) => string.Create(input.Length, input, static (target, input) =>
    {
        for (int i = 0; i < target.Length; i++)
        {
            char c = input[i];
            if (c == IdeographicSpace) c = ' ';
            else if (c is >= '\uFF01' and <= '\uFF5E') c -= '\uFEE0';
            target[i] = char.ToLowerInvariant(c);
        }
    });

    public static bool IsCHS(char c) => c is >= '\u4E00' and <= '\u9FA5';
    public static bool IsNum(char c) => char.IsAsciiDigit(c);
    public static bool IsAlphabet(char c) => char.IsAsciiLetter(c);

    static bool IsSignificant(char c) => IsCHS(c) || IsAlphabet(c) || IsNum(c);

    // The only way to catch words with kana, which are never significant. A forbidden first character ends the search.
    static bool IsWholeWord(string clean, char first, WordGroup group)
    {
        for (int i = 0; i < group.Count; i++)
        {
            string rest = group[i];
            if (clean.Length == rest.Length + 1 && clean[0] == first && clean.AsSpan(1).SequenceEqual(rest)) return true;
            if (rest.Length == 0) return false;
        }
        return false;
    }

    void Mask(char[] text, string lookup, char replaceChar)
    {
        for (int i = 0; i < text.Length; i++)
        {
            if (MEMORYLEXICON[lookup[i]] is not { } group) continue;
            for (int w = 0; w < group.Count; w++)
            {
                string rest = group[w];
                int count = rest.Length == 0 ? 0 : Check(text, rest, i);
                if (rest.Length > 0 && count == 0) continue;
                text.AsSpan(i, count + 1).Fill(replaceChar);
                i += count;  // the other rests go on from the match's last character
            }
        }
    }
}
