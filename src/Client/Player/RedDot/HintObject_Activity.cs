namespace Kazro.Client.Players;

/// <summary>Activities opened by a higher player rank and not yet viewed.</summary>
public sealed class HintObject_Activity : HintObjectLeaf
{
    public static void RefreshActivityList(ProtoData_Activity_ActivityData[]? in_activityList) { }
    public static void ClearanceLevelUp(int in_oldLevel, int in_newLevel) { }
    public static void AddActivityIdToLocalcache(int in_activityId) { }
    public static void RemoveActivityIdFromLocalcache(int in_activityId) { }

    public override bool CheckState() => false;
}
