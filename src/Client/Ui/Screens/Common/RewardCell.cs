namespace Kazro.Client.Ui;

/// <summary>Item icons that a layout holds for the rewards of a table.</summary>
static class RewardCell
{
    /// <summary>Shows item, count, star and level; with anything else the icon is hidden.</summary>
    public static void Show(UIComponent_item cell, List<int>? reward)
    {
        cell.Object.Active = reward?.Count == 4;
        if (reward is not [var item, var count, var star, var level]) return;
        cell.Reset();
        cell.Init(Belongings.Record(item, count, star, level));
        cell.BottomTextWhite();
    }
}
