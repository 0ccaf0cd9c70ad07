namespace Kazro.Client.Players;

/// <summary>The guild has other tasks than those looked at last.</summary>
public sealed class HintObject_Guild__taskRefresh : HintObjectLeaf
{
    public static void UpdateTaskList(List<int>? in_nowGuildTaskIds) { }
    public static void ManualDeactiveRedDot() { }

    public override bool CheckState() => false;
}
