namespace Kazro.Client.Players;

/// <summary>The trade screen was never opened.</summary>
public sealed class HintObject__Trade : HintObjectLeaf
{
    public static void SetOpenShown() { }

    public override bool CheckState() => false;
}
