namespace Kazro.Client.Story;

// What a tree asks about the player and the day. Steps read 0 when not accepted, 1 in progress, 2 when done.
public abstract partial class StoryAgent
{
    const int RandomNumbers = 10000;

    protected static int StepOf(int stepId) => GLMisc.GetCommonTaskUniIDByStepId(stepId);

    public int Taskstep_state_inquire([Names("GameData_Task")] int param0) =>
        GLMisc.ConvertTaskStepStatusToBehaviour(Tasks.GetLocalStepStatus(StepOf(param0)));

    public bool Is_step_condition_clear([Names("GameData_Task")] int param0) =>
        Tasks.GetLocalStepStatus(StepOf(param0)) == (int)EnumTaskStepStatus.Completed
        || Tasks.IsLocalStepCanComplete(StepOf(param0));

    public bool Is_specified_condition_get([Names("GameData_Task")] int param0, int param1) =>
        Tasks.IsLocalStepConditionComplete(StepOf(param0), param1);

    public static int Param_get(string param0) => Tasks.Param_get(param0);
    public static void Param_set(string param0, int param1) => Tasks.Param_set(param0, param1);

    public bool Player_Buddy_Condition([Names("GameData_Buddy")] int buddy_id) =>
        Master.BuddySubSystem.GetBuddy(buddy_id) is not null;

    public int get_now_date() => GetNowDay();
    public int get_now_day_week() => GetNowWeekDay();
    public bool Is_nowTime_passed(int hour_time, int minute_time) => IsNowTimePass(hour_time, minute_time);

    public static int GetNowDay() => Clock.LocalNow.Day;

    /// <summary>Monday 1 to Sunday 7.</summary>
    public static int GetNowWeekDay() => Clock.LocalNow.DayOfWeek is DayOfWeek.Sunday ? 7 : (int)Clock.LocalNow.DayOfWeek;

    public static bool IsNowTimePass(int hour_time, int minute_time) =>
        Clock.LocalNow.TimeOfDay >= new TimeSpan(hour_time, minute_time, 0);

    /// <summary>0 to 9999. Never from a battle's generator: the clients of a battle must draw the same.</summary>
    public int RandomNum() => Random.Shared.Next(RandomNumbers);
}
