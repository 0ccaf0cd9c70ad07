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
    /// <summary>Counted for each player; saved games hold the texts.</summary>
    const string Draws = "drawn:", FreeDraws = "free:", MissesOfRule = "misses:";

    static List<ServerData_GachaPool> Pools(Call call) =>
        call.Tables.Rows<ServerData_GachaPool>().FindAll(pool => IsOpen(call, pool));

    static int Counted(Call call, string name, Period period = Period.Forever) =>
        call.Player.Part<Tally>().Get(call.World, name, period);

    static void Count(Call call, string name, int number, Period period = Period.Forever) =>
        call.Player.Part<Tally>().Add(call.World, name, period, number);

    public static object List(Call call)
    {
        return new
        {
            GACHA_LIST = Pools(call).ConvertAll(pool => new Dictionary<string, object>(pool)
            {
                ["end_date"] = EndOf(call, pool),
                ["flag"] = EndOf(call, pool) < NoEnd ? 1 : 0,
                ["freeflag"] = pool.free_itemid > 0 ? 1 : 0,
                ["freeLessTime"] = (UntilFree(call, pool) + 999) / 1000,
                ["stagecount"] = Drawn(call, pool.id),
                ["ruledata"] = Progress(call, pool),
            })
        };
    }

    /// <summary>A pool with a "period" ends with that week or month, and comes anew with the next.</summary>
    static long EndOf(Call call, ServerData_GachaPool pool) =>
        pool.period > 0 ? Tally.End(call.World, (Period)pool.period) : pool.end_date is > 0 and long end ? end : NoEnd;

    static bool IsOpen(Call call, ServerData_GachaPool pool) =>
        pool.start_date <= call.World.Milliseconds && call.World.Milliseconds <= EndOf(call, pool);

    static int Drawn(Call call, int pool) => Counted(call, Draws + pool);

    /// <summary>Milliseconds; 0 while the day's free draw is still to be had.</summary>
    static long UntilFree(Call call, ServerData_GachaPool pool) =>
        Counted(call, FreeDraws + pool.id, Period.Day) > 0 ? Tally.End(call.World, Period.Day) - call.World.Milliseconds : 0;

    static List<ServerData_GachaRule> Rules(Call call, ServerData_GachaPool pool) =>
        call.Tables.Rows<ServerData_GachaRule>().FindAll(rule => rule.poolid == pool.id);

    /// <summary>Draws since a rule was last met; a one-time rule that was met stays at its full count.</summary>
    static int Misses(Call call, ServerData_GachaRule rule) => Counted(call, MissesOfRule + rule.id);

    static object Progress(Call call, ServerData_GachaPool pool) => Rules(call, pool).ConvertAll(rule =>
        new { rule.id, rule.type, totalCount = rule.count, curCount = Misses(call, rule), rule.name });

    /// <summary>"onelottery" is 1 for one draw and 2 for ten.</summary>
    public static object Draw(Call call) => Draw(call, byStory: false);

    /// <summary>A story's draw counts for no task: the client doesn't count it either.</summary>
    public static object DrawForStory(Call call) => Draw(call, byStory: true);

    static object Draw(Call call, bool byStory)
    {
        int id = call.Number("poolid"), count = call.Number("onelottery") == 2 ? TenDraws : 1;
        ServerData_GachaPool chosen = Pools(call).Find(row => row.id == id && row.stage_type != StageOfPool)
            ?? throw new Refusal(Code.NotOpenNow, $"pool {id} is closed");
        ServerData_GachaPool pool = chosen.stage_type == StagePool ? StageOf(call, id, count) : chosen;
        List<ServerData_GachaItem> items = call.Tables.Rows<ServerData_GachaItem>()
            .FindAll(row => row.poolid == pool.one_lottery_id1 && row.rate > 0);
        if (items.Count == 0) throw new Refusal(Code.NotOpenNow, $"pool {id} is empty");

        List<UsedItem> used = Items.Take(call, PriceOf(call, pool, count));
        List<Reward> drawn = [.. Enumerable.Range(0, count).Select(_ => Pick(call, Rules(call, pool), items))
            .Select(row => new Reward(row.itemid, Math.Max(1, row.itemnum), row.itemstar, row.itemlevel))];
        Count(call, Draws + id, count);
        if (!byStory)
        {
            Tasks.Count(call, TaskGoal.Gacha, chosen.type, count);
            Tasks.Count(call, TaskGoal.AnyGacha, add: count);
        }
        return new { GET_ITEMLIST = Items.Give(call, drawn), USE_ITEMLIST = used, RULEDATA = Progress(call, pool) };
    }

    /// <summary>The pool of the first stage whose draws aren't used up; the last one stays.</summary>
    static ServerData_GachaPool StageOf(Call call, int id, int count)
    {
        if (count != TenDraws) throw new Refusal(Code.BadRequest, $"pool {id} has no single draw");
        List<ServerData_GachaStage> stages =
            [.. call.Tables.Rows<ServerData_GachaStage>().Where(row => row.biggachapoolid == id).OrderBy(row => row.stageid)];
        int left = Drawn(call, id);
        ServerData_GachaStage? stage = stages.Find(row => (left -= row.count) < 0) ?? stages.LastOrDefault();
        return Pools(call).Find(row => row.id == stage?.gachapoolid)
            ?? throw new Refusal(Code.NotOpenNow, $"pool {id} has no open stage");
    }

    static (int Item, int Count) PriceOf(Call call, ServerData_GachaPool pool, int count)
    {
        if (count == TenDraws) return (pool.ten_lottery_itemid, pool.ten_lottery_itemnum);
        long wait = pool.free_itemid > 0 ? UntilFree(call, pool) : long.MaxValue;
        if (wait > AlmostFreeMilliseconds) return (pool.one_lottery_itemid, pool.one_lottery_itemnum);
        if (wait > 0) throw new Refusal(Code.SignAgain, "the draw is free in a moment");
        Count(call, FreeDraws + pool.id, 1, Period.Day);
        return (pool.free_itemid, pool.free_itemnum);
    }

    /// <summary>By the rates. When a rule is at its last draw, only what meets it takes part.</summary>
    static ServerData_GachaItem Pick(Call call, List<ServerData_GachaRule> rules, List<ServerData_GachaItem> items)
    {
        rules.RemoveAll(rule => rule.type == OneTimeRule && Misses(call, rule) >= rule.count);
        foreach (ServerData_GachaRule rule in rules)
            if (Misses(call, rule) >= rule.count - 1 && items.FindAll(item => Meets(call, item, rule)) is { Count: > 0 } sure)
                items = sure;
        int at = Random.Shared.Next(items.Sum(row => row.rate));
        ServerData_GachaItem drawn = items.First(row => (at -= row.rate) < 0);
        foreach (ServerData_GachaRule rule in rules)
        {
            int misses = Misses(call, rule);
            int next = !Meets(call, drawn, rule) ? misses + 1 : rule.type == OneTimeRule ? rule.count : 0;
            Count(call, MissesOfRule + rule.id, next - misses);
        }
        return drawn;
    }

    /// <summary>A few shards of something rare aren't what a guarantee promises.</summary>
    static bool Meets(Call call, ServerData_GachaItem item, ServerData_GachaRule rule) =>
        call.Tables.Find<GameData_Item>(item.itemid) is { itemType: not ItemType.ShardBuddy } row && row.rare >= rule.rare
        && (rule.item_type == 0 || rule.item_type == row.itemType);

    /// <summary>Whether a pool was drawn from: 1 when it was.</summary>
    public static object WasDrawn(Call call) => new { FLAG = Drawn(call, call.Number("poolid")) > 0 ? 1 : 0 };
}
