namespace Kazro.Client.Story;

/// <summary>Starts a story when its object appears.</summary>
public sealed class BehaviourStarter : Component;
