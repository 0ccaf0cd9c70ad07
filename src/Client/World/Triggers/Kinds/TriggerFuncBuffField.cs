namespace Kazro.Client.World;

/// <summary>Whoever is inside has the buff of int 0, in the name of object 1.</summary>
public sealed class TriggerFuncBuffField : TriggerFunc
{
    const float Endless = -1;

    readonly record struct ZoneBuffIncomer(Character character, DCombater combater, int serial);

    // A list, so that buffs end in the same order on every machine.
    readonly List<ZoneBuffIncomer> _incomers = [];

    public override bool CharacterEnter(Character? character, Collider? other)
    {
        if (IndexOf(character) >= 0 || CombaterOf(character) is not { } combater) return true;
        DCombatBuff? buff = combater.CreateBuff(_param.GetInt(0), Endless, _param.GetObject<CombatContext>(1));
        if (buff is not null) _incomers.Add(new(character!, combater, buff.Serial));
        return true;
    }

    public override void CharacterExit(Character character, Collider? other)
    {
        if (IndexOf(character) is >= 0 and var index) Release(index);
    }

    public override void Dispose()
    {
        while (_incomers.Count > 0) Release(0);
    }

    void Release(int index)
    {
        (_, DCombater combater, int serial) = _incomers[index];
        _incomers.RemoveAt(index);
        combater.DestroyBuff(_param.GetInt(0), serial);
    }

    int IndexOf(Character? character)
    {
        for (int i = 0; i < _incomers.Count; i++)
            if (ReferenceEquals(_incomers[i].character, character)) return i;
        return -1;
    }
}
