namespace Kazro.Client.Ui;

/// <summary>The two lists of the announcement screen.</summary>
public enum EnumAnnouncePageType { GameEvent, GameAnnounce, END }

// The events that there are and the player's progress in them, which red dots and banners read too.
public sealed partial class UI_Announce
{
    /// <summary>With the kind of a goal behind it, the key of its title.</summary>
    public const string COND_TITLE_PREFIX = "Code_UI_Announce__";

    /// <summary>The kind of goal whose title names an item.</summary>
    public const int AUTO_GET_NAME = 101;

    /// <summary>Kind of goal of what isn't an event.</summary>
    const int GameAnnouncement = 201;
    const int TimeoutClose = 0, GetRewardClose = 1, NotClose = 2;
    const int DaysOfFirstWeek = 7;

    static readonly Dictionary<int, CSV_business> _dictBusinessCsvCache = [];
    static ProtoData_business__list_userInfo[] _listBussinessInfo = [];

    /// <summary>Fetches the player's progress, and the events when they have changed.</summary>
    public static void proto_business__list(Action? in_action) =>
        ServerRequest.Send<Proto_business__list>(LoginProcess.CampaignsUrl, body =>
        {
            if (body.DATA is not null) LoginProcess.TakeCampaigns(body.DATA);
            in_action?.Invoke();
        });

    /// <summary>
    /// What is to be seen on a page now, in its order; of two with the same priority the newer one comes first.
    /// </summary>
    public static List<CSV_business> GetPageTypeBusiness(EnumAnnouncePageType in_type)
    {
        int[] over = [.. OverProgrammes()];
        return [.. _dictBusinessCsvCache.Values.Reverse()
            .Where(row => row.show_type > 0
                && (row.cond_type == GameAnnouncement) == (in_type == EnumAnnouncePageType.GameAnnounce) && !over.Contains(row.id)
                && IsOpen(row)).OrderBy(static row => row.prior),];
    }

    /// <summary>Announcements of programmes that have nothing more to give this player.</summary>
    static IEnumerable<int> OverProgrammes()
    {
        EveryDayTaskManager programmes = Singleton<EveryDayTaskManager>.Get();
        if (programmes.AllCompleteRewardInfo7day.Count >= DaysOfFirstWeek)
            yield return GlobalConfig.Get(GlobalConfigKey.D7ay_RELATED_BUSSINESS_ID);
        if (Singleton<PlayerManager>.Get().Master.FirstCharge)
            yield return GlobalConfig.Get(GlobalConfigKey.FIRST_CHARGE_RELATED_BUSSINESS_ID);
        if (programmes.LimitedSignInfo
            ?.Any(static sign => ClientCsvCacheSystem.Get_signInLimit(sign.id) is { } row && sign.count < row.act_days) != true)
        {
            yield return GlobalConfig.Get(GlobalConfigKey.LIMITED_SIGN_RELATED_BUSSINESS_ID);
        }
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
        foreach (CSV_business row in Singleton<PlayerDataCacheManager>.Get().Load<CSV_business>())
            _dictBusinessCsvCache.TryAdd(row.id, row);
    }
}
