namespace Kazro.Client.Ui;

// Choosing materials with one press. Entries are unique id (x), experience of a piece (y) and pieces (z).
public sealed partial class UI_Character_equipCore_upgrade
{
    /// <summary>
    /// At most so many entries that cover an experience: the small before the large, and what is made to be fed before equipment.
    /// </summary>
    public static List<VecLongIntInt> GetOneKeyChooseAdd(List<ProtoData_Item>? in_list, int in_expNeed, int in_maxNeedNumber)
    {
        if (in_list is null || in_expNeed < 1 || in_maxNeedNumber < 1) return [];
        ILookup<bool, VecLongIntInt> byFood = in_list.Where(static item => item is { itemNum: > 0 })
            .Select(static item => (Item: item, MaterialWorth.Of(item).Exp)).Where(static one => one.Exp > 0)
            .OrderBy(static one => one.Exp)
            .ToLookup(static one => (EnumItemType)one.Item.Csv!.itemType is EnumItemType.ForceFood or EnumItemType.CoreFood
                or EnumItemType.GemFood, static one => new VecLongIntInt(one.Item.itemId, one.Exp, one.Item.itemNum));
        List<VecLongIntInt> others = [.. byFood[false]];
        List<VecLongIntInt> food = getChooseMatchExpNeed([.. byFood[true]], in_expNeed, in_maxNeedNumber);
        List<VecLongIntInt> rest = getChooseMatchExpNeed(others, in_expNeed, in_maxNeedNumber);

        if (getChooseExp(food) >= in_expNeed) return food;
        if (getChooseExp(food) + getChooseExp(rest) < in_expNeed)
            return [.. food, .. Enumerable.Reverse(others).Take(in_maxNeedNumber - food.Count)];

        // The least of the food makes room until the rest covers what is missing.
        while (food.Count > 0)
        {
            food.RemoveAt(0);
            rest = getChooseMatchExpNeed(others, in_expNeed - getChooseExp(food), in_maxNeedNumber - food.Count);
            if (getChooseExp(food) + getChooseExp(rest) >= in_expNeed) break;
        }
        return [.. food, .. rest];
    }

    /// <summary>Takes entries in their order until they cover an experience; when there is no room the first one goes.</summary>
    public static List<VecLongIntInt> getChooseMatchExpNeed(List<VecLongIntInt>? in_listSorted,
        int in_expNeed, int in_maxNeedNumber)
    {
        List<VecLongIntInt> chosen = [];
        if (in_listSorted is null || in_expNeed < 1 || in_maxNeedNumber < 1) return chosen;
        foreach (VecLongIntInt entry in in_listSorted)
        {
            if (entry.y < 1 || entry.z < 1) continue;
            if (chosen.Count == in_maxNeedNumber) chosen.RemoveAt(0);
            int pieces = (in_expNeed - getChooseExp(chosen) - 1) / entry.y + 1;
            chosen.Add(pieces > entry.z ? entry : new VecLongIntInt(entry.x, entry.y, pieces));
            if (pieces <= entry.z) break;
        }
        return chosen;
    }

    public static int getChooseExp(List<VecLongIntInt>? in_list) => in_list?.Sum(static entry => entry.y * entry.z) ?? 0;
}
