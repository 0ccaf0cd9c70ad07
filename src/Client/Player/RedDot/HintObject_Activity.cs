namespace Kazro.Client.Players;

/// <summary>Activities that a higher player rank has opened and that weren't looked at.</summary>
public sealed class HintObject_Activity : HintObjectLeaf
{
    static readonly SeenMarks<RD_Activity> _new =
        new(nameof(RD_Activity.activityId), row => row.activityId, id => new RD_Activity { activityId = id });
    /// <summary>The activities offered, and from which rank.</summary>
    static readonly List<(int Id, int OpenLevel)> _listNowActivityIdAndOpenLv = [];

    /// <summary>The world bosses among them.</summary>
    public static List<ProtoData_Activity_ActivityData> ActivityWorldBossList { get; } = [];

    public static void RefreshActivityList(ProtoData_Activity_ActivityData[]? in_activityList)
    {
        if (in_activityList is null) return;
        _listNowActivityIdAndOpenLv.Clear();
        ActivityWorldBossList.Clear();
        foreach (ProtoData_Activity_ActivityData? activity in in_activityList)
        {
            if (activity is null) continue;
            _listNowActivityIdAndOpenLv.Add((activity.act_id, activity.level_limit));
            if (activity.type == (int)ActivityType.WorldBoss) ActivityWorldBossList.Add(activity);
        }
    }

    /// <summary>Marks what opens between two ranks.</summary>
    public static void ClearanceLevelUp(int in_oldLevel, int in_newLevel)
    {
        bool any = false;
        foreach ((int id, int openLevel) in _listNowActivityIdAndOpenLv)
        {
            if (openLevel <= in_oldLevel || openLevel > in_newLevel) continue;
            AddActivityIdToLocalcache(id);
            any = true;
        }
        if (any) InstigateAll();
    }

    public static bool IsNew(int activityId) => _new.All.Contains(activityId);
    public static void AddActivityIdToLocalcache(int in_activityId) => _new.Add(in_activityId);
    public static void RemoveActivityIdFromLocalcache(int in_activityId) => _new.Remove(in_activityId);

    public override bool CheckState()
    {
        if (!IsOpen(EnumSystemOpen.Activity) || _listNowActivityIdAndOpenLv.Count == 0) return false;
        bool any = false;
        foreach (int id in _new.All.ToArray())
        {
            if (_listNowActivityIdAndOpenLv.Exists(activity => activity.Id == id)) any = true;
            else _new.Remove(id);  // no longer offered
        }
        return any;
    }
}
