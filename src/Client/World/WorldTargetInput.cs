namespace Kazro.Client.World;

/// <summary>Binds the input devices to the character that the player controls.</summary>
public sealed class WorldTargetInput : Component;
