namespace Kazro.Client.Combat;

/// <summary>The skills of a character, and those selected for the buttons.</summary>
public sealed class SkillSystem
{
    readonly Dictionary<int, Skill> _skillDict = [];
    Character? _owner;

    /// <summary>By button.</summary>
    public Skill?[]? Selected { get; private set; }

    public void Init(Character owner, int[] skills)
    {
        _owner = owner;
        Selected = new Skill?[skills.Length];
        for (int i = 0; i < skills.Length; i++)
            if (skills[i] != 0 && Singleton<DataHub>.Get().GetData<GameData_Skill>(skills[i]) is { } row) Selected[i] = _skillDict[row.ID] = new Skill(row);
    }

    public void Refresh(ProtoData_buddyInfoCharSkillData[]? protoData)
    {
        foreach (ProtoData_buddyInfoCharSkillData data in protoData ?? []) GetSkill(data.id)?.Refresh(data);
    }

    public Skill? GetSkill(int skillId) => _skillDict.TryGetValue(skillId, out Skill? skill) ? skill : _owner?.Base.OrNull()?.SkillSystem.GetSkill(skillId);

    public void SetSelectSkills(int[]? sels)
    {
        if (sels is not null) Selected = Array.ConvertAll(sels, GetSkill);
    }
}
