namespace Kazro.Client.Ui;

/// <summary>The growth fund: of each of its three lines, the goal that matters now.</summary>
public sealed class UI_TaskEveryDay_pageGrowthFund() : ProgrammePage(Name_UI.UI_TaskEveryDay2)
{
    public const int GROWTHFUND_REWARD_TYPE = 3;

    /// <summary>The goals of each line, by ascending id, as the server told them last.</summary>
    static readonly Dictionary<int, List<ProtoData_GrowthFund__info>> _dictFundRewardList = [];

    public UICtrl_growthReward[] uiCtrl_growthRewards = [];

    public static Dictionary<int, List<ProtoData_GrowthFund__info>> GetRewardList() => _dictFundRewardList;

    /// <summary>A goal has been claimed.</summary>
    public static void UpdateRewardList(ProtoData_GrowthFund__info in_goal)
    {
        foreach (ProtoData_GrowthFund__info goal in _dictFundRewardList.Values.SelectMany(static line => line))
            if (goal.id == in_goal.id) goal.s = FundGoals.Claimed;
    }

    protected override void OnCreated()
    {
        foreach (UICtrl_growthReward line in uiCtrl_growthRewards) line.Object.Active = false;
    }

    public void Refresh() => ServerRequest.Send<ProtoData_GrowthFund__getInfo>(ProtoData_GrowthFund__getInfo.GetUrl(), body =>
    {
        Programmes.IsBuyGrowthFund = body.FLAG;
        if (!IsHubShown) return;
        InitRewardList(body.LIST);
        for (int i = 0; i < uiCtrl_growthRewards.Length; i++) uiCtrl_growthRewards[i].Refresh(i + 1);
    });

    static void InitRewardList(ProtoData_GrowthFund__info[]? goals)
    {
        if (goals is not { Length: > 0 }) return;
        _dictFundRewardList.Clear();
        foreach (var line in goals.Where(static goal => FundGoals.RowOf(goal) is not null)
            .GroupBy(static goal => FundGoals.RowOf(goal)!.type))
        {
            _dictFundRewardList[line.Key] = [.. line.OrderBy(static goal => goal.id)];
        }
    }
}
