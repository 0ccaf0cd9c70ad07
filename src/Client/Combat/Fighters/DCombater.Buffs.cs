namespace Kazro.Client.Combat;

// The buffs that live on a fighter: at most one of each id.
public sealed partial class DCombater
{
    readonly SlotMap<int, DCombatBuff> _buffPool = new();
    readonly List<KeyValuePair<int, DCombatBuff>> _tickedBuffs = [];

    public int BuffCount => _buffPool.Count;
    public bool HasBuff(int id) => _buffPool.ContainsKey(id);
    public DCombatBuff? GetBuff(int id) => _buffPool.GetValueOrDefault(id);

    /// <summary>None without such a row, against immunity, and beside one of the same id that can't be replaced.</summary>
    /// <param name="life">Seconds; 0 takes the row's own, below 0 is endless.</param>
    public DCombatBuff? CreateBuff(int id, float life, CombatContext? instigator)
    {
        if (Core == null || Singleton<DataHub>.Get().GetData<GameData_Buff>(id) is not { } row) return null;
        var type = (BuffType)row.type;
        if (Core!.CanImmunizeBuff(row.type)) return null;
        if (HasBuff(id))
        {
            if (!DCombatBuff.CheckFungible(type)) return null;
            DestroyBuff(id);
        }
        if (DCombatBuff.Take(type) is not { } buff) return null;
        buff.Bind(Core, row, life, instigator);
        DestroyBuff(id);  // what it set off may have given the same buff again
        return _buffPool[id] = buff;
    }

    public void DestroyBuff(int id)
    {
        if (_buffPool.Remove(id, out DCombatBuff? buff)) buff.Dispose();
    }

    /// <summary>Only that very binding: another of the same row may have taken its place, and its object too.</summary>
    internal void DestroyBuff(int id, int serial)
    {
        if (GetBuff(id)?.Serial == serial) DestroyBuff(id);
    }

    /// <summary>Nothing when it has ended: its object may serve another fighter by now.</summary>
    public void DestroyBuff(DCombatBuff buff)
    {
        foreach ((int id, DCombatBuff live) in _buffPool)
        {
            if (live != buff) continue;
            DestroyBuff(id);
            return;
        }
    }

    public void ClearBuff()
    {
        foreach ((int id, _) in _buffPool) DestroyBuff(id);
    }

    public void ClearBuff(BuffType type)
    {
        foreach ((int id, DCombatBuff buff) in _buffPool)
            if ((BuffType)buff.Data.type == type) DestroyBuff(id);
    }

    // Those that begin meanwhile wait for the next step.
    void UpdateBuff(float dt)
    {
        if (_buffPool.Count == 0) return;
        _tickedBuffs.Clear();
        foreach (KeyValuePair<int, DCombatBuff> entry in _buffPool) _tickedBuffs.Add(entry);
        foreach ((int id, DCombatBuff buff) in _tickedBuffs)
            if (_buffPool.GetValueOrDefault(id) == buff && !buff.Tick(dt)) DestroyBuff(buff);
    }
}
