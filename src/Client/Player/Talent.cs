namespace Kazro.Client.Players;

/// <summary>The talents that are active on a buddy.</summary>
public sealed class Talent(Buddy owner)
{
    readonly Buddy _ownerBuddy = owner;
    readonly List<int> _listActiveTalentId = [];

    public void RefreshData(int[]? ids)
    {
        _listActiveTalentId.Clear();
        foreach (int id in ids ?? []) UpdateData(id);
    }

    /// <summary>Adds a talent that has just been activated.</summary>
    public void UpdateData(int id)
    {
        if (!IsTalentActived(id)) _listActiveTalentId.Add(id);
    }

    public bool IsTalentActived(int id) => _listActiveTalentId.Contains(id);
    public List<int> GetNowTalent() => [.. _listActiveTalentId];
    public int GetActivedTalentNumber() => _listActiveTalentId.Count;

    /// <summary>Names each skill that a talent grants.</summary>
    public void QueryCondSkill(Action<GameData_Skill> result)
    {
        foreach (int id in _listActiveTalentId)
            if (Row(id) is { Skill_id: > 0 } talent
                && Singleton<DataHub>.Get().GetData<GameData_Skill>(talent.Skill_id) is { } skill)
            {
                result(skill);
            }
    }

    public CharacterAttribute GetAttribute()
    {
        var sum = new CharacterAttribute();
        AddAttribute(sum);
        return sum;
    }

    /// <summary>Adds what the talents give to the character into a set.</summary>
    public void AddAttribute(CharacterAttribute sum)
    {
        foreach (int id in _listActiveTalentId)
            if (Row(id) is { } talent) sum.Sum(talent);
    }

    /// <summary>What the talents change about one skill.</summary>
    public SkillAttribute GetSkillAttribute(int skillId)
    {
        var sum = new SkillAttribute();
        var part = new SkillAttribute();
        foreach (int id in _listActiveTalentId)
            if (Row(id) is { } talent && part.Refresh(skillId, talent)) sum.Sum(part);
        return sum;
    }

    /// <summary>What the talents change about each skill, in two lists side by side.</summary>
    public void GetAllSkillAttribute(List<SkillAttribute>? out_list, List<int>? out_skillId)
    {
        if (out_list is null || out_skillId is null) return;
        out_list.Clear();
        out_skillId.Clear();
        foreach (int id in _listActiveTalentId)
        {
            if (Row(id) is not { Skill_id: > 0 } talent) continue;
            var part = new SkillAttribute();
            part.Refresh(talent.Skill_id, talent);
            int index = out_skillId.IndexOf(talent.Skill_id);
            if (index >= 0)
            {
                out_list[index].Sum(part);
                continue;
            }
            out_skillId.Add(talent.Skill_id);
            out_list.Add(part);
        }
    }

    static GameData_Talent? Row(int id) => Singleton<DataHub>.Get().GetData<GameData_Talent>(id);
}
