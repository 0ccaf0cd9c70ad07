/*
 * Turns level, star and rank-challenge rows into localised text. The two large methods build a
 * text key from the row's type number, then choose by that type which values fill the text: raw
 * parameters, or names looked up in other tables through Row. A type without a case gives an empty
 * string, so a new type in the tables needs a case here as well as a text.
 */
namespace Kazro.Client.Helpers;

// What levels, their stars and the challenges of the player's rank ask for.
public static partial class GLMisc
{
    /// <summary>What a star of a level asks for.</summary>
    public static string GetLevelStarDesc(GameData_LevelStar? in_data)
    {
        if (in_data is null) return "";
        string key = $"Code_GLMisc__levelStarType{in_data.type}";
        int parameter = in_data.parameter;
        // The type decides how the parameter is read: a plain number, a rank, a buddy or a
        // character. Type 3 with parameter 20 fills levelStarType3 with 20, while type 9 goes from
        // the buddy to the first character in its list and shows that one's _subname.
        return in_data.type switch
        {
            >= 1 and <= 5 or 8 or 10 or 12 or 13 => L(key, parameter),
            6 => L(key, (EnumLevelRank)parameter),
            7 or 14 => L(key, parameter, in_data.time),
            9 => L(key, Row<GameData_Buddy>(parameter) is { } buddy ? Row<GameData_Character>(buddy.character[0])?._subname : ""),
            15 => L(key, Row<GameData_Character>(parameter)?.name),
            _ => "",
        };
    }

    /// <summary>What a challenge of the player's rank asks for.</summary>
    public static string GetClearanceChallengeDesc(GameData_ClearanceChallenge in_data)
    {
        string key = $"Code_GLMisc__ClearanceType{in_data.challengeType}";
        int what = in_data.challengeParam1;
        int goal = in_data.challengeParam2;
        // The second parameter is the goal throughout; the first is ignored, shown as a number, or
        // read as an id or type. For type 102 it is a level: a hard one with goal 3 fills the text
        // with "name(hard text)" and 3.
        return in_data.challengeType switch
        {
            1 or 8 or 10 or 11 or 12 or (>= 51 and <= 55) or 57 or 58 or 59 or 61 or 63 or 64 or 101 or 103 or 105 or 109
                or 110 or 111 => L(key, goal),
            4 or 5 or 13 or 14 or 15 or 16 or 56 or 60 => L(key, what, goal),
            2 => L(key, Row<GameData_Skill>(what)?.name, goal),
            102 => L(key, LevelWithDifficulty(what), goal),
            104 => L(key, L($"Code_GLMisc__taskType{what}"), goal),
            107 => L(key, GetTaskDataByUniID(GetCommonTaskUniIDByStepId(what))?.name, goal),
            108 => L(key, L($"Code_GLMisc__levelType{what}"), goal),
            _ => "",
        };

        static string LevelWithDifficulty(int levelId)
        {
            if (Row<GameData_Level>(levelId) is not { } level) return "";
            string difficulty = GetLevelDiffText(level.difficulty);
            // A difficulty outside 1 to 3 has an empty text, and the brackets are then dropped.
            return difficulty.Length > 0 ? $"{level.FullName}({difficulty})" : level.FullName;
        }
    }

    public static string GetLevelDiffText(int in_diff) => in_diff switch
    {
        1 => L("Code_UI_DungeonEntrance_pageType2__normal1"),
        2 => L("Code_UI_DungeonEntrance_pageType2__hard1"),
        3 => L("Code_UI_DungeonEntrance_pageType2__nightmare1"),
        _ => "",
    };

    /// <summary>The name of a player's rank, or its number.</summary>
    public static string GetClearanceLvName(int in_lv) => Row<GameData_ClearanceLevel>(in_lv)?.name ?? $"{in_lv}";
    /// <summary>
    /// Unlike GetClearanceLvName, an unknown rank gives a fixed text here, not its number.
    /// </summary>
    public static string GetClearanceText(int in_clearanceLevel) =>
        Row<GameData_ClearanceLevel>(in_clearanceLevel)?.name ?? L("UI_TaleStory_v2__rnk");

    /// <summary>
    /// Buddies and their shards have rarity texts of their own, so they are matched before the
    /// general case.
    /// </summary>
    public static string GetRareText(CSV_GachaItem? in_item) => in_item switch
    {
        null => "-",
        { itemType: (int)EnumItemType.ShardBuddy or (int)EnumItemType.BuddyItem } => L($"Code_UI_Buddy_rare{in_item.itemRare}"),
        _ => L($"Code_UI_GachaItem_rare{in_item.itemRare}"),
    };

    /// <summary>What a ranking counts, and the count.</summary>
    public static string GetRankValueStr(int in_type, long value) => in_type switch
    {
        1 => $"{L("UI_Rank_titleValue")}:{value}",
        2 => $"{L("UI_Rank_titleDrink")}:{value}",
        3 => $"{L("UI_Rank_titleDamage")}:{value}",
        _ => "",
    };
}
