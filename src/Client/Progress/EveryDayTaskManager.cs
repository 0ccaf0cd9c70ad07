namespace Kazro.Client.Progress;

/// <summary>The player's state in the daily and seasonal programmes.</summary>
public sealed class EveryDayTaskManager : IDisposable
{
    /// <summary>Days on which the player has signed in.</summary>
    public int NowDay => 1;
    public int NowActiveScore => 0;
    /// <summary>Days of the first week whose rewards were taken.</summary>
    public List<int> AllCompleteRewardInfo7day { get; } = [];
    /// <summary>Scores whose chests were taken.</summary>
    public List<int> ActiveScoreRewardInfo { get; } = [];
    public List<int>? ListOpenSeason { get; }
    public ProtoData_LimitedSign[]? LimitedSignInfo { get; }
    public ProtoData_SignIn_list? MonthCheckInInfo { get; }
    public ProtoData_MonthCard? MonthCardData { get; }
    public ProtoData_WeekCard? WeekCardData { get; }
    public bool IsMonthCardEnable => MonthCardData?.expired > Misc.GetServerTime_tsMs();
    public bool IsWeekCardEnable => WeekCardData?.expired > Misc.GetServerTime_tsMs();
    public ProtoData_SeasonPassCard__info? SeasonCardProtoData { get; }
    /// <summary>Rows of the current season pass, by ascending id.</summary>
    public List<CSV_Passport>? ListNowSeasonCardCsvCache { get; }

    public int GetBusinessTaskDayBySeason(int in_seasonId) => 0;
    public List<int> GetBusinessTaskCompleteRewardInfo(int in_seasonId) => [];

    public void Dispose() { }
}
