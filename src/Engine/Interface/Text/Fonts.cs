using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Kazro.Engine;

/// <summary>
/// The fonts of the machine: one family for all texts, others for what it lacks. Widths don't depend on the window's size;
/// without a picture they come from a table, the same on every machine.
/// </summary>
static class Fonts
{
    /// <summary>Widths of the characters from space to tilde, in thousandths of the font's size.</summary>
    static readonly short[] LatinWidths = [223, 322, 473, 554, 554, 920, 679, 277, 337, 337, 466, 554, 277, 346, 277, 391, 554,
        554, 554, 554, 554, 554, 554, 554, 554, 554, 277, 277, 554, 554, 554, 473, 945, 607, 656, 637, 687, 588, 551, 688, 727,
        292, 534, 645, 542, 811, 722, 741, 632, 741, 634, 595, 598, 720, 574, 877, 572, 530, 602, 337, 391, 337, 554, 558, 605,
        562, 617, 509, 619, 553, 324, 563, 606, 274, 274, 551, 283, 925, 609, 605, 619, 619, 387, 467, 376, 606, 520, 801, 497,
        520, 474, 337, 269, 337, 554,];

    static readonly string[] Families = ["Noto Sans CJK JP", "Noto Sans JP", "Source Han Sans JP", "Source Han Sans",
        "Hiragino Sans", "Hiragino Kaku Gothic ProN", "Yu Gothic", "Meiryo", "IPAexGothic", "IPAGothic", "TakaoGothic",
        "VL Gothic", "WenQuanYi Micro Hei", "WenQuanYi Zen Hei", "Microsoft YaHei", "PingFang SC",];
    static readonly string[] Languages = ["ja", "zh-Hans", "zh-Hant", "ko"];

    static readonly float[] Regular = new float[0x10000], Bold = new float[0x10000];
    static readonly List<SKFont> Others = [];
    static readonly HashSet<int> Nowhere = [];
    static bool _hasPicture;
    static Task? _search;
    static SKTypeface? _regular, _bold;
    static SKFont? _ruler, _boldRuler;

    static Fonts() => Forget();

    /// <summary>Turns with the platform: to the machine's fonts with a picture, to the table without.</summary>
    public static void Refresh()
    {
        if (_hasPicture == GameLoop.Platform.HasPicture) return;
        _hasPicture = GameLoop.Platform.HasPicture;
        Forget();
    }

    static void Forget()
    {
        Array.Fill(Regular, float.NaN);
        Array.Fill(Bold, float.NaN);
    }

    /// <summary>Widths at font size 1 by character; those that weren't measured yet are NaN.</summary>
    public static float[] Widths(bool bold) => bold ? Bold : Regular;

    /// <summary>The width of a character at font size 1.</summary>
    public static float Advance(int rune, bool bold)
    {
        if (rune > 0xFFFF) return 1;
        // These stay unknown, so that a look at the widths tells texts with line breaks.
        if (rune < ' ' || char.IsSurrogate((char)rune)) return 0;
        float[] known = bold ? Bold : Regular;
        float advance = known[rune];
        return float.IsNaN(advance) ? known[rune] = Measure(rune, bold) : advance;
    }

    static float Measure(int rune, bool bold)
    {
        if (IsWide(rune)) return 1;
        if (IsShapeless(rune)) return 0;
        if (rune is >= 0xFF61 and <= 0xFFDC) return 0.5f;
        if (!_hasPicture || Main(bold) is null)
            return rune - ' ' < LatinWidths.Length ? LatinWidths[rune - ' '] / 1000f * (bold ? 1.05f : 1) : 0.6f;
        SKFont ruler = (bold ? _boldRuler : _ruler)!;
        if (ruler.ContainsGlyph(rune)) return ruler.MeasureText(char.ConvertFromUtf32(rune)) / 1000;
        using var other = new SKFont(FaceFor(rune, bold), 1000);
        return other.MeasureText(char.ConvertFromUtf32(rune)) / 1000;
    }

    public const int FirstWide = 0x1100;
    const int FirstShapeless = 0xAD;

    /// <summary>Characters that fill a square in every font made for them.</summary>
    public static bool IsWide(int rune) =>
        rune >= FirstWide
        && (rune <= 0x115F
            || rune is >= 0x2E80 and <= 0xA4CF or >= 0xAC00 and <= 0xD7A3 or >= 0xF900 and <= 0xFAFF or >= 0xFE30 and <= 0xFE4F
                or >= 0xFF01 and <= 0xFF60 or >= 0xFFE0 and <= 0xFFE6 || rune > 0xFFFF);

    /// <summary>Such as the place where a line may break: a font that lacks it would show a crossed box.</summary>
    public static bool IsShapeless(int rune) => rune >= FirstShapeless && Rune.IsValid(rune)
        && (Rune.GetUnicodeCategory(new Rune(rune)) == UnicodeCategory.Format || rune is >= 0xFE00 and <= 0xFE0F);

    /// <summary>The packages that bring a Japanese font, when this machine has none.</summary>
    public static string? Missing { get; private set; }

    /// <summary>None on a machine without any font.</summary>
    static SKTypeface? Main(bool bold)
    {
        SearchAhead();
        _search!.Wait();
        return bold ? _bold : _regular;
    }

    /// <summary>Goes through the machine's fonts on another thread, for instance while the window opens.</summary>
    public static void SearchAhead() => _search ??= Task.Run(Search);

    /// <summary>A program that ends while the system's fonts are still read would crash.</summary>
    public static void AwaitSearch()
    {
        if (_search is not null) Task.WaitAny(_search);
    }

    static void Search()
    {
        SKFontManager fonts = SKFontManager.Default;
        string? family = Families.FirstOrDefault(name => fonts.MatchFamily(name) is { } face && face.FamilyName == name)
            ?? fonts.MatchCharacter(null, SKFontStyle.Normal, Languages, 'あ')?.FamilyName;
        if (family is null)
        {
            Missing = "fonts-noto-cjk (Debian and Ubuntu), google-noto-sans-cjk-fonts (Fedora), noto-fonts-cjk (Arch)";
            Log.Information($"No font here has Japanese, so texts show as boxes. One of these packages brings it: {Missing}");
        }
        _regular = (family is null ? null : fonts.MatchFamily(family, SKFontStyle.Normal)) ?? fonts.MatchCharacter('A');
        if (_regular is null) { Log.Warning("this machine has no fonts: texts are not shown"); return; }
        _bold = fonts.MatchFamily(_regular.FamilyName, SKFontStyle.Bold) ?? _regular;
        _ruler = new SKFont(_regular, 1000) { LinearMetrics = true, Hinting = SKFontHinting.None };
        _boldRuler = new SKFont(_bold, 1000) { LinearMetrics = true, Hinting = SKFontHinting.None };
    }

    /// <summary>The font that has a character: the main one, else any of the machine. None where no font has it.</summary>
    public static SKTypeface? FaceFor(int rune, bool bold)
    {
        if (Main(bold) is not { } main || (bold ? _boldRuler : _ruler)!.ContainsGlyph(rune)) return Main(bold);
        foreach (SKFont other in Others)
            if (other.ContainsGlyph(rune)) return other.Typeface;
        // Asking the system takes long: a character that it doesn't have is asked for once.
        if (Nowhere.Contains(rune)) return main;
        SKTypeface? found = SKFontManager.Default.MatchCharacter(main.FamilyName, SKFontStyle.Normal, Languages, rune);
        if (found is null) { Nowhere.Add(rune); return main; }
        Others.Add(new SKFont(found, 1000));
        return found;
    }
}
