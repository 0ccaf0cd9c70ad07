namespace Kazro.Client.Battle;

/// <summary>
/// Runs the survival climb: stage after stage in one scene, each with the monsters and restore points that its row draws.
/// </summary>
public sealed class SurvivalMainMgr : LevelMainMgr
{
    const string Group = "Survival", IgnoredGroup = "Ignore";
    const float BossStaysSeconds = 5, FadeInSeconds = 0.3f;
    const int RestoreWeight = 100;

    /// <summary>Tells when its object is gone: taken by the player, or cleared away.</summary>
    public sealed class RestorePoint : Component
    {
        protected override void OnDestroyed() => Signals.Find<Signal_Play_Survival__RemoveRestorePoint>()?.Invoke(Object);
    }

    /// <summary>What is drawn from slot i of a row stands at the marker "prefix_" and i + 1 in two digits.</summary>
    public string monsterMarkerPrefix = "", restoreMarkerPrefix = "";
    /// <summary>Monsters of this alias needn't be beaten.</summary>
    public string ignoreAlias = "survival_ignore";

    readonly List<SceneObject> _restorePoints = [];
    string _playerMarker = "";

    static DataHub Tables => Singleton<DataHub>.Get();
    static SurvivalPlayManager Play => Singleton<SurvivalPlayManager>.Get();

    /// <summary>An index by its weight, from the battle's generator; -1 when nothing weighs anything.</summary>
    public static int RandomMemberIndex(List<int> weights)
    {
        int left = Combat.Random(weights.Sum());
        return weights.FindIndex(weight => (left -= weight) < 0);
    }

    protected override void Init()
    {
        base.Init();
        _signals.Listen<Signal_Play_Survival__StartNewLevel>(Callback_SurvivalStartNewLevel);
        _signals.Listen<Signal_Play_Survival__RemoveRestorePoint>(point => _restorePoints.Remove(point));
    }

    protected override void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        base.Callback_WorldLoadEnd(id, initParam);
        _playerMarker = Tables.GetData<GameData_World>(id)!.playerMarker;
        RefreshMonsterGroup(Play.NowNeedPassLv, Play.ActivityId);
    }

    protected override void Callback_EndConditionResult(bool win, int conditionFlag)
    {
        if (Holds(EnumLevelEndConditionType.GroupDie, conditionFlag)) StartSuccessProc(VictorySeconds);
        else if (Holds(EnumLevelEndConditionType.TimeOut, conditionFlag)) StartFailProc(false);
        else if (Holds(EnumLevelEndConditionType.PlayerDie, conditionFlag)) StartFailProc(true);
    }

    protected override void Callback_WorldLevelEndState(int levelId, bool win)
    {
        if (LevelRows.Find(levelId) is not { } level) return;
        if (!win)
        {
            ShowFailResult(level.showFailInterval);
            return;
        }
        RemoveAllRestorePoints();  // one may stand where the winner poses
        ShowSuccessResult(_playerTeam?.BindTeam, winAnimMarker, level.showSuccessInterval);
    }

    protected override void Callback_CombatRemoveCombater(DCombater combater)
    {
        base.Callback_CombatRemoveCombater(combater);
        if (combater.BindChar is { } boss && boss.Trait.Check(TagEnum.BOSS) && _characters.Remove(boss))
            GameTimer.Create(GameTimer.TIMER_SURVIVAL, BossStaysSeconds, null, () => boss.OrNull()?.Term());
    }

    void Callback_SurvivalStartNewLevel(int level)
    {
        if (_playerTeam is not { } team) return;
        Transform start = MarkerOf(_playerMarker)?.CachedTrans ?? Transform;
        team.BindTeam.Activate(team.GetTeamIndexInQueue(0), true, ModelType.Default);
        team.Reposition(start.Position, start.Rotation);
        team.GetStagedCombater()?.ShutdownCombat();
        team.GetStagedCombater()?.StartCombat();
        DCombatFramePlayer.Current?.Play();
        // The victory has switched them off.
        Singleton<DCombatEffectManager>.Get().EnableShake(true);
        Singleton<DCombatEffectManager>.Get().EnableBlur(true);
        foreach (CommonEffect pose in MarkerOf(winAnimMarker)?.Object.GetComponentsBelow<CommonEffect>(inactiveToo: true) ?? [])
            pose.Term();
        RemoveCombatersByCamp(Camp.Blue);
        RemoveStageOwnedCombaters();
        RemoveAllRestorePoints();
        RefreshMonsterGroup(level, Play.ActivityId);
        Cradle.ResetCameraTransform(start.Position, start.Rotation);
        UIMgr.ShowFadeIn(FadeInSeconds, static () =>
        {
            UIMgr.RecoverNowShownUI();
            SceneSingleton<WorldTargetInput>.Get()?.ShowVirtualInput(true);
        });
        // A team that fell together with the last monster has won its stage, but nobody is left for this one.
        if (team.Hp == 0) Signals.Find<Signal_Level__EndEvent>()?.Invoke(LevelEndEvent.PlayerDead);
    }

    void RefreshMonsterGroup(int stage, int activityId)
    {
        Tables.GetDataList(out List<GameData_SurvivalPlayMonsters> rows);
        if (rows.Find(row => row.levelID == stage && row.activityID == activityId) is not { } row) return;
        List<GroupMember> toBeat = [], ignored = [];
        for (int i = 0; i < row.fixedMonsterID.Length; i++) Add(row.fixedMonsterID[i], row.fixedMarker[i]);
        foreach (int i in Draw([.. row.randomMonsterID.Select((id, i) => id == 0 ? 0 : row.randomMonsterMerit[i])],
            row.randomCount))
        {
            Add(row.randomMonsterID[i], SlotMarker(monsterMarkerPrefix, i));
        }
        CharacterGroup.Create(Group, Camp.Blue, toBeat, CharacterTag.Zero, null);
        CharacterGroup.Create(IgnoredGroup, Camp.Blue, ignored, CharacterTag.Zero, null);

        for (int i = 0; i < row.fixedRestoreName.Length; i++)
            PlaceRestorePoint(row.fixedRestoreName[i], row.fixedRestoreMarker[i]);
        foreach (int i in Draw([.. row.randomRestoreName.Select(static name => string.IsNullOrEmpty(name) ? 0 : RestoreWeight)],
            row.randomRestoreCount))
        {
            PlaceRestorePoint(row.randomRestoreName[i], SlotMarker(restoreMarkerPrefix, i));
        }

        void Add(int id, string markerName)
        {
            if (id == 0 || Tables.GetData<GameData_Character>(id) is not { } monster) return;
            if (MarkerOf(markerName) is { } marker)
                (monster.alias == ignoreAlias ? ignored : toBeat).Add(new GroupMember(id, marker.CachedTrans, 0));
            else Log.Missing("marker", markerName);
        }
    }

    /// <summary>Slots by their weights, none twice.</summary>
    static IEnumerable<int> Draw(List<int> weights, int count)
    {
        for (int i = 0; i < count; i++)
        {
            if (RandomMemberIndex(weights) is not (>= 0 and var slot)) continue;
            weights[slot] = 0;
            yield return slot;
        }
    }

    static string SlotMarker(string prefix, int slot) => $"{prefix}_{slot + 1:d2}";

    void PlaceRestorePoint(string? name, string markerName)
    {
        if (CreateRestorePoint(name) is { } point && MarkerOf(markerName) is { } marker)
            Misc.SetParent(point.Transform, marker.CachedTrans, keepLayer: true);
    }

    SceneObject? CreateRestorePoint(string? name)
    {
        if (string.IsNullOrEmpty(name) || Assets.Load<SceneObject>(name).OrNull() is not { } template) return null;
        SceneObject point = Objects.Copy(template);
        point.Name = template.Name;
        point.AddComponent<RestorePoint>();
        _restorePoints.Add(point);
        return point;
    }

    void RemoveAllRestorePoints()
    {
        foreach (SceneObject point in _restorePoints.ToArray()) Objects.Destroy(point);
    }

    void RemoveStageOwnedCombaters()
    {
        if (_playerTeam?.GetStagedCombater() is not { } owner) return;
        List<DCombater> owned = [];
        Combat.GetValidCombatersByOwner(owner, owned);
        foreach (DCombater summon in owned)
            if (summon is { Alive: true, BindChar: { } character } && character.Trait.Check(TagEnum.Summon))
                Combat.RemoveCombater(character);
    }
}
