namespace Kazro.Engine;

/// <summary>The ears of the player: sounds with a range are heard from this object.</summary>
public sealed class SoundListener : Component;
