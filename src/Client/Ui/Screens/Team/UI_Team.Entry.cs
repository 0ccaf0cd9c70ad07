namespace Kazro.Client.Ui;

// The way into every level: the server is told who goes, then asked to let them in.
public sealed partial class UI_Team
{
    /// <summary>Levels of this type and above belong to an activity.</summary>
    const int _ACTIVITY_TYPE_LEVEL_NUMBER_HEAD = 100000;
    /// <summary>The team that is filled for a level; the others are the player's own.</summary>
    const int LevelTeam = 0;
    /// <summary>Steps of loading, as the others in a co-op room see them.</summary>
    const int StepSelected = 22, StepAdjusted = 46, StepAnnounced = 71;

    /// <summary>The seats of the team that the next level was looked up for.</summary>
    public static Buddy?[]? CurBuddyList { get; private set; }

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    static LevelDataManager Limits => Singleton<LevelDataManager>.Get();

    /// <summary>The player's team as a level allows it.</summary>
    public static Buddy?[]? GetNowLevelTeam(int in_levelId)
    {
        Limits.Callback_updateLevelLimit(in_levelId);
        return CurBuddyList = Master.TeamSubSystem.Current?.Standings;
    }

    /// <param name="in_action">Called when the level has been loaded.</param>
    /// <param name="in_mutip">Not used: the chapter map is asked for it.</param>
    public static void EnterLevel(
        int in_levelId, Buddy?[]? in_buddyList, Action? in_action, ActivityType in_activityType,
        ProtoData_Activity_ActivityData? in_activity,
        int in_mutip, bool b_isSweep) =>
        Proto_TeamSelect(Master, LevelTeam, () =>
        {
            SetTeam(LevelTeam, in_buddyList, () =>
            {
                if (!b_isSweep)
                {
                    GoIn(in_levelId, in_activity,
                        () => RequestGotoLevel(Master, in_buddyList, in_levelId, in_action, in_activityType, in_activity));
                }
                else if (RowOf(in_levelId) is not null) UIMgr.GetUI<UI_Sweep>(Name_UI.UI_Sweep)?.Proto_Sweep();
            });
            TellStep(StepSelected);
        });

    /// <summary>Tells the server who sits in a team; the player's own copy stays as it is.</summary>
    public static void SetTeam(int in_teamId, Buddy?[]? in_buddyList, Action? in_callback)
    {
        string name = Master.TeamSubSystem.GetTeam(in_teamId)?.GetTeamName() ?? "";
        ServerRequest.Send<Proto_Team_Adjust>(Proto_Team_Adjust.GetUrl(), _ =>
        {
            TellStep(StepAdjusted);
            in_callback?.Invoke();
        }, in_teamId, name, IdsOf(in_buddyList));
    }

    public static void Proto_TeamSelect(Player player, int in_teamId, Action? in_callback)
    {
        if (player.UserID == Master.UserID)
            ServerRequest.Send<Proto_Team_Select>(Proto_Team_Select.GetUrl(), _ => in_callback?.Invoke(), in_teamId);
    }

    public static void RequestGotoLevel(
        Player player, Buddy?[]? in_buddyList, int in_levelId, Action? in_action, ActivityType in_activityType,
        ProtoData_Activity_ActivityData? in_activity) =>
        Announce(player, in_buddyList, in_levelId, in_action, in_activityType, in_activity, false);

    public void SetActivityData(int in_levelId, Action? in_action, ActivityType in_activityType,
        ProtoData_Activity_ActivityData? in_activity)
    {
        _levelId = in_levelId;
        _action = in_action;
        _type = in_activityType;
        _activity = in_activity;
    }

    public void Proto_GotoLevel(Player player, Buddy?[]? in_buddyList, int in_levelId) =>
        Announce(player, in_buddyList, in_levelId, _action, _type, _activity, true);

    static void Announce(Player player, Buddy?[]? seats, int levelId, Action? action, ActivityType type,
        ProtoData_Activity_ActivityData? activity, bool fromScreen)
    {
        if (player.UserID != Master.UserID) return;
        if (activity is not null && type == ActivityType.GroupRisk)
        {
            LevelSwitchMgr.EnterLevel(levelId, action, type, activity, 1);
            return;
        }
        ServerRequest.Send<Proto_Team_EnterLevel>(Proto_Team_EnterLevel.GetUrl(), _ =>
        {
            if (fromScreen) TellStep(StepAnnounced);
            LevelSwitchMgr.EnterLevel(levelId, action, type, activity, MultiplierOf(levelId));
        }, levelId, IdsOf(seats));
    }

    /// <summary>The chapter map may be open behind the page of an activity, whose level takes none.</summary>
    static int MultiplierOf(int levelId) =>
        UIMgr.GetUI<UI_Chapter>(Name_UI.UI_Chapter) is { } map && map.NowLevel?.ID == levelId ? map.Mutip : 1;

    /// <summary>An activity's level is asked of the activity, which comes back here.</summary>
    static void GoIn(int levelId, ProtoData_Activity_ActivityData? activity, Action ordinary)
    {
        if (RowOf(levelId) is not { } level) return;
        if (level.type < _ACTIVITY_TYPE_LEVEL_NUMBER_HEAD) ordinary();
        else if (activity is not null) Singleton<ActivityManager>.Get().RequestActivity(activity.act_id);
    }

    static GameData_Level? RowOf(int levelId)
    {
        GameData_Level? level = LevelRows.Find(levelId);
        if (level is null) Debug.LogError("关卡不存在 ==> level id : " + levelId);
        return level;
    }

    static List<int> IdsOf(Buddy?[]? seats) => [.. (seats ?? []).OfType<Buddy>().Select(static buddy => buddy.ID)];

    static void TellStep(int step) => Signals.Find<Signal_Net__LoadingStep>()?.Invoke(Master.UserID, step);
}
