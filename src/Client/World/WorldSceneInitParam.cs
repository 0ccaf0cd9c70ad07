namespace Kazro.Client.World;

/// <summary>How the player arrives in a world.</summary>
public sealed class WorldSceneInitParam;
