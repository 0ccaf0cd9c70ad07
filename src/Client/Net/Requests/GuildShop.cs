namespace Kazro.Client.Net;

/// <summary>The guild shop's rows with what was bought of them.</summary>
public sealed class Proto_Guild__shopList : Proto_Base
{
    public ProtoData_Guild__shopList_shop[]? SHOP_ITEM_LIST;
    public Proto_Guild__shopList_history[]? PURCHASE_HISTORY;
    public Proto_Guild__shopList_expire[]? SHOP_ITEM_EXPIRE;

    public static string GetUrl() => BuildUrl("/guild/shop/list");
}

/// <summary>A row of the guild shop.</summary>
public sealed class ProtoData_Guild__shopList_shop
{
    public int id, item_id;
    public string attr_list = "";
    public int shop_type, shop_type_prior, type;
    public string name = "";
    public int amount, pay_item_id, pay_value, sale_value;
    public string discount_info = "";
    public int show_order, sell_flag;
    public string limit = "";
    public int terms_type;
    public string sale_start_at = "", sale_end_at = "";
}

/// <summary>What the player bought of a row.</summary>
public sealed class Proto_Guild__shopList_history
{
    public int id, num;
    public long refresh;
}

/// <summary>When a row ends.</summary>
public sealed class Proto_Guild__shopList_expire
{
    public int id;
    public long exp;
}

/// <summary>Buys for the member himself.</summary>
public sealed class Proto_Guild__shopBuyMember : Proto_Base
{
    public int NUM, LIMIT;
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public ProtoData_Item[]? GET_ITEMLIST;

    public Proto_Guild__shopBuyMember() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/shop/purchase");

    void createForm(int shopId, int shopNum)
    {
        AddValue("shopId", shopId);
        AddValue("shopNum", shopNum);
    }
}

/// <summary>Buys with guild coin, as the master.</summary>
public sealed class Proto_Guild__shopBuyMaster : Proto_Base
{
    public int COINS, NUM;

    public Proto_Guild__shopBuyMaster() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/shop/guildpurchase");

    void createForm(int shopId, int shopNum)
    {
        AddValue("shopId", shopId);
        AddValue("shopNum", shopNum);
    }
}
