namespace Kazro.Client.Combat;

/// <summary>The fighter stands and waits for a command; with a watch script it eyes its target meanwhile.</summary>
public sealed class DCombaterStateThink : DCombaterState
{
    /// <summary>Seconds: longer than any interval, so that a watch begins at once.</summary>
    const float LongAgo = 3600;

    float _timeAccumCheck;

    public override byte Priority => StatePriority_Think;
    public override State Type => State.Think;

    protected override void Begin()
    {
        _timeAccumCheck = LongAgo;
        if (_core.InManual) Signals.Find<Signal_Combat__ThinkBegin>()?.Invoke(Self);
    }

    public override State Update(float deltaTime)
    {
        if (Self.PrepareOverdueDeath()) return State.Hit;
        ThinkParams watch = _core.thinkParams;
        if (string.IsNullOrEmpty(watch.watchOnScript) || string.IsNullOrEmpty(watch.watchOnFunc)) return State.Think;
        if ((_timeAccumCheck += deltaTime) >= watch.watchOnTimeInterval)
        {
            RunScript(watch.watchOnScript, watch.watchOnFunc);
            _timeAccumCheck = 0;
        }
        if (Model?.InReadyAction() == false && _core.SearchTarget is { } target && _core.IsCombaterValid(target))
            _core.BindChar.Face(target.BindChar!.Position, (int)SmoothType.Slow);
        return State.Think;
    }

    protected override void End()
    {
        _core.thinkParams.watchOnScript = _core.thinkParams.watchOnFunc = "";
        if (_core.InManual) Signals.Find<Signal_Combat__ThinkEnd>()?.Invoke(Self);
    }
}
