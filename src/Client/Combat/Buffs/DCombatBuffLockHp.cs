namespace Kazro.Client.Combat;

/// <summary>Keeps the carrier's HP from changing, from falling, or from rising.</summary>
public sealed class DCombatBuffLockHp : DCombatBuff
{
    const int Any = 0, Decrease = 1, Increase = 2;

    public int lockType;

    public bool Refuses(bool rises) => lockType == Any || lockType == (rises ? Increase : Decrease);

    protected override void Trigger()
    {
        lockType = Data.intParam[0];
        _core.lockHpBuffs.Add(this);
    }

    protected override void Finish() => _core.lockHpBuffs.Remove(this);
}
