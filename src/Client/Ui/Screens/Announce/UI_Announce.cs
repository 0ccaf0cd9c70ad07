namespace Kazro.Client.Ui;

/// <summary>Events and announcements.</summary>
public class UI_Announce : Component
{
    public enum PageType { GameEvent, GameAnnounce }

    /// <summary>Kind of goal of what isn't an event.</summary>
    const int GameAnnouncement = 201;
    const int TimeoutClose = 0, GetRewardClose = 1, NotClose = 2;
    const int DaysOfFirstWeek = 7;

    static readonly Dictionary<int, CSV_business> _dictBusinessCsvCache = [];
    static ProtoData_business__list_userInfo[] _listBussinessInfo = [];

    /// <summary>What is to be seen on a page now, in its order; of two with the same priority the newer one comes first.</summary>
    public static List<CSV_business> GetPageTypeBusiness(PageType in_type)
    {
        int[] over = [.. OverProgrammes()];
        return
        [
            .. _dictBusinessCsvCache.Values.Reverse()
                .Where(row => row.show_type > 0 && (row.cond_type == GameAnnouncement) == (in_type == PageType.GameAnnounce)
                && !over.Contains(row.id) && IsOpen(row))
                .OrderBy(static row => row.prior),
        ];
    }

    /// <summary>Announcements of programmes that have nothing more to give this player.</summary>
    static IEnumerable<int> OverProgrammes()
    {
        EveryDayTaskManager programmes = Singleton<EveryDayTaskManager>.Get();
        if (programmes.AllCompleteRewardInfo7day.Count >= DaysOfFirstWeek) yield return GlobalConfig.Get(GlobalConfigKey.D7ay_RELATED_BUSSINESS_ID);
        if (Singleton<PlayerManager>.Get().Master.FirstCharge) yield return GlobalConfig.Get(GlobalConfigKey.FIRST_CHARGE_RELATED_BUSSINESS_ID);
        if (programmes.LimitedSignInfo?.Any(static sign => ClientCsvCacheSystem.Get_signInLimit(sign.id) is { } row && sign.count < row.act_days) != true)
            yield return GlobalConfig.Get(GlobalConfigKey.LIMITED_SIGN_RELATED_BUSSINESS_ID);
        if (programmes.IsBuyGrowthFund) yield return GlobalConfig.Get(GlobalConfigKey.GROWTHFUND_RELATED_BUSSINESS_ID);
    }

    static bool IsOpen(CSV_business row)
    {
        if (row.closed == NotClose) return true;
        if (GetAnnounceInfo(row.id) is not { } progress) return false;
        return row.closed switch
        {
            TimeoutClose => Misc.GetServerTime_tsMs() is long now && row.start_date <= now && now <= row.end_date,
            GetRewardClose => row.Rewards.Count(static reward => reward.Length > 0) != (progress.reward_flag?.Length ?? 0),
            _ => true,
        };
    }


    /// <summary>The player's progress in an event, or none.</summary>
    public static ProtoData_business__list_userInfo? GetAnnounceInfo(int in_businessId) =>
        Array.Find(_listBussinessInfo, info => info.buss_id == in_businessId);

    /// <summary>Takes the player's progress, and the events as they are stored now.</summary>
    public static void ProtoParse_announceInfo(ProtoData_business__list_userInfo[]? in_info)
    {
        _listBussinessInfo = [.. (in_info ?? []).Where(info => info is not null)];
        loadBussinessCsvDb();
    }

    public static void loadBussinessCsvDb()
    {
        _dictBusinessCsvCache.Clear();
        foreach (CSV_business row in Singleton<PlayerDataCacheManager>.Get().Load<CSV_business>()) _dictBusinessCsvCache.TryAdd(row.id, row);
    }
}
