namespace Kazro.Client.Combat;

/// <summary>An action timeline: keys at frame positions, each with events.</summary>
public sealed class ActionData : Asset;
