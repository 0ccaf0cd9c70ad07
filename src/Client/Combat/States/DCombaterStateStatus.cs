namespace Kazro.Client.Combat;

/// <summary>A buff holds the fighter: weakened, stunned or afloat. That buff plays the clip, and ends the state.</summary>
public sealed class DCombaterStateStatus : DCombaterState
{
    byte _priority;

    public override byte Priority => _priority;
    public override State Type => State.Status;

    protected override void Begin()
    {
        _priority = _core.statusParams.priority;
        if (_core.InManual) Signals.Find<Signal_Combat__StatusBegin>()?.Invoke(Self);
    }

    public override State Update(float deltaTime) => Self.PrepareOverdueDeath() ? State.Hit : State.Status;

    protected override void End()
    {
        if (_core.InManual) Signals.Find<Signal_Combat__StatusEnd>()?.Invoke(Self);
    }
}
