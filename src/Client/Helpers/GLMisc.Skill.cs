namespace Kazro.Client.Helpers;

// Skills of buddies and their characters.
public static partial class GLMisc
{
    /// <summary>Price and values of a skill's levels, ascending.</summary>
    public static List<GameData_SkillLevel> GetSkillLevels(int in_skillId, bool in_onlyCountCanUpgrade) =>
        [.. (_dictSkillLevel.Of(in_skillId) ?? []).Where(row => !in_onlyCountCanUpgrade || row.awakenLevel >= 1)];

    /// <summary>Whether the next level can be bought now; tells what is missing.</summary>
    public static bool IsMySkillCanUpgrade(Skill? in_skill, Buddy? in_buddy, out VecInt2 ot_itemIfNotFulfill,
        out int ot_NextRequireLevel)
    {
        ot_itemIfNotFulfill = VecInt2.zero;
        ot_NextRequireLevel = 0;
        if (in_skill is not { Unlock: true, Data: not null } || in_buddy is null || NextLevel(in_skill) is not { } next)
            return false;

        // The first cost that is missing is told.
        if (GetMyItemNumber(next.costItemId3) < next.costItemNum3)
            ot_itemIfNotFulfill = new VecInt2(next.costItemId3, next.costItemNum3);
        if (GetMyItemNumber(next.costItemId2) < next.costItemNum2)
            ot_itemIfNotFulfill = new VecInt2(next.costItemId2, next.costItemNum2);
        if (GetMyItemNumber(next.costItemId1) < next.costItemNum1)
            ot_itemIfNotFulfill = new VecInt2(next.costItemId1, next.costItemNum1);
        if (in_buddy.Awaken < next.awakenLevel) ot_NextRequireLevel = next.awakenLevel;
        return ot_itemIfNotFulfill is { x: 0, y: 0 } && ot_NextRequireLevel == 0;
    }

    public static bool IsSkillTypeCanUpgrade(GameData_Skill? in_skillData) =>
        (SkillType?)in_skillData?.type is SkillType.Normal or SkillType.Condition;

    /// <summary>Whether the player holds what the skill is unlocked with: one thing made for it, or the common one.</summary>
    public static bool IsMySkillUnlockOk(GameData_Skill? in_skillData)
    {
        return in_skillData is not null && (Holds(in_skillData.aloneConsumeItemId, in_skillData.aloneConsumeItemNum)
            || Holds(in_skillData.ConsumeItemId.FirstOrDefault(), in_skillData.ConsumeItemNum.FirstOrDefault()));

        static bool Holds(int item, int number) => item >= 1 && GetMyItemNumber(item) >= number;
    }

    /// <summary>The character's ultimate.</summary>
    public static GameData_Skill? GetOugiSkillOfCharacter(Character? in_buddyChar) =>
        GetSkillOfCharacter(in_buddyChar, null, true).Find(skill => (SkillType)skill.Data!.type == SkillType.Ougi)?.Data;

    /// <summary>The energy that a skill takes.</summary>
    public static string GetSkillConsumeText(GameData_Skill? in_skill) => in_skill switch
    {
        { sp: >= 1 } => in_skill.sp + " SP",
        { dp: >= 1 } => in_skill.dp + " AGI",
        _ => Localization.Get("Code_UI_character_none"),
    };

    /// <summary>Adds the selected skills of a character, and of those that it builds on.</summary>
    public static List<Skill> GetSkillOfCharacter(Character? in_buddyChar, List<Skill>? ot_skillPool, bool in_clear)
    {
        ot_skillPool ??= [];
        if (in_clear) ot_skillPool.Clear();
        for (Character? character = in_buddyChar; character != null && character.SkillSystem.Selected is { } selected;
            character = character.Base)
        {
            foreach (Skill? skill in selected)
                if (skill?.Data is not null) ot_skillPool.Add(skill);
        }
        return ot_skillPool;
    }

    /// <summary>The selected skills of a buddy's unlocked characters, by character.</summary>
    public static void GetSkillOfBuddy(Buddy? in_buddy, Dictionary<int, List<Skill>> ot_skills)
    {
        ot_skills.Clear();
        foreach (Character character in in_buddy?.UnlockedChars ?? [])
        {
            if (character.Data is null) continue;
            foreach (Skill? skill in character.SkillSystem.Selected ?? [])
            {
                if (skill?.Data is null) continue;
                if (!ot_skills.TryGetValue(character.Data.ID, out List<Skill>? skills))
                    ot_skills.Add(character.Data.ID, skills = []);
                if (!skills.Contains(skill)) skills.Add(skill);
            }
        }
    }

    /// <summary>The signed-in player's skill of that id, if a character has it selected.</summary>
    public static Skill? GetMasterSkill(int in_skillId)
    {
        var skills = new List<Skill>();
        foreach (Buddy buddy in Singleton<PlayerManager>.Get().Master.BuddySubSystem.Collection ?? [])
            foreach (Character character in buddy.Characters)
                if (GetSkillOfCharacter(character, skills, true).Find(skill => skill.Data!.ID == in_skillId) is { } found)
                    return found;
        return null;
    }

    /// <summary>The signed-in player's character that has the skill selected, -1 without one.</summary>
    public static int GetMySkillOwnerCharacterId(int in_skillId)
    {
        foreach (Buddy buddy in Singleton<PlayerManager>.Get().Master.BuddySubSystem.Collection ?? [])
            foreach (Character character in buddy.Characters)
                foreach (Skill? skill in character.SkillSystem.Selected ?? [])
                    if (skill?.Data?.ID == in_skillId) return character.Data?.ID ?? -1;
        return -1;
    }

    /// <summary>What the skill's next level takes; none for a skill that can't grow.</summary>
    static GameData_SkillLevel? NextLevel(Skill skill)
    {
        // The place among the rows that can be bought is the level that one buys from.
        int place = skill.RawLevel;
        if (place < 1) return null;
        foreach (GameData_SkillLevel row in _dictSkillLevel.Of(skill.Data!.ID) ?? [])
            if (row.awakenLevel >= 1 && place-- == 0) return row;
        return null;
    }
}
