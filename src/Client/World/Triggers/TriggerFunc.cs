namespace Kazro.Client.World;

/// <summary>What a trigger does. Pooled: an instance keeps nothing from one trigger to the next.</summary>
public abstract class TriggerFunc : IDisposable
{
    protected WorldTrigger _trigger;
    protected WorldTrigger.Param _param;
    protected Collider _col;

    public void Init(WorldTrigger trigger, WorldTrigger.Param param, Collider col)
    {
        _trigger = trigger;
        _param = param;
        _col = col;
    }

    public virtual void Dispose() { }
    public virtual void Update() { }
    /// <summary>True when the entry is accepted. One from outside may have no character.</summary>
    public virtual bool CharacterEnter(Character? character, Collider? other) => true;
    public virtual void CharacterExit(Character character, Collider? other) { }
    public virtual void ColliderEnter(Collider other) { }
    public virtual void ColliderExit(Collider other) { }

    protected static DCombater? CombaterOf(Character? character) =>
        character is not null && Singleton<DCombatManager>.Valid()
            ? Singleton<DCombatManager>.Get().GetValidCombater(character)
            : null;
}

/// <summary>Only tells the observers.</summary>
public sealed class TriggerFuncVoid : TriggerFunc;
