namespace Kazro.Client.Combat;

/// <summary>Moves and turns one scene object along points.</summary>
public class MotionBody : Component;
