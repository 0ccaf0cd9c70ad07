namespace Kazro.Client.Ui;

/// <summary>The shop.</summary>
public class UI_Shop : Component
{
    public enum ShopType { Pay, Normal, Exchange, Gift, Skin, Activity }

    /// <summary>Where each kind of money is spent: shop type and item type of the first offer that takes it.</summary>
    public static Dictionary<int, VecInt2> DictShopCoins { get; } = [];

    /// <summary>Seconds until an offer ends, 0 for one without an end.</summary>
    public long GetLimitTime(int id) => 0;
    /// <summary>How many the player has bought in this period.</summary>
    public int GetHistory(int id) => 0;

    /// <summary>Takes the offers of the server's list.</summary>
    public static void UpdateShopCoin(ProtoData_Shop[]? in_offers)
    {
        if (in_offers is null) return;
        DictShopCoins.Clear();
        foreach (ProtoData_Shop? offer in in_offers)
            if (offer is not null && ClientCsvCacheSystem.Get_shop(offer.id) is { } row)
                DictShopCoins.TryAdd(row.pay_item_id, new VecInt2(row.shop_type, row.type));
    }
}
