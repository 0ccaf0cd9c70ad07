namespace Kazro.Client.Ui;

/// <summary>The page of an activity that is a level.</summary>
public sealed class ActivityDetail__Level : Component
{
    /// <summary>Enters it, when its limits and costs allow that.</summary>
    public static void EnterActivityLevel(ProtoData_Activity_ActivityData in_activity) { }
}
