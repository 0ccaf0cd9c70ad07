namespace Kazro.Engine;

/// <summary>How much drawing may cost. The game sets it from the player's choice.</summary>
public static class Quality
{
    /// <summary>1: shaders leave out what costs most (ripples, small lights); 2 and 3: everything.</summary>
    public static int Tier { get; set; } = 2;

    /// <summary>0: no shadow map; 1: a small one; 2: a fine one.</summary>
    public static int Level { get; set; } = 1;

    /// <summary>How far the bloom's light spreads: steps of its blur, 1 to 4.</summary>
    public static int BloomSteps { get; set; } = 2;

    internal static int ShadowMapSize => Level switch { <= 0 => 0, 1 => 1024, _ => 2048 };
}
