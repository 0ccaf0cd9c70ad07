using System.Diagnostics.CodeAnalysis;

namespace Kazro.Client.Combat;

// Who can be seen and reached. All is measured on the ground, to the middles of hit bodies.
public sealed partial class DCombatCore
{
    /// <summary>The fan in which a pushed stick looks for a target, in degrees.</summary>
    const float StickFan = 120;
    /// <summary>How far one step through a crowd looks ahead, and the least that it goes.</summary>
    const float CrowdStep = 5, LeastCrowdStep = 0.1f;
    const float Degrees = 180 / MathF.PI;

    Vector3 Position => _bindChar.Position;
    Vector3 Facing => Flat(Exact.Rotate(Vector3.UnitZ, _bindChar.Rotation));

    public bool IsCombaterValid([NotNullWhen(true)] DCombater? combater) => combater is { InvalidOrFail: false, Cloaking: false };

    /// <summary>To the rim of the other's body; -1 for one that is no valid target.</summary>
    /// <param name="excludeHitRange">Only what lies beyond the own reach counts.</param>
    public float GetTargetDistance(DCombater? combater, bool excludeHitRange)
    {
        if (!IsCombaterValid(combater)) return -1;
        return MathF.Max(0,
            Self.GetNearestHitBody(combater, out _) - combater.Data.collisionRange - (excludeHitRange ? Self.Data.hitRange : 0));
    }

    public Vector3 GetTowardDir(DCombater? combater)
    {
        if (!IsCombaterValid(combater)) return Vector3.Zero;
        Self.GetNearestHitBody(combater, out Collider? body);
        return body is null ? Vector3.Zero : Flat(body.WorldBounds.Center - Position);
    }

    /// <summary>
    /// Whom an attack goes for: a monster takes its tree's choice, a player's character looks along the stick, then ahead.
    /// </summary>
    public DCombater? FindSkillTarget(SkillAction skillAction, List<DCombater> candidates, Vector3 refDir, out Collider? hitBody)
    {
        hitBody = null;
        if (SkillTarget is { InvalidOrFail: true }) ForgetSkillTarget();
        if (Self.Team is null)
        {
            if (!IsCombaterValid(SearchTarget)) return null;
            Self.GetNearestHitBody(SearchTarget, out hitBody);
            return SearchTarget;
        }
        GameData_SkillAction row = skillAction.Data;
        DCombater? found = null;
        if (row.targetScheme is 0 or 1 && refDir != Vector3.Zero)
            found = FindManualSkillTarget(candidates, refDir, row.targetRange, StickFan, true, out hitBody);
        if (row.targetScheme is 0 or 2)
            found ??= FindManualSkillTarget(candidates, Facing, row.targetRange, row.attackAngle, false, out hitBody);
        return found;
    }

    public DCombater? FindManualSkillTarget(List<DCombater> candidates, Vector3 dir, float range, float angle,
        bool includeObject, out Collider? col)
    {
        col = null;
        DCombater? nearest = null;
        float least = float.MaxValue;
        foreach (DCombater candidate in candidates)
        {
            if (!CheckSkillRange(candidate, dir, range, angle, includeObject)) continue;
            float distance = Self.GetNearestHitBody(candidate, out Collider? body);
            if (distance < least)
            {
                nearest = candidate;
                col = body;
                least = distance;
            }
        }
        return nearest;
    }

    public void FindSearchTargets(List<DCombater> candidates, List<DCombater> targets)
    {
        foreach (DCombater candidate in candidates)
            if (CheckSearchRange(candidate)) targets.Add(candidate);
    }

    public bool CheckSearchRange(DCombater? combater) =>
        CheckSkillRange(combater, Facing, Self.Data.searchRange, Self.Data.searchAngle, false);

    public bool CheckSkillRange(DCombater? combater, Vector3 dir, float range, float angle, bool includeObject)
    {
        if (combater is not { Alive: true, Cloaking: false, BindChar: { ActiveModel: { } model } other }) return false;
        if (!includeObject && other.Trait.Check(TagEnum.Object)) return false;
        for (int i = 0; i < model.HitBodies.Count; i++)
            if (GLMisc.TestPointFanIntersection(Position, dir, range, angle, model.HitBodies[i].WorldBounds.Center)) return true;
        return false;
    }

    /// <param name="angleRange">The whole opening in degrees: around the front when positive, else around the back.</param>
    public bool InAngleRange(float angleRange, Vector3 point)
    {
        float opening = MathF.Abs(angleRange);
        Vector3 way = Flat(point - Position);
        if (opening >= 360 || way == Vector3.Zero) return true;
        float cosine = Exact.Dot(Exact.Normalize(way), Exact.Normalize(angleRange > 0 ? Facing : -Facing));
        return Exact.Acos(Math.Clamp(cosine, -1, 1)) * Degrees <= opening / 2;
    }

    /// <param name="safeMove">The move that ends the overlap.</param>
    public bool CheckCollision(Character target, out Vector3 safeMove)
    {
        float gap = _bindChar.Distance(target) - (Self.Data.collisionRange + target.Data!.collisionRange);
        safeMove = gap < 0 ? Exact.Normalize(Flat(target.Position - Position)) * gap : Vector3.Zero;
        return gap < 0;
    }

    /// <summary>
    /// A step towards a place that goes around allies in the way. True when it had to keep to the side that it took before.
    /// </summary>
    public bool FindOptimalPosition(Character character, Vector3 dest, ref Vector3 lastBias, out Vector3 result)
    {
        Vector3 from = result = character.Position, push = Vector3.Zero;
        float length = Exact.Length(dest - from);
        if (length == 0) return false;
        _candidates1.Clear();
        Manager.GetValidAlliedCombaters(character, _candidates1);
        foreach (DCombater ally in _candidates1)
            if (CheckCollision(ally.BindChar!, out Vector3 safeMove)) push += safeMove;
        Vector3 ahead = Exact.Normalize(dest - from);
        bool keptSide = false;
        if (Exact.Dot(ahead, push) < 0)
        {
            Vector3 across = Exact.Normalize(new Vector3(ahead.Z, 0, -ahead.X));
            keptSide = Exact.Dot(lastBias, push) < 0;
            if (!keptSide) lastBias = across * Exact.Dot(Exact.Normalize(push), across);
            result += lastBias * CrowdStep;
        }
        result += ahead * Math.Clamp(length, LeastCrowdStep, CrowdStep);
        if (result != from) result = GLMisc.FindNavValidPoint(from, result, CrowdStep);
        return keptSide;
    }

    static Vector3 Flat(Vector3 v) => v with { Y = 0 };
}
