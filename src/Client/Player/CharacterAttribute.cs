namespace Kazro.Client.Players;

/// <summary>
/// A value for each <see cref="CharacterAttribKey"/>. Sets that others hand out are shared: add them into one of your own.
/// </summary>
public sealed class CharacterAttribute
{
    const int Count = (int)CharacterAttribKey.Max;
    static readonly CharacterAttribute defaultAttribute = new();

    readonly int[] _attributes = new int[Count];

    /// <summary>Zeros, shared by all.</summary>
    public static CharacterAttribute DefaultAttribute() => defaultAttribute;

    public int Get(CharacterAttribKey key) => _attributes[(int)key];
    public void Set(CharacterAttribKey key, int value) => _attributes[(int)key] = value;
    public void Reset() => Array.Clear(_attributes);

    /// <summary>Adds another set into this one.</summary>
    public CharacterAttribute Sum(CharacterAttribute ca)
    {
        for (int i = 0; i < Count; i++) _attributes[i] += ca._attributes[i];
        return this;
    }

    public void Refresh(CharacterAttribute ca) => ca._attributes.CopyTo(_attributes, 0);

    public void Refresh(GameData_Character row) => Fill(
        row.hp, row.attack, row.critical, row.dodge, row.lightDef, row.darkDef, row.chaosDef, row.toughness, row.hit,
        row.hpFactor, row.attackFactor, row.lightDefFactor, row.darkDefFactor, row.chaosDefFactor,
        row.sp, row.dp, row.rp, row.qp, row.dpInc, row.rpDec, row.qpDec, row.cd);

    public void Refresh(GameData_CharacterLevel row) => Fill(
        row.hp, row.attack, row.critical, row.dodge, row.lightDef, row.darkDef, row.chaosDef, row.toughness, row.hit,
        row.hpFactor, row.attackFactor, row.lightDefFactor, row.darkDefFactor, row.chaosDefFactor,
        row.sp, row.dp, row.rp, row.qp, row.dpInc, row.rpDec, row.qpDec, row.cd);

    public void Refresh(GameData_BuddyAwaken row) => Fill(
        row.hp, row.attack, row.critical, row.dodge, row.lightDef, row.darkDef, row.chaosDef, row.toughness, row.hit,
        row.hpFactor, row.attackFactor, row.lightDefFactor, row.darkDefFactor, row.chaosDefFactor,
        row.sp, row.dp, row.rp, row.qp, row.dpInc, row.rpDec, row.qpDec, row.cd);

    public void Refresh(GameData_Talent row)
    {
        Reset();
        Sum(row);
    }

    /// <summary>The values of a core at a level.</summary>
    public void Refresh(GameData_EquipCore core, int level)
    {
        Reset();
        Sum(core, level);
    }

    /// <summary>The one value of a gem's line at a level; the others stay as they are.</summary>
    public void Refresh(GameData_EquipGem gem, int level) => _attributes[gem.attributeType] = ValueOf(gem, level);

    // The same parts added into this set, so that sums need no sets in between.
    public void Sum(GameData_Talent row) => Add(
        row.hp, row.attack, row.critical, row.dodge, row.lightDef, row.darkDef, row.chaosDef, row.toughness, row.hit,
        row.hpFactor, row.attackFactor, row.lightDefFactor, row.darkDefFactor, row.chaosDefFactor,
        row.sp, row.dp, row.rp, row.qp, row.dpInc, row.rpDec, row.qpDec, row.cd);

    public void Sum(GameData_EquipCore core, int level)
    {
        Add(core.baseHp, core.baseAttack, core.baseCritical, core.baseDodge, core.baseLightdef, core.baseDarkdef,
            core.baseChaosdef, core.baseToughness, core.baseHit, core.baseHpFactor, core.baseAttackFactor,
            core.baseLightDefFactor, core.baseDarkDefFactor, core.baseChaosDefFactor, core.baseSp, core.baseDp, core.baseRp,
            core.baseQp, core.baseDpInc, core.baseRpDec, core.baseQpDec, core.baseCd);
        Grow(level, core.addHp, core.addAttack, core.addCritical, core.addDodge, core.addLightdef, core.addDarkdef,
            core.addChaosdef, core.addToughness, core.addHit, core.addHpFactor, core.addAttackFactor, core.addLightDefFactor,
            core.addDarkDefFactor, core.addChaosDefFactor, core.addSp, core.addDp, core.addRp, core.addQp, core.addDpInc,
            core.addRpDec, core.addQpDec, core.addCd);
    }

    public void Sum(GameData_EquipGem gem, int level) => _attributes[gem.attributeType] += ValueOf(gem, level);

    public static CharacterAttribute Sum(CharacterAttribute[] parts) => Sum(parts.AsSpan());
    public static CharacterAttribute Sum(List<CharacterAttribute> parts) =>
        Sum(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(parts));

    /// <summary>The difference; zeros when a side is missing.</summary>
    public static CharacterAttribute Minus(CharacterAttribute? m1, CharacterAttribute? m2)
    {
        var result = new CharacterAttribute();
        if (m1 is null || m2 is null) return result;
        for (int i = 0; i < Count; i++) result._attributes[i] = m1._attributes[i] - m2._attributes[i];
        return result;
    }

    /// <summary>A share of a set, in parts per 10,000.</summary>
    public static CharacterAttribute operator *(CharacterAttribute ca, int pertt)
    {
        var result = new CharacterAttribute();
        for (int i = 0; i < Count; i++) result._attributes[i] = pertt * ca._attributes[i] / 10_000;
        return result;
    }

    static CharacterAttribute Sum(ReadOnlySpan<CharacterAttribute> parts)
    {
        var result = new CharacterAttribute();
        foreach (CharacterAttribute part in parts) result.Sum(part);
        return result;
    }

    // In the order of the keys, which is not that of the tables.
    void Fill(params ReadOnlySpan<int> values) => values.CopyTo(_attributes);

    void Add(params ReadOnlySpan<int> values)
    {
        for (int i = 0; i < Count; i++) _attributes[i] += values[i];
    }

    void Grow(int level, params ReadOnlySpan<int> steps)
    {
        for (int i = 0; i < Count; i++) _attributes[i] += Math.Max(0, level * steps[i]);
    }

    static int ValueOf(GameData_EquipGem gem, int level) => gem.attBase + Math.Max(0, level * gem.attAdd);
}
