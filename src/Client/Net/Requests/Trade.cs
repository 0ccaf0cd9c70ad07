/*
 * Describes the market's requests: each request class gives its address through GetUrl, receives
 * the answer in its public fields and, if it takes arguments, registers createForm in its
 * constructor to write them as form values. One listing type serves browsing, the player's own
 * shelf and a new sale. The answer fields start as null, so callers must allow for that.
 */
namespace Kazro.Client.Net;

/// <summary>A page of the trade market.</summary>
public sealed class Proto_Trade__sellList : Proto_Base
{
    public ProtoData_Trade__sellList? DATA;

    /// <summary>
    /// The signature of createForm differs between classes, so this shared field can't have the
    /// compiler check a caller's arguments.
    /// </summary>
    public Proto_Trade__sellList() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/trade/goodlist");

    void createForm(int tab, int in_sort, int in_asc, string in_filter, int curPage)
    {
        AddValue("tab", tab);
        AddValue("sort", in_sort);
        AddValue("asc", in_asc);
        AddValue("filter", in_filter);
        AddValue("curPage", curPage);
    }
}

/// <summary>A page of listings.</summary>
public sealed class ProtoData_Trade__sellList
{
    public ProtoData_Trade__soldList[]? list;
    public int curpage, totalpage, pagesize;
}

/// <summary>A listing.</summary>
public sealed class ProtoData_Trade__soldList
{
    public int goodid, cItemId, itemNum, star, level;
    /// <summary>Price of one.</summary>
    public int price;
    /// <summary>End of the listing in Unix milliseconds.</summary>
    public long lesstime;
}

/// <summary>The player's own listings.</summary>
public sealed class Proto_Trade__mySoldList : Proto_Base
{
    public ProtoData_Trade__soldList[]? LIST;

    public static string GetUrl() => BuildUrl("/trade/shelfgoodlist");
}

/// <summary>Lists an item.</summary>
public sealed class Proto_Trade__sell : Proto_Base
{
    public ProtoData_Trade__soldList? GOOD;
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Trade__sell() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/trade/shelfgood");

    /// <summary>
    /// lessTime is an int, at most 2147483647, so a listing's lesstime in Unix milliseconds doesn't
    /// fit here.
    /// </summary>
    void createForm(long in_itemId, int itemNum, int sellPrice, int lessTime)
    {
        AddValue("itemId", in_itemId);
        AddValue("itemNum", itemNum);
        AddValue("sellPrice", sellPrice);
        AddValue("lessTime", lessTime);
    }
}

/// <summary>Buys a listing.</summary>
public sealed class Proto_Trade__buy : Proto_Base
{
    public ProtoData_Item[]? GET_ITEMLIST;
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Trade__buy() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/trade/buygood");

    /// <summary>
    /// Sends only the listing's id: neither a count nor the price shown goes along.
    /// </summary>
    void createForm(int in_goodId) => AddValue("goodId", in_goodId);
}
