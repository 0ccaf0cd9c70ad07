namespace Kazro.Client.Combat;

/// <summary>
/// A skill of a character, with the level that the player has given it. A reference skill stands for another and answers as that
/// one.
/// </summary>
public sealed class Skill
{
    readonly GameData_Skill _data;
    readonly SkillAction[] _actions = [];
    Skill? _ref;
    int _rawLevel;
    bool _unlock;

    public Skill(GameData_Skill data)
    {
        _data = data;
        if (IsRefSkill) return;
        DataHub tables = Singleton<DataHub>.Get();
        var actions = new List<SkillAction>();
        foreach (int id in data.action)
            if (id != 0 && tables.GetData<GameData_SkillAction>(id) is { } row) actions.Add(new SkillAction(row, this));
        _actions = [.. actions];
        _unlock = data.unlock != 0;
    }

    public GameData_Skill RawData => _data;
    public bool IsRefSkill => _data.type == (int)SkillType.Ref;
    public Skill? Ref => IsRefSkill ? _ref : this;

    /// <summary>Where the references end; none when one of them is empty.</summary>
    Skill? Resolved => IsRefSkill ? _ref?.Resolved : this;

    public GameData_Skill? Data => Resolved?._data;
    public int RawLevel => Resolved?._rawLevel ?? 0;
    public bool Unlock => Resolved?._unlock ?? false;
    public SkillAction? EntryAction => Actions is [var first, ..] ? first : null;
    public SkillAction[]? Actions => Resolved?._actions;

    public void Refresh(ProtoData_buddyInfoCharSkillData protoData)
    {
        if (!IsRefSkill)
        {
            _rawLevel = protoData.lvl;
            _unlock = protoData.s != 0;
        }
    }

    /// <summary>Raises the level; never lowers it.</summary>
    public void SetRawLevel(int newLevel)
    {
        if (!IsRefSkill) _rawLevel = Math.Max(_rawLevel, newLevel);
    }

    public void SetUnlock() => _unlock |= !IsRefSkill;

    public void Refer(Skill? skill)
    {
        if (IsRefSkill) _ref = skill;
    }

    public SkillAction? GetAction(int actionId)
    {
        foreach (SkillAction action in Actions ?? [])
            if (action.Data.ID == actionId) return action;
        return null;
    }

    /// <summary>Cool-down and costs at a level, as a new set.</summary>
    public SkillAttribute GetRawAttributes(int level)
    {
        var attributes = new SkillAttribute();
        if (Data is not { } row) return attributes;
        attributes.Refresh(row);
        return attributes.Sum(Singleton<CharacterManager>.Get().GetSkillLevelAttributes(row.ID, level));
    }

    public SkillAttribute GetRawAttributes() => GetRawAttributes(RawLevel);

    /// <summary>With what the buddy's awakening and talents add.</summary>
    public int GetLevel(Buddy? buddy) => RawLevel + (Bonus(buddy)?.Get(SkillAttribKey.LevelAdd) ?? 0);

    public SkillAttribute GetAttributes(int level, Buddy? buddy)
    {
        if (Bonus(buddy) is not { } bonus) return GetRawAttributes(level);
        return GetRawAttributes(level + bonus.Get(SkillAttribKey.LevelAdd)).Sum(bonus);
    }

    SkillAttribute? Bonus(Buddy? buddy) => Data is { } row ? buddy?.GetSkillAttribute(row.ID) : null;
}
