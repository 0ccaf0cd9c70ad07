namespace Kazro.Client.Combat;

// What buffs leave on the fighter, and what hits ask about it. Each list is in the order in which its buffs took effect.
public sealed partial class DCombatCore
{
    /// <summary>How many buffs stun it, keep it from running, and hide it.</summary>
    [NotAuthored] public byte vertigo, forceWalk, cloaking;
    [NotAuthored] public float moveSpeedUpRatio = 1, attackSpeedUpRatio = 1;
    /// <summary>It is held in the air.</summary>
    [NotAuthored] public bool constFloatHit;
    /// <summary>What buffs add to its own.</summary>
    [NotAuthored] public readonly CharacterAttribute attributes = new();
    /// <summary>Layers asked for the model; the highest holds.</summary>
    [NotAuthored] public readonly List<int> layerApplied = [];
    [NotAuthored] public readonly List<DCombatBuffArmor> armorBuffs = [];
    [NotAuthored] public readonly List<DCombatBuffInvincible> invincibleBuffs = [];
    [NotAuthored] public readonly List<DCombatBuffHitStrike> hitStrikeBuffs = [];
    [NotAuthored] public readonly List<DCombatBuffAttackCombo> attackComboBuffs = [];
    [NotAuthored] public readonly List<DCombatBuffAttrChange> attrChangeBuffs = [];
    [NotAuthored] public readonly List<DCombatBuffWeaken> weakenBuffs = [];
    [NotAuthored] public readonly List<DCombatBuffQTEReady> qteReadyBuffs = [];
    [NotAuthored] public readonly List<DCombatBuffImmune> immuneBuffs = [];
    [NotAuthored] public readonly List<DCombatBuffLockHp> lockHpBuffs = [];
    [NotAuthored] public readonly List<DCombatBuffSuckHp> suckHpBuffs = [];

    /// <summary>How the fighter takes a hit of that kind; whoever is held in the air floats on, unless launched anew.</summary>
    public GameData_HitAction? GetHitActionData(ref DCombatDefine.HitType type)
    {
        if (constFloatHit && type != DCombatDefine.HitType.Launch) type = DCombatDefine.HitType.Float;
        int[] ids = Self.Data.hitAction;
        return (uint)type < ids.Length ? Singleton<DataHub>.Get().GetData<GameData_HitAction>(ids[(int)type]) : null;
    }

    public int GetArmorLevel(Vector3 hitFrom)
    {
        int highest = 0;
        foreach (DCombatBuffArmor buff in armorBuffs)
            if (buff.level > highest && InAngleRange(buff.range, hitFrom)) highest = buff.level;
        return highest;
    }

    public int GetInvincibleLevel(Vector3 hitFrom)
    {
        int highest = 0;
        foreach (DCombatBuffInvincible buff in invincibleBuffs)
            if (buff.level > highest && InAngleRange(buff.range, hitFrom)) highest = buff.level;
        return highest;
    }

    public DCombatBuffHitStrike? FindHitStrikeAction(Vector3 hitFrom)
    {
        for (int i = hitStrikeBuffs.Count - 1; i >= 0; i--)
            if (InAngleRange(hitStrikeBuffs[i].range, hitFrom)) return hitStrikeBuffs[i];
        return null;
    }

    public DCombatBuffAttackCombo? FindAttackComboAction(Vector3 attackWith)
    {
        for (int i = attackComboBuffs.Count - 1; i >= 0; i--)
            if (InAngleRange(attackComboBuffs[i].range, attackWith)) return attackComboBuffs[i];
        return null;
    }

    public bool InWeaken() => weakenBuffs.Count > 0;

    public bool InQTEReady() => qteReadyBuffs.Count > 0;

    public bool InQTEScope(DCombater? combater)
    {
        foreach (DCombatBuffQTEReady buff in qteReadyBuffs)
            if (buff.InQTEScope(combater)) return true;
        return false;
    }

    /// <summary>Parts per 10,000 of the damage that it deals.</summary>
    public int GetSuckHpRatio()
    {
        int highest = 0;
        foreach (DCombatBuffSuckHp buff in suckHpBuffs) highest = Math.Max(highest, buff.ratio);
        return highest;
    }

    public bool CanImmunizeBuff(int buffType)
    {
        int mask = 0;
        foreach (DCombatBuffImmune buff in immuneBuffs) mask |= buff.Data.intParam[0];
        return (mask & (1 << (buffType & 31))) != 0;
    }

    public void ApplyLayer()
    {
        int highest = 0;
        foreach (int layer in layerApplied) highest = Math.Max(highest, layer);
        if (highest > 0) _bindChar.ActiveModel?.SetLayer(highest);
    }

    bool IsHpLocked(bool rises)
    {
        foreach (DCombatBuffLockHp buff in lockHpBuffs)
            if (buff.Refuses(rises)) return true;
        return false;
    }
}
