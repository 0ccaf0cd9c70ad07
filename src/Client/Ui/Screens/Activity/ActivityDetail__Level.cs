namespace Kazro.Client.Ui;

/// <summary>The page of an activity that is one level.</summary>
public sealed class ActivityDetail__Level : Component
{
    /// <summary>The step of loading at which the entry begins.</summary>
    const int StepBegun = 10;

    /// <summary>The one way into such an activity.</summary>
    public static void EnterActivityLevel(ProtoData_Activity_ActivityData? in_activity)
    {
        if (in_activity is null) return;
        Signals.Find<Signal_Net__LoadingStep>()?.Invoke(Singleton<PlayerManager>.Get().Master.UserID, StepBegun);
        UI_Team.EnterLevel(in_activity.level_id, UI_Team.GetNowLevelTeam(in_activity.level_id), null, ActivityType.Level, in_activity, 1, false);
    }
}
