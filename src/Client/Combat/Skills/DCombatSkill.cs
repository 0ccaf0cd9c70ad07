namespace Kazro.Client.Combat;

/// <summary>One skill of one fighter during a battle: what it costs, and how long it still cools.</summary>
public sealed class DCombatSkill
{
    const byte CoolsAlways = 0, CoolsOnStage = 1, CoolsOffStage = 2;

    readonly DCombater? _owner;
    readonly Skill _skill;
    readonly SkillAttribute _attributes;

    public DCombatSkill(DCombater? owner, Skill skill)
    {
        (_owner, _skill) = (owner, skill);
        Buddy? buddy = owner?.BindChar?.OwnerBuddy;
        _attributes = skill.GetAttributes(skill.GetLevel(buddy), buddy);
    }

    public Skill BindSkill => _skill;
    /// <summary>Seconds; 0 is ready.</summary>
    public float CurCD { get; set; }
    /// <summary>Milliseconds.</summary>
    public int MaxCD => _attributes.Get(SkillAttribKey.CD);
    public int UseSP => _attributes.Get(SkillAttribKey.SP);
    public int UseDP => _attributes.Get(SkillAttribKey.DP);
    public int UseRP => _attributes.Get(SkillAttribKey.RP);
    public int UseQP => _attributes.Get(SkillAttribKey.QP);

    public void ResetCD() => CurCD = MaxCD / 1000f;

    public void Update(float deltaTime)
    {
        if (CurCD == 0 || _skill.Data is not { } row || !Cools(row)) return;
        float current = Math.Max(0, CurCD - deltaTime);
        if (current == CurCD) return;
        CurCD = current;
        if (_owner?.Team is not { InManual: true }) return;
        if (current == 0) Signals.Find<Signal_Combat__SkillCDEnd>()?.Invoke(_owner, row.ID);
        else Signals.Find<Signal_Combat__SkillCDUpdate>()?.Invoke(_owner, row.ID, MaxCD / 1000f, current);
    }

    bool Cools(GameData_Skill row) => row.coolDownType switch
    {
        CoolsAlways => true,
        CoolsOnStage => _owner is { Valid: true },
        CoolsOffStage => _owner is not { Valid: true },
        _ => false,
    };
}
