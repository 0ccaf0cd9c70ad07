namespace Kazro.Client.Battle;

/// <summary>The player's state in the score season, and the way into its level.</summary>
public sealed class IntegralPlayManager : IDisposable
{
    public int Points { get; private set; }
    public int Rank { get; private set; }
    /// <summary>From 1 on, a clear is worth twice as much.</summary>
    public int AdditionNum { get; private set; }
    public int ActivityId { get; private set; }
    public int SeasonId { get; private set; }
    /// <summary>Unix seconds.</summary>
    public long SeasonBeginTime { get; private set; }
    public long SeasonEndTime { get; private set; }
    /// <summary>What the last reward for points asks for.</summary>
    public int MaxRewardPoints { get; private set; }
    public int CurActivityPointValue { get; private set; }
    public CSV_Season? CSVSeason { get; private set; }
    public ProtoData_Activity_ActivityData? Activity { get; private set; }

    public void RequestActivityInfo(ProtoData_Activity_ActivityData? in_activity, Action? action)
    {
        if (in_activity is null) return;
        Activity = in_activity;
        ActivityId = in_activity.act_id;
        SeasonId = in_activity.seasonid;
        if (ClientCsvCacheSystem.GetAll_season().Find(row => row.season_id == SeasonId) is { } season)
        {
            CSVSeason = season;
            SeasonBeginTime = season.begin_time / 1000;
            SeasonEndTime = season.end_time / 1000;
        }
        MaxRewardPoints = ClientCsvCacheSystem.GetAll_activityAccuReward(SeasonId).LastOrDefault()?.score ?? 0;
        RequestPlayerInfo(0, action);
    }

    /// <param name="in_actid">Not used: it is always about the adopted activity.</param>
    public void RequestPlayerInfo(int in_actid, Action? action) =>
        ServerRequest.Send<Proto_IntegralActivity__data>(Proto_IntegralActivity__data.GetUrl(), body =>
    {
        if (body.DATA is not { } own) return;
        Points = own.score;
        Rank = own.sort;
        AdditionNum = own.num;
        CurActivityPointValue = GetCurActivityPointValue();
        action?.Invoke();
    }, ActivityId);

    /// <summary>What a whole clear is worth now.</summary>
    public int GetCurActivityPointValue() =>
        (ClientCsvCacheSystem.GetAll_activityBoss().FirstOrDefault(row => row.actid == Activity?.act_id)?.param ?? 0)
        * (AdditionNum >= 1 ? 2 : 1);

    public void CB_prepare()
    {
        if (!ActivityEntry.MayPress(nameof(CB_prepare)) || Activity is not { } activity || !ActivityEntry.IsOpen(activity))
            return;
        if (activity.item_id1 > 0 && LevelRows.Find(activity.level_id) is { } level
            && GLMisc.GetMyItemNumber(level.succ_itemid) < level.succ_itemnum)
        {
            EasyBuy.ShowItemNotEnoughNotify([activity.item_num1], [Belongings.Row(activity.item_id1)!]);
        }
        else
        {
            UI_Team.EnterLevel(activity.level_id, UI_Team.GetNowLevelTeam(activity.level_id), null,
                ActivityType.Integral, activity, 1, false);
        }
    }

    public void Dispose() { }
}
