using System.Text.Json;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// The market where players sell items to each other. Simulated players keep it stocked, and buy what is cheap.
/// </summary>
static class Trade
{
    const int PageSize = 20, MostOnShelf = 20, Minute = 60, Hour = 3600, Day = 24 * Hour;
    const int MostDays = 5, SlowestBuyer = 12 * Hour;
    /// <summary>Of each thing, so many lots of simulated players are on sale.</summary>
    const int LotsOfEach = 2;
    const string Money = "GLOBAL_CONFIG_ANOTHER_GOLD";

    enum Sort { Price = 1, Total = 2, TimeLeft = 3, Number = 4, Level = 5 }

    public sealed class Market : IRecord
    {
        static string IRecord.Name => "Market";

        public List<Good> goods = [];
    }

    public sealed class Good
    {
        public int goodid, seller, price;
        public long until;
        /// <summary>When a simulated player buys it; 0 for never.</summary>
        public long bought;
        public Item item = new();

        /// <summary>The goods as they were put on the shelf.</summary>
        public Reward Content => new(item.cItemId, item.itemNum, item.star, item.level, item);
    }

    static Market Open(Call call)
    {
        Market market = Settle(call);
        Stock(call, market);
        return market;
    }

    /// <summary>
    /// Lets simulated players buy what is due, and sends back what has run out. Also called while nobody looks.
    /// </summary>
    public static Market Settle(Call call)
    {
        Market market = call.Database.Common.Part<Market>();
        long now = call.World.Seconds;
        foreach (Good good in market.goods)
        {
            // The clock may have been ahead when they were put on the shelf.
            good.until = Math.Min(good.until, now + MostDays * Day);
            good.bought = Math.Min(good.bought, now + SlowestBuyer);
        }
        bool hasMoney = call.Tables.Config(Money) > 0;
        foreach (Good good in market.goods.FindAll(good => (good.bought > 0 ? good.bought : good.until) <= now))
        {
            if (good.bought > 0 && !hasMoney) continue;  // else he would be paid with nothing
            market.goods.Remove(good);
            if (call.Database.FindPlayer(good.seller) is not { Profile.simulated: false } seller) continue;
            if (good.bought > 0) Earn(call, seller, good);
            else Mails.Send(call, seller, "unsold", good.Content);
        }
        return market;
    }

    static int FairPrice(GameData_Trade rules) => (rules.LowPrice + rules.HighPrice) / 2;

    /// <summary>A fair offer finds a buyer within minutes, a somewhat dearer one within hours, a dear one never.</summary>
    static long BuyerComes(long now, GameData_Trade rules, int price)
    {
        if (price <= FairPrice(rules)) return now + Random.Shared.Next(Minute, 4 * Minute);
        if (price <= (FairPrice(rules) * 3 + rules.HighPrice) / 4) return now + Random.Shared.Next(2 * Hour, SlowestBuyer);
        return 0;
    }

    static void Earn(Call call, Player seller, Good good)
    {
        int total = checked(good.price * good.item.itemNum);
        // In single precision, as the seller was shown it.
        int tax = (int)MathF.Floor((call.Tables.Find<GameData_Trade>(good.item.cItemId)?.Tax ?? 0) / 10000f * total);
        Mails.Send(call, seller, "sold", new Reward(call.Tables.Config(Money), total - tax));
    }

    /// <summary>
    /// Simulated players replace their lots as they go. None asks so little that selling it on to them would pay.
    /// </summary>
    static void Stock(Call call, Market market)
    {
        HashSet<int> citizens = [.. call.Database.Common.Part<Citizens.Register>().accounts.Values];
        if (citizens.Count == 0) return;
        ILookup<int, Good> lots = market.goods.Where(good => citizens.Contains(good.seller)).ToLookup(good => good.item.cItemId);
        foreach (GameData_Trade rules in call.Tables.All<GameData_Trade>().Values)
        {
            bool isPiece = ItemType.IsEquipment(call.Tables.Find<GameData_Item>(rules.ID)?.itemType ?? 0);
            for (int i = lots[rules.ID].Count(); i < LotsOfEach; i++)
            {
                market.goods.Add(new Good
                {
                    goodid = Numbers.Next(call),
                    seller = citizens.ElementAt(Random.Shared.Next(citizens.Count)),
                    price = Random.Shared.Next(Math.Max(rules.LowPrice, FairPrice(rules)), rules.HighPrice + 1),
                    until = call.World.Seconds + Random.Shared.Next(10 * Minute, 8 * Hour),
                    item = new Item { cItemId = rules.ID, itemNum = isPiece ? 1 : Random.Shared.Next(1, 11) },
                });
            }
        }
    }

    static object Describe(Good good) => new
    {
        good.goodid,
        good.item.cItemId,
        good.item.itemNum,
        good.item.star,
        good.item.level,
        good.price,
        lesstime = good.until * 1000,
    };

    public static object List(Call call)
    {
        int tab = call.Number("tab"), page = Math.Max(1, call.Number("curPage"));
        Filter filter = ReadFilter(call.Text("filter"));
        IEnumerable<Good> goods = Open(call).goods.Where(good => good.seller != call.Player.Id
            && call.Tables.Find<GameData_Trade>(good.item.cItemId)?.TabType == tab && filter.Takes(call.Tables, good.item));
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
        return new
        {
            DATA = new
            {
                list = sorted.Skip((Math.Min(page, pages) - 1) * PageSize).Take(PageSize).Select(Describe),
                curpage = Math.Min(page, pages),
                totalpage = pages,
                pagesize = PageSize
            }
        };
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

    public static object Shelf(Call call) => new
    {
        LIST = Open(call).goods.Where(good => good.seller == call.Player.Id).Select(Describe),
    };

    public static object Sell(Call call)
    {
        Market market = Open(call);
        Item item = call.Player.Inventory.Get(call.Long("itemId"));
        GameData_Trade rules = call.Tables.Find<GameData_Trade>(item.cItemId)
            ?? throw new Refusal(Code.CantSell, $"item {item.cItemId} can't be traded");
        int count = call.Count("itemNum"), price = call.Number("sellPrice"), days = call.Number("lessTime");
        int most = call.Tables.Config("GLOBAL_CONFIG_SHELF_GOOD_MAX_NUM") is > 0 and int number ? number : MostOnShelf;
        if (days is not (1 or 3 or MostDays)) throw new Refusal(Code.BadRequest, $"goods aren't sold for {days} days");
        if (price < rules.LowPrice || price > rules.HighPrice)
            throw new Refusal(Code.PriceOutOfBounds, $"item {item.cItemId} isn't sold for {price}");
        if (item.locked == 1 || call.Player.Buddies.Wearer(item.itemId) != null)
            throw new Refusal(Code.CantSell, $"item {item.itemId} is locked or worn");
        if (market.goods.Count(good => good.seller == call.Player.Id) >= most)
            throw new Refusal(Code.LimitReached, "the shelf is full");
        Good sold = new()
        {
            goodid = Numbers.Next(call),
            seller = call.Player.Id,
            price = price,
            until = call.World.Seconds + days * Day,
            item = item.Copy(count)
        };
        sold.bought = BuyerComes(call.World.Seconds, rules, price);
        List<UsedItem> used = [Items.Take(call, item, count)];
        market.goods.Add(sold);
        return new { GOOD = Describe(sold), USE_ITEMLIST = used };
    }

    public static object Buy(Call call)
    {
        Market market = Open(call);
        int id = call.Number("goodId");
        Good good = market.goods.Find(good => good.goodid == id && good.seller != call.Player.Id)
            ?? throw new Refusal(Code.GoodGone, $"good {id} is gone");
        market.goods.Remove(good);
        List<UsedItem> used = Items.Take(call, (call.Tables.Config(Money), checked(good.price * good.item.itemNum)));
        if (call.Database.FindPlayer(good.seller) is { Profile.simulated: false } seller) Earn(call, seller, good);
        return new { GET_ITEMLIST = Items.GiveBought(call, good.Content), USE_ITEMLIST = used };
    }

    /// <summary>
    /// What the buyer wants to see; 0 is anything. Cores and gems are for attack (1) or for life (2); cores and forces have a
    /// class.
    /// </summary>
    sealed record Filter(int rare = 0, int pos = 0, int career = 0, int star = 0)
    {
        const int AllClasses = 5;

        public bool Takes(GameTables tables, Item item)
        {
            GameData_Item? row = tables.Find<GameData_Item>(item.cItemId);
            int? kind = row?.itemType switch
            {
                ItemType.CoreAttack or ItemType.GemTriangle => 1,
                ItemType.CoreLife or ItemType.GemSquare => 2,
                _ => null,
            };
            int? classId = tables.All<GameData_EquipCore>().Values.FirstOrDefault(core => core.itemId == item.cItemId)?.classId
                ?? tables.All<GameData_EquipForce>().Values.FirstOrDefault(force => force.itemId == item.cItemId)?.classId;
            return Fits(rare, row?.rare) && Fits(star, item.star) && Fits(pos, kind)
                && (career == AllClasses || Fits(career, classId));
        }

        static bool Fits(int wanted, int? value) => wanted == 0 || value == null || value == wanted;
    }
}
