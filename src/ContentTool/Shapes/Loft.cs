using System.Numerics;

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
    /// <summary>The part of the rings that there is, in degrees from the front towards +x.</summary>
    public float From, To = 360;
    /// <summary>How thick the skin is; 0 for a solid with closed ends.</summary>
    public float Thickness;
    public uint? Inside;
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

    readonly Surface _surface = new();
    bool IsOpen => To - From < 359.9f;

    public Surface Build()
    {
        Refine();
        int[][] outer = MakeRings(0);
        Join(outer, false);
        if (Thickness <= 0)
        {
            Close(outer[0], true);
            Close(outer[^1], false);
            return _surface;
        }
        int[][] inner = MakeRings(Thickness);
        Join(inner, true);
        Hem(outer[0], inner[0], true, Colors[0]);
        Hem(outer[^1], inner[^1], false, Colors[^1]);
        if (!IsOpen) return _surface;
        for (int i = 0; i + 1 < outer.Length; i++)
        {
            Side(outer[i][0], outer[i + 1][0], inner[i + 1][0], inner[i][0], ColorOf(i));
            Side(outer[i + 1][^1], outer[i][^1], inner[i][^1], inner[i + 1][^1], ColorOf(i));
        }
        return _surface;
    }

    /// <summary>Puts rings between the given ones, on a smooth line.</summary>
    void Refine()
    {
        if (Steps <= 1 || Path.Count < 2) return;
        var path = new List<Vector3>();
        var sizes = new List<Vector3>();
        var colors = new List<uint>();
        for (int i = 0; i + 1 < Path.Count; i++)
            for (int step = 0; step < Steps; step++)
            {
                path.Add(Spline.At(Path, i, (float)step / Steps));
                sizes.Add(Vector3.Max(Vector3.Zero, Spline.At(Sizes, i, (float)step / Steps)));
                colors.Add(ColorOf(i));
            }
        path.Add(Path[^1]);
        sizes.Add(Sizes[^1]);
        (Path, Sizes, Colors) = (path, sizes, colors);
    }

    uint ColorOf(int stretch) => Colors[Math.Min(stretch, Colors.Count - 1)];

    int[][] MakeRings(float less)
    {
        var rings = new int[Path.Count][];
        for (int i = 0; i < rings.Length; i++)
        {
            Vector3 size = Sizes[i];
            if (size.X <= 0 && size.Y <= 0) { rings[i] = Enumerable.Repeat(_surface.Add(Path[i]), IsOpen ? Sides + 1 : Sides).ToArray(); continue; }
            size = Vector3.Max(size - new Vector3(less), new Vector3(0.001f));
            (Vector3 x, Vector3 z) = AxesAt(i);
            float along = rings.Length < 2 ? 0 : (float)i / (rings.Length - 1);
            rings[i] = new int[IsOpen ? Sides + 1 : Sides];
            for (int side = 0; side < rings[i].Length; side++)
            {
                float angle = (From + (To - From) * side / Sides + Twist * along) * MathF.PI / 180;
                (float sin, float cos) = MathF.SinCos(angle);
                // Rounded off, so that quarters of the ring lie exactly on the axes.
                sin = MathF.Round(sin, 5);
                cos = MathF.Round(cos, 5);
                float fold = 1 + FoldDepth * along * MathF.Cos(angle * Folds);
                Vector3 point = x * (Shaped(sin) * size.X * fold) + z * (Shaped(cos) * (cos >= 0 ? size.Y : size.Z) * fold);
                rings[i][side] = _surface.Add(Path[i] + point);
            }
        }
        return rings;
    }

    float Shaped(float part) => MathF.Sign(part) * MathF.Pow(MathF.Abs(part), 2 / Roundness);

    (Vector3 X, Vector3 Z) AxesAt(int i)
    {
        Vector3 along = IsLevel ? new Vector3(0, Path[^1].Y < Path[0].Y ? -1 : 1, 0) : Path[Math.Min(i + 1, Path.Count - 1)] - Path[Math.Max(i - 1, 0)];
        along = along.LengthSquared() < 1e-12f ? Vector3.UnitY : Vector3.Normalize(along);
        Vector3 front = Center is { } center ? Path[i] - center : Front;
        Vector3 z = front - along * Vector3.Dot(front, along);
        if (z.LengthSquared() < 0.0001f * front.LengthSquared()) z = Vector3.Cross(Vector3.UnitX, along);
        z = Vector3.Normalize(z);
        return (Vector3.Cross(along, z), z);
    }

    void Join(int[][] rings, bool isInside)
    {
        for (int i = 0; i + 1 < rings.Length; i++)
        {
            uint color = isInside ? Inside ?? ColorOf(i) : ColorOf(i);
            int count = rings[i].Length;
            for (int side = 0; side < (IsOpen ? count - 1 : count); side++)
            {
                int next = (side + 1) % count;
                if (isInside) Side(rings[i][next], rings[i][side], rings[i + 1][side], rings[i + 1][next], color);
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
