namespace Kazro.Client.Ui;

/// <summary>Lists of rows that come from the pool.</summary>
static class PooledRows
{
    /// <summary>Takes a row, names it by its kind and its place, and appends it; none when the pool has none.</summary>
    public static T? AddPooled<T>(this List<T> rows, string name, Transform parent) where T : UIComponentBase
    {
        if (GLMisc.GetUIComponent<T>(name, parent) is not { } row) return null;
        row.Object.Name = $"{name}_{rows.Count}";
        rows.Add(row);
        return row;
    }

    /// <summary>Gives all back, the last first.</summary>
    public static void ReleaseAll<T>(this List<T> rows) where T : UIComponentBase
    {
        for (int i = rows.Count - 1; i >= 0; i--) GLMisc.ReleaseUIComponent(rows[i]);
        rows.Clear();
    }
}
