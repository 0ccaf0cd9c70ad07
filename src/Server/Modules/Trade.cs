using System.Text.Json;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>The market where players sell items to each other. Simulated players keep it stocked, and buy what is cheap.</summary>
static class Trade
{
    const int PageSize = 20, MostOnShelf = 20;

    enum Sort { Price = 1, Total = 2, TimeLeft = 3, Number = 4, Level = 5 }

    public sealed class Market
    {
        public List<Good> goods = [];
        public int stocked;
    }

    public sealed class Good
    {
        public int goodid, seller, price;
        public long until;
        public Item item = new();

        /// <summary>The goods as they were put on the shelf.</summary>
        public Reward Content => new(item.cItemId, item.itemNum, item.star, item.level, item);
    }

    static Market Open(Call call)
    {
        Market market = call.Database.Common.Part<Market>();
        foreach (Good good in market.goods.Where(good => good.until <= call.World.Seconds).ToList()) Settle(call, market, good);
        if (market.stocked != call.World.Day) Stock(call, market);
        return market;
    }

    /// <summary>At the end of its time a cheap good has found a buyer, an expensive one comes back.</summary>
    static void Settle(Call call, Market market, Good good)
    {
        market.goods.Remove(good);
        if (call.Database.FindPlayer(good.seller) is not { Profile.simulated: false } seller) return;
        // Goods that are no longer traded come back too.
        if (call.Tables.Find<GameData_Trade>(good.item.cItemId) is { } rules && good.price <= (rules.LowPrice + rules.HighPrice) / 2) Earn(call, seller, good);
        else Mails.Send(call, seller, "unsold", good.Content);
    }

    static void Earn(Call call, Player seller, Good good)
    {
        long total = (long)good.price * good.item.itemNum;
        total -= total * (call.Tables.Find<GameData_Trade>(good.item.cItemId)?.Tax ?? 0) / 10_000;
        Mails.Send(call, seller, "sold", new Reward(call.Tables.Config("GLOBAL_CONFIG_ANOTHER_GOLD"), (int)Math.Min(total, int.MaxValue)));
    }

    static void Stock(Call call, Market market)
    {
        market.stocked = call.World.Day;
        int[] citizens = [.. call.Database.FindPlayers("", 100).Where(id => call.Database.Player(id).Profile.simulated)];
        if (citizens.Length == 0) return;
        foreach (GameData_Trade rules in call.Tables.All<GameData_Trade>().Values)
        {
            market.goods.Add(new Good
            {
                goodid = Numbers.Next(call),
                seller = citizens[rules.ID % citizens.Length],
                price = Random.Shared.Next(rules.LowPrice, rules.HighPrice + 1),
                until = call.World.Seconds + 86400,
                item = new Item { cItemId = rules.ID,
                    itemNum = ItemType.IsEquipment(call.Tables.Find<GameData_Item>(rules.ID)?.itemType ?? 0) ? 1 : Random.Shared.Next(1, 6) },
            });
        }
    }

    static object Describe(Good good) =>
        new { good.goodid, good.item.cItemId, good.item.itemNum, good.item.star, good.item.level, good.price, lesstime = good.until * 1000 };

    public static object List(Call call)
    {
        int tab = call.Number("tab"), page = Math.Max(1, call.Number("curPage"));
        Filter filter = ReadFilter(call.Text("filter"));
        IEnumerable<Good> goods = Open(call).goods.Where(good =>
            good.seller != call.Player.Id && call.Tables.Find<GameData_Trade>(good.item.cItemId)?.TabType == tab && filter.Takes(call.Tables, good.item));
        Func<Good, long> key = (Sort)call.Number("sort") switch
        {
            Sort.Price => good => good.price,
            Sort.Total => good => (long)good.price * good.item.itemNum,
            Sort.TimeLeft => good => good.until,
            Sort.Level => good => good.item.level,
            _ => good => good.item.itemNum,
        };
        List<Good> sorted = [.. call.Number("asc") == 1 ? goods.OrderBy(key) : goods.OrderByDescending(key)];
        int pages = Math.Max(1, (sorted.Count + PageSize - 1) / PageSize);
        return new { DATA = new { list = sorted.Skip((Math.Min(page, pages) - 1) * PageSize).Take(PageSize).Select(Describe), curpage = Math.Min(page, pages),
            totalpage = pages, pagesize = PageSize } };
    }

    static Filter ReadFilter(string text)
    {
        try
        {
            return text.Length == 0 ? new Filter() : JsonSerializer.Deserialize<Filter>(text) ?? new Filter();
        }
        catch (JsonException)
        {
            throw new Refusal(Code.BadRequest, "an unreadable filter");
        }
    }

    public static object Shelf(Call call) => new { LIST = Open(call).goods.Where(good => good.seller == call.Player.Id).Select(Describe) };

    public static object Sell(Call call)
    {
        Market market = Open(call);
        Item item = call.Player.Inventory.Get(call.Long("itemId"));
        GameData_Trade rules = call.Tables.Find<GameData_Trade>(item.cItemId) ?? throw new Refusal(Code.NotAllowed, $"item {item.cItemId} can't be traded");
        int count = call.Count("itemNum"), price = call.Number("sellPrice"), days = call.Number("lessTime");
        int most = call.Tables.Config("GLOBAL_CONFIG_SHELF_GOOD_MAX_NUM") is > 0 and int number ? number : MostOnShelf;
        if (days is not (1 or 3 or 5)) throw new Refusal(Code.BadRequest, $"goods aren't sold for {days} days");
        if (price < rules.LowPrice || price > rules.HighPrice || item.locked == 1 || call.Player.Buddies.Wearer(item.itemId) != null)
            throw new Refusal(Code.NotAllowed, $"item {item.itemId} can't be sold so");
        if (market.goods.Count(good => good.seller == call.Player.Id) >= most) throw new Refusal(Code.LimitReached, "the shelf is full");
        Good sold = new() { goodid = Numbers.Next(call), seller = call.Player.Id, price = price, until = call.World.Seconds + days * 86400,
            item = item.Copy(count) };
        List<UsedItem> used = [Items.Take(call, item, count)];
        market.goods.Add(sold);
        return new { GOOD = Describe(sold), USE_ITEMLIST = used };
    }

    public static object Buy(Call call)
    {
        Market market = Open(call);
        int id = call.Number("goodId");
        Good good = market.goods.Find(good => good.goodid == id && good.seller != call.Player.Id) ?? throw new Refusal(Code.NotAllowed, $"good {id} is gone");
        market.goods.Remove(good);
        List<UsedItem> used = Items.Take(call, (call.Tables.Config("GLOBAL_CONFIG_ANOTHER_GOLD"), checked(good.price * good.item.itemNum)));
        if (call.Database.FindPlayer(good.seller) is { Profile.simulated: false } seller) Earn(call, seller, good);
        return new { GET_ITEMLIST = Items.GiveBought(call, good.Content), USE_ITEMLIST = used };
    }

    /// <summary>What the buyer wants to see; 0 is anything. Kind and class are those of cores.</summary>
    sealed record Filter(int rare = 0, int pos = 0, int career = 0, int star = 0)
    {
        public bool Takes(GameTables tables, Item item)
        {
            GameData_EquipCore? core = tables.All<GameData_EquipCore>().Values.FirstOrDefault(core => core.itemId == item.cItemId);
            return Fits(rare, tables.Find<GameData_Item>(item.cItemId)?.rare) && Fits(star, item.star) && Fits(pos, core?.type) && Fits(career, core?.classId);
        }

        static bool Fits(int wanted, int? value) => wanted == 0 || value == null || value == wanted;
    }
}
