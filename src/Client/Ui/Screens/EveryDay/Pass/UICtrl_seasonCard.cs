namespace Kazro.Client.Ui;

/// <summary>The levels of the season pass side by side, but for the last, which the page shows apart.</summary>
public sealed class UICtrl_seasonCard() : RowList<UIComponent_seasonCard>(int.MaxValue, Pitch, 0)
{
    public const int Pitch = 204;

    public void RefreshData(List<CSV_Passport> in_csvCache, List<int> in_rewardGot, List<int> in_rewarBetterdGot, int in_nowLv)
    {
        ClearComponent();
        foreach (CSV_Passport level in in_csvCache.SkipLast(1)) AddRow(level.id)?.Init(level, in_rewardGot, in_rewarBetterdGot, in_nowLv);
    }
}
