/*
 * Sends the model along the path in _core.moveParams and hands over to Think once it has stopped.
 * Begin also fixes the rank that Priority reports.
 */
namespace Kazro.Client.Combat;

/// <summary>The fighter walks or runs along a path, until it arrives or is stopped.</summary>
public sealed class DCombaterStateMove : DCombaterState
{
    byte _priority;

    public override byte Priority => _priority;
    public override State Type => State.Move;

    protected override void Begin()
    {
        MoveParams move = _core.moveParams;
        MotionBody.MoveAction action = move.withRunAction ? MotionBody.MoveAction.Run : MotionBody.MoveAction.Walk;
        // At speed 0 no move is started.
        if (move.moveSpeed != 0) Model?.Move(move.moveDest, move.moveSpeed, action, (int)move.smooth);
        _priority = move.manual ? StatePriority_Move : StatePriority_AutoMove;
        if (_core.InManual) Signals.Find<Signal_Combat__MoveBegin>()?.Invoke(Self);
    }

    /// <summary>
    /// Without a model the comparison is false, which also leads to Think.
    /// </summary>
    public override State Update(float deltaTime) => Model?.IsStopped() == false ? State.Move : State.Think;

    protected override void End()
    {
        if (_core.InManual) Signals.Find<Signal_Combat__MoveEnd>()?.Invoke(Self);
    }
}
