namespace Kazro.Engine;

/// <summary>Base of what places the children of its object. The game has some of its own.</summary>
public abstract class Container : Component;
