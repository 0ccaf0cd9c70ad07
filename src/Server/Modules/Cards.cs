using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// The month card, the week card and the growth fund. No money is taken here: they come out of gifts, which the shop sells.
/// </summary>
static class Cards
{
    /// <summary>Where the days of each card begin in their table.</summary>
    const int MonthRows = 0, WeekRows = 10000;
    const int RankGoal = 1, Unmet = 0, Claimable = 1, Claimed = 2;

    public sealed class CardCase : IRecord
    {
        static string IRecord.Name => "CardCase";

        public Card month = new(), week = new();
        public bool hasFund;
        public List<int> fundRewards = [];
    }

    public sealed class Card
    {
        /// <summary>Game days: the first on which it no longer runs, and the last on which its reward was taken.</summary>
        public int end, claimed;
        public int count;
        public long time;
    }

    static CardCase Of(Call call) => call.Player.Part<CardCase>();

    public static bool HasMonthCard(Call call) => call.World.Day < Of(call).month.end;

    /// <summary>Its frame stays when it has run out.</summary>
    public static bool HadMonthCard(Call call) => Of(call).month.end > 0;

    /// <param name="what">"month", "week", "fund", or nothing.</param>
    /// <param name="days">A card that still runs gets them on top.</param>
    public static void Grant(Call call, string what, int days)
    {
        if (what == "fund") Of(call).hasFund = true;
        if (what is not ("month" or "week")) return;
        Card card = what == "month" ? Of(call).month : Of(call).week;
        if (card.end <= call.World.Day)
        {
            card.end = call.World.Day;
            card.count = 0;
        }
        card.end += days;
    }

    static bool IsWaiting(Call call, Card card) => call.World.Day < card.end && card.claimed != call.World.Day;

    public static object Info(Call call)
    {
        var week = Describe(Of(call).week);
        return new
        {
            DATA = new
            {
                monthlyCard = Describe(Of(call).month),
                weeklyCard = week,
                week.expired,
                week.count,
                week.time,
                week.flag,
            },
        };

        State Describe(Card card) =>
            new(card.end == 0 ? 0 : call.World.BeginOf(DateTime.UnixEpoch.AddDays(card.end)), card.count,
                card.time, IsWaiting(call, card));
    }

    public static object ClaimMonth(Call call) => Claim(call, Of(call).month, MonthRows);
    public static object ClaimWeek(Call call) => Claim(call, Of(call).week, WeekRows);

    static object Claim(Call call, Card card, int first)
    {
        List<ServerData_MonthlyCard> days = call.Tables.Rows<ServerData_MonthlyCard>()
            .FindAll(row => row.day / WeekRows == first / WeekRows);
        if (!IsWaiting(call, card) || days.Count == 0) throw new Refusal(Code.NotAllowed, "the card has nothing to give today");
        ServerData_MonthlyCard day = days[card.count++ % days.Count];
        card.claimed = call.World.Day;
        card.time = call.World.Milliseconds;
        return new { DATA = Items.Give(call, [new Reward(day.item_id, day.num, day.star, day.level)]) };
    }

    public static object Fund(Call call) => new
    {
        LIST = call.Tables.All<GameData_ActivityFund>().Values.Select(goal => new { id = goal.ID, s = StateOf(call, goal) }),
        FLAG = Of(call).hasFund,
    };

    public static object ClaimFund(Call call)
    {
        GameData_ActivityFund goal = call.Tables.Get<GameData_ActivityFund>(call.Number("id"));
        if (StateOf(call, goal) != Claimable) throw new Refusal(Code.NotAllowed, $"goal {goal.ID} of the fund can't be claimed");
        Of(call).fundRewards.Add(goal.ID);
        return new { GET_ITEMLIST = Items.Give(call, Reward.Parse(goal.rewardShow)) };
    }

    /// <summary>A rank is to be reached, or a level to be won so many times.</summary>
    static int StateOf(Call call, GameData_ActivityFund goal)
    {
        if (Of(call).fundRewards.Contains(goal.ID)) return Claimed;
        bool isMet = goal.type == RankGoal
            ? call.Player.Part<Clearance.Rank>().level >= goal.cond
            : call.Player.Part<Levels.History>().levels.Exists(level => level.id == goal.cond && level.count >= goal.count);
        return isMet && Of(call).hasFund ? Claimable : Unmet;
    }

    sealed record State(long expired, int count, long time, bool flag);
}
