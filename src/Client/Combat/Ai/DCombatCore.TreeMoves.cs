namespace Kazro.Client.Combat;

// What trees call to move and to attack. Names and parameters are their contract.
public sealed partial class DCombatCore
{
    /// <summary>Nearer than this a point of the patrol is reached.</summary>
    const float PatrolReach = 0.4f;
    /// <summary>So far beside the walkable ground a target may stand.</summary>
    const float MostBeside = 2;
    /// <summary>Rounding may leave that much to go for one who has arrived.</summary>
    const float Arrived = 0.01f;

    static readonly List<Vector3> Corners = [];

    bool _inPatrol, _patrolLoop = true;
    List<Vector3>? _patrolPoints;
    int _patrolTargetIndex;

    public static SmoothType GetSmoothTypeBy(btGameDefineSmoothType type) =>
        type != btGameDefineSmoothType.Immediate && Enum.IsDefined(type) ? (SmoothType)type : SmoothType.Immediate;

    public void MoveToTarget(Vector3 param0) => MoveToTargetAdjust(param0, btGameDefineSmoothType.Slow);

    public void MoveToTargetAdjust(Vector3 param0, btGameDefineSmoothType param1)
    {
        Self.InChasing = true;
        if (GetTargetDistance(SearchTarget, true) <= 0) Self.RequestStop();
        else if (GapToTarget(out Vector3 dir) is var gap and not 0)
        {
            SmoothType smooth = GetSmoothTypeBy(param1);
            // A pillar may stand where it could hit from, and the target beside the walkable ground: then it goes around.
            if (!Approach(Position + dir * gap, smooth) && gap > Arrived)
                Approach(GLMisc.FindNavValidPoint(Position, SearchTarget!.BindChar!.Position, MostBeside), smooth);
        }
    }

    /// <summary>
    /// Stops between <paramref name="param1"/> and <paramref name="param2"/> millimetres beyond where it could hit; short of it
    /// below 0.
    /// </summary>
    public void MoveToTargetRandomPoint(Vector3 param0, int param1, int param2)
    {
        Self.InChasing = true;
        if (IsCombaterValid(SearchTarget) && GapToTarget(out Vector3 dir) is var gap and not 0)
            Approach(Position + dir * (gap + Random(param1, param2) / 1000f), SmoothType.Slow);
    }

    public bool TryMoveToGuideMarker()
    {
        if (WorldGuideMarker.Current.OrNull() is not { } marker) return false;
        GoTo(marker.CachedTrans.Position, true, SmoothType.Slow);
        return true;
    }

    /// <param name="param1">After the last point it goes on to the first.</param>
    public void SetPatrolPath(List<Vector3>? param0, bool param1)
    {
        if (param0 is not null)
        {
            _patrolPoints = param0;
            _patrolLoop = param1;
        }
    }

    /// <param name="param0">It runs.</param>
    public void PatrolMove(bool param0)
    {
        if (_patrolPoints is not { Count: > 0 } points) return;
        int last = points.Count - 1, index = _inPatrol ? Math.Min(_patrolTargetIndex, last) : 0;
        if (_bindChar.Distance(points[index]) < PatrolReach) index = index < last ? index + 1 : _patrolLoop ? 0 : last;
        _inPatrol = true;
        _patrolTargetIndex = index;
        GoTo(points[index], param0, SmoothType.Slow);
    }

    public bool TryAutoAttack(int param0) => AttackByAI(param0, DCombatDefine.SkillInvoke.AIPress);

    public bool TryAutoAttacknpc(int in_skillIdx, bool is_buttonPress) =>
        AttackByAI(in_skillIdx, is_buttonPress ? DCombatDefine.SkillInvoke.AIPress : DCombatDefine.SkillInvoke.AIRelease);

    bool AttackByAI(int skillIndex, DCombatDefine.SkillInvoke invoke)
    {
        Self.InChasing = true;
        return SearchTarget is not null && EntryAction(skillIndex) is { } entry && Self.RequestAttack(entry, invoke);
    }

    /// <summary>How far it is to where the target can be hit; below 0 when it stands nearer.</summary>
    float GapToTarget(out Vector3 dir)
    {
        Vector3 way = GetTowardDir(SearchTarget);
        dir = Exact.Normalize(way);
        return Exact.Length(way) - (SearchTarget!.Data.collisionRange + Self.Data.hitRange);
    }

    bool Approach(Vector3 place, SmoothType smooth)
    {
        if (!GoTo(place, true, smooth)) return false;
        _inPatrol = false;
        return true;
    }

    /// <summary>False when there is no way. One who stands beside the walkable ground turns to it at once.</summary>
    bool GoTo(Vector3 dest, bool run, SmoothType smooth)
    {
        if (!GLMisc.FindNavCorner(Position, dest, Corners, out bool isBeside)) return false;
        if (Self.CanMove()) Self.RequestMove(Corners.ToArray(), run, isBeside ? SmoothType.Immediate : smooth, false);
        return true;
    }
}
