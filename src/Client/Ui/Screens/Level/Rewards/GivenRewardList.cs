namespace Kazro.Client.Ui;

/// <summary>What a level has given: first for the month card, then to all, then by bonuses.</summary>
public abstract class GivenRewardList() : PooledList<UIComponent_levelReward>(Name_UIComponent.UIComponent_levelReward)
{
    /// <summary>Gold and experience as items, before the others.</summary>
    public static List<ProtoData_Item> Ordinary(int gold, int exp, ProtoData_Item[]? items)
    {
        List<ProtoData_Item> all = [];
        if (gold > 0) all.Add(new ProtoData_Item(GlobalConfig.ITEM_CSV_ID_GOLD, gold, 1, 1, 0, 0, 0, 0, 0));
        if (exp > 0) all.Add(new ProtoData_Item(GlobalConfig.ITEM_CSV_ID_EXP, exp, 1, 1, 0, 0, 0, 0, 0));
        all.AddRange(items ?? []);
        return all;
    }

    protected void Fill(IEnumerable<ProtoData_Item?>? vip, IEnumerable<ProtoData_Item?>? normal,
        IEnumerable<ProtoData_Item?>? extra)
    {
        ClearComponent();
        AddAll(vip, LevelRewardType.Vip);
        AddAll(normal, LevelRewardType.Common);
        AddAll(extra, LevelRewardType.Extra);
    }

    void AddAll(IEnumerable<ProtoData_Item?>? items, LevelRewardType mark)
    {
        foreach (ProtoData_Item? item in items ?? [])
        {
            if (item is null || Add(item.itemId) is not { } cell) continue;
            cell.Init(item, (int)mark);
            cell.SetFontColor(1);
        }
    }
}

/// <summary>The rewards on a page of the result screen.</summary>
public abstract class ResultRewardList : GivenRewardList
{
    public void RefreshData(IEnumerable<ProtoData_Item?>? vip, IEnumerable<ProtoData_Item?>? normal,
        IEnumerable<ProtoData_Item?>? in_extra) =>
        Fill(vip, normal, in_extra);

    public void RefreshData(ProtoData_LevelResultReward reward) =>
        RefreshData(reward.vipRewardList, Ordinary(reward.gold, reward.exp, reward.userRewardList), reward.effectRewardList);
}

public sealed class UICtrl_LevelResult_reward2List : ResultRewardList
{
    protected override Vector2 PlaceOf(int index) => new(216 * index, 0);
}

public sealed class UICtrl_LevelResult_gveRewardList : ResultRewardList
{
    const int _NUMBER_PER_LINE = 3;

    protected override Vector2 PlaceOf(int index) =>
        new(306 + 249 * (index % _NUMBER_PER_LINE), 459 - 268 * (index / _NUMBER_PER_LINE));
}
