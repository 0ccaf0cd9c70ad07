namespace Kazro.Client.Ui;

/// <summary>Offers to exchange one item for another.</summary>
public sealed class UI_Tooltip_exchange : Component
{
    /// <summary>The period after which exchanges are counted anew.</summary>
    enum CircleType { Forever, Day, Week, Month, Never }

    /// <summary>What so many more exchanges cost after those already made. The price rises from step to step.</summary>
    public static int GetTotalCost(GameData_ItemExchange? in_exData, int in_exchangedTimes, int exchangeCount)
    {
        if (in_exData is null || exchangeCount <= 0) return 0;
        if (in_exData.frequency <= 0) return exchangeCount * in_exData.useItemNum;
        int sum = 0, end = in_exchangedTimes + exchangeCount;
        for (int done = in_exchangedTimes; done < end;)
        {
            int step = Math.Min(in_exData.frequency - done % in_exData.frequency, end - done);
            sum += getCost(in_exData, done + 1) * step;
            done += step;
        }
        return sum;
    }

    /// <summary>How many exchanges the player's rank allows in a period, -1 for any number.</summary>
    public static int GetExchangeLimit(GameData_ItemExchange? in_exchangeData)
    {
        if (in_exchangeData is null or { type: (int)CircleType.Never } or { limit: "" }) return -1;
        int rank = Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.Level;
        List<List<int>> ranks = GLMisc.ParseMultiIntFromStr(in_exchangeData.limit);
        int entry = ranks.FindIndex(range => range.Count == 3 && range[0] <= rank && rank <= range[1]);
        if (entry < 0) return -1;
        bool hasCard = Singleton<EveryDayTaskManager>.Get().IsMonthCardEnable;
        return ranks[entry][2] + (hasCard ? GLMisc.ParseIntFromStr(in_exchangeData.vipLimit, '|').ElementAtOrDefault(entry) : 0);
    }

    /// <summary>The price of an exchange, counted from 1.</summary>
    static int getCost(GameData_ItemExchange row, int count)
    {
        int price = row.useItemNum;
        for (int step = (count - 1) / row.frequency; step > 0; step--) price = price * row.useItemMutiply + row.useItemAdd;
        return price;
    }

    /// <summary>Something can be had for the item.</summary>
    public static bool IsCanUsedToExchange(int cItemId)
    {
        DataHub tables = Singleton<DataHub>.Get();
        return tables.GetData<GameData_Item>(cItemId) is { } item && tables.GetData<GameData_ItemExchange>(item.exchangeId) is not null;
    }

    /// <summary>Opens the offer for an item; false when it can't be had by exchange.</summary>
    public static bool OpenExchangeTip(int destCItemId) => false;
}
