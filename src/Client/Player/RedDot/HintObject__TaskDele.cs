namespace Kazro.Client.Players;

/// <summary>The commission screen was never opened.</summary>
public sealed class HintObject__TaskDele : HintObjectLeaf
{
    public static void SetOpenShown() { }

    public override bool CheckState() => false;
}
