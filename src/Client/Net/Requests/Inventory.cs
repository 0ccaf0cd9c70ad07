namespace Kazro.Client.Net;

/// <summary>The whole inventory.</summary>
public sealed class Proto_Package_getAll : Proto_Base
{
    public ProtoData_Item[]? ITEM_LIST;

    public static string GetUrl() => BuildUrl("/user/item/list");
}

/// <summary>One item of the inventory by table id.</summary>
public sealed class Proto_Proto_Package_getItem : Proto_Base
{
    public ProtoData_Item? ITEM_DATA;

    public static string GetUrl(int cItemId) => BuildUrl("/user/item/getcitem", cItemId);
}

/// <summary>Grants an item, for story actions.</summary>
public sealed class Proto_Package_add : Proto_Base
{
    public ProtoData_Item[]? GET_ITEMLIST;

    public Proto_Package_add() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/item/add");

    void createForm(int cItemId, int itemNum, int in_star, int in_level)
    {
        AddValue("cItemId", cItemId);
        AddValue("itemNum", itemNum);
        AddValue("star", in_star);
        AddValue("level", in_level);
    }
}

/// <summary>Uses an item.</summary>
public sealed class Proto_Package_consume : Proto_Base
{
    public ProtoData_Item[]? GET_ITEMLIST;
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public ProtoData_Package_consume__exp? ADDEXP;
    public ProtoData_Package_consume__buddy? UN_BUDDY;

    public Proto_Package_consume() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/item/use");

    void createForm(long in_itemId, int itemNum, int buddyid, int isconfirmed)
    {
        AddValue("itemId", in_itemId);
        AddValue("itemNum", itemNum);
        AddValue("buddyid", buddyid);
        AddValue("isconfirmed", isconfirmed);
    }
}

/// <summary>A buddy's experience after an item was used on it.</summary>
public sealed class ProtoData_Package_consume__exp
{
    public int exp, lvl;
}

/// <summary>The buddy that an item unlocked.</summary>
public sealed class ProtoData_Package_consume__buddy
{
    public ProtoData_buddyInfo? buddyData;
}

/// <summary>Breaks items down.</summary>
public sealed class Proto_Package__decompose : Proto_Base
{
    public ProtoData_Package__decompose? DATA;

    public Proto_Package__decompose() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/item/decompose");

    void createForm(IReadOnlyList<VecLongInt> in_itemList) =>
        AddValue("itemList", Parser.GetJsonStringOfDecomposeList(in_itemList));
}

/// <summary>What breaking down took and gave.</summary>
public sealed class ProtoData_Package__decompose
{
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public ProtoData_Item[]? GET_ITEMLIST;
}

/// <summary>Locks an item.</summary>
public sealed class Proto_Package__lock : Proto_Base
{
    public static string GetUrl(long in_itemId) => BuildUrl("/user/item/lock", in_itemId);
}

/// <summary>Unlocks an item.</summary>
public sealed class Proto_Package__unlock : Proto_Base
{
    public static string GetUrl(long in_itemId) => BuildUrl("/user/item/unlock", in_itemId);
}

/// <summary>Exchanges one item for another.</summary>
public sealed class Proto_ItemExchange__exchange : Proto_Base
{
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public ProtoData_Item[]? GET_ITEMLIST;

    public Proto_ItemExchange__exchange() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/item/exchange");

    void createForm(int cItemId, int itemNum, int useCItemId, int useItemNum)
    {
        AddValue("cItemId", cItemId);
        AddValue("itemNum", itemNum);
        AddValue("useCItemId", useCItemId);
        AddValue("useItemNum", useItemNum);
    }
}

/// <summary>How often an item was exchanged for.</summary>
public sealed class Proto_ItemExchange__exchangedCount : Proto_Base
{
    public ProtoData_ItemExchange__exchangedCount? DATA;

    public Proto_ItemExchange__exchangedCount() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/item/exchangecount");

    void createForm(int cItemId) => AddValue("cItemId", cItemId);
}

/// <summary>Count of exchanges made.</summary>
public sealed class ProtoData_ItemExchange__exchangedCount
{
    public int count;
}

/// <summary>The player's stamina.</summary>
public sealed class Proto_checkstamina : Proto_Base
{
    public ProtoData_checkstamina? STAMINA_DATA;

    public static string GetUrl() => BuildUrl("/buddy/checkstamina");
}

/// <summary>Stamina and when the next point comes.</summary>
public sealed class ProtoData_checkstamina : Proto_Base
{
    public int curStamina, maxStamina;
    /// <summary>Unix seconds of the next point, 0 when full.</summary>
    public long nextTime;
}
