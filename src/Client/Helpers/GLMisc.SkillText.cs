using System.Globalization;
using System.Text.RegularExpressions;

namespace Kazro.Client.Helpers;

// Descriptions of skills, cores and items name the numbers that they tell: "{+#b1001000|attack_factor#}" is a block with the
// tag of a row and its field. A block without a value disappears.
public static partial class GLMisc
{
    public const string LINE_SPLIT_CHAR_STRING = "^";

    // Rows of "bfl", "b", "aux" and "charl" are counted on by the skill's level.
    static readonly string[] _tagKinds = ["bfl", "bf", "b", "aux", "charl"];

    [GeneratedRegex(@"\{[^}]*\}")]
    private static partial Regex TextBlock { get; }

    /// <summary>A description with the numbers of a skill level.</summary>
    public static string ParseSkillEffectText(int in_skillLevel, string? in_descStr)
    {
        if (in_skillLevel < 0 || string.IsNullOrEmpty(in_descStr)) return "";
        bool isEmptied = TextBlock.Matches(in_descStr).Any(block => block.Value.Contains("ALL"));
        return TextBlock.Replace(in_descStr, block => isEmptied ? "" : parseEffectTextBlock(block.Value, in_skillLevel))
            .Replace(LINE_SPLIT_CHAR_STRING, "\n");
    }

    static string parseEffectTextBlock(string in_str, int in_skillLevel)
    {
        if (Array.Find(_tagKinds, kind => in_str.Contains("#" + kind)) is not { } kind) return "";
        int start = in_str.IndexOf("#" + kind, StringComparison.Ordinal) + 1, end = in_str.IndexOf('#', start);
        if (end < 0 || in_str[start..end].Split('|') is not [var row, var field, ..] parts) return "";

        int id = ToInt(row.Replace(kind, ""));
        string buffField = parts.ElementAtOrDefault(2) ?? "";
        string value = kind switch
        {
            "bfl" => getBuffCsvValueStr(Row<GameData_Buff>(in_skillLevel + id), field),
            "bf" => getBuffCsvValueStr(Row<GameData_Buff>(id), field),
            "b" => BulletText(Row<GameData_Bullet>(in_skillLevel + id), field, buffField),
            "aux" => AuxText(Row<GameData_SkillAux>(in_skillLevel + id) ?? Row<GameData_SkillAux>(id), field, buffField),
            _ => CharacterText(Row<GameData_Character>(in_skillLevel + id), field),
        };
        return value.Length == 0 ? "" : in_str.Replace($"#{in_str[start..end]}#", value).Replace("{", "").Replace("}", "");
    }

    static string getBuffCsvValueStr(GameData_Buff? in_buffData, string in_key)
    {
        if (in_buffData is null) return "";
        bool isShare = in_buffData.type is 2 or 16;
        return in_key switch
        {
            "cycle" => Number(in_buffData.cycle),
            "life_time" => Number(in_buffData.life),
            "type" => L(in_buffData.type switch
            {
                0 => "Code_GLMisc_stun",
                4 => "Code_GLMisc_rock",
                5 => "Code_GLMisc_god",
                10 => "Code_GLMisc__normalDamage",
                11 => "Code_GLMisc__lightDamage",
                12 => "Code_GLMisc__darkDamage",
                13 => "Code_GLMisc__waterDamage",
                14 => "Code_GLMisc__poisonDamage",
                31 => "Code_GLMisc_immu",
                _ => "",
            }),
            "int_param0" when in_buffData.type is 10 or 11 => Percent(Math.Abs(in_buffData.intParam[0])),
            "int_param0" when in_buffData.type == 16 => L(in_buffData.intParam[0] switch
            {
                1 => "UI_Character__attack",
                2 => "UI_Character__critical2",
                3 => "UI_Character__toughness2",
                4 => "UI_Character__dodge2",
                5 => "UI_Character__hit2",
                6 => "UI_Character__lightRst",
                7 => "UI_Character__darkRst",
                8 => "UI_Character__waterRst",
                _ => "",
            }),
            "int_param0" => Number(in_buffData.intParam[0]),
            "int_param1" => Number(in_buffData.intParam[1]),
            "float_param0" when isShare => Percent((int)Math.Abs(in_buffData.floatParam[0])),
            "float_param1" when isShare => Percent((int)in_buffData.floatParam[1]),
            _ => "",
        };
    }

    static string BulletText(GameData_Bullet? bullet, string field, string buffField)
    {
        if (bullet is null) return "";
        if (field is [.. "buff_time", >= '0' and <= '3' and var time]) return Number(bullet.buffTime[time - '0']);
        if (field is [.. "buff_id", >= '0' and <= '3' and var buff])
            return getBuffCsvValueStr(Row<GameData_Buff>(bullet.buffID[buff - '0']), buffField);
        return field switch
        {
            "attack_factor" => Percent(bullet.atkFactor),
            "light_factor" => Percent(bullet.lightFactor),
            "dark_factor" => Percent(bullet.darkFactor),
            "water_factor" => Percent(bullet.waterFactor),
            "poison_factor" => Percent(bullet.poisonFactor),
            "summon_attributes_transfer_ratio" => Percent(bullet.summonAttribTransRatio),
            "hit_qp_inc" => Number(bullet.hitQpInc),
            "add_dmg" => bullet.addDmg == "0" ? "" : bullet.addDmg,
            _ => "",
        };
    }

    static string AuxText(GameData_SkillAux? aux, string field, string buffField) => aux is null ? "" : field switch
    {
        "condition" => L(aux.cond switch
        {
            4 => "UI_Character__critical2",
            3 => "Code_UIComponent_damageText__dodge",
            _ => $"Code_GLMisc__auxCond{aux.cond}",
        }),
        "param" when aux.cond == 1 => Percent(aux.param),
        "target" => L(aux.target != 0 ? "Code_GLMisc__targetEnemy" : "Code_GLMisc__targetSelf"),
        "odd" => Percent(aux.odd),
        "buff_id" => getBuffCsvValueStr(Row<GameData_Buff>(aux.buffID), buffField),
        "buff_time" => Number(aux.buffTime),
        _ => "",
    };

    static string CharacterText(GameData_Character? character, string field) => field switch
    {
        "base_max_hp" => Number(character?.hp ?? 0),
        "base_attack" => Number(character?.attack ?? 0),
        _ => "",
    };

    // Nothing is told of a 0.
    static string Number(float value) => value == 0 ? "" : Decimal(value);
    static string Number(int value) => value == 0 ? "" : $"{value}";
    static string Percent(int hundredths) => hundredths == 0 ? "" : getIntPrecentString(hundredths);

    static string Decimal(float value) => value.ToString("G7", CultureInfo.InvariantCulture);

    /// <summary>The text of a key, filled with values; the empty key has none.</summary>
    static string L(string key, params ReadOnlySpan<object?> values)
    {
        if (key.Length == 0) return "";
        if (values.Length == 0) return Localization.Get(key);
        return string.Format(CultureInfo.InvariantCulture, Localization.Get(key), values);
    }
}
