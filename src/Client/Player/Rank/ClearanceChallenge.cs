namespace Kazro.Client.Players;

/// <summary>A challenge that measures what the signed-in player is or has, and reports itself when that is enough.</summary>
public abstract class ClearanceChallenge : SignalListener
{
    public int Id, Type, Param1, Param2, Param0;

    /// <summary>The challenge's object, which has looked whether it is done; none for a type of another kind.</summary>
    public static ClearanceChallenge? Create(int id, int type, int param0, int param1, int param2)
    {
        ClearanceChallenge? challenge = (EnumClearanceChallengeType)type switch
        {
            EnumClearanceChallengeType.PlayerLevel => new ClearanceChallenge__PlayerLevel(),
            EnumClearanceChallengeType.SkillLevel => new ClearanceChallenge__SkillLevel(),
            EnumClearanceChallengeType.AttackCoreLevelP1HaveP2 => new ClearanceChallenge__AttackCoreLevelP1HaveP2(),
            EnumClearanceChallengeType.LifeCoreLevelP1HaveP2 => new ClearanceChallenge__LifeCoreLevelP1HaveP2(),
            EnumClearanceChallengeType.TalentScore => new ClearanceChallenge__TalentScore(),
            EnumClearanceChallengeType.AwakeLevel => new ClearanceChallenge__AwakeLevel(),
            EnumClearanceChallengeType.SigninDays => new ClearanceChallenge__SigninDays(),
            EnumClearanceChallengeType.CreateDays => new ClearanceChallenge__CreateDays(),
            EnumClearanceChallengeType.SkillLevelP1HaveP2 => new ClearanceChallenge__SkillLevelP1HaveP2(),
            EnumClearanceChallengeType.TriangleGemLevelP1HaveP2 => new ClearanceChallenge__TriangleGemLevelP1HaveP2(),
            EnumClearanceChallengeType.SquareGemLevelP1HaveP2 => new ClearanceChallenge__SquareGemLevelP1HaveP2(),
            EnumClearanceChallengeType.ForceLevelP1HaveP2 => new ClearanceChallenge__ForceLevelP1HaveP2(),
            _ => null,
        };
        if (challenge is null) return null;
        challenge.Id = id;
        challenge.Type = type;
        challenge.Param0 = param0;
        challenge.Param1 = param1;
        challenge.Param2 = param2;
        challenge.InitCheck();
        return challenge;
    }

    /// <summary>How far the player is, up to the goal.</summary>
    public virtual int Progress() => Math.Clamp(Measure(), 0, Math.Max(Param2, 0));

    /// <summary>Reports the challenge when it is done.</summary>
    public void InitCheck()
    {
        int value = Progress();
        if (value >= Param2) Report(value);
    }

    protected static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    protected static Buddy[] Buddies => Master.BuddySubSystem.Collection ?? [];

    protected abstract int Measure();

    protected void Report(int value) => Master.ClearanceSubSystem.Proto_ClearanceAbilityFinish(Id, Param0, Param1, value);
}

/// <summary>The highest level of a buddy.</summary>
public sealed class ClearanceChallenge__PlayerLevel : ClearanceChallenge
{
    public ClearanceChallenge__PlayerLevel() => Listen<Signal_Buddy__LevelChange>((_, oldLv, newLv) =>
    {
        if (oldLv < Param2 && Param2 <= newLv) InitCheck();
    });

    protected override int Measure() => Buddies.Select(buddy => buddy.Level).DefaultIfEmpty().Max();
}

/// <summary>The level of one of two skills.</summary>
public sealed class ClearanceChallenge__SkillLevel : ClearanceChallenge
{
    public ClearanceChallenge__SkillLevel() => Listen<Signal_Player__MasterSkillLevelUp>((skillId, skillLevel) =>
    {
        if ((skillId == Param1 || skillId == Param0) && skillLevel >= Param2) Report(skillLevel);
    });

    protected override int Measure() =>
        Math.Max(GLMisc.GetMasterSkill(Param1)?.RawLevel ?? 0, GLMisc.GetMasterSkill(Param0)?.RawLevel ?? 0);
}

/// <summary>So many things of a kind that have reached a level.</summary>
public abstract class ClearanceChallenge__ItemLevelP1HaveP2 : ClearanceChallenge
{
    readonly EnumItemType _type;

    protected ClearanceChallenge__ItemLevelP1HaveP2(EnumItemType type)
    {
        _type = type;
        Listen<Signal_Item__Increase>((itemId, _) =>
        {
            if (Master.PackageSubSystem.GetItem(itemId) is { } item && Counts(item)) InitCheck();
        });
        Listen<Signal_Equip__upgrade>((_, _, newLevel) =>
        {
            if (newLevel >= Param1) InitCheck();
        });
    }

    protected override int Measure() => Master.PackageSubSystem.ListPlayerItem.Count(Counts);

    bool Counts(ProtoData_Item item) => item.Csv?.itemType == (int)_type && item.level >= Param1;
}

public sealed class ClearanceChallenge__AttackCoreLevelP1HaveP2()
    : ClearanceChallenge__ItemLevelP1HaveP2(EnumItemType.CoreAttack);
public sealed class ClearanceChallenge__LifeCoreLevelP1HaveP2() : ClearanceChallenge__ItemLevelP1HaveP2(EnumItemType.CoreLife);
public sealed class ClearanceChallenge__TriangleGemLevelP1HaveP2()
    : ClearanceChallenge__ItemLevelP1HaveP2(EnumItemType.GemTriangle);
public sealed class ClearanceChallenge__SquareGemLevelP1HaveP2() : ClearanceChallenge__ItemLevelP1HaveP2(EnumItemType.GemSquare);
public sealed class ClearanceChallenge__ForceLevelP1HaveP2() : ClearanceChallenge__ItemLevelP1HaveP2(EnumItemType.Force);

/// <summary>Talents activated, over all buddies.</summary>
public sealed class ClearanceChallenge__TalentScore : ClearanceChallenge
{
    public ClearanceChallenge__TalentScore() => Listen<Signal_Player__ActiveTalent>(_ => InitCheck());

    protected override int Measure() => Buddies.Sum(buddy => buddy.Talent.GetActivedTalentNumber());
}

/// <summary>The highest awakening stage of a buddy.</summary>
public sealed class ClearanceChallenge__AwakeLevel : ClearanceChallenge
{
    public ClearanceChallenge__AwakeLevel() => Listen<Signal_Player__UpgradeAwaken>(InitCheck);

    protected override int Measure() => Buddies.Select(buddy => buddy.Awaken).DefaultIfEmpty().Max();
}

/// <summary>Days signed in.</summary>
public sealed class ClearanceChallenge__SigninDays : ClearanceChallenge
{
    public ClearanceChallenge__SigninDays() => Listen<Signal_Player__MasterSignIn>(count =>
    {
        if (count >= Param2) Report(count);
    });

    public override int Progress() => Math.Min(Measure(), Param2);

    protected override int Measure() => Singleton<EveryDayTaskManager>.Get().MonthCheckInInfo?.TOTAL ?? 0;
}

/// <summary>Whole days since the account was created.</summary>
public sealed class ClearanceChallenge__CreateDays : ClearanceChallenge
{
    public ClearanceChallenge__CreateDays() => Listen<Signal_Player__MasterSignIn>(_ => InitCheck());

    protected override int Measure() => (Misc.GetServerTime_dt() - Misc.Timestamp2DateTime(Master.CreateTime)).Days;
}

/// <summary>So many skills that have reached a level.</summary>
public sealed class ClearanceChallenge__SkillLevelP1HaveP2 : ClearanceChallenge
{
    public ClearanceChallenge__SkillLevelP1HaveP2() => Listen<Signal_Player__MasterSkillLevelUp>((_, skillLevel) =>
    {
        if (skillLevel >= Param1) InitCheck();
    });

    protected override int Measure()
    {
        var skills = new List<Skill>();
        foreach (Buddy buddy in Buddies)
            foreach (Character character in buddy.Characters) GLMisc.GetSkillOfCharacter(character, skills, false);
        return skills.Count(skill => skill.RawLevel >= Param1);
    }
}
