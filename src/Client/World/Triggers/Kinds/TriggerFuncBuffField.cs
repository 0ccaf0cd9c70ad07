namespace Kazro.Client.World;

/// <summary>Whoever is inside has the buff of int 0, in the name of object 1.</summary>
public sealed class TriggerFuncBuffField : TriggerFunc
{
    const float Endless = -1;

    readonly record struct ZoneBuffIncomer(Character character, DCombater combater, DCombatBuff buff);

    // A list, so that buffs end in the same order on every machine.
    readonly List<ZoneBuffIncomer> _incomers = [];

    public override bool CharacterEnter(Character? character, Collider? other)
    {
        if (IndexOf(character) >= 0 || CombaterOf(character) is not { } combater) return true;
        if (combater.CreateBuff(_param.GetInt(0), Endless, _param.GetObject<CombatContext>(1)) is { } buff) _incomers.Add(new(character!, combater, buff));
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
        (_, DCombater combater, DCombatBuff buff) = _incomers[index];
        _incomers.RemoveAt(index);
        // Buffs are pooled: one that has ended meanwhile may be another one by now.
        if (combater.GetBuff(_param.GetInt(0)) == buff) combater.DestroyBuff(buff);
    }

    int IndexOf(Character? character)
    {
        for (int i = 0; i < _incomers.Count; i++)
            if (ReferenceEquals(_incomers[i].character, character)) return i;
        return -1;
    }
}
