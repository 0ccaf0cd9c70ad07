namespace Kazro.Client.Combat;

/// <summary>Monsters that appear and are counted together.</summary>
public class CharacterGroup
{
    /// <summary>One of them, and when and where it appears.</summary>
    public sealed class GroupMember
    {
        public int CharacterID;
        public float DelayTime;
        public Vector3 MarkerPos;
        public Quaternion MarkerRot = Quaternion.Identity;
    }

    public static CharacterGroup? Create(string code, int camp, List<GroupMember> mps, CharacterTag ct, CharacterAttribute? ca) => null;
}
