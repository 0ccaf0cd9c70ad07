namespace Kazro.Client.World;

/// <summary>The triggers of one game scene.</summary>
public sealed class WorldTriggerArray : Component;
