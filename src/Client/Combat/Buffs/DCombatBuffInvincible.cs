namespace Kazro.Client.Combat;

/// <summary>Hits from within its arc do nothing, unless they break its level.</summary>
public sealed class DCombatBuffInvincible : DCombatBuff
{
    public int level;
    /// <summary>Degrees around the front; around the back below 0.</summary>
    public float range;

    protected override void Trigger()
    {
        level = Data.intParam[0];
        range = Arc;
        _core.invincibleBuffs.Add(this);
    }

    protected override void Finish() => _core.invincibleBuffs.Remove(this);
}
