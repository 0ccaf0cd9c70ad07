namespace Kazro.Engine;

/// <summary>What a node of a behaviour tree answers to a tick.</summary>
public enum TreeStatus { Invalid, Success, Failure, Running }
