namespace Kazro.Client.Players;

/// <summary>Dungeons that have opened and weren't looked at.</summary>
public sealed class HintObject_Dungeon : HintObjectLeaf
{
    static readonly SeenMarks<RD_Dungeon> _new =
        new(nameof(RD_Dungeon.dungeonId), row => row.dungeonId, id => new RD_Dungeon { dungeonId = id });

    public static void AddClearanceIdToLocalcache(int in_dungeonId) => _new.Add(in_dungeonId);
    public static void RemoveChapterId(int in_dungeonId) => _new.Remove(in_dungeonId);

    public override bool CheckState() => IsOpen(EnumSystemOpen.Challenge) && _new.All.Count > 0;
}
