namespace Kazro.Client.Battle;

/// <summary>
/// Runs an ordinary level: the player's team against whatever the level's scene brings forth, until its conditions decide.
/// </summary>
public class LevelMainMgr : WorldMgrBase
{
    /// <summary>Battle seconds of slow motion after the last blow.</summary>
    protected const float VictorySeconds = 0.6f;
    const float GuideHeight = 0.02f, GuideTurnSeconds = 1;
    /// <summary>Where nothing can be lost, a fallen team gets up after so long.</summary>
    const float GetUpSeconds = 1;

    /// <summary>At the player's feet, pointing to where he should go. The second trails the first.</summary>
    public AssetPath guideEffect1 = new(), guideEffect2 = new();
    public string winAnimMarker = "Level_Victory_Marker";

    protected readonly SignalListener _signals = new();
    /// <summary>Everybody who isn't the player's.</summary>
    protected readonly List<Character> _characters = [];
    protected DCombatTeam? _playerTeam;
    CommonEffect? _guideEffectInstance1, _guideEffectInstance2;
    protected bool _levelLoaded;

    protected static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    protected override void Init()
    {
        _signals.Listen<Signal_World__LoadEnd>(Callback_WorldLoadEnd);
        _signals.Listen<Signal_Input__KeyPress>(Callback_InputKeyPress);
        _signals.Listen<Signal_Character__Create>(Callback_CharacterCreate);
        _signals.Listen<Signal_Player__TeamActivate>(Callback_TeamSwitchActivate);
        _signals.Listen<Signal_Combat__RemoveCombater>(Callback_CombatRemoveCombater);
        _signals.Listen<Signal_Combat__RespawnTeam>(Callback_CombatRespawnTeam);
        _signals.Listen<Signal_World__PlaySandEnter>(Callback_WorldPlaySandEnter);
        _signals.Listen<Signal_Level__EndConditionResult>((win, conditionFlag) =>
        {
            // Whoever was struck down before the end may reach the ground only after it.
            if (!IsWinning && LevelSwitchMgr.GetLevelContext() is not { IsRecordStopped: true })
                Callback_EndConditionResult(win, conditionFlag);
        });
        _signals.Listen<Signal_Level__EndState>(Callback_WorldLevelEndState);
        // The loop first: it clears all effects.
        DCombatFramePlayer.Init();
        _guideEffectInstance1 = MakeGuide(guideEffect1);
        _guideEffectInstance2 = MakeGuide(guideEffect2);
    }

    protected override void Term()
    {
        _signals.Dispose();
        DCombatFramePlayer.Term();
        foreach (Character character in _characters) character.OrNull()?.Term();
        _playerTeam?.BindTeam.Deactivate(false);
    }

    /// <summary>The player's team. The prologue comes before he has one: there the main character fights alone.</summary>
    protected virtual Team TeamToFight()
    {
        if (Master.TeamSubSystem.Current is { Count: > 0 } team) return team;
        team = new Team();
        team.Init(Master.TeamSubSystem.Act, 0, "", [Master.BuddySubSystem.Main], null);
        Master.TeamSubSystem.SetTeamPool(team);
        return team;
    }

    protected virtual void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        Object.Active = true;
        Signals.Find<Signal_World__ModeChangeRequest>()?.Invoke(WorldMode.WorldB, WorldChangeMode.Mode1, true);
        Combat.SetAllyCamp(Camp.Red);
        Transform start = MarkerOf(Singleton<DataHub>.Get().GetData<GameData_World>(id)!.playerMarker)?.CachedTrans ?? Transform;
        _playerTeam = Combat.CreateCombatTeam(Master.UserID, TeamToFight(), Camp.Red, true, start.Position, start.Rotation);
        // Behind the loading screen, so that no wave's first frame waits for its monsters.
        foreach (int monster in SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldTriggerArray.OrNull()?.Monsters() ?? [])
            Singleton<DCombatActionManager>.Get().Ahead.AddMonster(monster);
        Cradle.ChangeRouter(SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldStartRouter, 0, 0);
        DCombatFramePlayer.Current?.Play();
        DCombatFramePlayer.Current?.SetStartTime(0);
        _levelLoaded = true;
    }

    protected virtual void Callback_CombatRemoveCombater(DCombater combater)
    {
        if (combater.BindChar is { } character && _characters.Contains(character))
        {
            if (character.Trait.Check(TagEnum.BOSS))
            {
                character.ShowModels(false);  // the noise has burst; what was a boss stays until the world ends
                return;
            }
            _characters.Remove(character);
            character.Term();
        }
        else if (combater.InManual && _playerTeam is { } team)
        {
            Combat.ManualSwitchNext(team.ID);
            if (team.Hp == 0 && !LevelSwitchMgr.IsInRun) After(GetUpSeconds, team.Respawn);
        }
    }

    protected virtual void Callback_EndConditionResult(bool win, int conditionFlag)
    {
        if (!win) StartFailProc(Holds(EnumLevelEndConditionType.PlayerDie, conditionFlag));
        else if (Holds(EnumLevelEndConditionType.BehaviourWin, conditionFlag)) StartSuccessProc(0);
        else if (Holds(EnumLevelEndConditionType.BossDie, conditionFlag))
        {
            KillCombatersByCamp(Camp.Blue);
            StartSuccessProc(VictorySeconds);
        }
        else if (Holds(EnumLevelEndConditionType.GroupDie, conditionFlag)) StartSuccessProc(VictorySeconds);
    }

    protected static bool Holds(EnumLevelEndConditionType type, int conditionFlag) =>
        LevelContext_endConditionMonitor.IsConditionTrue(type, conditionFlag);

    protected virtual bool ShowsPose(GameData_Level level) => level.skipSuccessPose == 0;

    protected virtual void Callback_WorldLevelEndState(int levelId, bool win)
    {
        if (LevelRows.Find(levelId) is not { } level) return;
        if (!win) ShowFailResult(level.showFailInterval);
        else
        {
            ShowDrama(level.showEndDrama, () =>
            {
                if (ShowsPose(level)) ShowSuccessResult(_playerTeam?.BindTeam, winAnimMarker, level.showSuccessInterval);
            });
        }
    }

    protected override void LateUpdate()
    {
        if (_playerTeam?.GetStagedCombater()?.BindChar.OrNull() is not { } hero || _guideEffectInstance1 == null
            || _guideEffectInstance2 == null)
        {
            return;
        }
        WorldGuideMarker? goal = WorldGuideMarker.Current.OrNull();
        GLMisc.ShowEffect(_guideEffectInstance1, goal is not null);
        GLMisc.ShowEffect(_guideEffectInstance2, goal is not null);
        if (goal is null) return;
        (Transform first, Transform second) = (_guideEffectInstance1!.Body, _guideEffectInstance2!.Body);
        first.Position = second.Position = hero.Position + new Vector3(0, GuideHeight, 0);
        Vector3 way = (goal.CachedTrans.Position - first.Position) with { Y = 0 };
        if (way != Vector3.Zero) first.Rotation = Rotations.Look(way);
        ConstRotation.Rotate(second, first.Rotation, GuideTurnSeconds);
    }

    static CommonEffect? MakeGuide(AssetPath path)
    {
        EffectMgr effects = SceneSingleton<EffectMgr>.Get()!;
        if (path.Path.Length == 0 || effects.PlayEffect(path, null, null) is not { } guide) return null;
        effects.MakeInScene(guide);
        GLMisc.ShowEffect(guide, false);
        return guide;
    }

    void Callback_InputKeyPress(int index, string key)
    {
        if (_playerTeam is not null && !IsWinning) SwitchByKey(_playerTeam.ID, key);
    }

    void Callback_CharacterCreate(Character character)
    {
        if (character.Trait.Check(TagEnum.Player)) return;
        _characters.Add(character);
        if (Enlist(character) is { } combater) Enlisted(combater);
    }

    /// <summary>Somebody who isn't the player's has become a fighter.</summary>
    protected virtual void Enlisted(DCombater combater) { }

    protected virtual void Callback_TeamSwitchActivate(Team team, Buddy? active)
    {
        Singleton<CharacterManager>.Get().SetTargetCharacter(active?.BindChar);
        if (_levelLoaded) GiveSwitchBuff(team, active);
    }

    protected virtual void Callback_CombatRespawnTeam(bool in_success)
    {
        if (_playerTeam is not null) RespawnFromFail(in_success ? _playerTeam : null, false);
    }

    /// <summary>Allies who were left behind join the player in the new play area.</summary>
    protected virtual void Callback_WorldPlaySandEnter()
    {
        if (WorldPlaySand.Current.OrNull() is not { } area || Combat.GetManualCombater() is not { } player) return;
        List<DCombater> allies = [];
        Combat.GetValidAlliedCombaters(player.BindChar, allies);
        for (int i = 0; i < allies.Count; i++)
            if (allies[i].BindChar.OrNull() is { } ally && !area.InBox(ally)) area.GetMarker(i)?.Locate(ally);
    }
}
