namespace Kazro.Client.Combat;

/// <summary>Changes how fast the carrier moves and strikes; it can't run meanwhile.</summary>
public sealed class DCombatBuffSpeedUp : DCombatBuff
{
    protected override void Trigger()
    {
        _core.forceWalk++;
        _core.moveSpeedUpRatio += Data.floatParam[0];
        _core.attackSpeedUpRatio += Data.floatParam[1];
    }

    protected override void Finish()
    {
        _core.forceWalk--;
        _core.moveSpeedUpRatio -= Data.floatParam[0];
        _core.attackSpeedUpRatio -= Data.floatParam[1];
    }
}
