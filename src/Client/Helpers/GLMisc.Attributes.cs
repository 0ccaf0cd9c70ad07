namespace Kazro.Client.Helpers;

// The values that characters fight with.
public static partial class GLMisc
{
    /// <summary>A value as it works: health, attack and resistances grow by their factors.</summary>
    public static int GetValue(CharacterAttribute? in_ca, CharacterAttribKey key)
    {
        if (in_ca is null) return 0;
        int value = in_ca.Get(key);
        int factor = key switch
        {
            CharacterAttribKey.HP => in_ca.Get(CharacterAttribKey.HPFactor),
            CharacterAttribKey.Attack => in_ca.Get(CharacterAttribKey.AttackFactor),
            CharacterAttribKey.LightDef => in_ca.Get(CharacterAttribKey.LightDefFactor),
            CharacterAttribKey.DarkDef => in_ca.Get(CharacterAttribKey.DarkDefFactor),
            CharacterAttribKey.ChaosDef => in_ca.Get(CharacterAttribKey.ChaosDefFactor),
            _ => 0,
        };
        return factor < 1 ? value : (int)((factor / 10_000f + 1) * value);
    }
}
