namespace Kazro.Engine;

/// <summary>The engine's own small physics: rays, overlaps, triggers, sliding capsules. No rigid bodies.</summary>
public static class Physics
{
    /// <summary>False while the game steps physics by hand.</summary>
    public static bool StepsItself { get; set; } = true;

    public static void Step(float seconds) { }
}
