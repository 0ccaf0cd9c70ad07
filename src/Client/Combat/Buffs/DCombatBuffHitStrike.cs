namespace Kazro.Client.Combat;

/// <summary>A stance that answers one hit from within its arc.</summary>
public sealed class DCombatBuffHitStrike : DCombatBuff
{
    /// <summary>The answer to a blow, the answer to a shot, and the bullet that goes back.</summary>
    public int skillAction0, skillAction1, bullet1;
    public float range, bulletDelay;

    CommonEffect? _hitBody;

    protected override void Trigger()
    {
        skillAction0 = Data.intParam[0];
        skillAction1 = Data.intParam[1];
        bullet1 = Data.intParam[2];
        range = Arc;
        bulletDelay = Data.floatParam[1];
        _core.hitStrikeBuffs.Add(this);
        if (string.IsNullOrEmpty(Data.stringParam[0]) || Model is not { } model) return;
        _hitBody = model.PlayEffect(Data.stringParam[0], Data.stringParam[1], false, float.PositiveInfinity);
        _hitBody?.Object.Layer = model.Object.Layer;
    }

    protected override void Finish()
    {
        _core.hitStrikeBuffs.Remove(this);
        _hitBody.OrNull()?.Term();
        _hitBody = null;
    }
}
