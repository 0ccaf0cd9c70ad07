namespace Kazro.Client.Combat;

/// <summary>Does nothing but show, and be there for trees to ask about.</summary>
public sealed class DCombatBuffVoid : DCombatBuff;
