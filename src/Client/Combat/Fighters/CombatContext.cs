namespace Kazro.Client.Combat;

/// <summary>One side of a damage calculation, as it was when a bullet or buff was bound to it.</summary>
public sealed class CombatContext
{
    public DCombater? combater;
    /// <summary>Shared by the contexts that were taken while it held: never changed.</summary>
    public required CharacterAttribute attributes;
    public int bonusAttack, bonusHp;
    public int attackType;
    public int level;
    public long HP;

    /// <summary>A new one of nobody.</summary>
    public static CombatContext Default => new() { attributes = new() };
}
