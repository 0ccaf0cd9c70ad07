namespace Kazro.Client.Combat;

/// <summary>Sides of a battle; the numbers are those of their tags.</summary>
public enum Camp { Void, Red = 9, Blue, Neutral }
