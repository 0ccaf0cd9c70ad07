using Kazro.Protocol;
using static Kazro.Client.World.EnumLevelEndConditionType;

namespace Kazro.Client.Battle;

/// <summary>
/// Runs a level whose boss is shared with others: hits on it are only reported, and its health is what the server says. The
/// server also says when the fight begins, and when a fallen team gets up.
/// </summary>
public abstract class OnlineBossMainMgr : LevelMainMgr
{
    /// <summary>From the team's fall to the screen of its wait.</summary>
    const float FallSeconds = 2;
    const float GreySeconds = 1;

    DCombater? _boss;
    Action<long>? _bossHpSetter;
    bool _awaitsRevival;

    protected abstract BossPlayManager Room { get; }
    protected abstract bool RevivesByCommand { get; }

    protected override void Init()
    {
        base.Init();
        _signals.Listen<Signal_Play_WorldBoss__Start>(Callback_PlayWorldBossStart);
        _signals.Listen<Signal_Play_WorldBoss__HpChange>(Callback_PlayWorldBossHpChange);
        _signals.Listen<Signal_Play_WorldBoss__QueryHp>(Callback_PlayWorldBossQueryHp);
        _signals.Listen<Signal_Play_WorldBoss__PlayerRevive>(Callback_PlayWorldBossPlayerRevive);
    }

    protected override void Term()
    {
        base.Term();
        Room.ExitRoom();
    }

    protected override void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        Object.Active = true;
        Signals.Find<Signal_World__ModeChangeRequest>()?.Invoke(WorldMode.WorldB, WorldChangeMode.Mode1, true);
        Transform start = MarkerOf(Singleton<DataHub>.Get().GetData<GameData_World>(id)!.playerMarker)?.CachedTrans ?? Transform;
        _playerTeam = Combat.CreateCombatTeam(Singleton<PlayerManager>.Get().Master.UserID, TeamToFight(), Camp.Red, true,
            start.Position, start.Rotation);
        Cradle.ChangeRouter(SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldStartRouter, 0, 0);
        CheckPlayStart();
        _levelLoaded = true;
    }

    protected override void Enlisted(DCombater combater)
    {
        if (combater.BindChar?.Trait.Check(TagEnum.BOSS) != true) return;
        _boss = combater;
        combater.MaxHp = Room.BossMaxHp;
        _bossHpSetter = combater.SetHpSetter(SetCombaterHp);
        _bossHpSetter(Room.BossHp);
    }

    protected override void Callback_EndConditionResult(bool win, int conditionFlag)
    {
        if (Holds(TimeOut))
        {
            Combat.ScaleTime(1);
            LevelSwitchMgr.DoLevelEnd(false);
        }
        // once the boss has fallen nobody is revived: who lies on the ground has won too
        else if (Holds(PlayerDie) && !Room.Finished)
        {
            Room.SendFail();
            DCombatFramePlayer.Current?.Stop();
            ShowReviveCountdown(FallSeconds);
        }
        else if (Holds(BossDie))
        {
            KillCombatersByCamp(Camp.Blue);
            LevelSwitchMgr.DoLevelEnd(true);
        }

        bool Holds(EnumLevelEndConditionType type) => LevelContext_endConditionMonitor.IsConditionTrue(type, conditionFlag);
    }

    protected override void Callback_WorldLevelEndState(int levelId, bool win)
    {
        EndWait();
        if (LevelRows.Find(levelId) is not { } level) return;
        if (win) ShowSuccessResult(_playerTeam?.BindTeam, winAnimMarker, level.showSuccessInterval);
        else ShowFailResult(level.showFailInterval);
    }

    void SetCombaterHp(DCombater combater, long hp)
    {
        if (hp < combater.Hp) Room.SendHpChange((int)Math.Min(combater.Hp - hp, int.MaxValue));
    }

    void CheckPlayStart()
    {
        if (!Room.Started) return;
        if (Room.SecondsToRevival > 0) ShowReviveCountdown(0);
        else if (_awaitsRevival) Callback_PlayWorldBossPlayerRevive();  // the word was lost with a connection
        else if (DCombatFramePlayer.Current is { Played: false } loop)
        {
            loop.Play();
            loop.SetStartTime(0);
        }
    }

    void ShowReviveCountdown(float delay)
    {
        if (_awaitsRevival) return;
        _awaitsRevival = true;
        DCombatFramePlayer.Current?.EnableInput(false);
        TargetInput.ShowVirtualInput(false);
        After(delay, () =>
        {
            if (!_awaitsRevival) return;
            UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Activity_Boss_startWait);
            if (!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Activity_Boss_result))
                UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Activity_Boss_result);
            UIMgr.CmdUI<UICmd_UI_Activity_Boss_result__SetRespawn>.Send(0);
            GLMisc.AddImageEffect<Grayscale>(LastCamera,
                static grey => SmoothUpdator.Create(0, 1, GreySeconds, value => grey.Fade = value, null, true));
        });
    }

    void HideReviveCountdown()
    {
        EndWait();
        DCombatFramePlayer.Current?.EnableInput(true);
        TargetInput.ShowVirtualInput(true);
    }

    void EndWait()
    {
        _awaitsRevival = false;
        GLMisc.RemoveImageEffect<Grayscale>(LastCamera);
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Activity_Boss_result);
    }

    void Callback_PlayWorldBossStart()
    {
        if (_levelLoaded && LevelSwitchMgr.GetLevelContext() is { IsRecordStopped: false }) CheckPlayStart();
    }

    void Callback_PlayWorldBossHpChange()
    {
        if (_boss is not { Valid: true } || _boss.Hp == Room.BossHp) return;
        _bossHpSetter!(Room.BossHp);
        _boss.CheckFail();
    }

    void Callback_PlayWorldBossQueryHp()
    {
        long hp = _playerTeam?.Hp ?? 0;
        Singleton<GameOnlineManager>.Get().SendMsg(Cmd.BattleCsQueryHp,
            new Body.Types.BATTLE_CS_QueryHp { UserHp = hp, Checksum = Room.CalcChecksum(hp) });
    }

    // It may come while the level is still loading, or when its time is up.
    void Callback_PlayWorldBossPlayerRevive()
    {
        if (!_awaitsRevival) return;
        HideReviveCountdown();
        RespawnFromFail(_playerTeam, RevivesByCommand);
    }
}

/// <summary>Runs the level of the world boss.</summary>
public sealed class OnlineWorldBossMainMgr : OnlineBossMainMgr
{
    protected override BossPlayManager Room => Singleton<WorldBossPlayManager>.Get();
    protected override bool RevivesByCommand => false;
}

/// <summary>Runs the level of a guild's boss.</summary>
public sealed class OnlineGuildBossMainMgr : OnlineBossMainMgr
{
    protected override BossPlayManager Room => Singleton<GuildBossPlayManager>.Get();
    protected override bool RevivesByCommand => true;
}
