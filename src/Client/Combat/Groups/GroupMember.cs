namespace Kazro.Client.Combat;

/// <summary>One monster of a group, and when and where it appears.</summary>
public sealed class GroupMember
{
    public CharacterAttribute? ExtraAttributes;

    public GroupMember() { }

    public GroupMember(int characterID, Transform place, float delayTime) =>
        (CharacterID, MarkerPos, MarkerRot, DelayTime) = (characterID, place.Position, place.Rotation, delayTime);

    public int CharacterID { get; set; }
    /// <summary>Serial of the fighter that summoned it; 0 for a level's own.</summary>
    public uint Token { get; set; }
    /// <summary>Seconds until it appears.</summary>
    public float DelayTime { get; set; }
    public Vector3 MarkerPos { get; set; }
    public Quaternion MarkerRot { get; set; } = Quaternion.Identity;
    /// <summary>None before it has appeared and after it has left the fight.</summary>
    public Character? MemberChar { get; set; }

    public void Spawn(Camp camp, CharacterTag extraTag)
    {
        if (camp != Camp.Void) extraTag.Add((TagEnum)camp);
        MemberChar = Singleton<CharacterManager>.Get().CreateCharacter(CharacterID, Token, extraTag,
            ExtraAttributes, MarkerPos, MarkerRot);
    }
}
