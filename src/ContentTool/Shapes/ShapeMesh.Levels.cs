using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

// Plainer forms for what is far away, and pieces, so that only those in view are drawn.
sealed partial class ShapeMesh
{
    /// <summary>What plainer forms leave out, in metres: the first, and how much more each next one.</summary>
    const float FirstDetail = 0.03f, NextDetail = 1.6f;
    const int MostLevels = 8;
    /// <summary>A form is worth its vertices when it has at most this part of the last one's triangles.</summary>
    const float Worthwhile = 0.75f;
    const int TrianglesOfPiece = 800;
    /// <summary>Cosine between normals, and steps of a colour's channels, that nobody sees on a figure far away.</summary>
    const float MuchTheSame = 0.4f;
    const int ColorStep = 24;

    /// <summary>The finished mesh in pieces with their plainer forms. A figure is one piece.</summary>
    public Mesh BuildForDrawing(Rig? rig = null, Proportions? proportions = null)
    {
        var pieces = new List<List<int>>();
        Cut([.. Enumerable.Range(0, TriangleCount)], rig is null ? TrianglesOfPiece : int.MaxValue, pieces);
        int[] pieceOf = new int[TriangleCount];
        for (int i = 0; i < pieces.Count; i++)
            foreach (int triangle in pieces[i]) pieceOf[triangle] = i;

        var whole = new ShapeMesh();
        var levels = new List<MeshLevel>[pieces.Count];
        for (int i = 0; i < levels.Length; i++) levels[i] = [];
        Take(this, Enumerable.Range(0, TriangleCount), 0);
        int own = whole._indices.Count, last = TriangleCount;
        float detail = FirstDetail;
        for (int i = 0; i < MostLevels; i++, detail *= NextDetail)
        {
            (ShapeMesh plain, List<int> sources) = Without(detail, rig);
            if (plain.TriangleCount > last * Worthwhile) continue;
            last = plain.TriangleCount;
            Take(plain, sources, detail);
        }

        Mesh mesh = whole.Build(rig, proportions);
        mesh.LevelIndices = mesh.Indices[own..];
        mesh.Indices = mesh.Indices[..own];
        mesh.Levels = [.. levels.SelectMany(static level => level)];
        mesh.Pieces = new MeshPiece[pieces.Count];
        for (int i = 0, first = 0; i < pieces.Count; first += levels[i++].Count)
        {
            Bounds bounds = Bounds.Empty;
            foreach (int triangle in pieces[i])
                for (int k = 0; k < 3; k++) bounds = bounds.With(_vertices[_indices[triangle * 3 + k]].Position);
            mesh.Pieces[i] = new MeshPiece(bounds, first, levels[i].Count);
        }
        return mesh;

        // Triangles of one form, piece by piece; their sources say which piece they are of.
        void Take(ShapeMesh form, IEnumerable<int> sources, float detail)
        {
            int vertices = whole._vertices.Count;
            whole._vertices.AddRange(form._vertices);
            foreach (IGrouping<int, int> piece in sources.Select(static (source, triangle) => (source, triangle))
                .GroupBy(t => pieceOf[t.source], static t => t.triangle).OrderBy(static piece => piece.Key))
            {
                int first = whole._indices.Count;
                foreach (int triangle in piece.OrderByDescending(form.Outwards))
                    for (int k = 0; k < 3; k++) whole._indices.Add(vertices + form._indices[triangle * 3 + k]);
                levels[piece.Key].Add(new MeshLevel(detail, first, whole._indices.Count - first));
            }
        }
    }

    /// <summary>
    /// How far out a triangle's plane lies, in millimetres. What lies upon something is drawn before it: what it covers then
    /// costs no pixels.
    /// </summary>
    int Outwards(int triangle)
    {
        Vector3 a = _vertices[_indices[triangle * 3]].Position;
        Vector3 b = _vertices[_indices[triangle * 3 + 1]].Position;
        Vector3 c = _vertices[_indices[triangle * 3 + 2]].Position;
        return (int)MathF.Round(Vector3.Dot(Vector3.Normalize(Vector3.Cross(b - a, c - a)), a) * 1000);
    }

    /// <summary>Halves triangles along their longest side until no piece has too many.</summary>
    void Cut(List<int> triangles, int most, List<List<int>> pieces)
    {
        if (triangles.Count <= most) { if (triangles.Count > 0) pieces.Add(triangles); return; }
        Bounds bounds = Bounds.Empty;
        foreach (int triangle in triangles) bounds = bounds.With(Middle(triangle));
        Vector3 size = bounds.Size;
        Vector3 along = size.X >= size.Y && size.X >= size.Z ? Vector3.UnitX : size.Z >= size.Y ? Vector3.UnitZ : Vector3.UnitY;
        List<int> sorted = [.. triangles.OrderBy(triangle => Vector3.Dot(Middle(triangle), along))];
        Cut(sorted[..(sorted.Count / 2)], most, pieces);
        Cut(sorted[(sorted.Count / 2)..], most, pieces);
    }

    Vector3 Middle(int triangle) =>
        (_vertices[_indices[triangle * 3]].Position + _vertices[_indices[triangle * 3 + 1]].Position
            + _vertices[_indices[triangle * 3 + 2]].Position) / 3;

    /// <summary>A form without what is smaller: the corners within a cell of that size all go to the outermost of them.</summary>
    /// <param name="rig">
    /// Of a figure: they also take its normal and colour where theirs are much the same, fewer corners to bend.
    /// </param>
    (ShapeMesh Form, List<int> Sources) Without(float detail, Rig? rig)
    {
        var cells = new Dictionary<(int, int, int, int), List<int>>();
        var cellOf = new List<int>[_vertices.Count];
        for (int i = 0; i < cellOf.Length; i++)
        {
            Vector3 at = _vertices[i].Position / detail;
            // A raised hand mustn't take the coat along.
            int limb = rig is null ? -1 : rig.Bones[_vertices[i].Hold.A].Apart;
            var key = ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y), (int)MathF.Floor(at.Z), limb);
            if (!cells.TryGetValue(key, out List<int>? cell)) cells[key] = cell = [];
            cell.Add(i);
            cellOf[i] = cell;
        }
        var meeting = new Dictionary<List<int>, Vertex>();
        foreach (List<int> cell in cells.Values)
        {
            Vector3 outwards = default;
            foreach (int i in cell) outwards += _vertices[i].Normal;
            meeting[cell] = _vertices[cell.MaxBy(i => Vector3.Dot(_vertices[i].Position, outwards))];
        }

        var form = new ShapeMesh();
        var sources = new List<int>();
        // Of triangles that fall together the last one shows: it lay on the others.
        var seen = new HashSet<(Vector3, Vector3, Vector3)>();
        for (int triangle = TriangleCount - 1; triangle >= 0; triangle--)
        {
            ReadOnlySpan<int> corners = [_indices[triangle * 3], _indices[triangle * 3 + 1], _indices[triangle * 3 + 2]];
            Vector3 a = meeting[cellOf[corners[0]]].Position;
            Vector3 b = meeting[cellOf[corners[1]]].Position;
            Vector3 c = meeting[cellOf[corners[2]]].Position;
            if (a == b || b == c || a == c || seen.Contains((b, c, a)) || seen.Contains((c, a, b)) || !seen.Add((a, b, c)))
                continue;
            foreach (int corner in corners)
            {
                Vertex met = meeting[cellOf[corner]];
                Vertex own = _vertices[corner];
                bool same = rig is not null && Vector3.Dot(own.Normal, met.Normal) > MuchTheSame
                    && AreClose(own.Color, met.Color);
                form._indices.Add(form.Index(same ? met : own with { Position = met.Position, Hold = met.Hold }));
            }
            sources.Add(triangle);
        }
        return (form, sources);
    }

    static bool AreClose(uint a, uint b)
    {
        for (int i = 0; i < 32; i += 8)
            if (Math.Abs((int)(a >> i & 0xFF) - (int)(b >> i & 0xFF)) > ColorStep) return false;
        return true;
    }
}
