namespace Kazro.Client.Helpers;

// What cores and gems are worth to a buddy.
public static partial class GLMisc
{
    /// <summary>Gems for one core.</summary>
    const int GemsOfCore = 3;

    /// <summary>The first attribute that a core raises, and by how much; -1 -1 for none.</summary>
    public static VecInt2 GetEquipCoreAttributeBonus(ProtoData_Item? in_coreItem) =>
        in_coreItem is null ? VecInt2.minusOne : GetEquipCoreAttributeBonus(in_coreItem.cItemId, in_coreItem.level);

    public static VecInt2 GetEquipCoreAttributeBonus(int in_coreItemCsvId, int in_level) =>
        FirstBonus(GetEquipCoreAttributes(GetEquipCoreDataOfItemCsvId(in_coreItemCsvId), in_level));

    public static VecInt2 GetEquipGemLineAttributeBonus(int in_gemId, int in_level) =>
        FirstBonus(GetEquipGemLineAttributes(in_gemId, in_level));

    /// <summary>What a set adds to one value of a total, its share of that total included.</summary>
    public static int GetExtraValue(CharacterAttribute? in_all, CharacterAttribute? in_extra, CharacterAttribKey key)
    {
        if (in_all is null || in_extra is null) return 0;
        if (FactorOf(key) is not { } factorKey) return in_extra.Get(key);
        int factor = in_extra.Get(factorKey);
        return factor < 0 ? 0 : (int)(factor / 10_000f * in_all.Get(key) + in_extra.Get(key));
    }

    /// <summary>The core that gives most health and attack; of equals the last.</summary>
    public static ProtoData_Item? GetMaxBonusCore(List<ProtoData_Item>? in_itemList)
    {
        ProtoData_Item? best = null;
        int most = 0;
        var gives = new CharacterAttribute();
        for (int i = (in_itemList?.Count ?? 0) - 1; i >= 0; i--)
        {
            if (in_itemList![i] is not { } item || GetEquipCoreDataOfItemCsvId(item.cItemId) is not { } core) continue;
            gives.Refresh(core, item.level);
            int worth = gives.Get(CharacterAttribKey.HP) + gives.Get(CharacterAttribKey.Attack);
            if (worth > most)
            {
                best = item;
                most = worth;
            }
        }
        return best;
    }

    /// <summary>The three gems that give the buddy most health and attack; of equals the rarer, then the higher.</summary>
    public static List<ProtoData_Item>? GetMaxBonusGems(Buddy? in_buddy, List<ProtoData_Item>? in_itemList) =>
        in_buddy is null || in_itemList is null
            ? null
            : GetMaxBonusGems(in_buddy.BindChar.OrNull()?.GetAttributes(), in_itemList);

    /// <param name="all">What the gems are added to.</param>
    public static List<ProtoData_Item> GetMaxBonusGems(CharacterAttribute? all, IEnumerable<ProtoData_Item?> gems)
    {
        var gives = new CharacterAttribute();
        return [.. gems.OfType<ProtoData_Item>().OrderByDescending(Worth).ThenByDescending(static gem => gem.Csv?.rare)
            .ThenByDescending(static gem => gem.level).Take(GemsOfCore)];

        int Worth(ProtoData_Item gem)
        {
            gives.Reset();
            AddEquipGemAttributes(gives, gem);
            return GetExtraValue(all, gives, CharacterAttribKey.Attack) + GetExtraValue(all, gives, CharacterAttribKey.HP);
        }
    }

    static VecInt2 FirstBonus(CharacterAttribute gives)
    {
        for (CharacterAttribKey key = 0; key < CharacterAttribKey.Max; key++)
            if (gives.Get(key) >= 1) return new VecInt2((int)key, gives.Get(key));
        return VecInt2.minusOne;
    }
}
