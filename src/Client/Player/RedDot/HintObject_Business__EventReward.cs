namespace Kazro.Client.Players;

/// <summary>Never on by itself: screens ask about each entry.</summary>
public sealed class HintObject_Business__EventReward : HintObjectLeaf
{
    public static bool IsBusinessHasRewardCanGet(CSV_business? in_businessData) => false;

    public override bool CheckState() => false;
}
