using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// A skin drawn over rings along a path: limbs, coats, skirts, locks of hair, blades. Each ring has half a width, a depth to
/// the front and one to the back; rings of size 0 end in a point.
/// </summary>
sealed class Loft
{
    public List<Vector3> Path = [];
    /// <summary>Half the width, front depth, back depth.</summary>
    public List<Vector3> Sizes = [];
    /// <summary>One for each stretch between rings; the last goes on.</summary>
    public List<uint> Colors = [];
    public int Sides = 8, Steps = 1;
    /// <summary>1 for edges in front, back and at the sides, 2 round, above that ever more like a box.</summary>
    public float Roundness = 2;
    /// <summary>The part of each ring that there is, from X to Y degrees counted from the front; none for whole rings.</summary>
    public List<Vector3> Arcs = [];
    /// <summary>A border along both sides of the opening.</summary>
    public uint? Edge;
    public float EdgeWidth;
    /// <summary>The colour of every second side.</summary>
    public uint? Stripes;
    /// <summary>One for each ring, running into each other, in place of the colours of the stretches.</summary>
    public List<uint> Tints = [];
    /// <summary>How thick the skin is; 0 for a solid with closed ends.</summary>
    public float Thickness;
    public uint? Inside;
    /// <summary>Only so many of the last stretches have an inside: nobody looks into the others.</summary>
    public int Lined = int.MaxValue;
    /// <summary>Its ends lie within other shapes, and aren't closed.</summary>
    public bool IsTube;
    /// <summary>All rings stay level, whatever the path does.</summary>
    public bool IsLevel;
    /// <summary>Where the rings' front looks; or the middle that it looks away from.</summary>
    public Vector3 Front = Vector3.UnitZ;
    public Vector3? Center;
    /// <summary>Folds around, deeper with each ring.</summary>
    public int Folds;
    public float FoldDepth;
    /// <summary>Degrees that the rings turn from first to last.</summary>
    public float Twist;

    /// <summary>How much higher the last ring is in front, and lower behind.</summary>
    public float Rise;
    /// <summary>How far every second point of the last ring goes back along the path.</summary>
    public float Teeth;

    readonly Surface _surface = new();
    bool IsOpen => Arcs.Count > 0;
    bool HasEdge => IsOpen && Edge is not null;
    int PointsOfRing => !IsOpen ? Sides : HasEdge ? Sides + 3 : Sides + 1;

    public Surface Build()
    {
        int firstLined = Math.Max(0, Path.Count - 1 - Lined) * Math.Max(1, Steps);
        Refine();
        int[][] outer = MakeRings(0);
        Join(outer, 0, false);
        if (Thickness <= 0)
        {
            if (IsTube) return _surface;
            Close(outer[0], true);
            Close(outer[^1], false);
            return _surface;
        }
        int[][] inner = MakeRings(Thickness);
        Join(inner, firstLined, true);
        if (firstLined == 0) Hem(outer[0], inner[0], true, Colors[0]);
        Hem(outer[^1], inner[^1], false, Colors[^1]);
        if (!IsOpen) return _surface;
        for (int i = firstLined; i + 1 < outer.Length; i++)
        {
            Side(outer[i][0], outer[i + 1][0], inner[i + 1][0], inner[i][0], Edge ?? ColorOf(i));
            Side(outer[i + 1][^1], outer[i][^1], inner[i][^1], inner[i + 1][^1], Edge ?? ColorOf(i));
        }
        return _surface;
    }

    /// <summary>Puts rings between the given ones, on a smooth line.</summary>
    void Refine()
    {
        if (Steps <= 1 || Path.Count < 2) return;
        (int Stretch, float Part)[] rings =
            [.. Enumerable.Range(0, (Path.Count - 1) * Steps + 1).Select(ring => (ring / Steps, (float)(ring % Steps) / Steps))];
        Colors = [.. rings[..^1].Select(ring => ColorOf(ring.Stretch))];
        Path = Smooth(Path);
        Sizes = Smooth(Sizes).ConvertAll(static size => Vector3.Max(Vector3.Zero, size));
        if (IsOpen) Arcs = Smooth(Arcs);
        if (Tints.Count > 0)
            Tints = [.. rings.Select(ring => Color.Lerp(TintOf(ring.Stretch), TintOf(ring.Stretch + 1), ring.Part).ToRgba())];

        List<Vector3> Smooth(List<Vector3> given) => [.. rings.Select(ring => Spline.At(given, ring.Stretch, ring.Part))];
    }

    Color TintOf(int ring) => Color.FromRgba(Tints[Math.Min(ring, Tints.Count - 1)]);

    uint ColorOf(int stretch) => Colors[Math.Min(stretch, Colors.Count - 1)];

    int[][] MakeRings(float less)
    {
        var rings = new int[Path.Count][];
        for (int i = 0; i < rings.Length; i++)
        {
            Vector3 size = Sizes[i];
            uint? tint = Tints.Count > 0 && (less == 0 || Inside is null) ? TintOf(i).ToRgba() : null;
            if (size.X <= 0 && size.Y <= 0)
            {
                rings[i] = [.. Enumerable.Repeat(_surface.Add(Path[i], tint), PointsOfRing)];
                continue;
            }
            size = Vector3.Max(size - new Vector3(less), new Vector3(0.001f));
            (Vector3 x, Vector3 z) = AxesAt(i);
            float along = rings.Length < 2 ? 0 : (float)i / (rings.Length - 1);
            rings[i] = new int[PointsOfRing];
            for (int side = 0; side < rings[i].Length; side++)
            {
                float angle = (DegreesAt(i, side) + Twist * along) * MathF.PI / 180;
                (float sin, float cos) = MathF.SinCos(angle);
                // Rounded off, so that quarters of the ring lie exactly on the axes.
                sin = MathF.Round(sin, 5);
                cos = MathF.Round(cos, 5);
                float fold = 1 + FoldDepth * along * MathF.Cos(angle * Folds);
                Vector3 point = x * (Shaped(sin) * size.X * fold) + z * (Shaped(cos) * (cos >= 0 ? size.Y : size.Z) * fold);
                if (Rise != 0) point.Y += Rise * cos * MathF.Pow((Path[i].Y - Path[0].Y) / (Path[^1].Y - Path[0].Y), 2);
                if (Teeth != 0 && i == rings.Length - 1 && side % 2 == 1)
                    point += Vector3.Normalize(Path[i - 1] - Path[i]) * Teeth;
                rings[i][side] = _surface.Add(Path[i] + point, tint);
            }
        }
        return rings;
    }

    float DegreesAt(int ring, int point)
    {
        if (!IsOpen) return 360f * point / Sides;
        (float from, float to) = (Arcs[ring].X, Arcs[ring].Y);
        if (!HasEdge) return from + (to - from) * point / Sides;
        float border = Math.Min(float.RadiansToDegrees(EdgeWidth / Sizes[ring].X), (to - from) / 4);
        return point == 0 ? from : point == Sides + 2 ? to : from + border + (to - from - 2 * border) * (point - 1) / Sides;
    }

    float Shaped(float part) => MathF.Sign(part) * MathF.Pow(MathF.Abs(part), 2 / Roundness);

    (Vector3 X, Vector3 Z) AxesAt(int i)
    {
        Vector3 along = IsLevel
            ? new Vector3(0, Path[^1].Y < Path[0].Y ? -1 : 1, 0)
            : Path[Math.Min(i + 1, Path.Count - 1)] - Path[Math.Max(i - 1, 0)];
        along = along.LengthSquared() < 1e-12f ? Vector3.UnitY : Vector3.Normalize(along);
        Vector3 front = Center is { } center ? Path[i] - center : Front;
        Vector3 z = front - along * Vector3.Dot(front, along);
        if (z.LengthSquared() < 0.0001f * front.LengthSquared()) z = Vector3.Cross(Vector3.UnitX, along);
        z = Vector3.Normalize(z);
        return (Vector3.Cross(along, z), z);
    }

    void Join(int[][] rings, int first, bool isInside)
    {
        for (int i = first; i + 1 < rings.Length; i++)
        {
            int count = rings[i].Length;
            for (int side = 0; side < (IsOpen ? count - 1 : count); side++)
            {
                int next = (side + 1) % count;
                uint color;
                if (isInside) color = Inside ?? ColorOf(i);
                else if (HasEdge && (side == 0 || next == count - 1)) color = Edge!.Value;
                else if (side % 2 == 1 && ColorOf(i) == Colors[0]) color = Stripes ?? Colors[0];
                else color = ColorOf(i);
                // Halved along the same line as the outside, or it would come through where a side is warped.
                if (isInside) _surface.Quad(rings[i][side], rings[i + 1][side], rings[i + 1][next], rings[i][next], color);
                else Side(rings[i][side], rings[i][next], rings[i + 1][next], rings[i + 1][side], color);
            }
        }
    }

    void Side(int a, int b, int c, int d, uint color)
    {
        if (a == b && c == d) return;
        if (a == b) _surface.Triangle(a, c, d, color);
        else if (c == d) _surface.Triangle(a, b, c, color);
        else _surface.Quad(a, b, c, d, color);
    }

    void Hem(int[] outer, int[] inner, bool isFirst, uint color)
    {
        int count = outer.Length;
        for (int side = 0; side < (IsOpen ? count - 1 : count); side++)
        {
            int next = (side + 1) % count;
            if (isFirst) Side(outer[next], outer[side], inner[side], inner[next], color);
            else Side(outer[side], outer[next], inner[next], inner[side], color);
        }
    }

    void Close(int[] ring, bool isFirst)
    {
        if (ring[0] == ring[1]) return;
        int[] points = isFirst ? [.. ring.Reverse()] : ring;
        _surface.Fan(points, isFirst ? Colors[0] : Colors[^1]);
    }
}
