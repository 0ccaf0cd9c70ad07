namespace Kazro.Client.Players;

/// <summary>What can be added to a skill: levels, cool-down and costs.</summary>
public enum SkillAttribKey { LevelAdd, CD, SP, DP, RP, QP, Max }

/// <summary>A value for each <see cref="SkillAttribKey"/>.</summary>
public sealed class SkillAttribute
{
    const int Count = (int)SkillAttribKey.Max;

    readonly int[] _attributes = new int[Count];

    public int Get(SkillAttribKey key) => _attributes[(int)key];
    public void Set(SkillAttribKey key, int value) => _attributes[(int)key] = value;

    /// <summary>Adds another set into this one.</summary>
    public SkillAttribute Sum(SkillAttribute sa)
    {
        for (int i = 0; i < Count; i++) _attributes[i] += sa._attributes[i];
        return this;
    }

    public void Refresh(SkillAttribute sa) => sa._attributes.CopyTo(_attributes, 0);
    public void Refresh(GameData_Skill skillData) =>
        Fill(0, skillData.cd, skillData.sp, skillData.dp, skillData.rp, skillData.qp);
    public void Refresh(GameData_SkillLevel skillLevelData) =>
        Fill(0, skillLevelData.cd, skillLevelData.sp, skillLevelData.dp, skillLevelData.rp, skillLevelData.qp);

    /// <summary>Takes what a talent changes, when it is about this skill.</summary>
    public bool Refresh(int skillId, GameData_Talent talentData)
    {
        if (talentData.Skill_id != skillId) return false;
        Fill(talentData.skillLv, talentData.skillCd, talentData.skillSp, talentData.skillDp,
            talentData.skillRp, talentData.skillQp);
        return true;
    }

    /// <summary>Takes the levels that an awakening stage gives to the skill. The last entry about it counts.</summary>
    public void Refresh(int skillId, GameData_BuddyAwaken awakenData)
    {
        foreach (VecInt2 bonus in GLMisc.ParseMultiVec2FromStr(awakenData.skillBonus))
            if (bonus.x == skillId && bonus.y != 0) Set(SkillAttribKey.LevelAdd, bonus.y);
    }

    public static SkillAttribute Sum(SkillAttribute[] parts)
    {
        var result = new SkillAttribute();
        foreach (SkillAttribute part in parts) result.Sum(part);
        return result;
    }

    /// <summary>The difference; zeros when a side is missing.</summary>
    public static SkillAttribute Minus(SkillAttribute? m1, SkillAttribute? m2)
    {
        var result = new SkillAttribute();
        if (m1 is null || m2 is null) return result;
        for (int i = 0; i < Count; i++) result._attributes[i] = m1._attributes[i] - m2._attributes[i];
        return result;
    }

    void Fill(params ReadOnlySpan<int> values) => values.CopyTo(_attributes);
}
