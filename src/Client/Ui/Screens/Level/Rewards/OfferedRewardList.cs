namespace Kazro.Client.Ui;

/// <summary>What a level may give, shown before it is played.</summary>
public abstract class OfferedRewardList() : PooledList<UIComponent_levelReward>(Name_UIComponent.UIComponent_levelReward)
{
    /// <summary>
    /// A level's rewards as entries: the common ones, what bonuses add for a line-up if one is given, those of the month card.
    /// </summary>
    public static List<List<int>> EntriesOf(GameData_Level level, IReadOnlyList<Buddy?>? lineUp) =>
    [
        .. GLMisc.ParseRewardsType(GLMisc.ParseMultiIntFromStr(level.rewardType), LevelRewardType.Common) ?? [],
        .. GLMisc.ParseRewardsType(lineUp is null ? null : GLMisc.GetExtraOutputGain(level.ID, lineUp), LevelRewardType.Extra)
            ?? [],
        .. GLMisc.ParseRewardsType(GLMisc.ParseMultiIntFromStr(level.vipRewardType), LevelRewardType.Vip) ?? [],
    ];

    /// <param name="in_listItem">Item, count, star, level and <see cref="LevelRewardType"/> of each.</param>
    public virtual void RefreshData(List<List<int>>? in_listItem)
    {
        ClearComponent();
        foreach (List<int> entry in in_listItem ?? [])
        {
            if (entry is not [var id, var count, var star, var level, var mark] || Add(id) is not { } cell) continue;
            cell.Init(new ProtoData_Item(id, count, star, level, 0, 0, 0, 0, 0), mark);
            cell.uiScript_item.uiObj_bottom.Active = false;
            cell.SetRewardNum();
        }
    }
}

public sealed class UICtrl_ChapterRewardList : OfferedRewardList
{
    protected override Vector2 PlaceOf(int index) => new(-103 + 235 * index, -18);
}

public sealed class UICtrl_LevelEntrance_reward : OfferedRewardList
{
    const int _NUMBER_PER_LINE = 3;

    protected override Vector2 PlaceOf(int index) =>
        new(230 * (index % _NUMBER_PER_LINE) - 146, 150 - 261 * (index / _NUMBER_PER_LINE));
}

public sealed class UICtrl_LevelEntrance_Random_reward : OfferedRewardList
{
    protected override Vector2 PlaceOf(int index) => new(230 * index - 150, 0);
}
