namespace Kazro.Client.World;

/// <summary>The same with a mixture of all paths, in which the near ones count most.</summary>
public sealed class CameraSchemaFunc_001 : CameraSchemaFunc
{
    /// <summary>Nearer than this, in metres squared, the character stands on a path.</summary>
    const float OnPath = 1e-6f;

    public override void CalcPhase1(Transform target, ref Vector3 pos, ref Vector3 dir)
    {
        if (_states.Count == 0) return;
        SortStates(target.Position);
        float nearest = _states[0].DistanceToTarget, sum = 0;
        foreach (State state in _states)
        {
            float ratio = state.DistanceToTarget <= OnPath ? 1 : nearest / state.DistanceToTarget;
            state.ImpactFactor = ratio * ratio;
            sum += state.ImpactFactor;
        }
        pos = Vector3.Zero;
        dir = Vector3.Zero;
        foreach (State state in _states)
        {
            state.ImpactRatio = state.ImpactFactor / sum;
            pos += state.NearestPoint * state.ImpactRatio;
            dir += state.NearestPointDir * state.ImpactRatio;
        }
    }
}
