namespace Kazro.Engine;

/// <summary>The machine lacks what the game needs; the message is for the player.</summary>
public sealed class PlatformException(string message) : Exception(message);
