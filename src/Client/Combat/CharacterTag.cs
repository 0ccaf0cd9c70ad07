namespace Kazro.Client.Combat;

/// <summary>What a character is.</summary>
public enum TagEnum
{
    Star, Buddy, Monster, MonsterElite, BOSS, Object, Master, Player, NPC, CampRed, CampBlue, CampNeutral, Ally, Hostile, Summon,
}

/// <summary>A set of tags.</summary>
public sealed class CharacterTag
{
    public static CharacterTag Zero => new();

    public int Value { get; set; }

    public CharacterTag Add(params ReadOnlySpan<TagEnum> charTags)
    {
        foreach (TagEnum tag in charTags) Value |= 1 << (int)tag;
        return this;
    }
}
