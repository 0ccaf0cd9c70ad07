using Kazro.Tables;

namespace Kazro.Client.Net;

/// <summary>The shop's offers with what was bought of them.</summary>
public sealed class Proto_Shop_getAll : Proto_Base
{
    public ProtoData_Shop[]? SHOP_ITEM_LIST;
    public ProtoDate_history[]? PURCHASE_HISTORY;
    public ProtoDate_shopExp[]? SHOP_ITEM_EXPIRE;

    public static string GetUrl() => BuildUrl("/shop/list");

    /// <summary>The offers without skins that a player of this disposition can't wear.</summary>
    public List<ProtoData_Shop> GetShopItemWithoutIllegalSkin(int in_masterDisposition) =>
        [.. (SHOP_ITEM_LIST ?? []).Where(offer => offer != null && Suits(offer.id, in_masterDisposition))];

    static bool Suits(int offer, int disposition)
    {
        const int skinEffect = 6;
        DataHub tables = Singleton<DataHub>.Get();
        if (ClientCsvCacheSystem.Get_shop(offer) is not { } row) return false;
        if (tables.GetData<GameData_Item>(row.item_id) is not { } item) return false;
        if (item.itemType != (int)EnumItemType.Skin
            || tables.GetData<GameData_ItemEffect>(item.ID) is not { type: skinEffect } effect)
        {
            return true;
        }
        return tables.GetData<GameData_ModelAvatar>(effect.value) is not { } avatar
            || (avatar.disposition >> (disposition & 31) & 1) != 0;
    }
}

/// <summary>An offer.</summary>
public sealed class ProtoData_Shop
{
    public int id = -1;
}

/// <summary>When an offer ends.</summary>
public sealed class ProtoDate_shopExp
{
    public int id = -1;
    /// <summary>Milliseconds until the offer ends.</summary>
    public long exp = -1;
}

/// <summary>What was bought of an offer.</summary>
public sealed class ProtoDate_history
{
    public int id = -1, num = -1, limit = -1;
}

/// <summary>Buys an offer.</summary>
public sealed class Proto_Shop_buy : Proto_Base
{
    public int NUM = -1, LIMIT = -1;
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public ProtoData_Item[]? GET_ITEMLIST;

    public static string GetUrl(int offerId, int in_count) => BuildUrl("/shop/purchase", offerId, in_count);
}
