using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Drawing items from pools by their rates.</summary>
static class Gacha
{
    const int TenDraws = 10, GuaranteedAfter = 60, GuaranteedRare = 5;

    public static object List(Call call)
    {
        List<ServerRow> pools = [];
        foreach (ServerRow row in call.Tables.Server("GachaPool").Rows.Where(row => IsOpen(call, row)))
        {
            ServerRow pool = [];
            foreach ((string column, object value) in row) pool[column] = value;
            bool free = row.Int("free_itemid") > 0, taken = call.Player.Part<Tally>().Get(call.World, "free:" + row.Int("id"), Period.Day) > 0;
            pool["flag"] = 1;
            pool["freeflag"] = free ? 1 : 0;
            pool["freeLessTime"] = taken ? (Tally.End(call.World, Period.Day) - call.World.Milliseconds) / 1000 : 0L;
            pool["stagecount"] = Drawn(call, row.Int("id"));
            pool["ruledata"] = Rules(call, row.Int("id"));
            pools.Add(pool);
        }
        return new { GACHA_LIST = pools };
    }

    static bool IsOpen(Call call, ServerRow pool) =>
        pool.Long("start_date") <= call.World.Milliseconds && (pool.Long("end_date") == 0 || call.World.Milliseconds <= pool.Long("end_date"));

    static int Drawn(Call call, int pool) => call.Player.Part<Tally>().Get(call.World, "drawn:" + pool, Period.Forever);

    /// <summary>The guarantee of a pool: after so many draws without one, the next brings something of the highest rarity.</summary>
    static object[] Rules(Call call, int pool) => [new { id = 1, type = 1, totalCount = GuaranteedAfter, curCount = Unlucky(call, pool), name = "" }];

    static int Unlucky(Call call, int pool) => call.Player.Part<Tally>().Get(call.World, "unlucky:" + pool, Period.Forever);

    /// <summary>"onelottery" is 1 for one draw and 2 for ten.</summary>
    public static object Draw(Call call)
    {
        int id = call.Number("poolid");
        ServerRow pool = call.Tables.Server("GachaPool").Rows.Find(row => row.Int("id") == id && IsOpen(call, row))
            ?? throw new Refusal(Code.NotAllowed, $"pool {id} is closed");
        bool ten = call.Number("onelottery") == 2;
        List<ServerRow> items = call.Tables.Server("GachaItem").Rows.FindAll(row => row.Int("poolid") == pool.Int("one_lottery_id1") && row.Int("rate") > 0);
        if (items.Count == 0) throw new Refusal(Code.NotAllowed, $"pool {id} is empty");

        List<UsedItem> used = Pay(call, pool, ten);
        int count = ten ? TenDraws : 1;
        List<Reward> drawn = [.. Enumerable.Range(0, count).Select(_ => Draw(call, id, items))
            .Select(row => new Reward(row.Int("itemid"), Math.Max(1, row.Int("itemnum")), row.Int("itemstar"), row.Int("itemlevel")))];
        call.Player.Part<Tally>().Add(call.World, "drawn:" + id, Period.Forever, count);
        Tasks.Count(call, TaskGoal.Gacha, pool.Int("type"), count);
        Tasks.Count(call, TaskGoal.AnyGacha, add: count);
        return new { GET_ITEMLIST = Items.Give(call, drawn), USE_ITEMLIST = used, RULEDATA = Rules(call, id) };
    }

    static List<UsedItem> Pay(Call call, ServerRow pool, bool ten)
    {
        if (ten) return Items.Take(call, (pool.Int("ten_lottery_itemid"), pool.Int("ten_lottery_itemnum")));
        if (pool.Int("free_itemid") > 0 && call.Player.Part<Tally>().Add(call.World, "free:" + pool.Int("id"), Period.Day) == 1)
            return Items.Take(call, (pool.Int("free_itemid"), pool.Int("free_itemnum")));
        return Items.Take(call, (pool.Int("one_lottery_itemid"), pool.Int("one_lottery_itemnum")));
    }

    static ServerRow Draw(Call call, int pool, List<ServerRow> items)
    {
        Tally tally = call.Player.Part<Tally>();
        if (Unlucky(call, pool) >= GuaranteedAfter - 1 && items.FindAll(IsBest) is { Count: > 0 } best) items = best;
        int at = Random.Shared.Next(items.Sum(row => row.Int("rate")));
        ServerRow drawn = items.First(row => (at -= row.Int("rate")) < 0);
        if (IsBest(drawn)) tally.Reset("unlucky:" + pool);
        else tally.Add(call.World, "unlucky:" + pool, Period.Forever);
        return drawn;

        bool IsBest(ServerRow row) => call.Tables.Find<GameData_Item>(row.Int("itemid"))?.rare >= GuaranteedRare;
    }

    /// <summary>Whether a pool was drawn from: 1 when not.</summary>
    public static object WasDrawn(Call call) => new { FLAG = Drawn(call, call.Number("poolid")) > 0 ? 0 : 1 };
}
