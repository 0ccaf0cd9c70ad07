namespace Kazro.Client.Players;

/// <summary>Rewards of commissions that the player has posted.</summary>
public sealed class HintObject__TaskDeleRewardPosted : HintObjectLeaf
{
    public static void Proto_getPostedList(Action<Proto_TaskDelegate__postedList>? in_cb) { }
    public static void UpdateDataAfterReward(long in_deleId) { }

    public override bool CheckState() => false;
}
