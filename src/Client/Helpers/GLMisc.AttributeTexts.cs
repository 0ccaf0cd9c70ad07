namespace Kazro.Client.Helpers;

/// <summary>How screens group the values of characters.</summary>
public enum EnumAttributeGroup { Base, Resist, Chance }

// What values of characters and skills are called, and how they are shown. Keys are those of CharacterAttribKey.
public static partial class GLMisc
{
    /// <summary>Stands for the highest level among the keys of attributes.</summary>
    const int MaxLevelKey = -2;
    const string TitlePrefix = "UI_Character__", DescriptionPrefix = "Code_GLMisc__attriDesc";

    /// <summary>Title, group and number of the description of each key.</summary>
    static readonly (string Title, EnumAttributeGroup Group, int Description)[] _attributeTexts =
    [
        ("hp", EnumAttributeGroup.Base, 1),
        ("attack", EnumAttributeGroup.Base, 2),
        ("critical2", EnumAttributeGroup.Chance, 3),
        ("dodge2", EnumAttributeGroup.Chance, 4),
        ("rstLight", EnumAttributeGroup.Resist, 5),
        ("rstDark", EnumAttributeGroup.Resist, 6),
        ("rstChaos", EnumAttributeGroup.Resist, 7),
        ("toughness2", EnumAttributeGroup.Base, 8),
        ("hit2", EnumAttributeGroup.Base, 9),
        ("hpFactor", EnumAttributeGroup.Base, 1),
        ("attackFactor", EnumAttributeGroup.Base, 2),
        ("LightRstFactor", EnumAttributeGroup.Resist, 5),
        ("darkRstFactor", EnumAttributeGroup.Resist, 6),
        ("chaosRstFactor", EnumAttributeGroup.Resist, 7),
        ("SP", EnumAttributeGroup.Base, 15),
        ("DP", EnumAttributeGroup.Base, 16),
        ("RP", EnumAttributeGroup.Base, 17),
        ("QP", EnumAttributeGroup.Base, 18),
        ("DpInc", EnumAttributeGroup.Base, 19),
        ("RpDec", EnumAttributeGroup.Base, 20),
        ("QpDec", EnumAttributeGroup.Base, 21),
        ("CD", EnumAttributeGroup.Base, 22),
    ];

    public static string GetAttributeTitle(int in_attributeType) =>
        IsAttribute(in_attributeType) ? L(TitlePrefix + _attributeTexts[in_attributeType].Title) : "";

    public static EnumAttributeGroup GetAttributeGroup(int in_attributeType) =>
        IsAttribute(in_attributeType) ? _attributeTexts[in_attributeType].Group : EnumAttributeGroup.Base;

    public static string GetAttributeGroupText(int in_attributeType) =>
        GetAttributeGroupText(GetAttributeGroup(in_attributeType));

    public static string GetAttributeGroupText(EnumAttributeGroup in_attGroup) => in_attGroup switch
    {
        EnumAttributeGroup.Base => L("UI_Character_v2__attribute_base"),
        EnumAttributeGroup.Resist => L("UI_Character_v2__attribute_resist"),
        EnumAttributeGroup.Chance => L("UI_Character_v2__attribute_chance"),
        _ => "",
    };

    public static string GetAttributeGroupTextEng(int in_attributeType) =>
        GetAttributeGroupTextEng(GetAttributeGroup(in_attributeType));

    public static string GetAttributeGroupTextEng(EnumAttributeGroup in_attGroup) => in_attGroup switch
    {
        EnumAttributeGroup.Base => "FOUNDATION",
        EnumAttributeGroup.Resist => "RESISTANCE",
        EnumAttributeGroup.Chance => "ACCURATION",
        _ => "",
    };

    /// <summary>A gain or loss as shown: factors in percent, cooldowns in seconds.</summary>
    public static string GetAttributeValueText(int in_attrKey, int in_value) =>
        Signed(in_value, (CharacterAttribKey)in_attrKey switch
        {
            >= CharacterAttribKey.HPFactor and <= CharacterAttribKey.ChaosDefFactor => Decimal(in_value / 100f) + "%",
            CharacterAttribKey.CD => Decimal(in_value / 1000f),
            _ => $"{in_value}",
        });

    public static string GetAttributeValueString(int in_attrKey, int in_value) => GetAttributeValueText(in_attrKey, in_value);

    /// <summary>What a value does, with a place for the value.</summary>
    public static string GetAttributeKeyText(int in_attrKey) =>
        IsAttribute(in_attrKey) ? L(DescriptionPrefix + _attributeTexts[in_attrKey].Description) : "";

    /// <summary>What a gain or loss does.</summary>
    public static string GetAttributeDesc(int in_attrKey, int in_value) =>
        IsAttribute(in_attrKey)
            ? L(DescriptionPrefix + _attributeTexts[in_attrKey].Description, GetAttributeValueText(in_attrKey, in_value))
            : "";

    /// <summary>For the key -2, the level that an awakening stage opens.</summary>
    public static string GetAttributeDesc(int in_attrKey, Buddy? in_buddy, int in_value) =>
        in_attrKey == MaxLevelKey ? L(DescriptionPrefix + "24", GetBuddyMaxLevel(in_buddy, in_value)) : "";

    /// <summary>A skill, and all that is changed about it.</summary>
    public static string GetSkillAttributeDesc(int in_skillId, SkillAttribute? in_sa)
    {
        if (in_sa is null) return "";
        string text = Row<GameData_Skill>(in_skillId) is { } skill ? skill.name + " " : "";
        for (SkillAttribKey key = 0; key < SkillAttribKey.Max; key++)
            if (in_sa.Get(key) != 0) text += " " + GetSkillAttributeKeyDesc(key, in_sa.Get(key));
        return text;
    }

    public static string GetSkillAttributeKeyDesc(SkillAttribKey in_skillAttributeKey, int in_value) =>
        in_skillAttributeKey switch
        {
            SkillAttribKey.LevelAdd => " " + L("Code_GLMisc__skillAttriDescLevel", Signed(in_value, $"{in_value}")),
            SkillAttribKey.CD => " " + L("Code_GLMisc__skillAttriDescCD", Signed(in_value, Decimal(in_value / 1000f))),
            SkillAttribKey.SP or SkillAttribKey.DP or SkillAttribKey.RP or SkillAttribKey.QP =>
                " " + L("Code_GLMisc__skillAttriDesc" + in_skillAttributeKey, Signed(in_value, $"{in_value}")),
            _ => "",
        };

    static bool IsAttribute(int key) => key >= 0 && key < _attributeTexts.Length;

    static string Signed(int value, string text) => value >= 1 ? "+" + text : text;
}
