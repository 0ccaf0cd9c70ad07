/*
 * Ties layer numbers to names through one table, indexed by number and filled once from the
 * constants. Lookup by name searches that table, lookup by number indexes it, and masks are built
 * from name lookups.
 */
namespace Kazro.Engine;

/// <summary>Names of the 32 layers, as layouts, scenes and code use them.</summary>
public static class Layers
{
    public const int Water = 4;
    public const int UI = 5, MiddleUI = 8, BackUI = 9, FrontUI = 10, FrontmostUI = 29;
    public const int UIScene = 12, UICharacter = 13, UICharacter1 = 14;
    public const int Character0 = 11, Character1 = 20, CharacterSpecial = 21;
    public const int CameraCradle = 15;
    public const int Terrain = 16, Effect = 17, WorldUI = 18;
    public const int Scene0 = 23, Scene1 = 24, BarrierScene1 = 25;
    public const int Hidden = 31;

    /// <summary>
    /// Slots without a constant, such as 0, stay null.
    /// </summary>
    static readonly string[] Names = new string[32];

    /// <summary>
    /// A new constant needs its entry here too, or Find gives -1 for its name and Mask skips it.
    /// </summary>
    static Layers()
    {
        Names[Water] = nameof(Water);
        Names[UI] = nameof(UI);
        Names[MiddleUI] = nameof(MiddleUI);
        Names[BackUI] = nameof(BackUI);
        Names[FrontUI] = nameof(FrontUI);
        Names[Character0] = nameof(Character0);
        Names[UIScene] = nameof(UIScene);
        Names[UICharacter] = nameof(UICharacter);
        Names[UICharacter1] = nameof(UICharacter1);
        Names[CameraCradle] = nameof(CameraCradle);
        Names[Terrain] = nameof(Terrain);
        Names[Effect] = nameof(Effect);
        Names[WorldUI] = nameof(WorldUI);
        Names[Character1] = nameof(Character1);
        Names[CharacterSpecial] = nameof(CharacterSpecial);
        Names[Scene0] = nameof(Scene0);
        Names[Scene1] = nameof(Scene1);
        Names[BarrierScene1] = nameof(BarrierScene1);
        Names[FrontmostUI] = nameof(FrontmostUI);
        Names[Hidden] = nameof(Hidden);
    }

    /// <summary>The number of a layer, or -1.</summary>
    public static int Find(string name) => name.Length == 0 ? -1 : Array.IndexOf(Names, name);

    /// <summary>
    /// An unnamed layer gives an empty string; a number outside 0 to 31 throws.
    /// </summary>
    public static string NameOf(int layer) => Names[layer] ?? "";

    /// <summary>One bit for each layer named; unknown names count for nothing.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        // Water and UI give 16 | 32 = 48; a repeated name changes nothing. Hidden sets bit 31,
        // which makes the mask negative, so test bits with != 0, not > 0.
        foreach (string name in names)
            if (Find(name) is >= 0 and var layer) mask |= 1 << layer;
        return mask;
    }
}
