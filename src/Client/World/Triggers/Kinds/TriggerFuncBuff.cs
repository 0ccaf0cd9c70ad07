namespace Kazro.Client.World;

/// <summary>Gives the buff of int 0 for float 0 seconds, in the name of object 1; a negative id takes that buff away.</summary>
public sealed class TriggerFuncBuff : TriggerFunc
{
    public override bool CharacterEnter(Character? character, Collider? other)
    {
        if (CombaterOf(character) is not { } combater) return true;
        int id = _param.GetInt(0);
        float life = _param.GetFloat(0);
        if (id < 0) combater.DestroyBuff(-id);
        else combater.CreateBuff(id, life == 0 ? 1 : life, _param.GetObject<CombatContext>(1));
        return true;
    }
}
