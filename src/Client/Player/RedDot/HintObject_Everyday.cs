namespace Kazro.Client.Players;

// Rewards and tasks of the daily programmes.

/// <summary>A programme that opens with the growth goals.</summary>
public abstract class HintObject_Everyday : HintObjectLeaf
{
    protected static EveryDayTaskManager Programmes => Singleton<EveryDayTaskManager>.Get();

    protected static bool GoalsOpen => IsOpen(EnumSystemOpen.Activity_growth) && IsOpen(EnumSystemOpen.DailyGoal);

    /// <summary>Steps in progress of a day.</summary>
    protected static List<StepData> StepsOf(EnumTaskType type, int day) =>
        Singleton<TaskManager>.Get()
            .GetLocalStepListOfTaskType(type, false, day.ToString(System.Globalization.CultureInfo.InvariantCulture))
            .FindAll(static step => step.Status == (int)EnumTaskStepStatus.Processing);

    protected static bool CanComplete(StepData step) => Singleton<TaskManager>.Get().IsLocalStepCanComplete(step.Data.uniID);

    /// <summary>The first open season that is known here, and its day; none without one.</summary>
    protected static (int Season, int Day) BusinessSeason()
    {
        int season = Programmes.ListOpenSeason?.Find(id => ClientCsvCacheSystem.Get_businessSeason(id) is not null) ?? 0;
        return season == 0 ? default : (season, Programmes.GetBusinessTaskDayBySeason(season));
    }

    /// <summary>The days go on after a programme's last one; those have neither steps nor rewards.</summary>
    protected static bool Any(int days, Func<int, bool> test)
    {
        for (int day = 1; day <= Math.Min(days, UI_TaskEveryDay.NUMBER_ALL_DAYS); day++)
            if (test(day)) return true;
        return false;
    }
}

/// <summary>All tasks of a day are done, and its reward wasn't taken.</summary>
public sealed class HintObject_Everyday__7DayReward : HintObject_Everyday
{
    public override bool CheckState() =>
        GoalsOpen && Any(Programmes.NowDay,
            day => !Programmes.AllCompleteRewardInfo7day.Contains(day) && StepsOf(EnumTaskType.Day7, day).Count == 0);
}

public sealed class HintObject_Everyday__7DayTask : HintObject_Everyday
{
    public override bool CheckState() =>
        GoalsOpen && Any(Programmes.NowDay, day => StepsOf(EnumTaskType.Day7, day).Exists(CanComplete));
}

public sealed class HintObject_Everyday__BussinessTaskReward : HintObject_Everyday
{
    public override bool CheckState()
    {
        if (!IsOpen(EnumSystemOpen.Activity_growth)) return false;
        (int season, int today) = BusinessSeason();
        return Any(today, day => !Programmes.GetBusinessTaskCompleteRewardInfo(season).Contains(day)
            && !StepsOf(EnumTaskType.Business, day).Exists(step => step.Data.seasonId == season));
    }
}

public sealed class HintObject_Everyday__BussinessTaskTask : HintObject_Everyday
{
    public override bool CheckState()
    {
        if (!IsOpen(EnumSystemOpen.Activity_growth)) return false;
        (int season, int today) = BusinessSeason();
        return Any(today,
            day => StepsOf(EnumTaskType.Business, day).Exists(step => step.Data.seasonId == season && CanComplete(step)));
    }
}

/// <summary>The day's score has reached a chest that wasn't taken.</summary>
public sealed class HintObject_Everyday__ActiveReward : HintObject_Everyday
{
    public override bool CheckState() =>
        GoalsOpen
        && UI_TaskEveryDay_page7Day.GetTaskTypeOfType((int)EnumTaskType.DailyActive)
            .Take(UI_TaskEveryDay_pageActive.NUMBER_REWARD)
            .Any(chest => !Programmes.ActiveScoreRewardInfo.Contains(chest.value) && Programmes.NowActiveScore >= chest.value);
}

public sealed class HintObject_Everyday__ActiveTask : HintObject_Everyday
{
    public override bool CheckState() =>
        GoalsOpen
        && Singleton<TaskManager>.Get().GetLocalStepListOfTaskType(EnumTaskType.DailyActive, false, "").Exists(CanComplete);
}

public sealed class HintObject_Everyday__MonthCheckIn : HintObject_Everyday
{
    public override bool CheckState() => IsOpen(EnumSystemOpen.Activity_growth)
        && Singleton<TaskManager>.Get().Param_get(GlobalConfig.GetStr(GlobalConfigKey.GLOBAL_CONFIG_CHECKIN_LEVEL)) != 0
        && Programmes.MonthCheckInInfo?.FLAG == 0;
}

public sealed class HintObject_Everyday__LimitedSign : HintObject_Everyday
{
    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Activity_growth)
        && (Programmes.LimitedSignInfo ?? [])
            .Any(sign => sign.flag && ClientCsvCacheSystem.Get_signInLimit(sign.id) is { } row && sign.count < row.act_days);
}

/// <summary>A reward of the season pass is reached and wasn't taken.</summary>
public sealed class HintObject_Everyday__SeasonCard : HintObject_Everyday
{
    public override bool CheckState()
    {
        if (!IsOpen(EnumSystemOpen.Activity_growth) || Programmes.SeasonCardProtoData is not { } card
            || Programmes.ListNowSeasonCardCsvCache is not { } rows)
        {
            return false;
        }
        int reached = rows.FindLast(row => card.exp >= row.exp)?.level ?? 0;
        return rows.Exists(row => row.level <= reached
            && (card.reward_list?.Contains(row.id) == false
                || (card.better_reward > 0 && card.better_list?.Contains(row.id) == false)));
    }
}

public sealed class HintObject_Everyday2__MonthCard : HintObject_Everyday
{
    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Activity_growth) && Programmes.IsMonthCardEnable && Programmes.MonthCardData?.flag == true;
}

public sealed class HintObject_Everyday2__WeekCard : HintObject_Everyday
{
    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Activity_growth) && Programmes.IsWeekCardEnable && Programmes.WeekCardData?.flag == true;
}
