namespace Kazro.Client.Players;

/// <summary>Goods on sale that the player hasn't seen.</summary>
public sealed class HintObject_Shop : HintObjectLeaf
{
    static readonly SeenMarks<RD_Shop> _seen = new(nameof(RD_Shop.shopId), row => row.shopId, id => new RD_Shop { shopId = id });
    static readonly List<CSV_shop> _listNowShopItem = [];

    /// <summary>Takes the goods on sale now.</summary>
    public static void UpdateData_shopItem(IEnumerable<ProtoData_Shop>? in_listShop)
    {
        _listNowShopItem.Clear();
        foreach (ProtoData_Shop? offer in in_listShop ?? [])
            if (offer is not null && ClientCsvCacheSystem.Get_shop(offer.id) is { } row) _listNowShopItem.Add(row);
    }

    public static bool IsShopCsvShowRedDot(CSV_shop? in_shopCsv) =>
        in_shopCsv is not null && in_shopCsv.sell_flag != 0 && IsOpen(EnumSystemOpen.Shop) && !_seen.All.Contains(in_shopCsv.id);

    public static bool IsShopTypeShowRedDot(int in_shopType) =>
        _listNowShopItem.Exists(row => row.shop_type == in_shopType && IsShopCsvShowRedDot(row));

    public static bool IsShopTypeItemTypeShowRedDot(int in_shopType, int in_itemType) =>
        _listNowShopItem.Exists(row => row.shop_type == in_shopType && row.type == in_itemType && IsShopCsvShowRedDot(row));

    /// <summary>The player sees the goods of a tab.</summary>
    public static void SetRedDotShown(int in_shopType, int in_itemType)
    {
        foreach (CSV_shop row in _listNowShopItem)
            if (row.shop_type == in_shopType && row.type == in_itemType && IsShopCsvShowRedDot(row)) _seen.Add(row.id);
    }

    public override bool CheckState() => _listNowShopItem.Exists(IsShopCsvShowRedDot);
}
