namespace Kazro.Client.Ui;

// What exchanges cost and how many are allowed; whoever offers one asks here.
public sealed partial class UI_Tooltip_exchange
{
    /// <summary>No search counts further.</summary>
    public const int SOME_BIG_INT = 100000;

    /// <summary>The period after which exchanges are counted anew.</summary>
    enum CircleType { Forever, Day, Week, Month, Never }

    /// <summary>What so many more exchanges cost after those already made. The price rises from step to step.</summary>
    public static int GetTotalCost(GameData_ItemExchange? in_exData, int in_exchangedTimes, int exchangeCount)
    {
        if (in_exData is null || exchangeCount <= 0) return 0;
        if (in_exData.frequency <= 0) return Bounded((long)exchangeCount * in_exData.useItemNum);
        return Bounded(Prices(in_exData, in_exchangedTimes).Take(exchangeCount).Sum());
    }

    /// <summary>How many more exchanges a stock pays for, and what they cost.</summary>
    public static (int Times, int Cost) Affordable(GameData_ItemExchange row, int done, int have, int most)
    {
        int times = 0;
        long cost = 0;
        foreach (long price in Prices(row, done))
        {
            if (times == most || cost + price > have) break;
            times++;
            cost += price;
        }
        return (times, (int)cost);
    }

    /// <summary>The prices of all exchanges to come, one after the other.</summary>
    static IEnumerable<long> Prices(GameData_ItemExchange row, int done)
    {
        long price = row.useItemNum;
        for (int made = 0; ; made++)
        {
            if (row.frequency > 0 && made > 0 && made % row.frequency == 0)
                price = Bounded(price * row.useItemMutiply + row.useItemAdd);
            if (made >= done) yield return price;
        }
    }

    // A price that doubles leaves the numbers behind soon; it must not come round as a small one.
    static int Bounded(long price) => (int)Math.Min(price, int.MaxValue);

    /// <summary>How many exchanges the player's rank allows in a period, -1 for any number.</summary>
    public static int GetExchangeLimit(GameData_ItemExchange? in_exchangeData)
    {
        if (in_exchangeData is null or { type: (int)CircleType.Never } or { limit: "" } || !Singleton<PlayerManager>.Valid())
            return -1;
        int rank = Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.Level;
        List<List<int>> ranks = GLMisc.ParseMultiIntFromStr(in_exchangeData.limit);
        int entry = ranks.FindIndex(range => range.Count == 3 && range[0] <= rank && rank <= range[1]);
        if (entry < 0) return -1;
        bool hasCard = Singleton<EveryDayTaskManager>.Get().IsMonthCardEnable;
        return ranks[entry][2] + (hasCard ? GLMisc.ParseIntFromStr(in_exchangeData.vipLimit, '|').ElementAtOrDefault(entry) : 0);
    }

    /// <summary>Something can be had for the item.</summary>
    public static bool IsCanUsedToExchange(int cItemId) =>
        Belongings.Row(cItemId) is { } item
        && Singleton<DataHub>.Get().GetData<GameData_ItemExchange>(item.exchangeId) is { useItemId: not Unusable };
}
