namespace Kazro.Engine;

static class StableSort
{
    /// <summary>Keeps equal ones in their order: an insertion sort, for a few things that are mostly in order already.</summary>
    public static void SortStably<T>(this List<T> list, Comparison<T> by)
    {
        for (int i = 1; i < list.Count; i++)
        {
            T moved = list[i];
            int at = i;
            for (; at > 0 && by(list[at - 1], moved) > 0; at--) list[at] = list[at - 1];
            list[at] = moved;
        }
    }
}
