namespace Kazro.Client.Players;

/// <summary>Rewards of commissions that the player has taken on.</summary>
public sealed class HintObject__TaskDeleRewardAccepted : HintObjectLeaf
{
    public static void Proto_getAcceptedList(Action<Proto_TaskDelegate__acceptedList>? in_cb) { }
    public static void UpdateDataAfterReward(int in_aid) { }

    public override bool CheckState() => false;
}
