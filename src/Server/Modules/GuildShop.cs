/*
 * Sells guild goods in two ways that share one path: Buy serves a member who pays with his own
 * items, and BuyForGuild lets the master spend guild coins on mail for everybody. Both go through
 * Order, which finds the row, counts the purchase in the player's Tally and holds it against the
 * limit for the guild's level, before anything is paid. List shows the rows together with the
 * counts from that same Tally.
 */
using System.Globalization;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>What a guild's members buy for themselves, and its master for all of them.</summary>
static class GuildShop
{
    public static object List(Call call)
    {
        List<ServerData_GuildShop> rows = call.Tables.Rows<ServerData_GuildShop>();
        return new
        {
            SHOP_ITEM_LIST = rows,
            PURCHASE_HISTORY = rows.Select(row =>
                new { row.id, num = Bought(call, row, 0), refresh = Tally.End(call.World, Shop.PeriodOf(row.terms_type)) })
                .Where(entry => entry.num > 0),
            SHOP_ITEM_EXPIRE = Shop.Ends(call, rows.Select(row => (row.id, TimeOf(row.sale_end_at)))),
        };
    }

    /// <summary>Sale times are written as "2030-01-31-05:00:00", in local time.</summary>
    static long TimeOf(string text) =>
        DateTime.TryParseExact(text, "yyyy-MM-dd-HH:mm:ss", CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeLocal, out DateTime time)
            ? new DateTimeOffset(time).ToUnixTimeMilliseconds()
            : 0;

    /// <summary>
    /// The price of one piece; callers multiply it by the count. A sale time that can't be read
    /// goes in as 0.
    /// </summary>
    static int PriceOf(Call call, ServerData_GuildShop row) =>
        Shop.Price(call, row.pay_value, row.sale_value, row.discount_info, TimeOf(row.sale_start_at), TimeOf(row.sale_end_at));

    /// <summary>
    /// Gives the player's count for this row in its period, after adding; an add of 0 just reads
    /// it, as List does.
    /// </summary>
    static int Bought(Call call, ServerData_GuildShop row, int add) =>
        call.Player.Part<Tally>().Add(call.World, "guildShop:" + row.id, Shop.PeriodOf(row.terms_type), add);

    /// <summary>Goods of shop type 1 are each member's, those of type 2 the master's, who pays with the guild's coins.</summary>
    static (ServerData_GuildShop Row, int Count, int Bought) Order(Call call, Guilds.Guild guild, int type)
    {
        int id = call.Number("shopId"), count = call.Count("shopNum");
        ServerData_GuildShop row = call.Tables.Rows<ServerData_GuildShop>().Find(row => row.id == id && row.shop_type == type)
            ?? throw new Refusal(Code.NotAllowed, $"the guild shop has no {id}");
        // The count already includes this order: with a limit of 5 and 4 bought, an order of 2
        // makes 6 and is refused. The limit is the third number of the last group whose first
        // number the guild's level reaches, so groups must stand in rising order. With first and
        // third numbers 1, 5 and 3, 10, level 2 may buy 5 and level 3 may buy 10; where no group
        // fits, the limit is 0.
        int bought = Bought(call, row, count),
            limit = TableText.Groups(row.limit).LastOrDefault(entry => entry.Length == 3 && entry[0] <= guild.lvl)?[2] ?? 0;
        if (bought > limit) throw new Refusal(Code.LimitReached, $"{id} is sold out for the player");
        return (row, count, bought);
    }

    public static object Buy(Call call)
    {
        (ServerData_GuildShop row, int count, int bought) = Order(call, Guilds.Mine(call), 1);
        List<UsedItem> used = Items.Take(call, (row.pay_item_id, checked(PriceOf(call, row) * count)));
        return new
        {
            NUM = bought,
            LIMIT = 0,
            USE_ITEMLIST = used,
            GET_ITEMLIST = Items.GiveBought(call, new Reward(row.item_id, row.amount * count))
        };
    }

    /// <summary>What the master buys goes to every member by mail.</summary>
    public static object BuyForGuild(Call call)
    {
        Guilds.Guild guild = Guilds.Mine(call);
        // Called for its check alone: it throws for anybody below master.
        Guilds.Me(call, guild, Guilds.Master);
        (ServerData_GuildShop row, int count, int bought) = Order(call, guild, 2);
        // An overflow throws here; a price wrapped to a negative number would pass the next check
        // and add coins.
        int price = checked(PriceOf(call, row) * count);
        if (guild.coin < price) throw new Refusal(Code.NotEnough, "too few guild coins");
        guild.coin -= price;
        // The price is paid once, however many members there are, and each of them gets the full
        // amount.
        foreach (Guilds.GuildMember member in guild.members)
            Mails.Send(call, call.Database.Player(member.user_id), "guild", new Reward(row.item_id, row.amount * count));
        return new { COINS = guild.coin, NUM = bought };
    }
}
