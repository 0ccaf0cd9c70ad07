namespace Kazro.Client.Players;

/// <summary>Rewards of commissions that the player has posted.</summary>
public sealed class HintObject__TaskDeleRewardPosted : HintObjectLeaf
{
    const int RewardReady = 20;

    static readonly List<long> _listAidOfReward = [];

    public static void Proto_getPostedList(Action<Proto_TaskDelegate__postedList>? in_cb) =>
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_TaskDelegate__postedList>(Proto_TaskDelegate__postedList.GetUrl(), (body, errorOrResult) =>
            {
                _listAidOfReward.Clear();
                if (body.RESULT != 1)
                {
                    Debug.LogError("Response error: " + errorOrResult);
                    return;
                }
                foreach (ProtoData_TaskDelegate__postedList? commission in body.DATA ?? [])
                    if (commission?.status == RewardReady) _listAidOfReward.Add(commission.dele_id);
                in_cb?.Invoke(body);
                InstigateAll();
            });

    /// <summary>The reward was taken.</summary>
    public static void UpdateDataAfterReward(long in_deleId)
    {
        _listAidOfReward.Remove(in_deleId);
        InstigateAll();
    }

    public override bool CheckState() => IsOpen(EnumSystemOpen.TaskDele) && _listAidOfReward.Count > 0;
}
