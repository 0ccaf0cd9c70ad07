namespace Kazro.Client.Ui;

/// <summary>A cell for each subject of a level's bonuses, and empty ones up to three.</summary>
public sealed class UICtrl_gainList() : PooledList<UIComponent_dungeonGain>(Name_UIComponent.UIComponent_dungeonGain)
{
    const int FewestCells = 3, Nobody = -1;

    /// <param name="gains">By <see cref="GainSubject"/>: the subject's id, the <see cref="GainKind"/>, 1 when it is in the
    /// team.</param>
    public void RefreshData(RowGroups<VecInt3>? gains)
    {
        ClearComponent();
        if (gains is null) return;
        foreach ((int subject, List<VecInt3> entries) in gains)
        {
            // Only attributes add up.
            HashSet<int> seen = [];
            foreach (VecInt3 entry in entries)
                Add(entry.x)?.Init(subject, entry, !seen.Add(entry.y) && entry.y != (int)GainKind.Attribute);
        }
        for (int i = _listComponent.Count; i < FewestCells; i++) Add(0)?.Init(Nobody, VecInt3.zero, false);
    }

    protected override Vector2 PlaceOf(int index) => new(247 * index, 0);
}
