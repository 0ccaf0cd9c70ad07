namespace Kazro.Client.Players;

/// <summary>The entry into an activity. Objects are made by the name of their kind and used again.</summary>
public class Activity
{
    /// <param name="baseData">The activity as the list has it.</param>
    /// <param name="entryData">What the server said to this entry.</param>
    /// <param name="increaseJoin">The entry counts as one of those allowed.</param>
    public virtual void Enter(int actID, ProtoData_Activity_ActivityData baseData,
        ProtoData_Activity_EntryData entryData, bool increaseJoin)
    {
        if (increaseJoin) Signals.Find<Signal_Activity__JoinTimeIncrease>()?.Invoke(actID, baseData, entryData);
    }

    protected static bool HasEnded(ProtoData_Activity_EntryData entryData)
    {
        const int ended = 2;
        return entryData.status == ended;
    }

    protected void Recycle() => ObjectCache<Activity>.Recycle(this);

    /// <summary>Goes into the level with the team of the formation screen, or else with the current one.</summary>
    protected void GoToLevel(ActivityType type, ProtoData_Activity_ActivityData baseData, int levelId)
    {
        MasterPlayer master = Singleton<PlayerManager>.Get().Master;
        if (UIMgr.GetUI<UI_Team>(Name_UI.UI_Team) is { } screen)
        {
            screen.SetActivityData(levelId, Recycle, type, baseData);
            screen.Proto_GotoLevel(master, screen.NowBuddyList, levelId);
        }
        else UI_Team.RequestGotoLevel(master, UI_Team.CurBuddyList, levelId, Recycle, type, baseData);
    }
}

public class ActivityLevel : Activity
{
    protected virtual ActivityType Type => ActivityType.Level;

    public override void Enter(int actID, ProtoData_Activity_ActivityData baseData,
        ProtoData_Activity_EntryData entryData, bool increaseJoin)
    {
        base.Enter(actID, baseData, entryData, increaseJoin);
        GoToLevel(Type, baseData, entryData.level_id);
    }
}

public sealed class ActivityGroupRisk : ActivityLevel
{
    protected override ActivityType Type => ActivityType.GroupRisk;
}

public sealed class ActivityIntegral : ActivityLevel
{
    protected override ActivityType Type => ActivityType.Integral;
}

/// <summary>The server has to open the run and then its first stage.</summary>
public sealed class ActivitySurvival : Activity
{
    public override void Enter(int actID, ProtoData_Activity_ActivityData baseData,
        ProtoData_Activity_EntryData entryData, bool increaseJoin)
    {
        base.Enter(actID, baseData, entryData, increaseJoin);
        if (HasEnded(entryData))
        {
            Debug.LogErrorFormat("Activity = {0} Ended.", actID);
            Recycle();
            return;
        }
        ServerRequest.Send<Proto_Survival__participate>(Proto_Survival__participate.GetUrl(), _ =>
            ServerRequest.Send<Proto_Survival__begin>(Proto_Survival__begin.GetUrl(),
                _ => GoToLevel(ActivityType.Survival, baseData, entryData.level_id), actID), actID);
    }
}

/// <summary>The room must be joined first.</summary>
public sealed class ActivityWorldBoss : Activity
{
    public override void Enter(int actID, ProtoData_Activity_ActivityData baseData,
        ProtoData_Activity_EntryData entryData, bool increaseJoin)
    {
        base.Enter(actID, baseData, entryData, increaseJoin);
        if (HasEnded(entryData))
        {
            Debug.LogErrorFormat("Activity = {0} Failed.", actID);
            Recycle();
            return;
        }
        Singleton<WorldBossPlayManager>.Get().EnterRoom(success =>
        {
            if (success)
            {
                GoToLevel(ActivityType.WorldBoss, baseData, entryData.level_id);
                return;
            }
            Debug.LogErrorFormat("Activity = {0} Enter Room Failed.", actID);
            Recycle();
        });
    }
}
