using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Drawing items from pools by their rates, with what the table "GachaRule" guarantees.</summary>
static class Gacha
{
    const int TenDraws = 10, StagePool = 1, StageOfPool = 2, OneTimeRule = 1;
    /// <summary>Clients take a pool without an end for a closed one: such pools end in 2100.</summary>
    const long NoEnd = 4_102_444_800_000;
    /// <summary>So shortly before the free draw nobody means to pay; the client's clock may say that it is there.</summary>
    const int AlmostFreeMilliseconds = 3000;

    static List<ServerRow> Pools(Call call) => call.Tables.Server("GachaPool").Rows.FindAll(pool => IsOpen(call, pool));

    static int Counted(Call call, string name, Period period = Period.Forever) => call.Player.Part<Tally>().Get(call.World, name, period);

    static void Count(Call call, string name, int number, Period period = Period.Forever) => call.Player.Part<Tally>().Add(call.World, name, period, number);

    public static object List(Call call)
    {
        List<ServerRow> pools = [];
        foreach (ServerRow row in Pools(call))
        {
            ServerRow pool = [];
            foreach ((string column, object value) in row) pool[column] = value;
            pool["end_date"] = EndOf(call, row);
            pool["flag"] = EndOf(call, row) < NoEnd ? 1 : 0;
            pool["freeflag"] = row.Int("free_itemid") > 0 ? 1 : 0;
            pool["freeLessTime"] = (UntilFree(call, row) + 999) / 1000;
            pool["stagecount"] = Drawn(call, row.Int("id"));
            pool["ruledata"] = Progress(call, row);
            pools.Add(pool);
        }
        return new { GACHA_LIST = pools };
    }

    /// <summary>A pool with a "period" ends with that week or month, and comes anew with the next.</summary>
    static long EndOf(Call call, ServerRow pool) =>
        pool.Int("period") > 0 ? Tally.End(call.World, (Period)pool.Int("period")) : pool.Long("end_date") is > 0 and long end ? end : NoEnd;

    static bool IsOpen(Call call, ServerRow pool) => pool.Long("start_date") <= call.World.Milliseconds && call.World.Milliseconds <= EndOf(call, pool);

    static int Drawn(Call call, int pool) => Counted(call, "drawn:" + pool);

    /// <summary>Milliseconds; 0 while the day's free draw is still to be had.</summary>
    static long UntilFree(Call call, ServerRow pool) =>
        Counted(call, "free:" + pool.Int("id"), Period.Day) > 0 ? Tally.End(call.World, Period.Day) - call.World.Milliseconds : 0;

    static List<ServerRow> Rules(Call call, ServerRow pool) => call.Tables.Server("GachaRule").Rows.FindAll(rule => rule.Int("poolid") == pool.Int("id"));

    /// <summary>Draws since a rule was last met; a one-time rule that was met stays at its full count.</summary>
    static int Misses(Call call, ServerRow rule) => Counted(call, "misses:" + rule.Int("id"));

    static object Progress(Call call, ServerRow pool) => Rules(call, pool).ConvertAll(rule =>
        new { id = rule.Int("id"), type = rule.Int("type"), totalCount = rule.Int("count"), curCount = Misses(call, rule), name = rule.Text("name") });

    /// <summary>"onelottery" is 1 for one draw and 2 for ten.</summary>
    public static object Draw(Call call) => Draw(call, byStory: false);

    /// <summary>A story's draw counts for no task: the client doesn't count it either.</summary>
    public static object DrawForStory(Call call) => Draw(call, byStory: true);

    static object Draw(Call call, bool byStory)
    {
        int id = call.Number("poolid"), count = call.Number("onelottery") == 2 ? TenDraws : 1;
        ServerRow chosen = Pools(call).Find(row => row.Int("id") == id && row.Int("stage_type") != StageOfPool)
            ?? throw new Refusal(Code.NotOpenNow, $"pool {id} is closed");
        ServerRow pool = chosen.Int("stage_type") == StagePool ? StageOf(call, id, count) : chosen;
        List<ServerRow> items = call.Tables.Server("GachaItem").Rows.FindAll(row => row.Int("poolid") == pool.Int("one_lottery_id1") && row.Int("rate") > 0);
        if (items.Count == 0) throw new Refusal(Code.NotOpenNow, $"pool {id} is empty");

        List<UsedItem> used = Items.Take(call, PriceOf(call, pool, count));
        List<Reward> drawn = [.. Enumerable.Range(0, count).Select(_ => Pick(call, Rules(call, pool), items))
            .Select(row => new Reward(row.Int("itemid"), Math.Max(1, row.Int("itemnum")), row.Int("itemstar"), row.Int("itemlevel")))];
        Count(call, "drawn:" + id, count);
        if (!byStory)
        {
            Tasks.Count(call, TaskGoal.Gacha, chosen.Int("type"), count);
            Tasks.Count(call, TaskGoal.AnyGacha, add: count);
        }
        return new { GET_ITEMLIST = Items.Give(call, drawn), USE_ITEMLIST = used, RULEDATA = Progress(call, pool) };
    }

    /// <summary>The pool of the first stage whose draws aren't used up; the last one stays.</summary>
    static ServerRow StageOf(Call call, int id, int count)
    {
        if (count != TenDraws) throw new Refusal(Code.BadRequest, $"pool {id} has no single draw");
        List<ServerRow> stages = [.. call.Tables.Server("GachaStage").Rows.Where(row => row.Int("biggachapoolid") == id).OrderBy(row => row.Int("stageid"))];
        int left = Drawn(call, id);
        ServerRow? stage = stages.Find(row => (left -= row.Int("count")) < 0) ?? stages.LastOrDefault();
        return Pools(call).Find(row => row.Int("id") == stage?.Int("gachapoolid")) ?? throw new Refusal(Code.NotOpenNow, $"pool {id} has no open stage");
    }

    static (int Item, int Count) PriceOf(Call call, ServerRow pool, int count)
    {
        if (count == TenDraws) return (pool.Int("ten_lottery_itemid"), pool.Int("ten_lottery_itemnum"));
        long wait = pool.Int("free_itemid") > 0 ? UntilFree(call, pool) : long.MaxValue;
        if (wait > AlmostFreeMilliseconds) return (pool.Int("one_lottery_itemid"), pool.Int("one_lottery_itemnum"));
        if (wait > 0) throw new Refusal(Code.SignAgain, "the draw is free in a moment");
        Count(call, "free:" + pool.Int("id"), 1, Period.Day);
        return (pool.Int("free_itemid"), pool.Int("free_itemnum"));
    }

    /// <summary>By the rates. When a rule is at its last draw, only what meets it takes part.</summary>
    static ServerRow Pick(Call call, List<ServerRow> rules, List<ServerRow> items)
    {
        rules.RemoveAll(rule => rule.Int("type") == OneTimeRule && Misses(call, rule) >= rule.Int("count"));
        foreach (ServerRow rule in rules)
            if (Misses(call, rule) >= rule.Int("count") - 1 && items.FindAll(item => Meets(call, item, rule)) is { Count: > 0 } sure) items = sure;
        int at = Random.Shared.Next(items.Sum(row => row.Int("rate")));
        ServerRow drawn = items.First(row => (at -= row.Int("rate")) < 0);
        foreach (ServerRow rule in rules)
        {
            int misses = Misses(call, rule), next = !Meets(call, drawn, rule) ? misses + 1 : rule.Int("type") == OneTimeRule ? rule.Int("count") : 0;
            Count(call, "misses:" + rule.Int("id"), next - misses);
        }
        return drawn;
    }

    /// <summary>A few shards of something rare aren't what a guarantee promises.</summary>
    static bool Meets(Call call, ServerRow item, ServerRow rule) =>
        call.Tables.Find<GameData_Item>(item.Int("itemid")) is { itemType: not ItemType.ShardBuddy } row && row.rare >= rule.Int("rare")
        && (rule.Int("item_type") == 0 || rule.Int("item_type") == row.itemType);

    /// <summary>Whether a pool was drawn from: 1 when it was.</summary>
    public static object WasDrawn(Call call) => new { FLAG = Drawn(call, call.Number("poolid")) > 0 ? 1 : 0 };
}
