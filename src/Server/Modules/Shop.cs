using Kazro.Tables;

namespace Kazro.Server;

/// <summary>The shop and the exchange of one item for another.</summary>
static class Shop
{
    const int GiftShop = 3, MostExchanges = 100_000;

    static IEnumerable<ServerData_ShopItem> Offers(Call call) => call.Tables.Rows<ServerData_ShopItem>();

    public static object List(Call call)
    {
        Tally tally = call.Player.Part<Tally>();
        List<ServerData_ShopItem> offers = [.. Offers(call)];
        return new
        {
            SHOP_ITEM_LIST = offers.Select(row => new { row.id }),
            PURCHASE_HISTORY = offers.Select(row =>
                new { row.id, num = tally.Get(call.World, Name(row), PeriodOf(row.terms_type)), limit = Limit(call, row) })
                .Where(entry => entry.num > 0),
            SHOP_ITEM_EXPIRE = Ends(call, offers.Select(row => (row.id, EndOf(call, row)))),
        };
    }

    /// <summary>An offer with a "period" ends with that day, week or month, and comes anew with the next.</summary>
    static long EndOf(Call call, ServerData_ShopItem row) =>
        row.period > 0 ? Tally.End(call.World, PeriodOf(row.period)) : row.sale_end_at;

    /// <summary>How many milliseconds the offers that end are still on sale.</summary>
    public static IEnumerable<object> Ends(Call call, IEnumerable<(int Id, long End)> offers) =>
        offers.Where(offer => offer.End > call.World.Milliseconds)
            .Select(offer => new { id = offer.Id, exp = offer.End - call.World.Milliseconds });

    static string Name(ServerData_ShopItem row) => "shop:" + row.id;

    /// <summary>0 none, 1 day, 2 week, 3 month, 99 once for all.</summary>
    public static Period PeriodOf(int terms) => terms is >= 1 and <= 3 ? (Period)terms : Period.Forever;

    /// <summary>"lowest rank, unused, limit": the last entry that the player's rank reaches counts.</summary>
    public static int Limit(Call call, ServerData_ShopItem row) =>
        TableText.Groups(row.limit)
            .LastOrDefault(entry => entry.Length == 3 && entry[0] <= call.Player.Part<Clearance.Rank>().level)?[2] ?? 0;

    /// <summary>Arguments: the offer and how many times it is bought.</summary>
    public static object Buy(Call call)
    {
        int id = call.Number(0), count = call.Number(1);
        ServerData_ShopItem row = Offers(call).FirstOrDefault(row => row.id == id)
            ?? throw new Refusal(Code.OfferOver, $"offer {id} is not on sale");
        if (count is < 1 or > 10_000) throw new Refusal(Code.BadRequest, "no count to buy");
        int bought = call.Player.Part<Tally>().Add(call.World, Name(row), PeriodOf(row.terms_type), count);
        if (row.terms_type != 0 && bought > Limit(call, row))
            throw new Refusal(Code.LimitReached, $"offer {id} is sold out for the player");
        GameData_Item item = call.Tables.Get<GameData_Item>(row.item_id);
        int amount = checked(row.amount * count);
        List<UsedItem> used = Items.Take(call, (row.pay_item_id, checked(Price(call, row) * count)));
        (int star, int level) = Attributes(row.attr_list);
        Tasks.Count(call, TaskGoal.Purchase);
        if (row.shop_type == GiftShop) Tasks.Count(call, TaskGoal.Exchange);
        return new
        {
            NUM = bought,
            LIMIT = Limit(call, row),
            USE_ITEMLIST = used,
            GET_ITEMLIST = Items.GiveBought(call, new Reward(item.ID, amount, star, level))
        };
    }

    static int Price(Call call, ServerData_ShopItem row) =>
        Price(call, row.pay_value, row.sale_value, row.discount_info, row.sale_start_at, row.sale_end_at);

    /// <summary>An offer with a discount or a sale time has its sale price, between its two times if it has both.</summary>
    public static int Price(Call call, int full, int reduced, string discount, long begin, long end)
    {
        long now = call.World.Milliseconds;
        bool sale = discount != "100%" || begin != 0 || end != 0;
        if (begin != 0 && end != 0) sale &= begin < now && now < end;
        return sale ? reduced : full;
    }

    /// <summary>"star:3|level:10".</summary>
    static (int Star, int Level) Attributes(string text)
    {
        string[] parts = text.Split('|');
        return (Value(0), Value(1));
        int Value(int index) => index < parts.Length && int.TryParse(parts[index].Split(':')[^1], out int value) ? value : 1;
    }

    static Period PeriodOf(GameData_ItemExchange row) => row.type is >= 1 and <= 3 ? (Period)row.type : Period.Forever;

    static string Name(GameData_ItemExchange row) => "exchange:" + row.ID;

    /// <summary>
    /// Clients ask by the item that they want; of its exchanges the first is the one with a rising price and a limit.
    /// </summary>
    public static object ExchangeCount(Call call)
    {
        int item = call.Number("cItemId");
        GameData_ItemExchange? row = call.Tables.All<GameData_ItemExchange>().Values.FirstOrDefault(row => row.itemId == item);
        return new
        {
            DATA = new { count = row == null ? 0 : call.Player.Part<Tally>().Get(call.World, Name(row), PeriodOf(row)) },
        };
    }

    /// <summary>The price rises with each exchange of a period. The client works it out too; here it is what is paid.</summary>
    public static object Exchange(Call call)
    {
        int item = call.Number("cItemId"), price = call.Number("useCItemId");
        GameData_ItemExchange row = call.Tables.All<GameData_ItemExchange>().Values.FirstOrDefault(row => row.itemId == item
            && row.useItemId == price) ?? throw new Refusal(Code.NotAllowed, $"item {price} buys no item {item}");
        int times = call.Number("itemNum") / Math.Max(1, row.itemNum);
        if (times is < 1 or > MostExchanges) throw new Refusal(Code.BadRequest, $"{times} exchanges at once");
        int done = call.Player.Part<Tally>().Add(call.World, Name(row), PeriodOf(row), times) - times;
        if (done + times > LimitOf(row, call.Player.Part<Clearance.Rank>().level, Cards.HasMonthCard(call)))
            throw new Refusal(Code.ExchangeLimitReached, $"exchange {row.ID} was used enough");
        int cost = CostOf(row, done, times);
        if (cost > call.Number("useItemNum"))
            throw new Refusal(Code.PriceOutOfBounds, $"exchange {row.ID} costs more than the player has agreed to");
        return new
        {
            USE_ITEMLIST = Items.Take(call, (row.useItemId, cost)),
            GET_ITEMLIST = Items.GiveBought(call, new Reward(row.itemId, row.itemNum * times))
        };
    }

    /// <summary>
    /// "lowest rank, highest rank, limit"; a rank in none of the entries has no limit. A month card raises each by its own
    /// number.
    /// </summary>
    static int LimitOf(GameData_ItemExchange row, int rank, bool hasCard)
    {
        List<int[]> entries = [.. TableText.Groups(row.limit)];
        int at = entries.FindIndex(entry => entry.Length == 3 && entry[0] <= rank && rank <= entry[1]);
        if (row.type == 4 || at < 0) return int.MaxValue;
        return entries[at][2] + (hasCard ? TableText.Groups(row.vipLimit).ElementAtOrDefault(at)?[0] ?? 0 : 0);
    }

    static int CostOf(GameData_ItemExchange row, int done, int times)
    {
        long price = row.useItemNum, cost = 0;
        for (int made = 0; made < done + times; made++)
        {
            if (row.frequency > 0 && made > 0 && made % row.frequency == 0)
                price = Math.Min(price * row.useItemMutiply + row.useItemAdd, int.MaxValue);
            if (made >= done) cost += price;
        }
        return (int)Math.Min(cost, int.MaxValue);
    }
}
