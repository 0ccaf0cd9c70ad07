namespace Kazro.Client.Combat;

/// <summary>The skills of a character, and those selected for the buttons.</summary>
public sealed class SkillSystem
{
    public const int NUMBER_EQUIP_SKILL = 6;

    readonly OrderedDictionary<int, Skill> _skillDict = [];
    Skill?[] _selected = [];
    Character? _owner;

    /// <summary>By button.</summary>
    public Skill?[] Selected => _selected;

    SkillSystem? BaseSystem => _owner?.Base.OrNull()?.SkillSystem;

    public void Init(Character owner, int[] skills)
    {
        _owner = owner;
        _selected = new Skill?[skills.Length];
        for (int i = 0; i < skills.Length; i++)
            if (skills[i] != 0 && Singleton<DataHub>.Get().GetData<GameData_Skill>(skills[i]) is { } row)
                _selected[i] = _skillDict[row.ID] = new Skill(row);
    }

    public void Refresh(ProtoData_buddyInfoCharSkillData[]? protoData)
    {
        foreach (ProtoData_buddyInfoCharSkillData data in protoData ?? []) GetSkill(data.id)?.Refresh(data);
    }

    public Skill? GetSkill(int skillId) =>
        _skillDict.TryGetValue(skillId, out Skill? skill) ? skill : BaseSystem?.GetSkill(skillId);

    public SkillAction? GetSkillAction(int skillActionId)
    {
        foreach (Skill skill in _skillDict.Values)
            if (skill.GetAction(skillActionId) is { } action) return action;
        return BaseSystem?.GetSkillAction(skillActionId);
    }

    public Skill? GetSelectSkillByKey(int key) => (uint)key < _selected.Length ? _selected[key] : null;

    public void SetSelectSkills(int[]? sels)
    {
        if (sels is not null) _selected = Array.ConvertAll(sels, GetSkill);
    }
}
