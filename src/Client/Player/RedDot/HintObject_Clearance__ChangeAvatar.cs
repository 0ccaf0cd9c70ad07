namespace Kazro.Client.Players;

/// <summary>The appearance screen was never opened.</summary>
public sealed class HintObject_Clearance__ChangeAvatar : HintObjectLeaf
{
    public static void SetOpenShown() { }

    public override bool CheckState() => false;
}
