using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

// Flat shapes laid onto others: eyes, mouths, patterns.
sealed partial class ShapeMesh
{
    /// <summary>Twice the area, in square metres, below which a triangle is only a line.</summary>
    const float Sliver = 2e-8f;

    /// <summary>Triangles of shapes that others are painted on, by their id.</summary>
    readonly Dictionary<string, List<Vertex[]>> _canvases = [];

    public bool HasCanvas(string id) => _canvases.ContainsKey(id);

    /// <summary>
    /// Lays an outline onto a shape as seen along <paramref name="place"/>'s z. It is cut along the shape's own triangles, so it
    /// never sinks in, however coarse they are; what misses the shape is left out.
    /// </summary>
    public void Paint(List<Vector2> outline, string onto, Matrix4x4 place, float above, uint color, Finish finish)
    {
        Matrix4x4.Invert(place, out Matrix4x4 back);
        Vector3 lift = Vector3.Normalize(Vector3.TransformNormal(Vector3.UnitZ, place)) * above;
        bool isTurned = place.GetDeterminant() < 0;
        (float low, float high) = (outline.Min(static p => p.Y), outline.Max(static p => p.Y));
        List<(Vertex[] Corners,
            Vector3[] Seen)> canvas =
                [.. _canvases[onto]
                    .Select(corners => (Corners: corners,
                        Seen: Array.ConvertAll(corners, corner => Vector3.Transform(corner.Position, back))))
                    .Where(static triangle => MathF.Abs(Area(triangle.Seen)) > Sliver),];
        foreach ((Vertex[] corners, Vector3[] seen) in canvas)
            foreach (List<Vector2> part in Outline.ConvexParts(outline))
            {
                List<Vector2> piece = Within(part, seen);
                if (piece.Count < 3 || IsHidden(piece.Aggregate(Vector2.Add) / piece.Count, seen)) continue;
                for (int i = 1; i + 1 < piece.Count; i++)
                {
                    if (Outline.Cross(piece[i] - piece[0], piece[i + 1] - piece[0]) < Sliver) continue;
                    int a = Put(piece[0], corners, seen), b = Put(piece[i], corners, seen), c = Put(piece[i + 1], corners, seen);
                    _indices.AddRange(isTurned ? [a, c, b] : [a, b, c]);
                }
            }

        bool IsHidden(Vector2 at, Vector3[] own) => canvas.Exists(other =>
            Shares(at, other.Seen) is { X: >= 0, Y: >= 0, Z: >= 0 } && Depth(at, other.Seen) > Depth(at, own) + 0.001f);

        int Put(Vector2 flat, Vertex[] on, Vector3[] seen)
        {
            Vector3 share = Shares(flat, seen);
            Vector3 normal = Vector3.Normalize(on[0].Normal * share.X + on[1].Normal * share.Y + on[2].Normal * share.Z);
            Vector3 point = on[0].Position * share.X + on[1].Position * share.Y + on[2].Position * share.Z + lift;
            uint shade = finish.Upper is { } upper && high > low
                ? Color.Lerp(Color.FromRgba(color), Color.FromRgba(upper), (flat.Y - low) / (high - low)).ToRgba() : color;
            return Index(new Vertex(point, normal, shade, finish.Skin?.At(point) ?? Hold.Nothing));
        }
    }

    /// <summary>What of a convex outline lies within a triangle.</summary>
    static List<Vector2> Within(List<Vector2> outline, Vector3[] triangle)
    {
        for (int side = 0; side < 3 && outline.Count > 0; side++)
        {
            var kept = new List<Vector2>();
            for (int i = 0; i < outline.Count; i++)
            {
                Vector2 from = outline[i], to = outline[(i + 1) % outline.Count];
                float a = Shares(from, triangle)[side], b = Shares(to, triangle)[side];
                if (a >= 0) kept.Add(from);
                if (a * b < 0) kept.Add(Vector2.Lerp(from, to, a / (a - b)));
            }
            outline = kept;
        }
        return outline;
    }

    /// <summary>How much each corner of a triangle counts at a place; outside, one is below 0.</summary>
    static Vector3 Shares(Vector2 at, Vector3[] triangle)
    {
        Vector2 a = triangle[0].AsVector2() - at, b = triangle[1].AsVector2() - at, c = triangle[2].AsVector2() - at;
        return new Vector3(Outline.Cross(b, c), Outline.Cross(c, a), Outline.Cross(a, b)) / Area(triangle);
    }

    static float Depth(Vector2 at, Vector3[] triangle) =>
        Vector3.Dot(Shares(at, triangle), new Vector3(triangle[0].Z, triangle[1].Z, triangle[2].Z));

    static float Area(Vector3[] triangle) =>
        Outline.Cross((triangle[1] - triangle[0]).AsVector2(), (triangle[2] - triangle[0]).AsVector2());
}
