namespace Kazro.Client.Ui;

/// <summary>A screen over a battle that stands still meanwhile, with the ways out of the level. A co-op battle goes on.</summary>
public abstract class PausingScreen : UIBase
{
    const int ArenaWorld = 1002;

    /// <summary>None where no level is played.</summary>
    protected GameData_Level? _level;

    public static bool IsCoop => NowWorld == WorldType.GVEWorldBoss;
    public static bool IsArena => NowWorld == WorldType.StandaloneArena;
    protected static WorldType NowWorld => SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldType;

    /// <summary>The entry to an activity, a guild's boss or a co-op battle is good for one try.</summary>
    protected bool CanRetry =>
        IsArena || LevelSwitchMgr.GetLevelContext() is not { ActivityType: not ActivityType.End }
            && _level?.Kind != EnumLevelType.GuildBoss && !IsCoop;

    public override void Init()
    {
        base.Init();
        DCombatFramePlayer.Current?.HoldPause(this);
        _level = LevelSwitchMgr.GetLevelContext()?.LevelGameData;
    }

    public override void Term()
    {
        base.Term();
        DCombatFramePlayer.Current?.ReleasePause(this);
    }

    public void CB_OnButtonClick_back() => closeMe();

    public void CB_OnButtonClick_quit()
    {
        WorldType world = NowWorld;
        if (IsArena)
        {
            SceneSingleton<WorldSceneMgr>.Get()!.LoadWorld(ArenaWorld);
            return;
        }
        if (world == WorldType.Survival) GiveUpStage();
        if (IsCoop) LeaveRoom();
        closeMe();
        // A run of dungeons is ended by its conditions, which show what it has brought.
        if (world == WorldType.GroupRisk) Signals.Find<Signal_Level__PlayerCancel>()?.Invoke();
        else LevelSwitchMgr.QuitLevel(true);
    }

    public void CB_OnButtonClick_retry()
    {
        if (NowWorld == WorldType.Survival) return;
        if (IsArena)
        {
            StandaloneArenaMainMgr.RestartLastPK = true;
            SceneSingleton<WorldSceneMgr>.Get()!.LoadWorld(ArenaWorld);
            return;
        }
        // The fight stands still while he is offered what the next run lacks.
        if (_level is { } level && !level.CheckCost(level.CostFor(null))) return;
        closeMe();
        LevelSwitchMgr.LevelAgain();
    }

    static void GiveUpStage()
    {
        if (LevelSwitchMgr.GetLevelContext() is not { } run) return;
        ServerRequest.Send<Proto_Survival__end>(Proto_Survival__end.GetUrl(), static _ => { }, run.ActivityId, 0,
            Singleton<SurvivalPlayManager>.Get().NowNeedPassLv, 0);
    }

    static void LeaveRoom()
    {
        MultiGroupPlayManager room = Singleton<MultiGroupPlayManager>.Get();
        room.SendReq_leaveTeamRoom(room.TeamID);
    }
}
