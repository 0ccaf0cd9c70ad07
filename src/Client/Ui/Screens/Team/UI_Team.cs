namespace Kazro.Client.Ui;

/// <summary>Forms the team; levels are entered through it.</summary>
public class UI_Team : Component
{
    /// <summary>The seats of the team that the next level was looked up for.</summary>
    public static Buddy?[]? CurBuddyList { get; }
    /// <summary>The seats shown.</summary>
    public Buddy?[]? NowBuddyList { get; }

    /// <param name="in_action">Called when the level has been loaded.</param>
    public static void RequestGotoLevel(
        Player player, Buddy?[]? in_buddyList, int in_levelId, Action? in_action, ActivityType in_activityType,
            ProtoData_Activity_ActivityData? in_activity) { }

    public void SetActivityData(int in_levelId, Action? in_action, ActivityType in_activityType, ProtoData_Activity_ActivityData? in_activity) { }
    public void Proto_GotoLevel(Player player, Buddy?[]? in_buddyList, int in_levelId) { }

    public void CallBack_JoininTeam(int in_buddyId) { }

    public void CallBack_RefreshTeam() { }
}
