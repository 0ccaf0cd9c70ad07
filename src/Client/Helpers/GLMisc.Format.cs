using System.Globalization;

namespace Kazro.Client.Helpers;

// Numbers, dates and timers as screens show them, and the rules for names.
public static partial class GLMisc
{
    const int LongestName = 13;

    /// <summary>Fills a text of a table or of the server. One with a stray brace stays as it is.</summary>
    public static string Format(string in_text, params ReadOnlySpan<object?> values)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, in_text, values);
        }
        catch (FormatException)
        {
            return in_text;
        }
    }

    /// <summary>"12K"; in Chinese, ten thousands above 100,000.</summary>
    public static string ShortenNumberString(uint number)
    {
        if (Localization.Language == "Chinese")
            return number > 100_000 ? number / 10_000 + Localization.Get("ten_thousand") : $"{number}";
        return number > 10_000 ? $"{number / 1000}K" : $"{number}";
    }

    /// <summary>Today, day first for type 0, else year first.</summary>
    public static string GetFormateDate(string in_cutoff, int in_type)
    {
        DateTime today = Misc.LocalDateTime();
        if (in_cutoff.Length == 0) in_cutoff = "-";
        return in_type == 0
            ? $"{today.Day:00}{in_cutoff}{today.Month:00}{in_cutoff}{today.Year}"
            : $"{today.Year}{in_cutoff}{today.Month}{in_cutoff}{today.Day}";
    }

    /// <summary>Minutes and seconds, 99'99" from an hour on.</summary>
    public static string FormTimeStringInHour(long in_seconds)
    {
        if (in_seconds >= 3600) return "99'99\"";
        return in_seconds < 60 ? $"00'{in_seconds}\"" : $"{in_seconds / 60}'{in_seconds % 60}\"";
    }

    /// <summary>Hours, minutes and seconds: 01h'02'05".</summary>
    public static string FormTimeString(int in_seconds) =>
        $"{in_seconds / 3600:00}h'{in_seconds / 60 % 60:00}'{in_seconds % 60:00}\"";

    /// <summary>With a comma between groups of three digits.</summary>
    public static string FormDigitString(long in_number) => in_number.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>Hundredths of a percent as a percentage without idle zeros.</summary>
    public static string getIntPrecentString(int in_int)
    {
        string whole = $"{in_int / 100}";
        if (in_int % 100 <= 0) return whole + "%";
        return whole + "." + $"{in_int % 100:00}".TrimEnd('0') + "%";
    }

    /// <summary>Display width: 1 for ASCII, 2 for the rest and for a question mark.</summary>
    public static int getStringLength(string str) => Misc.GetStringCharLen(str);

    /// <summary>Whether a player may be called that; says why not.</summary>
    public static bool nameCheck(string name)
    {
        if (name == Localization.Get("Code_UI_Land_v2_inputName")) return Refuse(Name_FloatText.RegisterErrorName);
        string shown = SceneSingleton<KZMain>.Get()!.CheckAndReplaceBlackWords(name);
        if (shown.AsSpan().ContainsAny("*\n<[ ") || shown.Trim().Length == 0) return Refuse(Name_FloatText.RegisterErrorEnter);
        return getStringLength(name) < LongestName || Refuse(Name_FloatText.RegisterErrorLenght);

        static bool Refuse(string reason)
        {
            UI_FloatText.Tell(reason);
            return false;
        }
    }
}
