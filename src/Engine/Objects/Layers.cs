namespace Kazro.Engine;

/// <summary>Names of the 32 layers, as layouts, scenes and code use them.</summary>
public static class Layers
{
    public const int Hidden = 31;

    static readonly string[] Names = new string[32];

    static Layers()
    {
        Names[4] = "Water";
        Names[5] = "UI";
        Names[8] = "MiddleUI";
        Names[9] = "BackUI";
        Names[10] = "FrontUI";
        Names[11] = "Character0";
        Names[12] = "UIScene";
        Names[13] = "UICharacter";
        Names[14] = "UICharacter1";
        Names[15] = "CameraCradle";
        Names[16] = "Terrain";
        Names[17] = "Effect";
        Names[18] = "WorldUI";
        Names[20] = "Character1";
        Names[21] = "CharacterSpecial";
        Names[23] = "Scene0";
        Names[24] = "Scene1";
        Names[25] = "BarrierScene1";
        Names[29] = "FrontmostUI";
        Names[Hidden] = "Hidden";
    }

    /// <summary>The number of a layer, or -1.</summary>
    public static int Find(string name) => name.Length == 0 ? -1 : Array.IndexOf(Names, name);

    public static string NameOf(int layer) => Names[layer] ?? "";

    /// <summary>One bit for each layer named; unknown names count for nothing.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (string name in names)
            if (Find(name) is >= 0 and var layer) mask |= 1 << layer;
        return mask;
    }
}
