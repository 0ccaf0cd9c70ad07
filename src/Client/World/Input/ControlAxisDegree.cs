namespace Kazro.Client.World;

/// <summary>How far the stick is pushed: released, lightly, far.</summary>
public enum ControlAxisDegree { Circle1, Circle2, Circle3 }
