namespace Kazro.Client.Combat;

/// <summary>The component that every visual effect carries; bullets derive from it.</summary>
public class CommonEffect : Component;
