using System.Numerics;

namespace Kazro.Engine;

/// <summary>A smooth path through the places of its child objects. Fractions run from 0 at the first to 1 at the last.</summary>
public sealed class CameraPath : Component
{
    public bool IsClosed;

    readonly List<Vector3> _points = [];

    /// <summary>Places of the children, read anew when they have moved.</summary>
    List<Vector3> Points
    {
        get
        {
            IReadOnlyList<Transform> children = Transform.Children;
            if (_points.Count != children.Count)
            {
                _points.Clear();
                foreach (Transform child in children) _points.Add(child.Position);
            }
            else for (int i = 0; i < children.Count; i++) _points[i] = children[i].Position;
            return _points;
        }
    }

    public Vector3 PointAt(float fraction)
    {
        List<Vector3> points = Points;
        if (points.Count == 0) return Transform.Position;
        (int i, float t) = Place(points.Count, fraction);
        Vector3 a = At(points, i - 1), b = At(points, i), c = At(points, i + 1), d = At(points, i + 2);
        return b + (c - a) * (t / 2) + (a * 2 - b * 5 + c * 4 - d) * (t * t / 2) + (b * 3 - a - c * 3 + d) * (t * t * t / 2);
    }

    /// <summary>Unit vector along the path; forward for a path that leads nowhere.</summary>
    public Vector3 DirectionAt(float fraction)
    {
        const float Step = 0.001f;
        Vector3 way = Exact.Normalize(PointAt(MathF.Min(1, fraction + Step)) - PointAt(MathF.Max(0, fraction - Step)));
        return way == default ? Transform.Forward : way;
    }

    /// <summary>The fraction of the path's nearest point: the best of a coarse look, refined three times.</summary>
    public float NearestFraction(Vector3 point)
    {
        int looks = Math.Max(8, Points.Count * 4);
        float best = 0, step = 1f / looks, least = float.MaxValue;
        for (int i = 0; i <= looks; i++) Try(i * step);
        for (int pass = 0; pass < 3; pass++)
        {
            float middle = best;
            step /= 5;
            for (int i = -5; i <= 5; i++) Try(Math.Clamp(middle + i * step, 0, 1));
        }
        return best;

        void Try(float fraction)
        {
            float away = Exact.LengthSquared(PointAt(fraction) - point);
            if (away >= least) return;
            least = away;
            best = fraction;
        }
    }

    (int Index, float T) Place(int count, float fraction)
    {
        int spans = IsClosed ? count : count - 1;
        if (spans <= 0) return (0, 0);
        float at = Math.Clamp(fraction, 0, 1) * spans;
        int i = Math.Min((int)at, spans - 1);
        return (i, at - i);
    }

    Vector3 At(List<Vector3> points, int i) =>
        IsClosed ? points[(i % points.Count + points.Count) % points.Count] : points[Math.Clamp(i, 0, points.Count - 1)];
}
