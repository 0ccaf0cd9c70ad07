namespace Kazro.Client.Ui;

/// <summary>Seven days with tasks, and a reward for each day whose tasks are all done.</summary>
public abstract class DayGoalsPage() : ProgrammePage(Name_UI.UI_TaskEveryDay)
{
    protected const string RewardSound = "ui/Play_ui_mainmenu_click_se_40";

    public SceneObject[] uiArrObject_dayChoose = [], uiArrObject_dayUnchoose = [], uiArrObject_dayRedDot = [];
    /// <summary>What a day shows that has been reached, and one that is still ahead.</summary>
    public SceneObject uiObj_nowAndBefore, uiObj_after;
    public Label uiLabel_clearProgress, uiLabel_day;
    /// <summary>The day's reward, in each of the two.</summary>
    public UIComponent_item[] uiArrScript_allCompleteReward = [], uiArrScript_allCompleteReward2 = [];
    public SceneObject uiObj_rewardGot, uiObj_getReward, uiObj_btnGetReward;

    protected int _selectDay = -1;
    List<int> _claimedDays = [];
    int _nowDay = 1;

    protected bool IsDayChosen => _selectDay is >= 1 and <= UI_TaskEveryDay.NUMBER_ALL_DAYS;

    protected override void OnCreated() => Signals.Subscribe<Signal_Task__StepComplete>(Callback_stepComplete);
    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_Task__StepComplete>(Callback_stepComplete);

    public void CB_day1() => doDayClick(1);
    public void CB_day2() => doDayClick(2);
    public void CB_day3() => doDayClick(3);
    public void CB_day4() => doDayClick(4);
    public void CB_day5() => doDayClick(5);
    public void CB_day6() => doDayClick(6);
    public void CB_day7() => doDayClick(7);

    protected abstract List<StepData> StepsOf(int day);
    /// <summary>Fills the list; answers how many of its rows are done, and how many there are.</summary>
    protected abstract VecInt2 ShowSteps(int day);
    protected abstract string? RewardOf(int day);

    /// <summary>Only the first time picks the day; later the player's choice stays.</summary>
    protected void Show(List<int> claimedDays, int nowDay)
    {
        _claimedDays = claimedDays;
        _nowDay = nowDay;
        doDayClick(_selectDay >= 1 ? _selectDay : nowDay is >= 1 and <= UI_TaskEveryDay.NUMBER_ALL_DAYS ? nowDay : 1);
        for (int i = 0; i < uiArrObject_dayRedDot.Length; i++) uiArrObject_dayRedDot[i].Active = Waits(i + 1);
    }

    bool Waits(int day)
    {
        if (day > _nowDay) return false;
        List<StepData> open = StepsOf(day)
            .FindAll(static step => Tasks.GetLocalStepStatus(step.Data.uniID) != (int)EnumTaskStepStatus.Completed);
        return open.Count == 0
            ? !_claimedDays.Contains(day)
            : open.Exists(static step => Tasks.IsLocalStepCanComplete(step.Data.uniID));
    }

    protected virtual void doDayClick(int day)
    {
        _selectDay = day;
        for (int i = 0; i < uiArrObject_dayChoose.Length; i++)
        {
            uiArrObject_dayChoose[i].Active = i + 1 == day;
            uiArrObject_dayUnchoose[i].Active = i + 1 != day;
        }
        refresh_selectDay();
    }

    void Callback_stepComplete(int in_uniId)
    {
        if (IsDayChosen && IsHubOpen) refresh_selectDay();
    }

    void refresh_selectDay()
    {
        bool isReached = _selectDay <= _nowDay;
        uiObj_nowAndBefore.Active = isReached;
        uiObj_after.Active = !isReached;
        if (isReached)
        {
            VecInt2 done = ShowSteps(_selectDay);
            uiLabel_clearProgress.Text = $"{done.x}/{done.y}";
            uiObj_rewardGot.Active = _claimedDays.Contains(_selectDay);
            uiObj_getReward.Active = !uiObj_rewardGot.Active;
            GLMisc.SetButtonEnable(uiObj_btnGetReward, done.x == done.y, false);
        }
        if (RewardOf(_selectDay) is { } reward)
        {
            Prizes.Show(uiArrScript_allCompleteReward, reward);
            Prizes.Show(uiArrScript_allCompleteReward2, reward);
        }
        uiLabel_day.Text = $"{_selectDay}";
    }
}
