namespace Kazro.Client.Helpers;

// The values that characters fight with.
public static partial class GLMisc
{
    /// <summary>A value as it works: health, attack and resistances grow by their factors.</summary>
    public static int GetValue(CharacterAttribute? in_ca, CharacterAttribKey key)
    {
        if (in_ca is null) return 0;
        int value = in_ca.Get(key);
        int factor = FactorOf(key) is { } factorKey ? in_ca.Get(factorKey) : 0;
        return factor < 1 ? value : (int)((factor / 10_000f + 1) * value);
    }

    /// <summary>
    /// A value of a buddy's character, what it would be some levels higher, with what the player's rating adds.
    /// </summary>
    public static int GetAttributeValueWithCompositeValue(Buddy? in_buddy, CharacterAttribKey in_attrKey,
        int in_bonusBuddyId, int in_bonusBuddyLevel)
    {
        if (in_buddy?.BindChar.OrNull() is not { } character) return 0;
        int level = in_buddy.Level + (in_buddy.ID == in_bonusBuddyId ? in_bonusBuddyLevel : 0);
        int value = GetValue(character.GetAttributes(level, in_buddy.Awaken), in_attrKey);
        CompositeValueSystem? rating = in_buddy.OwnerPlayer?.CompositeValueSubSystem;
        return value + in_attrKey switch
        {
            CharacterAttribKey.HP => rating?.GetCompositeValueBonus_hp(in_bonusBuddyId, in_bonusBuddyLevel) ?? 0,
            CharacterAttribKey.Attack => rating?.GetCompositeValueBonus_attack(in_bonusBuddyId, in_bonusBuddyLevel) ?? 0,
            _ => 0,
        };
    }

    /// <summary>The factor by which a value grows, none for most.</summary>
    static CharacterAttribKey? FactorOf(CharacterAttribKey key) => key switch
    {
        CharacterAttribKey.HP => CharacterAttribKey.HPFactor,
        CharacterAttribKey.Attack => CharacterAttribKey.AttackFactor,
        CharacterAttribKey.LightDef => CharacterAttribKey.LightDefFactor,
        CharacterAttribKey.DarkDef => CharacterAttribKey.DarkDefFactor,
        CharacterAttribKey.ChaosDef => CharacterAttribKey.ChaosDefFactor,
        _ => null,
    };
}
