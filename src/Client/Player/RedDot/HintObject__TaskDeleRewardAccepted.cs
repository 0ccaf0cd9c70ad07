namespace Kazro.Client.Players;

/// <summary>Rewards of commissions that the player has taken on.</summary>
public sealed class HintObject__TaskDeleRewardAccepted : HintObjectLeaf
{
    const int RewardReady = 20;

    static readonly List<int> _listAidOfReward = [];

    public static void Proto_getAcceptedList(Action<Proto_TaskDelegate__acceptedList>? in_cb, Action? refused = null) =>
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_TaskDelegate__acceptedList>(Proto_TaskDelegate__acceptedList.GetUrl(), (body, errorOrResult) =>
            {
                _listAidOfReward.Clear();
                if (body.RESULT != 1)
                {
                    Debug.LogError("Response error: " + errorOrResult);
                    refused?.Invoke();
                    return;
                }
                if (body.DATA?.deleTasks is { } commissions)
                {
                    foreach (ProtoData_TaskDelegate__acceptedList_task? commission in commissions)
                        if (commission?.status == RewardReady) _listAidOfReward.Add(commission.acquire_id);
                    Singleton<TaskManager>.Get().DelegateTask_checkAcceptListTimeOut(commissions);
                }
                in_cb?.Invoke(body);
                InstigateAll();
            });

    /// <summary>The reward was taken.</summary>
    public static void UpdateDataAfterReward(int in_aid)
    {
        _listAidOfReward.Remove(in_aid);
        InstigateAll();
    }

    public override bool CheckState() => IsOpen(EnumSystemOpen.TaskDele) && _listAidOfReward.Count > 0;
}
