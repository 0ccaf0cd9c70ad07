/*
 * Builds boxes, ground tiles, prisms, balls and plates, each into a new Surface that the caller
 * receives. Box, Tile and Plate work with rings: they add the points first, then join the returned
 * indices into faces. Rings that are joined must have equal counts and matching order, because
 * Wall and Rim pair them by index. The order of corners decides which side of a face is outside,
 * so faces that look down or back are listed in reverse. Prism and Ball only describe a path with
 * sizes and leave the points to Loft.
 */
using System.Numerics;

namespace Kazro.ContentTool;

/// <summary>Simple solids that stand on their place.</summary>
static class Solids
{
    /// <summary>
    /// Narrowed at the top by <paramref name="taper"/>; <paramref name="bevel"/> takes off its upright edges and those around the
    /// top.
    /// </summary>
    public static Surface Box(Vector3 size, float taper, float bevel, uint color)
    {
        var s = new Surface();
        float x = size.X / 2, z = size.Z / 2;
        if (bevel <= 0)
        {
            int[] low = Corners(s, x, 0, z, 0), high = Corners(s, x * taper, size.Y, z * taper, 0);
            Wall(s, low, high, color);
            s.Quad(high[0], high[1], high[2], high[3], color);
            s.Quad(low[3], low[2], low[1], low[0], color);
            return s;
        }
        // The walls end one bevel below the top, but always above the ground, however large the
        // bevel.
        float top = Math.Max(0.01f, size.Y - bevel);
        // Foot, shoulder and a smaller top. With size (2, 1, 2), taper 1 and bevel 0.1 they lie at
        // heights 0, 0.9 and 1, with half widths 1, 1 and 0.9. The top's cut is smaller but still
        // above zero, so Corners gives eight points each time and Wall can pair them.
        int[] a = Corners(s, x, 0, z, bevel), b = Corners(s, x * taper, top, z * taper, bevel),
            c = Corners(s, x * taper - bevel, size.Y, z * taper - bevel, bevel * 0.4f);
        Wall(s, a, b, color);
        Wall(s, b, c, color);
        Cover(s, c, color, false);
        Cover(s, a, color, true);
        return s;
    }

    /// <summary>Around a level rectangle, clockwise as seen from above.</summary>
    static int[] Corners(Surface s, float x, float y, float z, float cut) => cut <= 0
        ? [s.Add(new(-x, y, -z)), s.Add(new(-x, y, z)), s.Add(new(x, y, z)), s.Add(new(x, y, -z))]
        : [s.Add(new(-x + cut, y, -z)), s.Add(new(-x, y, -z + cut)), s.Add(new(-x, y, z - cut)), s.Add(new(-x + cut, y, z)),
            s.Add(new(x - cut, y, z)), s.Add(new(x, y, z - cut)), s.Add(new(x, y, -z + cut)), s.Add(new(x - cut, y, -z))];

    static void Wall(Surface s, int[] low, int[] high, uint color)
    {
        for (int i = 0; i < low.Length; i++)
        {
            int next = (i + 1) % low.Length;
            s.Quad(low[i], low[next], high[next], high[i], color);
        }
    }

    static void Cover(Surface s, int[] ring, uint color, bool isBelow)
    {
        // A fan from the first point suits convex rings and needs no middle: eight points give six
        // triangles.
        for (int i = 1; i + 1 < ring.Length; i++)
            if (isBelow) s.Triangle(ring[0], ring[i + 1], ring[i], color);
            else s.Triangle(ring[0], ring[i], ring[i + 1], color);
    }

    /// <summary>A flat piece of ground: a rectangle, or a disc with that many corners.</summary>
    public static Surface Tile(Vector2 size, int corners, uint color)
    {
        var s = new Surface();
        if (corners == 0)
        {
            int[] ring = Corners(s, size.X / 2, 0, size.Y / 2, 0);
            s.Quad(ring[0], ring[1], ring[2], ring[3], color);
            return s;
        }
        int[] around = new int[corners];
        for (int i = 0; i < corners; i++)
        {
            (float sin, float cos) = MathF.SinCos(MathF.Tau * i / corners);
            // Starts at +z and turns towards +x, the same way round as Corners. Four corners give
            // a diamond with its points on the axes.
            around[i] = s.Add(new Vector3(sin * size.X / 2, 0, cos * size.Y / 2));
        }
        s.Fan(around, color);
        return s;
    }

    public static Surface Prism(int sides, float bottom, float top, float height, uint color)
    {
        var loft = new Loft
        {
            Sides = sides,
            IsLevel = true,
            Colors = [color],
            Path = [Vector3.Zero, new Vector3(0, height, 0)],
            Sizes = [new Vector3(bottom), new Vector3(top)]
        };
        return loft.Build();
    }

    /// <summary>
    /// An ellipsoid around its place; <paramref name="from"/> and <paramref name="to"/> cut it, in degrees from the top.
    /// </summary>
    public static Surface Ball(Vector3 radius, int rings, float from, float to, uint color)
    {
        var loft = new Loft { Sides = rings * 2, IsLevel = true, Colors = [color] };
        // Runs from "to" back to "from", so that the path climbs as in Prism: 0 to 180 degrees in
        // four rings gives 180, 135, 90, 45, 0.
        for (int i = 0; i <= rings; i++)
        {
            (float sin, float cos) = MathF.SinCos((to + (from - to) * i / rings) * MathF.PI / 180);
            // The sine of pi isn't quite zero as a float; rounding makes the size at a pole
            // exactly zero.
            sin = MathF.Round(sin, 5);
            loft.Path.Add(new Vector3(0, cos * radius.Y, 0));
            loft.Sizes.Add(new Vector3(sin * radius.X, sin * radius.Z, sin * radius.Z));
        }
        return loft.Build();
    }

    /// <summary>An outline with a thickness, its edges taken off by <paramref name="bevel"/> on both sides.</summary>
    public static Surface Plate(List<Vector2> outline, float thickness, float bevel, uint color)
    {
        var s = new Surface();
        float z = thickness / 2;
        // Shrink keeps count and order, so front, back and edge match index by index.
        List<Vector2> face = bevel > 0 ? Shrink(outline, bevel) : outline;
        int[] front = [.. face.Select(p => s.Add(new Vector3(p, z)))], back = [.. face.Select(p => s.Add(new Vector3(p, -z)))];
        foreach ((int a, int b, int c) in Outline.Triangles(face))
        {
            s.Triangle(front[a], front[b], front[c], color);
            s.Triangle(back[c], back[b], back[a], color);
        }
        if (bevel <= 0) { Rim(s, front, back, color); return s; }
        // A blade's edge is a line, not a side.
        int[] edge = [.. outline.Select(p => s.Add(new Vector3(p, 0)))];
        Rim(s, front, edge, color);
        Rim(s, edge, back, color);
        return s;
    }

    static void Rim(Surface s, int[] front, int[] back, uint color)
    {
        for (int i = 0; i < front.Length; i++)
        {
            int next = (i + 1) % front.Length;
            s.Quad(front[next], front[i], back[i], back[next], color);
        }
    }

    /// <summary>
    /// Inward is to the left of the outline's direction, so the outline must run counterclockwise
    /// with x right and y up. Neighbouring points must differ, or their side has no direction.
    /// </summary>
    static List<Vector2> Shrink(List<Vector2> outline, float by)
    {
        var inner = new List<Vector2>();
        for (int i = 0; i < outline.Count; i++)
        {
            Vector2 before = Vector2.Normalize(outline[i] - outline[(i + outline.Count - 1) % outline.Count]),
                after = Vector2.Normalize(outline[(i + 1) % outline.Count] - outline[i]);
            Vector2 inward = new Vector2(-before.Y, before.X) + new Vector2(-after.Y, after.X);
            // The sum of both unit normals is twice the cosine of half the turn long, so 2 /
            // length is how far a corner goes when its sides move by one. At a square corner the
            // sum is (-1, 1), and the point moves by just that times "by". The limit of 2.5 takes
            // hold below about 47 degrees. Where the outline doubles back the normals cancel, and
            // the point retreats along its next side.
            float length = inward.Length();
            // Sharp points go in as far as their sides do, but not beyond reason.
            inner.Add(outline[i] + (length < 0.01f ? after : inward / length * Math.Min(2 / length, 2.5f)) * by);
        }
        return inner;
    }
}
