namespace Kazro.Client.Combat;

/// <summary>Keeps the battle's monster groups, lets their members appear, and tells when a group has been wiped out.</summary>
public sealed class DCombatGroupManager : IFrameUpdator
{
    // In the order of their making, which decides the order of the monsters' serials.
    readonly List<CharacterGroup> _groupPool = [], _ticked = [];
    readonly SignalListener _signals = new();

    public DCombatGroupManager()
    {
        _signals.Listen<Signal_Character__GroupCreate>(Callback_GroupCreate);
        _signals.Listen<Signal_Character__GroupFirstSpawned>(Callback_GroupFirstSpawned);
        _signals.Listen<Signal_Character__GroupEmpty>(Callback_GroupEmpty);
        _signals.Listen<Signal_Combat__CombaterFail>(Callback_CombaterFail);
        _signals.Listen<Signal_Combat__CombaterDying>(Callback_CombaterDying);
    }

    public void Dispose()
    {
        foreach (CharacterGroup group in _groupPool) group.Dispose();
        _groupPool.Clear();
        _signals.Dispose();
    }

    /// <summary>Groups are ticked at every second step, for twice as long.</summary>
    public int GetTimeScale() => 2;

    public void Update(FrameWatch time)
    {
        // Before a shared battle begins, each client has made another number of steps.
        if (time.phase is not (1 or 3) || (!time.played && DCombatFramePlayer.InLockstep)) return;
        _ticked.AddRange(_groupPool);
        try
        {
            foreach (CharacterGroup group in _ticked) group.Tick(time.deltaTime);
        }
        finally
        {
            _ticked.Clear();
        }
    }

    public void Play() { }

    public void Stop() { }

    /// <summary>All that still wait appear at the next tick.</summary>
    public void SpawnNow()
    {
        foreach (CharacterGroup group in _groupPool)
            foreach (GroupMember member in group.WillSpawn) member.DelayTime = 0;
    }

    public bool IsEmpty(string code, uint token) => Find(code)?.IsEmpty(token) ?? true;

    CharacterGroup? Find(string? code)
    {
        foreach (CharacterGroup group in _groupPool)
            if (group.Code == code) return group;
        return null;
    }

    CharacterGroup? GroupOf(DCombater combater) =>
        combater.BindChar is { GroupCode.Length: > 0 } character ? Find(character.GroupCode) : null;

    void Callback_GroupCreate(string code, CharacterGroup group)
    {
        if (Find(code) is { } filed) filed.Merge(group);
        else _groupPool.Add(group);
    }

    void Callback_GroupFirstSpawned(string code) =>
        Singleton<DCombatManager>.Get().GetManualCombater()?.BindChar?.PlaySfxVoice(DCombatDefine.VoiceCharEncounter);

    void Callback_GroupEmpty(string code)
    {
        if (Find(code) is not { } group) return;
        group.Dispose();
        _groupPool.Remove(group);
    }

    void Callback_CombaterFail(DCombater combater) => GroupOf(combater)?.RemoveCharacter(combater.BindChar!);

    void Callback_CombaterDying(DCombater combater)
    {
        if (GroupOf(combater) is { } group && group.IsSpawnedOut() && group.CheckSpawned(IsDown))
            Signals.Find<Signal_Level__GroupPurge>()?.Invoke(group.Code);
    }

    static bool IsDown(Character? character) =>
        Singleton<DCombatManager>.Get().GetValidCombater(character) is not { Alive: true };
}
