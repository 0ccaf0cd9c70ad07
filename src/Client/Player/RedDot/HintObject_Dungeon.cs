namespace Kazro.Client.Players;

/// <summary>Dungeons that opened and weren't looked at.</summary>
public sealed class HintObject_Dungeon : HintObjectLeaf
{
    public static void AddClearanceIdToLocalcache(int in_dungeonId) { }
    public static void RemoveChapterId(int in_dungeonId) { }

    public override bool CheckState() => false;
}
