/*
 * Turns the names of notes and chords into semitone numbers, and those into hertz. Note and Chord
 * both let Root split off the letter and its sign, then read the rest as an octave or as a kind of
 * chord. Names that don't fit give null, and the caller decides what to report.
 */
namespace Kazro.ContentTool;

/// <summary>Notes by name ("F#3", "Bb4") and chords ("Am7"), as numbers of semitones: C4 is 60.</summary>
static class Pitch
{
    /// <summary>
    /// Semitones above the root, by what follows it in the name. G7 reads as a note, so the seventh
    /// chord is Gdom7.
    /// </summary>
    static readonly Dictionary<string, int[]> Chords = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7, 12],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["dim"] = [0, 3, 6],
        ["aug"] = [0, 4, 8],
        ["dom7"] = [0, 4, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["m7"] = [0, 3, 7, 10],
        ["add9"] = [0, 4, 7, 14],
        ["madd9"] = [0, 3, 7, 14],
        ["maj9"] = [0, 4, 7, 11, 14],
        ["m9"] = [0, 3, 7, 10, 14],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
    };

    /// <summary>
    /// Twelve semitones double the frequency: 69 gives 440, 81 gives 880.
    /// </summary>
    public static float Frequency(float semitone) => 440 * MathF.Pow(2, (semitone - 69) / 12);

    /// <summary>A frequency or a note's name.</summary>
    public static float? ReadFrequency(string text) => Sweep.Number(text) ?? (Note(text) is { } note ? Frequency(note) : null);

    /// <summary>
    /// Takes exactly one digit as the octave: F#3 is 6 + 12 * 4 = 54, and Cb4 is -1 + 60 = 59, the
    /// same as B3.
    /// </summary>
    public static int? Note(string name) =>
        Root(name, out string rest) is { } root && rest.Length == 1 && char.IsAsciiDigit(rest[0])
            ? root + 12 * (rest[0] - '0' + 1)
            : null;

    /// <summary>The chord's tones above its root in the octave of C0, or none.</summary>
    public static int[]? Chord(string name) =>
        Root(name, out string rest) is { } root && Chords.TryGetValue(rest, out int[]? steps)
            ? [.. steps.Select(step => root + step + 12)]
            : null;

    static int? Root(string name, out string rest)
    {
        rest = "";
        // A letter's position is its semitone, with blanks in place of the raised notes; a leading
        // blank would be found too and is refused.
        if (name.Length == 0 || "C D EF G A B".IndexOf(name[0]) is not (>= 0 and var root) || name[0] == ' ') return null;
        int length = 1;
        if (name.Length > 1 && name[1] is '#' or 'b')
        {
            root += name[1] == '#' ? 1 : -1;
            length = 2;
        }
        rest = name[length..];
        return root;
    }
}
