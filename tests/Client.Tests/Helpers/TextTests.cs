/*
 * Checks the text helpers of GLMisc: reading numbers and vectors out of table strings, editing
 * such strings, short forms for times and numbers, the rules for player names and the date texts.
 * The table tests gather pairs of result and expected text and compare them in one loop, with Show
 * turning parsed values into text first. The name and date tests need a running TestGame, since
 * they read the commands it records or set its clock.
 */
using System.Collections;

namespace Kazro.Client.Tests.Helpers;

public class TextTests
{
    /// <summary>
    /// Writes a parsed value as one line, calling itself for nested lists, so that a list holding a
    /// list and a null reads "[[a b c] none]". The string case must stand before IEnumerable: a
    /// string is a sequence of characters too and would come out as "[a b c]" letter by letter.
    /// </summary>
    static string Show(object? value) => value switch
    {
        null => "none",
        VecInt2 v => $"({v.x},{v.y})",
        VecInt3 v => $"({v.x},{v.y},{v.z})",
        VecIntIntStr v => $"({v.x},{v.y},'{v.z}')",
        string text => text,
        IEnumerable list => "[" + string.Join(' ', list.Cast<object?>().Select(Show)) + "]",
        _ => $"{value}",
    };

    /// <summary>
    /// Unreadable numbers count as 0, as in "a 3", and a vector with too few parts becomes zero as
    /// a whole, as "7" does. Edits look for an entry whose leading numbers match completely:
    /// changing 1 2 leaves 11 2 alone. Adding to a match sums the last number (3 + 4 = 7), while an
    /// entry without a match is appended after '|'.
    /// </summary>
    [Fact]
    public void Table_texts_are_read_and_edited()
    {
        (object? Read, string Expected)[] cases =
        [
            (GLMisc.ParseIntFromStr("1  2", ' '), "[1 2]"),
            (GLMisc.ParseIntFromStr("a 3", ' '), "[0 3]"),
            (GLMisc.ParseVec2FromStr("7"), "(0,0)"),
            (GLMisc.ParseVec2FromStr("7 8"), "(7,8)"),
            (GLMisc.ParseVec3FromStr("1_x_3", '_'), "(1,0,3)"),
            (GLMisc.ParseVecIISFromStr("1 2 c"), "(1,2,'c')"),
            (GLMisc.ParseVecIISFromStr(null), "(0,0,'')"),
            (GLMisc.ParseMultiStr3FromStr("a b c|d|e f g"), "[[a b c] none [e f g]]"),
            (GLMisc.ParseMultiStr3FromStr(""), "[]"),
            (GLMisc.ParseMultiVec2FromStr("1 2|3"), "[(1,2) (0,0)]"),
            (GLMisc.ParseMultiIntFromStr(""), "[[]]"),
            (GLMisc.ParseRewardsType(GLMisc.ParseMultiIntFromStr("2 50|3 1"), LevelRewardType.Extra), "[[2 50 2] [3 1 2]]"),
            (GLMisc.GetVec3ZInStr("1 2 3|4 x 6", 4, "x"), "6"),
            (GLMisc.ChangeVec3InStr("1 2 3|11 2 3", 1, 2, 9), "1 2 9|11 2 3"),
            (GLMisc.AddVec3InStr("1 2 3", 1, 2, 4), "1 2 7"),
            (GLMisc.AddVec3InStr("1 2 3", 4, 5, 6), "1 2 3|4 5 6"),
            (GLMisc.AddVec3InStr("", 4, "5", 6), "|4 5 6"),
        ];
        foreach ((object? read, string expected) in cases) Assert.Equal(expected, Show(read));
    }

    /// <summary>
    /// 3725 seconds are 1 hour, 2 minutes and 5 seconds. Percentages come in hundredths, so 1505 is
    /// 15.05%, and trailing zeros are dropped. Shortened numbers are cut, not rounded: 12,999 gives
    /// 12K.
    /// </summary>
    [Fact]
    public void Numbers_and_times_are_shown_short()
    {
        (string Text, string Expected)[] cases = [(GLMisc.FormTimeString(3725), "01h'02'05\""),
            (GLMisc.FormTimeString(0), "00h'00'00\""), (GLMisc.FormTimeString(36000), "10h'00'00\""),
            (GLMisc.FormTimeStringInHour(125), "2'5\""), (GLMisc.FormTimeStringInHour(30), "00'30\""),
            (GLMisc.FormTimeStringInHour(3600), "99'99\""), (GLMisc.FormDigitString(1234567), "1,234,567"),
            (GLMisc.FormDigitString(999), "999"), (GLMisc.getIntPrecentString(1500), "15%"),
            (GLMisc.getIntPrecentString(1550), "15.5%"), (GLMisc.getIntPrecentString(1505), "15.05%"),
            (GLMisc.getIntPrecentString(5), "0.05%"), (GLMisc.getIntPrecentString(10), "0.1%"),
            (GLMisc.getIntPrecentString(0), "0%"), (GLMisc.ShortenNumberString(10_000), "10000"),
            (GLMisc.ShortenNumberString(12_999), "12K"),];
        foreach ((string text, string expected) in cases) Assert.Equal(expected, text);
    }

    [Theory]
    [InlineData("レンアオイ花", null)]  // six wide characters
    [InlineData("レンアオイ花子", Name_FloatText.RegisterErrorLenght)]
    [InlineData("a b", Name_FloatText.RegisterErrorEnter)]
    [InlineData("xab", Name_FloatText.RegisterErrorEnter)]
    [InlineData("[-]", Name_FloatText.RegisterErrorEnter)]
    [InlineData("", Name_FloatText.RegisterErrorEnter)]
    [InlineData("Code_UI_Land_v2_inputName", Name_FloatText.RegisterErrorName)]
    public void Names_follow_rules(string name, string? reason)
    {
        using TestGame game = new();
        Assert.Equal(reason is null, GLMisc.nameCheck(name));
        // A refused name is explained to the player through a command, whose first argument is the
        // reason.
        if (reason is not null) Assert.Equal(reason, game.Commands[^1].Args[0]);
    }

    [Fact]
    public void Todays_date()
    {
        using TestGame game = new();
        game.Platform.Utc = new DateTime(2024, 3, 5, 1, 0, 0, DateTimeKind.Utc);
        // Form 0 puts the day first and pads to two digits; form 1 puts the year first and pads
        // nothing.
        Assert.Equal(("05-03-2024", "2024/3/5"), (GLMisc.GetFormateDate("", 0), GLMisc.GetFormateDate("/", 1)));
        // Two reads must give separate objects, or a caller writing to one would change the zero
        // of another.
        Assert.NotSame(VecInt2.zero, VecInt2.zero);
    }
}
