namespace Kazro.Client.Combat;

/// <summary>What a character is.</summary>
public enum TagEnum
{
    Star, Buddy, Monster, MonsterElite, BOSS, Object, Master, Player, NPC, CampRed, CampBlue, CampNeutral, Ally, Hostile, Summon,
}

/// <summary>A set of tags; content writes it as "Monster,BOSS".</summary>
[Authored]
public sealed class CharacterTag
{
    [Authored] int _value;

    public static CharacterTag Zero => new();

    public int Value { get => _value; set => _value = value; }

    public CharacterTag Add(params ReadOnlySpan<TagEnum> charTags)
    {
        Value |= MaskOf(charTags);
        return this;
    }

    public CharacterTag Add(CharacterTag another)
    {
        Value |= another.Value;
        return this;
    }

    public CharacterTag Remove(params ReadOnlySpan<TagEnum> charTags)
    {
        Value &= ~MaskOf(charTags);
        return this;
    }

    /// <summary>It has any of them.</summary>
    public bool Check(params ReadOnlySpan<TagEnum> charTags) => (Value & MaskOf(charTags)) != 0;

    /// <summary>Both have a tag in common.</summary>
    public bool Check(CharacterTag another) => (Value & another.Value) != 0;

    static int MaskOf(ReadOnlySpan<TagEnum> tags)
    {
        int mask = 0;
        foreach (TagEnum tag in tags) mask |= 1 << (int)tag;
        return mask;
    }
}
