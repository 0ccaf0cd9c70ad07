namespace Kazro.Client.Players;

/// <summary>The commission screen was never opened.</summary>
public sealed class HintObject__TaskDele : HintObjectLeaf
{
    static readonly SeenMarks<RD_TaskDele> _seen =
        new(nameof(RD_TaskDele.openDele), row => row.openDele, id => new RD_TaskDele { openDele = id });

    /// <summary>The screen has been opened.</summary>
    public static void SetOpenShown() => MarkOnce(_seen);

    public override bool CheckState() => IsOpen(EnumSystemOpen.TaskDele) && _seen.All.Count == 0;
}
