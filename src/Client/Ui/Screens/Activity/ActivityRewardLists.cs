/*
 * Fills rows of reward cells from the data given to RefreshData. Each refresh rebuilds its row:
 * the old cells are cleared, a cell is added for each usable entry, and PlaceOf gives the position
 * that belongs to an index. The lists built on OfferedRewardList leave the filling to that base
 * and add spacing, a reset of the scroll position or other labels, while the season and survival
 * lists read their entries themselves.
 */
namespace Kazro.Client.Ui;

// What an activity gives, in one line.

public sealed class UICtrl_Activity_Boss_rewardList : OfferedRewardList
{
    protected override Vector2 PlaceOf(int index) => new(235 * index, -16);
}

public sealed class UICtrl_Activity_Level_rewardList : OfferedRewardList
{
    public override void RefreshData(List<List<int>>? in_listItem)
    {
        ResetPanelPosition();
        base.RefreshData(in_listItem);
    }

    protected override Vector2 PlaceOf(int index) => new(235 * index, -16);
}

/// <summary>With names in place of counts.</summary>
public sealed class UICtrl_Activity_GroupRisk_rewardList : OfferedRewardList
{
    const int NameSize = 24;

    public override void RefreshData(List<List<int>>? in_listItem)
    {
        ResetPanelPosition();
        base.RefreshData(in_listItem);
        // Has to run after the base has filled _listComponent, and again on each refresh, since
        // the cells are set up anew.
        foreach (UIComponent_levelReward cell in _listComponent)
        {
            cell.SetBottomName(0);
            cell.uiLabel_intro.FontSize = NameSize;
        }
    }

    /// <summary>
    /// Cells 0, 1 and 2 stand at x 100, 385 and 670.
    /// </summary>
    protected override Vector2 PlaceOf(int index) => new(285 * index + 100, -8);
}

/// <summary>What a mail of the season will bring.</summary>
public abstract class SeasonRewardList() : PooledList<UIComponent_levelReward>(Name_UIComponent.UIComponent_levelReward)
{
    /// <param name="in_listItem">Type, item, count, star and level of each.</param>
    public void RefreshData(List<List<int>?>? in_listItem)
    {
        ClearComponent();
        foreach (List<int>? entry in in_listItem ?? [])
        {
            // Takes entries of exactly five numbers; a null, shorter or longer one gets no cell.
            // The shape is tested before Add runs, so a skipped entry asks for nothing. From [1,
            // 20, 3, 0, 5], Add receives 1, and the record is made of item 20, count 3, star 0 and
            // level 5.
            if (entry is not [var type, var id, var count, var star, var level] || Add(type) is not { } cell) continue;
            cell.Init(Belongings.Record(id, count, star, level), (int)LevelRewardType.Common);
            cell.uiScript_item.uiObj_bottom.Active = false;
            ShowCount(cell);
        }
    }

    protected abstract void ShowCount(UIComponent_levelReward cell);
}

public sealed class UICtrl_Activity_integral_rewardList : SeasonRewardList
{
    protected override void ShowCount(UIComponent_levelReward cell) => cell.SetRewardNum(Color.Black, 40, 0);
    protected override Vector2 PlaceOf(int index) => new(235 * index, 0);
}

/// <summary>In a line of the season's tables, from the right.</summary>
public sealed class SeasonRewardCells : SeasonRewardList
{
    /// <summary>For a line that comes from the pool: its cells went there with it.</summary>
    public void ForgetRows() => _listComponent.Clear();

    protected override void ShowCount(UIComponent_levelReward cell) => cell.SetRewardNum(Color.White, 60, -20);
    /// <summary>
    /// Grows to the left: cells 0, 1 and 2 stand at x 0, -235 and -470.
    /// </summary>
    protected override Vector2 PlaceOf(int index) => new(-235 * index, 0);
}

public sealed class UICtrl_Activity_Survival_rewardList()
    : PooledList<UIComponent_itemSurvival>(Name_UIComponent.UIComponent_itemSurvival)
{
    public void RefreshData(List<GameData_SurvivalLevelReward>? rows)
    {
        ClearComponent();
        foreach (GameData_SurvivalLevelReward? row in rows ?? [])
            if (row is not null) Add(row.level)?.Init(row);
    }

    protected override Vector2 PlaceOf(int index) => new(235 * index, 0);
}
