using Kazro.Tables;

namespace Kazro.Server;

/// <summary>What members do for their guild, what it pays them, and how it grows by that.</summary>
static class GuildWork
{
    /// <summary>What a finished task brings the guild, and what each member fetches for its purse in a day.</summary>
    const int TaskScore = 30, TaskExp = 30, CoinsADay = 50;

    public static object Donate(Call call)
    {
        Guilds.Mine(call);
        int count = call.Count("count");
        if (call.Player.Part<Tally>().Add(call.World, Guilds.Donations, Period.Day,
            count) > call.Tables.Config("GLOBAL_CONFIG_GUID_DONATE_COUNT"))
        {
            throw new Refusal(Code.LimitReached, "no donation left today");
        }
        List<UsedItem> used = Items.Take(call, Times("GLOBAL_CONFIG_GUID_DONATE_USED_ITEM"));
        TakeDonations(call, count);
        return new
        {
            DATA = new { usedItemList = used, getItemList = Items.Give(call, Times("GLOBAL_CONFIG_GUID_DONATE_GET_ITEM")) },
        };

        IEnumerable<Reward> Times(string config) =>
            Reward.Parse(call.Tables.ConfigText(config)).Select(reward => reward with { Count = reward.Count * count });
    }

    /// <summary>What so many donations of the player bring his guild.</summary>
    public static void TakeDonations(Call call, int count) =>
        Grow(call, call.Tables.Config("GLOBAL_CONFIG_GUID_DONATE_GET_SCORE") * count,
            call.Tables.Config("GLOBAL_CONFIG_GUID_DONATE_GET_EXP") * count);

    /// <summary>The same for a task that he has finished.</summary>
    public static void TakeTask(Call call) => Grow(call, TaskScore, TaskExp);

    /// <summary>The player earns score for himself and his guild, and experience for the guild.</summary>
    public static void Grow(Call call, int score, int exp)
    {
        if (Guilds.Of(call.Database, call.Player.Id) is not { } guild) return;
        Credit(call, Guilds.Me(call, guild), score);
        Grow(call, guild, score, exp);
    }

    /// <summary>A boss has fallen. Those who have left the guild meanwhile earn no score in it.</summary>
    public static void TakeVictory(Call call, int id, IEnumerable<int> fighters, GameData_GuildBoss terms)
    {
        if (Guilds.All(call).Find(guild => guild.id == id) is not { } guild) return;
        foreach (Guilds.GuildMember member in guild.members.IntersectBy(fighters, member => member.user_id))
            Credit(call, member, terms.memberScore);
        Grow(call, guild, terms.guildScore, terms.exp);
    }

    static void Credit(Call call, Guilds.GuildMember member, int score)
    {
        call.Database.Player(member.user_id).Part<Tally>().Add(call.World, Guilds.WeekScore, Period.Week, score);
        member.score_total += score;
    }

    static void Grow(Call call, Guilds.Guild guild, int score, int exp)
    {
        guild.score += score;
        guild.exp += exp;
        while (Guilds.LevelOf(call.World, guild) is { exp: > 0 } level && guild.exp >= level.exp)
        {
            guild.exp -= level.exp;
            Broadcasts.Send(call.World, "guildLevel", guild.name, ++guild.lvl);
        }
    }

    /// <summary>A day's wage: what one donation gives back, once.</summary>
    public static object TakeWage(Call call)
    {
        Guilds.Mine(call);
        if (call.Player.Part<Tally>().Add(call.World, Guilds.Wages, Period.Day) > 1)
            throw new Refusal(Code.LimitReached, "today's wage is taken");
        return new { DATA = Items.Give(call, Reward.Parse(call.Tables.ConfigText("GLOBAL_CONFIG_GUID_DONATE_GET_ITEM"))) };
    }

    public static object? TakeCoin(Call call)
    {
        Guilds.Guild guild = Guilds.Mine(call);
        if (call.Player.Part<Tally>().Add(call.World, Guilds.CoinsTaken, Period.Day) > 1)
            throw new Refusal(Code.LimitReached, "today's coins are taken");
        guild.coin += CoinsADay;
        return null;
    }

    /// <summary>A new week costs each guild some of its score, so that idle ones sink in the ranking.</summary>
    public static void PayUpkeep(World world)
    {
        Guilds.Book book = world.Database.Common.Part<Guilds.Book>();
        book.upkeepAt = Math.Min(book.upkeepAt, Tally.End(world, Period.Week));  // the clock may have been ahead
        if (world.Milliseconds < book.upkeepAt) return;
        if (book.upkeepAt > 0)
            foreach (Guilds.Guild guild in book.guilds)
                guild.score = Math.Max(0, guild.score - world.Tables.Config("GLOBAL_CONFIG_GUID_SORT_SCORE"));
        book.upkeepAt = Tally.End(world, Period.Week);
    }
}
