namespace Kazro.Client.World;

/// <summary>Over the character, at the height and in the direction of the paths to both sides of it.</summary>
public sealed class CameraSchemaFunc_003 : CameraSchemaFunc
{
    public override void CalcPhase1(Transform target, ref Vector3 pos, ref Vector3 dir)
    {
        if (_states.Count == 0) return;
        Vector3 place = target.Position;
        SortStates(place);
        pos = _states[0].NearestPoint;
        dir = _states[0].NearestPointDir;
        if (_states.Count > 1)
        {
            Vector3 a = Flat(_states[0].NearestPoint - place), b = Flat(_states[1].NearestPoint - place);
            if (Exact.Dot(a, b) < 0)
            {
                float toA = Exact.Length(a), t = toA / (toA + Exact.Length(b));
                pos = pos * (1 - t) + _states[1].NearestPoint * t;
                dir = dir * (1 - t) + _states[1].NearestPointDir * t;
            }
        }
        (pos.X, pos.Z) = (place.X, place.Z);
    }
}
