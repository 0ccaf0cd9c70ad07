namespace Kazro.Client.Combat;

/// <summary>One side of a damage calculation, as it was when a bullet or buff was bound to it.</summary>
public sealed class CombatContext
{
    public DCombater? combater;
    public CharacterAttribute attributes = new();
    public int bonusAttack, bonusHp;
    public int attackType;
    public int level;
    public long HP;

    /// <summary>A new one of nobody.</summary>
    public static CombatContext Default => new();
}
