namespace Kazro.Client.Combat;

// What trees call to choose a target and to learn how things stand. Names and parameters are their contract.
public sealed partial class DCombatCore
{
    /// <summary>Those gathered last, and those of them in sight.</summary>
    readonly List<DCombater> _candidates1 = new(5), _candidates2 = new(5);
    double _lastThink;

    bool SearchTargetStands => SearchTarget is { BindChar: not null, Cloaking: false, Hp: > 0 };

    /// <param name="is_coercion">Chooses anew even if the present target is still good.</param>
    public void FindHostileTarget(bool include_neutral, bool is_coercion)
    {
        if (KeepsTarget(is_coercion)) return;
        GatherInSight(include_neutral);
        SearchTarget = NearestInSight();
    }

    public void FindRandomTarget(bool include_neutral, bool is_coercion)
    {
        if (KeepsTarget(is_coercion)) return;
        GatherInSight(include_neutral);
        SearchTarget = _candidates2.Count == 0 ? null : _candidates2[Random(0, _candidates2.Count)];
    }

    public void FindMiniHPTarget(bool include_neutral)
    {
        SearchTarget = null;
        foreach (DCombater hostile in GatherHostile(include_neutral))
            if (SearchTarget is null || HpRatioOf(hostile) < HpRatioOf(SearchTarget)) SearchTarget = hostile;
    }

    /// <summary>
    /// Where the level has a place to guard, only those count who are near it: who runs out to meet one is missing when others
    /// come from behind. Not for trees that run on several clients.
    /// </summary>
    public void FindIntruder()
    {
        const float Guarded = 10, ShareOfWay = 0.25f;
        if (WorldGuideMarker.Current.OrNull() is not { isGuarded: true } marker) return;
        SearchTarget = null;
        float least = float.PositiveInfinity;
        foreach (DCombater hostile in GatherHostile(false))
        {
            float away = Exact.Distance(hostile.BindChar!.Position, marker.CachedTrans.Position);
            float threat = away + ShareOfWay * _bindChar.Distance(hostile.BindChar);
            if (away < Guarded && threat < least)
            {
                SearchTarget = hostile;
                least = threat;
            }
        }
    }

    public void FindDesignatedCharacter([Names("GameData_Character")] int character_id, bool include_neatral)
    {
        SearchTarget = null;
        foreach (DCombater hostile in GatherHostile(include_neatral))
            if (hostile.Data.ID == character_id) SearchTarget ??= hostile;
    }

    public void FindMasterTarget(bool is_coercion) => SearchTarget = Self.Owner;

    public void BeginFindAutoTarget()
    {
        if (!SearchTargetStands) GatherInSight(true);
    }

    /// <summary>Keeps a good target, or takes the nearest of those last seen.</summary>
    public bool CheckFindNextTargetMode1() => SearchTargetStands || (SearchTarget = NearestInSight()) is not null;

    public bool CheckFindUseCurrent()
    {
        if (!IsCombaterValid(SearchTarget)) SearchTarget = null;
        return SearchTarget is not null;
    }

    public void SetTargetToOtherMonster(float range_radius)
    {
        _candidates1.Clear();
        Manager.GetValidAlliedCombaters(_bindChar, _candidates1);
        foreach (DCombater ally in _candidates1)
            if (_bindChar.Distance(ally.BindChar) <= range_radius) ally.SetSearchTarget(SearchTarget);
    }

    public void ClearTarget() => SearchTarget = null;

    public bool CheckExistTarget(int target_type = 0) => IsCombaterValid(SearchTarget);

    /// <summary>True once in the character's time between decisions.</summary>
    public bool CheckThink()
    {
        double now = GetNowTime();
        if (now - _lastThink < Self.Data.searchTime) return false;
        _lastThink = now;
        return true;
    }

    /// <summary>Milliseconds of the fighter's own time.</summary>
    public double GetNowTime() => _existTime * 1000.0;

    /// <summary>Milliseconds since the local player's last input; not for trees that run on several clients.</summary>
    public int GetManualDtime() => SceneSingleton<DCombatFramePlayer>.Get()!.ManualTimeInterval;

    public TreeStatus wait_time(float time) => TreeStatus.Invalid;

    public int RandomNum() => Random(0, PartsOfAll);

    public float GetTargetHpRatio() => IsCombaterValid(SearchTarget) ? HpRatioOf(SearchTarget) : 0;

    public float GetHpRatio() => HpRatioOf(Self);

    public float GetDistanceToTarget() => GetTargetDistance(SearchTarget, false);

    /// <summary>To the local player; not for trees that run on several clients.</summary>
    public float GetDistanceToPlayer() => GetTargetDistance(Manager.GetManualCombater(), false);

    public float GetDistanceToMaster() => GetTargetDistance(Self.Owner, false);

    public float GetDistanceToMonster([Names("GameData_Character")] int mon_id)
    {
        IReadOnlyList<Character> all = Singleton<CharacterManager>.Get().Characters;
        float least = float.MaxValue;
        bool any = false;
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i].Data!.ID != mon_id) continue;
            any = true;
            if (Manager.GetValidCombater(all[i]) is { } monster) least = MathF.Min(least, GetTargetDistance(monster, false));
        }
        return any ? MathF.Max(0, least) : 0;
    }

    public float GetMonsterHpRatio([Names("GameData_Character")] int mon_id)
    {
        IReadOnlyList<Character> all = Singleton<CharacterManager>.Get().Characters;
        Character? nearest = null;
        float least = float.PositiveInfinity;
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i].Data!.ID != mon_id) continue;
            float distance = Exact.Distance(Position, all[i].Position);
            if (distance < least)
            {
                nearest = all[i];
                least = distance;
            }
        }
        return Manager.GetValidCombater(nearest) is { } monster ? HpRatioOf(monster) : 0;
    }

    public int GetNumberOfRoleType([Names("GameData_Character")] int param0) => Manager.GetCharacterCountByID(param0);

    /// <summary>None whom this fighter called into that group is alive or still to come.</summary>
    public bool IsGruopMonsterAllDead(string param0) =>
        Singleton<DCombatGroupManager>.Get().IsEmpty(param0, _bindChar.RemoteSerial);

    /// <param name="target_type">0 asks about the fighter itself, any other about its target.</param>
    public bool Check_target_buff(int target_type, [Names("GameData_Buff")] int buff_id) =>
        (target_type == 0 ? Self : SearchTarget)?.HasBuff(buff_id) == true;

    public bool Check_attack_state() => Self.State == DCombatDefine.State.Attack;

    public bool IsSkillCDOk(int param0) => EntryAction(param0) is { } entry && Self.CheckSkillState(entry);

    SkillAction? EntryAction(int skillIndex) => _bindChar.SkillSystem.GetSelectSkillByKey(skillIndex)?.EntryAction;

    bool KeepsTarget(bool coerced) => !coerced && IsCombaterValid(SearchTarget) && SearchTarget != Self.Owner;

    List<DCombater> GatherHostile(bool withNeutral)
    {
        _candidates1.Clear();
        Manager.GetValidHostileCombaters(_bindChar, withNeutral, _candidates1);
        return _candidates1;
    }

    void GatherInSight(bool withNeutral)
    {
        _candidates2.Clear();
        FindSearchTargets(GatherHostile(withNeutral), _candidates2);
    }

    DCombater? NearestInSight()
    {
        DCombater? nearest = null;
        float least = float.PositiveInfinity;
        foreach (DCombater seen in _candidates2)
        {
            float distance = _bindChar.Distance(seen.BindChar);
            if (distance < least)
            {
                nearest = seen;
                least = distance;
            }
        }
        return nearest;
    }

    static float HpRatioOf(DCombater combater) => combater.MaxHp == 0 ? 0 : (float)combater.Hp / combater.MaxHp;
}
