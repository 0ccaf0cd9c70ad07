using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>The levels of the season pass side by side, but for the last, which the page shows apart.</summary>
public sealed class UICtrl_seasonCard() : RowList<UIComponent_seasonCard>(int.MaxValue, Pitch, 0)
{
    public const int Pitch = 204;
    /// <summary>More than are in view at 16:9. Making all fifty cards at once would hold up a frame.</summary>
    const int NewCardsOfFrame = 7;

    TaskHandle? _filling;

    public void RefreshData(List<CSV_Passport> in_csvCache, List<int> in_rewardGot, List<int> in_rewarBetterdGot, int in_nowLv)
    {
        EndTask(_filling);
        if (Rows.Count >= in_csvCache.Count) ClearComponent();
        // An answer can come when another page is shown; this one is filled again with its tab.
        if (Object.IsActiveInTree) _filling = BeginTask(Fill());

        IEnumerator Fill()
        {
            foreach ((int index, CSV_Passport level) in in_csvCache.SkipLast(1).Index())
            {
                bool isNew = index >= Rows.Count;
                (isNew ? AddRow(level.id) : Rows[index])?.Init(level, in_rewardGot, in_rewarBetterdGot, in_nowLv);
                if (isNew && Rows.Count % NewCardsOfFrame == 0) yield return null;
            }
        }
    }
}
