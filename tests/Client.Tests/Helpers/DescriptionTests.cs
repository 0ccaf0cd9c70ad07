/*
 * Builds a few game records and a small localization table, then checks the texts that GLMisc and
 * Misc make from them: skill templates, attribute values, star and clearance goals, numbers and
 * dates. The constructor switches the culture, authors the records and loads the table; Dispose
 * undoes all three, since the culture and the table would outlast the test. A key without an entry
 * comes out as the key itself, which is why some expected texts look like keys.
 */
using System.Globalization;
using System.Text;

namespace Kazro.Client.Tests.Helpers;

/// <summary>Descriptions, on a machine whose own language writes numbers and dates in another way.</summary>
public sealed class DescriptionTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so this still holds the machine's own
    /// culture.
    /// </summary>
    readonly CultureInfo _before = CultureInfo.CurrentCulture;
    readonly PlayerGame _game;

    public DescriptionTests()
    {
        // Persian settings have another decimal sign and calendar: a date formatted with them
        // would say 1402 instead of 2023.
        CultureInfo.CurrentCulture = new CultureInfo("fa-IR");
        _game = new PlayerGame().Author(new GameData_Buff
        {
            ID = 1003,
            life = 5,
            type = 16,
            intParam = [1, 0, 0],
            floatParam = [-1550, 0, 0],
        }, new GameData_Buff { ID = 7, cycle = 1.5f })
            .Author(new GameData_Bullet
            {
                ID = 103,
                atkFactor = 15050,
                addDmg = "0",
                buffID = [0, 1003, 0, 0],
                buffTime = [0, 0.25f, 0, 0],
            }).Author(new GameData_SkillAux { ID = 500, odd = 3000 })
            .Author(new GameData_Level { ID = 4, name = "門", difficulty = 2 }).Begin();
        // The row for star type 7 puts {1} before {0}, so the time precedes the parameter, as in
        // "30s 5000".
        Localization.Load(Encoding.UTF8.GetBytes(
            "key,ja-jp\nCode_GLMisc__levelStarType7,{1}s {0}\nCode_GLMisc__levelStarType6,rank "
            + "{0}\nCode_GLMisc__ClearanceType102,{0} x{1}\n"
                + "Code_GLMisc__attriDesc2,ATK {0}"));
    }

    public void Dispose()
    {
        // Replaces the table with an empty one, so that later tests do not find these texts.
        Localization.Load([]);
        _game.Dispose();
        CultureInfo.CurrentCulture = _before;
    }

    /// <summary>
    /// The level passed in is 3. It is added to the number in #b100 and #bfl1000, giving bullet 103
    /// and buff 1003, while #bf7 and #aux500 name the record directly. Factors count in
    /// ten-thousandths: 15050 becomes 150.5%, and -1550 becomes 15.5% without its sign. The index
    /// in buff_id1 counts from 0 and leads on to buff 1003. A zero add_dmg, an index out of range,
    /// a missing record or a malformed placeholder leaves nothing behind, but an unclosed brace
    /// stays as text.
    /// </summary>
    [Theory]
    [InlineData("plain^text", "plain\ntext")]
    [InlineData("{#bfl1000|life_time#s}!", "5s!")]
    [InlineData("{+#b100|attack_factor#} {+#b100|attack_factor#} hit", "+150.5% +150.5% hit")]
    [InlineData("{#b100|buff_time1#s}{#b100|buff_id1|float_param0#}{#b100|add_dmg#}{#b100|buff_time9#}", "0.25s15.5%")]
    [InlineData("{#b100|buff_id1|int_param0#}", "UI_Character__attack")]
    [InlineData("{#bf7|cycle#}{#bf8|cycle#}", "1.5")]
    [InlineData("{#aux500|odd#}", "30%")]
    [InlineData("a{#bf7|cycle}b{#bf7#}c{open", "abc{open")]
    [InlineData("a{#bf7|cycle#}b{ALL}c", "abc")]
    public void Templates_take_the_numbers_of_the_skills_level(string template, string text) =>
        Assert.Equal(text, GLMisc.ParseSkillEffectText(3, template));

    /// <summary>
    /// The unit depends on the attribute: 1550 is +15.5% for number 9, while 1500 is +1.5 for
    /// number 21. Only values above zero get a plus sign, and an unknown attribute or star type
    /// gives empty text. Colour marks are removed only if they are [-] or hold six or eight hex
    /// digits, so [b] and [zzzzzz] stay.
    /// </summary>
    [Fact]
    public void Values_read_the_same_everywhere()
    {
        var set = new CharacterAttribute();
        set.Set(CharacterAttribKey.HP, 1000);
        // The factor counts in ten-thousandths and adds to the base: 1000 plus 25% gives the 1250
        // expected below.
        set.Set(CharacterAttribKey.HPFactor, 2500);
        (object Text, object Expected)[] cases =
        [
            (GLMisc.GetAttributeValueText(9, 1550), "+15.5%"),
            (GLMisc.GetAttributeValueText(21, 1500), "+1.5"),
            (GLMisc.GetAttributeValueText(0, 0), "0"),
            (GLMisc.GetAttributeValueText(0, -5), "-5"),
            (GLMisc.GetAttributeDesc(10, 250), "ATK +2.5%"),
            (GLMisc.GetAttributeDesc(99, 1), ""),
            (GLMisc.GetValue(set, CharacterAttribKey.HP), 1250),
            (GLMisc.GetLevelStarDesc(new GameData_LevelStar { type = 7, parameter = 5000, time = 30 }), "30s 5000"),
            (GLMisc.GetLevelStarDesc(new GameData_LevelStar { type = 6, parameter = 2 }), "rank SS"),
            (GLMisc.GetLevelStarDesc(new GameData_LevelStar { type = 11 }), ""),
            (GLMisc.GetClearanceChallengeDesc(new GameData_ClearanceChallenge
            {
                challengeType = 102,
                challengeParam1 = 4,
                challengeParam2 = 3,
            }),
                "門(Code_UI_DungeonEntrance_pageType2__hard1) x3"),
            (GLMisc.GetClearanceLvName(12), "12"),
            (GLMisc.GetAwakenName(4) + GLMisc.GetAwakenName(0), "URER"),
            (GLMisc.StripOutColorString("[ff00AA]a[-][b][12345678]c[zzzzzz]"), "a[b]c[zzzzzz]"),
            (GLMisc.GetRewardTypeColor(2), GLMisc.Color(182, 78, 255)),
            (GLMisc.FormDigitString(-1234567), "-1,234,567"),
            (GLMisc.GetFormateDate("/", 1), "2026/1/1"),
            (Misc.Timestamp2FormattedString(1_700_000_000, "yyyy/MM/dd HH:mm"), "2023/11/14 22:13"),
        ];
        foreach ((object text, object expected) in cases) Assert.Equal(expected, text);
    }
}
