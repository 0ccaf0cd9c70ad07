namespace Kazro.Client.Players;

/// <summary>Goods on sale that the player hasn't seen.</summary>
public sealed class HintObject_Shop : HintObjectLeaf
{
    public static void UpdateData_shopItem(IEnumerable<ProtoData_Shop>? in_listShop) { }
    public static bool IsShopCsvShowRedDot(CSV_shop? in_shopCsv) => false;
    public static bool IsShopTypeShowRedDot(int in_shopType) => false;
    public static bool IsShopTypeItemTypeShowRedDot(int in_shopType, int in_itemType) => false;
    public static void SetRedDotShown(int in_shopType, int in_itemType) { }

    public override bool CheckState() => false;
}
