namespace Kazro.Client.Ui;

/// <summary>Events and announcements.</summary>
public class UI_Announce : Component
{
    public enum PageType { GameEvent, GameAnnounce }

    static readonly Dictionary<int, CSV_business> _dictBusinessCsvCache = [];
    static ProtoData_business__list_userInfo[] _listBussinessInfo = [];

    public static List<CSV_business> GetPageTypeBusiness(PageType in_type) => [];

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
