namespace Kazro.Client.World;

/// <summary>The sticks of a pad.</summary>
public enum ControlAxis { Left, Right, Max }
