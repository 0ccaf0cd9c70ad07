namespace Kazro.Client.Combat;

// Movement of the model shown. What the player's own character does, others in the city are told.
public partial class Character
{
    /// <summary>A direction is walked along as far as that many seconds take.</summary>
    const float AheadSeconds = 100;

    /// <summary>The one to tell of the player's own movement; none for anybody else.</summary>
    CitySyncManager? Watcher => _tag.Check(TagEnum.Master) ? Singleton<CitySyncManager>.Get() : null;

    /// <summary>Ends its movement.</summary>
    public void Stop()
    {
        ActiveModel?.StopMove(true);
        Watcher?.SyncMasterStop();
    }

    /// <param name="smooth">Degrees a second, as <see cref="SmoothType"/>.</param>
    public void Turn(Vector3 dir, int smooth)
    {
        if (dir == Vector3.Zero) return;
        ActiveModel?.Spin(Rotations.Look(dir), smooth);
        Watcher?.SyncMasterTurn(dir);
    }

    /// <summary>Looks at a place, neither up nor down.</summary>
    public void Face(Vector3 position, int smooth) => Turn((position - Position) with { Y = 0 }, smooth);

    public void Rotate(Vector3 euler, int smooth)
    {
        Quaternion rotation = Rotations.FromEuler(euler);
        ActiveModel?.Spin(rotation, smooth);
        Watcher?.SyncMasterTurn(Exact.Rotate(Vector3.UnitZ, rotation));
    }

    public void WalkTo(Vector3 dest, int rotSmooth)
    {
        if (ActiveModel is { } model) model.Move(dest, model.walkSpeed, MotionBody.MoveAction.Walk, rotSmooth);
        Watcher?.SyncMasterWalkTo(dest);
    }

    public void RunTo(Vector3 dest, int rotSmooth)
    {
        if (ActiveModel is { } model) model.Move(dest, model.runSpeed, MotionBody.MoveAction.Run, rotSmooth);
        Watcher?.SyncMasterRunTo(dest);
    }

    /// <summary>Keeps walking along a direction until told otherwise.</summary>
    public void Walk(Vector3 dir, int rotSmooth)
    {
        if (ActiveModel is not { } model) return;
        model.Move(Position + dir * (model.walkSpeed * AheadSeconds), model.walkSpeed, MotionBody.MoveAction.Walk, rotSmooth);
        Watcher?.SyncMasterWalk(dir);
    }

    public void Run(Vector3 dir, int rotSmooth)
    {
        if (ActiveModel is not { } model) return;
        model.Move(Position + dir * (model.runSpeed * AheadSeconds), model.runSpeed, MotionBody.MoveAction.Run, rotSmooth);
        Watcher?.SyncMasterRun(dir);
    }

    /// <summary>On the ground; infinite to nobody.</summary>
    public float Distance(Character? character) => character == null ? float.PositiveInfinity : Distance(character!.Position);

    public float Distance(Vector3 target) => Exact.Length((Position - target) with { Y = 0 });
}
