/*
 * Reads the text of a score into notes with lengths in beats. Read lets Expand write out phrases
 * and repeats until only plain words are left, then ReadNote turns each word into a Note. Faults
 * are reported on the element that holds the score.
 */
using System.Globalization;

namespace Kazro.ContentTool;

/// <summary>
/// Notes as text: "C4 E4:2 . C4+E4+G4:4 Am7:4 (D4 E4)*3 @theme | …". A number after ":" is the length in beats, "." a pause,
/// "!" after a note makes it louder, "@name" stands for a phrase, "|" is only for the eye.
/// </summary>
sealed class Score(Element at, IReadOnlyDictionary<string, string> phrases, float beat)
{
    /// <param name="Tones">In semitones; none is a pause.</param>
    public readonly record struct Note(int[] Tones, bool IsChord, float Beats, bool IsLoud);

    public List<Note> Read(string text)
    {
        List<Note> notes = [];
        // A bar sign is skipped only when it stands alone between blanks.
        foreach (string word in Expand(text).Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (word != "|") notes.Add(ReadNote(word));
        return notes;
    }

    string Expand(string text)
    {
        // Phrases go in before brackets are opened, so either may hold the other. The blanks
        // around a phrase keep it from merging with its neighbours.
        for (int depth = 0; text.Contains('@'); depth++)
        {
            if (depth > 20) throw at.Fault("a phrase holds itself");
            int from = text.IndexOf('@'), to = from + 1;
            while (to < text.Length && char.IsLetterOrDigit(text[to])) to++;
            string name = text[(from + 1)..to];
            text =
                $"{text[..from]} {phrases.GetValueOrDefault(name) ?? throw at.Fault($"there is no phrase {name}")} {text[to..]}";
        }
        // The last opening bracket holds no other, so the next ")*" is its own. "((A4)*2 B4)*2"
        // becomes "(A4 A4 B4)*2", then "A4 A4 B4 A4 A4 B4". Zero times removes the content.
        while (text.LastIndexOf('(') is >= 0 and int open)
        {
            int close = text.IndexOf(")*", open, StringComparison.Ordinal), end = close + 2;
            if (close < 0) throw at.Fault("a bracket has no end like \")*4\"");
            while (end < text.Length && char.IsAsciiDigit(text[end])) end++;
            if (!int.TryParse(text.AsSpan(close + 2, end - close - 2), out int times))
                throw at.Fault("a bracket has no number of times");
            text = text[..open] + string.Join(' ', Enumerable.Repeat(text[(open + 1)..close], times)) + text[end..];
        }
        return text;
    }

    Note ReadNote(string word)
    {
        string[] parts = word.Split(':');
        float beats = beat;
        if (parts.Length > 2
            || parts.Length == 2 && !float.TryParse(parts[1], NumberStyles.Float, CultureInfo.InvariantCulture, out beats))
        {
            throw at.Fault($"\"{word}\" has no length like \":2\"");
        }
        // The "!" belongs before the length: "C4!:2".
        string name = parts[0].TrimEnd('!');
        bool isLoud = name.Length < parts[0].Length;
        if (name == ".") return new Note([], false, beats, false);
        // Notes are tried before chords. "C4+E4+G4" gives 60, 64, 67 and stays as written, while a
        // chord's name is marked IsChord, so that ClipRecipe chooses its height.
        int?[] tones = [.. name.Split('+').Select(Pitch.Note)];
        if (!tones.Contains(null)) return new Note([.. tones.Select(tone => tone!.Value)], false, beats, isLoud);
        return Pitch.Chord(name) is { } chord
            ? new Note(chord, true, beats, isLoud)
            : throw at.Fault($"\"{word}\" is neither a note like F#3 nor a chord like Am7");
    }
}
