namespace Kazro.Client.Helpers;

// Lines and rectangles on the screen.
public static partial class GLMisc
{
    public static float Vector2Cross(Vector2 in_v1, Vector2 in_v2) => in_v1.X * in_v2.Y - in_v1.Y * in_v2.X;
    public static float Vector2Multiply(Vector2 in_v1, Vector2 in_v2) => in_v1.X * in_v2.X + in_v1.Y * in_v2.Y;

    /// <summary>Whether two lines from end to end meet, and where.</summary>
    /// <param name="in_considerCollinearOverlapAsIntersect">Lines that lie on each other meet as well, without a point.</param>
    public static bool LineSegementsIntersect(
        Vector2 in_p1, Vector2 in_p2, Vector2 in_q1, Vector2 in_q2, out Vector2 ot_intersection,
        bool in_considerCollinearOverlapAsIntersect)
    {
        ot_intersection = Vector2.Zero;
        Vector2 r = in_p2 - in_p1, s = in_q2 - in_q1, w = in_q1 - in_p1;
        float across = Vector2Cross(r, s), apart = Vector2Cross(w, r);
        if (across == 0)
        {
            if (apart != 0 || !in_considerCollinearOverlapAsIntersect) return false;
            return IsWithin(Vector2Multiply(w, r), Vector2Multiply(r, r))
                || IsWithin(Vector2Multiply(-w, s), Vector2Multiply(s, s));
        }
        float t = Vector2Cross(w, s) / across;
        if (!IsWithin(t, 1) || !IsWithin(apart / across, 1)) return false;
        ot_intersection = in_p1 + t * r;
        return true;

        static bool IsWithin(float value, float most) => value >= 0 && value <= most;
    }

    /// <summary>
    /// Whether a line crosses the sides of a rectangle; adds the points where it does. A corner counts for both of its sides.
    /// </summary>
    public static bool LineSegementRectIntersect(Vector2 in_p1, Vector2 in_p2, Vector2 in_rectCorner1, Vector2 in_rectCorner2,
        List<Vector2>? ot_intersection)
    {
        Vector2 min = Vector2.Min(in_rectCorner1, in_rectCorner2), max = Vector2.Max(in_rectCorner1, in_rectCorner2);
        ReadOnlySpan<Vector2> corners = [max, new(max.X, min.Y), min, new(min.X, max.Y)];
        bool isCrossed = false;
        for (int i = 0; i < corners.Length; i++)
        {
            if (!LineSegementsIntersect(in_p1, in_p2, corners[i], corners[(i + 1) % corners.Length], out Vector2 point, false))
                continue;
            ot_intersection?.Add(point);
            isCrossed = true;
        }
        return isCrossed;
    }

    /// <summary>Whether a point lies in a rectangle or on its border.</summary>
    public static bool IsPointInRect(Vector2 in_p, Vector2 in_rectCorner1, Vector2 in_rectCorner2) =>
        Vector2.Clamp(in_p, Vector2.Min(in_rectCorner1, in_rectCorner2), Vector2.Max(in_rectCorner1, in_rectCorner2)) == in_p;
}
