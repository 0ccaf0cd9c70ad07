namespace Kazro.Client.Combat;

/// <summary>
/// The world of one battle: its fighters by camp, its teams, its random numbers and its serials. Every order in it depends on
/// nothing but what happened, so that all clients of a battle step alike.
/// </summary>
public sealed partial class DCombatManager : IFrameUpdator
{
    const int SeedRange = 500000;
    /// <summary>Set in every serial that is handed out here: those sort behind the members of teams.</summary>
    const uint AutomaticSerial = 0x80000000;

    /// <summary>By ascending serial.</summary>
    readonly List<DCombater> _combaterPool = new(20);
    readonly SlotMap<uint, DCombater> _campRed = new(), _campBlue = new(), _campNeutral = new();
    readonly SlotMap<int, DCombatTeam> _teamPool = new();
    readonly SeededRandom _ownRandom;
    Camp _allyCamp;
    uint _serialBase;
    SeededRandom _random;
    int _seed, _contactOrder;

    public DCombatManager()
    {
#pragma warning disable RS0030 // The one place where chance enters a battle; one that is shared is given its seed.
        _ownRandom = new SeededRandom(System.Random.Shared.Next());
#pragma warning restore RS0030
        _random = new SeededRandom(_seed = _ownRandom.Next(0, SeedRange));
        SetSerialBase((uint)Random(SeedRange));
        Listen();
    }

    public int LevelID { get; set; }
    /// <summary>Seconds of the steps that were played.</summary>
    public float PlayedTime { get; private set; }
    /// <summary>How many numbers were drawn since the seed was set.</summary>
    public int Draws => _random.Draws;

    public void Dispose()
    {
        foreach (Camp camp in (ReadOnlySpan<Camp>)[Camp.Red, Camp.Blue, Camp.Neutral])
        {
            foreach (DCombater combater in MapOf(camp)!.Values)
            {
                combater.BindChar?.Trait.Remove((TagEnum)camp);
                combater.Dispose();
            }
            MapOf(camp)!.Clear();
        }
        _combaterPool.Clear();
        _teamPool.Clear();
        _signals.Dispose();
    }

    public int GetTimeScale() => 1;

    public void Update(FrameWatch time)
    {
        if (time.played) PlayedTime += time.deltaTime;
        foreach (DCombatTeam team in _teamPool.Values)
        {
            DCombatFramePlayer.Logger.RecordTemID(team.ID);
            team.UpdateCoolDown(time.deltaTime);
            team.UpdateDaemon(time.deltaTime);
        }
        for (int i = 0; i < _combaterPool.Count; i++)
        {
            try { _combaterPool[i].Update(time); }
            catch (Exception e) { Debug.LogException(e); }  // the others fight on
        }
    }

    public void Play() { }

    public void Stop()
    {
        for (int i = 0; i < _combaterPool.Count; i++) _combaterPool[i].RequestStop();
    }

    public void SetRandomSeed(int seed) => _random = new SeededRandom(_seed = seed);

    /// <summary>Begins the numbers of the seed anew.</summary>
    public void RewindRandom() => SetRandomSeed(_seed);

    public int Random(int maxNotInclude) => Random(0, maxNotInclude);

    public int Random(int min, int maxNotInclude)
    {
        int value = _random.Next(min, maxNotInclude);
        DCombatFramePlayer.Logger.RecordRandom(value);
        return value;
    }

    /// <summary>
    /// A number for a fighter's own thinking. In a shared battle only its owner's client thinks for a team, so that draws apart.
    /// </summary>
    public int RandomFor(DCombater combater, int min, int maxNotInclude) =>
        combater.Team is not null && DCombatFramePlayer.InLockstep
            ? _ownRandom.Next(min, maxNotInclude)
            : Random(min, maxNotInclude);

    public void SetSerialBase(uint serialBase) => _serialBase = serialBase & 0xFFFF | AutomaticSerial;

    /// <summary>For colliders that enter the battle: they touch in this order, whatever pool their objects came from.</summary>
    public int NextContactOrder() => ++_contactOrder;

    public DCombatTeam CreateCombatTeam(int teamID, Team team, Camp camp, bool manual, Vector3 position, Quaternion rotation)
    {
        DCombatTeam made = _teamPool[teamID] = new DCombatTeam(teamID, team, camp, manual);
        made.Init(position, rotation);
        return made;
    }

    public DCombatTeam? GetCombatTeamByID(int teamID) => _teamPool.GetValueOrDefault(teamID);

    public DCombatTeam? GetCombatTeam(Team? team)
    {
        foreach (DCombatTeam own in _teamPool.Values)
            if (own.BindTeam == team) return own;
        return null;
    }

    public DCombatTeam? GetManualCombatTeam()
    {
        foreach (DCombatTeam team in _teamPool.Values)
            if (team.InManual) return team;
        return null;
    }

    public DCombater? GetManualCombater() => GetManualCombatTeam()?.GetStagedCombater();

    /// <param name="rs">Its serial; 0 for the next one.</param>
    public DCombater? CreateCombater(Character? bindChar, Camp camp, uint rs)
    {
        if (camp == Camp.Void || bindChar == null) return null;
        bindChar!.Trait.Remove(TagEnum.Ally, TagEnum.Hostile).Add(camp == _allyCamp ? TagEnum.Ally : TagEnum.Hostile);
        bindChar.RemoteSerial = rs != 0 ? rs : ++_serialBase;
        bindChar.CreateAvatarModels(ModelType.Default);
        if (bindChar.ActiveModel is { } model) model.CanRecycle = true;

        var combater = new DCombater(bindChar);
        int place = _combaterPool.Count;
        while (place > 0 && _combaterPool[place - 1].RemoteSerial > combater.RemoteSerial) place--;
        _combaterPool.Insert(place, combater);
        MapOf(camp)?.Add(combater.RemoteSerial, combater);
        combater.SetCamp(camp);
        combater.SetManual(false);
        combater.StartCombat();
        DCombatFramePlayer.Logger.AddCombater(combater);
        return combater;
    }

    public void RemoveCombater(Character? character)
    {
        if (character is null) return;
        DCombater? combater = null;
        foreach (Camp camp in (ReadOnlySpan<Camp>)[Camp.Blue, Camp.Red, Camp.Neutral])
        {
            if (!MapOf(camp)!.Remove(character.RemoteSerial, out combater)) continue;
            character.Trait.Remove((TagEnum)camp);
            break;
        }
        if (combater is null || !_combaterPool.Remove(combater)) return;
        Signals.Find<Signal_Combat__RemoveCombater>()?.Invoke(combater);
        combater.CheckSkillAux(SkillAuxCond.Fail, combater, null);
        combater.Dispose();
    }

    public void SetCombaterCamp(DCombater combater, Camp newCamp)
    {
        if (newCamp == Camp.Void || newCamp == combater.Camp) return;
        MapOf(combater.Camp)?.Remove(combater.RemoteSerial);
        MapOf(newCamp)?.Add(combater.RemoteSerial, combater);
        combater.SetCamp(newCamp);
    }

    /// <summary>The local player's side, for fighters made from now on.</summary>
    public void SetAllyCamp(Camp camp) => _allyCamp = camp;

    public void CombaterStart()
    {
        for (int i = 0; i < _combaterPool.Count; i++) _combaterPool[i].StartCombat();
    }

    public void CombaterShutdown()
    {
        for (int i = 0; i < _combaterPool.Count; i++) _combaterPool[i].ShutdownCombat();
    }

    /// <summary>Scales every fighter's own time for so many seconds.</summary>
    public void ScaleTime(float scale, float time)
    {
        foreach (DCombater combater in _combaterPool) combater.ScaleTime(scale, time);
    }

    /// <summary>The same until it is set to 1.</summary>
    public void ScaleTime(float scale)
    {
        foreach (DCombater combater in _combaterPool) combater.ScaleTime(scale);
    }

    SlotMap<uint, DCombater>? MapOf(Camp camp) =>
        camp switch { Camp.Red => _campRed, Camp.Blue => _campBlue, Camp.Neutral => _campNeutral, _ => null };
}
