namespace Kazro.Client.Combat;

/// <summary>The carrier heals by a share of the damage that it deals.</summary>
public sealed class DCombatBuffSuckHp : DCombatBuff
{
    /// <summary>Parts per 10,000.</summary>
    public int ratio;

    protected override void Trigger()
    {
        ratio = Data.intParam[0];
        _core.suckHpBuffs.Add(this);
    }

    protected override void Finish() => _core.suckHpBuffs.Remove(this);
}
