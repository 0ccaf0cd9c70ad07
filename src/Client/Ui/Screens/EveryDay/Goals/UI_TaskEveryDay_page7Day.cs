namespace Kazro.Client.Ui;

/// <summary>The goals of the first week.</summary>
public sealed class UI_TaskEveryDay_page7Day : DayGoalsPage
{
    public Label[] uiArrLabel_dayTitle = [];
    public UICtrl_task7Day uiCtrl_list;

    /// <summary>Rows of a task type by ascending value.</summary>
    public static List<GameData_TaskType> GetTaskTypeOfType(int in_taskType)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_TaskType> rows);
        return [.. rows.Where(row => row.taskType == in_taskType).OrderBy(row => row.value)];
    }

    public void Refresh(List<int> in_7dayAllCompleteRewardInfo, int in_nowDay) => Show(in_7dayAllCompleteRewardInfo, in_nowDay);

    public void CB_getAllCompleteReward()
    {
        if (!IsDayChosen) return;
        _claim.Send<Proto_EveryDayTask__get7DayAllCompleteReward>(Proto_EveryDayTask__get7DayAllCompleteReward.GetUrl(_selectDay),
            static body =>
            {
                Prizes.Receive(body.DATA?.ITEM_LIST, Prizes.TaskTitle);
                if (body.DATA?.ITEM_LIST is not null) UISound.Play(RewardSound);
                Programmes.Proto_getLoginDays(false, null);
            });
    }

    protected override void doDayClick(int day)
    {
        for (int i = 0; i < uiArrLabel_dayTitle.Length; i++)
        {
            uiArrLabel_dayTitle[i].Text = $"{i + 1}";
            uiArrLabel_dayTitle[i].Color = i + 1 == day ? Color.White : Color.Black;
        }
        base.doDayClick(day);
    }

    protected override List<StepData> StepsOf(int day) => Tasks.GetLocalStepListOfTaskType(EnumTaskType.Day7, true, $"{day}");

    protected override VecInt2 ShowSteps(int day)
    {
        uiCtrl_list.RefreshData(StepsOf(day));
        return uiCtrl_list.GetCompleteCount();
    }

    protected override string? RewardOf(int day) =>
        GetTaskTypeOfType((int)EnumTaskType.Day7).ElementAtOrDefault(day - 1)?.rewardShow;
}
