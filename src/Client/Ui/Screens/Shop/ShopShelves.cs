namespace Kazro.Client.Ui;

/// <summary>The shop's offers by their two tabs. A tab has the priority of its first offer; higher ones come first.</summary>
public sealed class ShopShelves
{
    readonly List<CSV_shop> _rows;

    public ShopShelves(IEnumerable<CSV_shop> rows)
    {
        _rows = [.. rows];
        QuickSort(_rows, 0, _rows.Count - 1);
        ShopTypes = [.. _rows.DistinctBy(static row => row.shop_type).OrderByDescending(static row => row.shop_type_prior)
            .Select(static row => row.shop_type)];
    }

    public List<int> ShopTypes { get; }

    /// <summary>An item type has the same priority in all shop types.</summary>
    public IEnumerable<int> ItemTypes(int shopType) =>
        _rows.Where(row => row.shop_type == shopType).Select(static row => row.type).Distinct()
            .OrderByDescending(type => _rows.Find(row => row.type == type)!.type_prior);

    public List<CSV_shop> Offers(int shopType, int itemType) =>
        [.. _rows.Where(row => row.shop_type == shopType && row.type == itemType).OrderBy(static row => row.show_order)];

    // By item type. Not stable, and the order that it leaves decides all ties between tabs and between offers.
    static void QuickSort(List<CSV_shop> rows, int left, int right)
    {
        while (left < right)
        {
            CSV_shop pivot = rows[right];
            (int low, int high) = (left, right);
            while (low < high)
            {
                while (low < high && rows[low].type < pivot.type) low++;
                rows[high] = rows[low];
                while (low < high && rows[high].type >= pivot.type) high--;
                rows[low] = rows[high];
            }
            rows[low] = pivot;
            QuickSort(rows, left, low - 1);
            left = low + 1;
        }
    }
}
