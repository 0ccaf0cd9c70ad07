namespace Kazro.Client.Ui;

// A row of buttons that shows how far the programmes of the day are.
public sealed partial class UI_City
{
    const int _CITY_TASK_BUTTON_COUNT = 4, _BUTTON_START_POSX = -510, _BUTTON_OFFEST_POSX = 130;
    const int _DAILY_ACTIVE_SCORE_MAX = 100, _BUSINESS_TASK_DAY = 7, MostSeasons = 3;
    const int Daily = 0, SevenDays = 1, Season = 2, AllKinds = 3;

    public UICtrl_TaskButton[] arrCtrl_cityTask = [];

    /// <summary>Kind, season, done and total of each programme that isn't done.</summary>
    readonly List<VecInt4> _listTaskStatus = [];
    readonly List<CSV_BusinessSeason> _timeLimitSeason = [];

    static EveryDayTaskManager Programmes => Singleton<EveryDayTaskManager>.Get();

    /// <param name="in_taskType">The kind that has changed, or 3 for all.</param>
    public void updateTaskProg(int in_taskType)
    {
        switch (in_taskType)
        {
            case AllKinds:
                _listTaskStatus.Clear();
                Add(Daily, getDailyTaskStatus());
                Add(SevenDays, getSpecialBusinessStatus_new7Days());
                AddSeasons();
                break;
            case Season:
                _listTaskStatus.RemoveAll(static entry => entry.x == Season);
                AddSeasons();
                break;
            default:
                int done = in_taskType switch
                {
                    Daily => getDailyTaskStatus().x,
                    SevenDays => getSpecialBusinessStatus_new7Days().x,
                    _ => -1,
                };
                foreach (VecInt4 entry in _listTaskStatus)
                    if (entry.x == in_taskType && done >= 0) entry.z = done;
                _listTaskStatus.RemoveAll(entry => entry.x == in_taskType && entry.z >= entry.w);
                break;
        }
        RefreshBtnTaskStatus();
    }

    void Add(int kind, VecInt2 status)
    {
        if (status.x < status.y) _listTaskStatus.Add(new VecInt4(kind, 0, status.x, status.y));
    }

    void AddSeasons()
    {
        foreach (VecInt3 season in getSpecialBusinessStatus_timeLimit())
            if (season.y < season.z) _listTaskStatus.Add(new VecInt4(Season, season.x, season.y, season.z));
    }

    static VecInt2 getDailyTaskStatus() => new(Programmes.NowActiveScore, _DAILY_ACTIVE_SCORE_MAX);

    /// <summary>The first day whose steps aren't all done, up to today.</summary>
    static VecInt2 getSpecialBusinessStatus_new7Days()
    {
        VecInt2 status = new(0, 0);
        for (int day = 1; day <= Math.Min(_BUSINESS_TASK_DAY, Programmes.NowDay); day++)
        {
            List<StepData> steps = Singleton<TaskManager>.Get().GetLocalStepListOfTaskType(EnumTaskType.Day7,
                false, day.ToString());
            if (steps.Count == 0) continue;
            status = new VecInt2(CountDone(steps), steps.Count);
            if (status.x < status.y) break;
        }
        return status;
    }

    /// <summary>The same for each open season.</summary>
    List<VecInt3> getSpecialBusinessStatus_timeLimit()
    {
        List<VecInt3> result = [];
        _timeLimitSeason.Clear();
        if (!Singleton<SystemOpenManager>.Get().IsSystemOpen(EnumSystemOpen.BusinessTask)) return result;
        _timeLimitSeason.AddRange(Programmes.ListOpenSeason.Select(ClientCsvCacheSystem.Get_businessSeason)
            .OfType<CSV_BusinessSeason>().Take(MostSeasons));
        foreach (CSV_BusinessSeason season in _timeLimitSeason)
        {
            for (int day = 1; day <= Math.Min(_BUSINESS_TASK_DAY, Programmes.GetBusinessTaskDayBySeason(season.ID)); day++)
            {
                List<StepData> steps = Singleton<TaskManager>.Get().GetLocalStepListOfTaskType(EnumTaskType.Business,
                    false, day.ToString());
                steps = steps.FindAll(step => step.Data.seasonId == season.ID);
                // The server may not have handed them out yet.
                if (steps.Count == 0) steps = GLMisc.GetBusinessTaskByDay(season.ID, day) ?? [];
                int done = CountDone(steps);
                if (season.ID <= 0 || done >= steps.Count) continue;
                result.Add(new VecInt3(season.ID, done, steps.Count));
                break;
            }
        }
        return result;
    }

    static int CountDone(List<StepData> steps) =>
        steps.Count(
            static step => Singleton<TaskManager>.Get().GetLocalStepStatus(step.Data.uniID) == (int)EnumTaskStepStatus.Completed);

    void RefreshBtnTaskStatus()
    {
        for (int i = 0; i < Math.Min(_CITY_TASK_BUTTON_COUNT, arrCtrl_cityTask.Length); i++)
        {
            UICtrl_TaskButton button = arrCtrl_cityTask[i];
            bool isUsed = i < _listTaskStatus.Count;
            if (isUsed)
            {
                button.Init(_listTaskStatus[i]);
                button.Transform.LocalPosition =
                    button.Transform.LocalPosition with { X = _BUTTON_START_POSX + _BUTTON_OFFEST_POSX * i };
            }
            button.Object.Active = isUsed;
        }
    }
}
