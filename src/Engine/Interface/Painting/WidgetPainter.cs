using System.Numerics;
using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>
/// Takes what widgets show and makes a panel's mesh of it. Widgets that share texture and shader are drawn together as long as
/// nothing between them is covered by that.
/// </summary>
sealed class WidgetPainter
{
    const int Rows = 128, RowHeight = 10, ColumnWidth = 40;

    /// <summary>Draws that share texture and shader, and which cells of the panel they cover.</summary>
    sealed class Batch
    {
        public Texture Texture = null!;
        public Shader Shader = null!;
        public int Quads;
        /// <summary>Where its next quad goes among the indices.</summary>
        public int Next;
        public readonly ulong[] Covered = new ulong[Rows];
    }

    static readonly WidgetPainter Shared = new();
    static int[] _turn = [];

    readonly List<Batch> _batches = [];
    PanelPart _part = null!;
    Vector3[] _positions = [];
    Vector2[] _uvs = [];
    uint[] _colors = [];
    /// <summary>Quads that came one after the other for the same draw.</summary>
    readonly List<(int Batch, int First, int Count)> _runs = [];
    int _quads, _batchCount, _batch;
    Matrix4x4 _place;
    Vector4 _box;
    Vector4 _around;
    float _near, _far;

    public float Alpha { get; private set; }
    /// <summary>Pixels of the window for a unit of the panel; 1 for panels in the world.</summary>
    public float Pixels { get; private set; }
    /// <summary>Some characters were left out: there was no time to draw them in this frame.</summary>
    public bool MissesGlyphs;

    /// <summary>Neither turned nor scaled: edges can lie on whole pixels.</summary>
    public bool IsStraight { get; private set; }
    public float Scale { get; private set; }

    public static WidgetPainter Begin(PanelPart part, float pixels)
    {
        WidgetPainter painter = Shared;
        painter._part = part;
        painter._positions = part.Mesh.Positions;
        painter._uvs = part.Mesh.Uvs!;
        painter._colors = part.Mesh.Colors!;
        painter.Pixels = pixels;
        painter._quads = painter._batchCount = 0;
        painter._runs.Clear();
        painter._around = new Vector4(float.MaxValue, float.MaxValue, float.MinValue, float.MinValue);
        (painter._near, painter._far) = (float.MaxValue, float.MinValue);
        painter.MissesGlyphs = false;
        return painter;
    }

    /// <summary>Turns to the next widget.</summary>
    public void Place(in Matrix4x4 place, Vector4 box, float alpha)
    {
        _place = place;
        _box = box;
        Alpha = alpha;
        Scale = MathF.Sqrt(place.M21 * place.M21 + place.M22 * place.M22);
        IsStraight = place.M11 == 1 && place.M22 == 1 && place.M12 == 0 && place.M21 == 0;
        float depth = (box.Z - box.X) * MathF.Abs(place.M13) + (box.W - box.Y) * MathF.Abs(place.M23);
        _near = Math.Min(_near, place.M43 - depth);
        _far = Math.Max(_far, place.M43 + depth);
        _around = new Vector4(Math.Min(_around.X, box.X), Math.Min(_around.Y, box.Y), Math.Max(_around.Z, box.Z),
            Math.Max(_around.W, box.W));
    }

    /// <summary>The object's origin in the panel's space.</summary>
    public Vector2 Origin => new(_place.M41, _place.M42);

    /// <summary>How far that lies behind the panel.</summary>
    public float Height => IsStraight ? _place.M43 : 0;

    /// <summary>Brings places in the object's space into the panel's.</summary>
    public void Turn(Span<Vector3> positions)
    {
        foreach (ref Vector3 position in positions) position = Vector3.Transform(position, _place);
    }

    /// <summary>What the next quads show.</summary>
    public void Use(Texture texture, Shader shader)
    {
        (int top, int bottom, ulong columns) = Cells(_box);
        int at = _batchCount - 1;
        for (; at >= 0; at--)
        {
            Batch batch = _batches[at];
            if (ReferenceEquals(batch.Texture, texture) && ReferenceEquals(batch.Shader, shader)) break;
            if (Covers(batch, top, bottom, columns)) { at = -1; break; }
        }
        if (at < 0)
        {
            at = _batchCount++;
            if (at == _batches.Count) _batches.Add(new Batch());
            Batch fresh = _batches[at];
            fresh.Texture = texture;
            fresh.Shader = shader;
            fresh.Quads = 0;
            Array.Clear(fresh.Covered);
        }
        ulong[] covered = _batches[at].Covered;
        for (int row = bottom; row <= top; row++) covered[row & Rows - 1] |= columns;
        _batch = at;
    }

    static bool Covers(Batch batch, int top, int bottom, ulong columns)
    {
        for (int row = bottom; row <= top; row++)
            if ((batch.Covered[row & Rows - 1] & columns) != 0) return true;
        return false;
    }

    // Cells repeat beyond the edge of the table: two widgets may then seem to touch, which costs a draw and nothing else.
    static (int Top, int Bottom, ulong Columns) Cells(Vector4 box)
    {
        int bottom = (int)MathF.Floor((box.Y + 0.5f) / RowHeight);
        int top = Math.Max(bottom, (int)MathF.Floor((box.W - 0.5f) / RowHeight));
        int left = (int)MathF.Floor((box.X + 0.5f) / ColumnWidth);
        int right = Math.Max(left, (int)MathF.Floor((box.Z - 0.5f) / ColumnWidth));
        if (top - bottom >= Rows) top = bottom + Rows - 1;
        ulong columns = right - left >= 63 ? ulong.MaxValue : BitOperations.RotateLeft((1UL << right - left + 1) - 1, left);
        return (top, bottom, columns);
    }

    /// <summary>A rectangle in the object's space with its part of the texture.</summary>
    public void Quad(float x0, float y0, float x1, float y1, float u0, float v0, float u1, float v1, uint bottom, uint top)
    {
        int at = Next();
        Vector3 corner = new(x0 * _place.M11 + y0 * _place.M21 + _place.M41, x0 * _place.M12 + y0 * _place.M22 + _place.M42,
            x0 * _place.M13 + y0 * _place.M23 + _place.M43);
        Vector3 right = (x1 - x0) * new Vector3(_place.M11, _place.M12, _place.M13);
        Vector3 up = (y1 - y0) * new Vector3(_place.M21, _place.M22, _place.M23);
        Span<Vector3> positions = _positions.AsSpan(at, 4);
        positions[3] = corner + right;
        positions[2] = corner + right + up;
        positions[1] = corner + up;
        positions[0] = corner;
        Span<Vector2> uvs = _uvs.AsSpan(at, 4);
        uvs[3] = new Vector2(u1, v0);
        uvs[2] = new Vector2(u1, v1);
        uvs[1] = new Vector2(u0, v1);
        uvs[0] = new Vector2(u0, v0);
        Span<uint> colors = _colors.AsSpan(at, 4);
        colors[3] = bottom;
        colors[2] = top;
        colors[1] = top;
        colors[0] = bottom;
    }

    /// <summary>Any four corners in the object's space, in turn.</summary>
    public void Quad(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> uvs, ReadOnlySpan<uint> colors)
    {
        int at = Next();
        for (int i = 0; i < 4; i++)
        {
            _positions[at + i] = Vector3.Transform(new Vector3(corners[i], 0), _place);
            _uvs[at + i] = uvs[i];
            _colors[at + i] = colors[i];
        }
    }

    int Next()
    {
        Reserve(1);
        Add(1);
        return (_quads - 1) * 4;
    }

    /// <summary>Room for some quads, which <see cref="Add"/> then counts: for texts, which have many.</summary>
    public Room Reserve(int quads)
    {
        int from = _quads * 4;
        if (from + quads * 4 > _positions.Length)
        {
            int size = Math.Max(64, Math.Max(_positions.Length * 2, from + quads * 4));
            Array.Resize(ref _positions, size);
            Array.Resize(ref _uvs, size);
            Array.Resize(ref _colors, size);
        }
        return new Room(_positions.AsSpan(from, quads * 4), _uvs.AsSpan(from, quads * 4), _colors.AsSpan(from, quads * 4));
    }

    public readonly ref struct Room(Span<Vector3> positions, Span<Vector2> uvs, Span<uint> colors)
    {
        public readonly Span<Vector3> Positions = positions;
        public readonly Span<Vector2> Uvs = uvs;
        public readonly Span<uint> Colors = colors;
    }

    public void Add(int quads)
    {
        if (quads == 0) return;
        Span<(int Batch, int First, int Count)> runs = CollectionsMarshal.AsSpan(_runs);
        if (runs.Length > 0 && runs[^1].Batch == _batch) runs[^1].Count += quads;
        else _runs.Add((_batch, _quads, quads));
        _batches[_batch].Quads += quads;
        _quads += quads;
    }

    public int Quads => _quads;

    /// <summary>Forgets the last quads, which were all for the same draw.</summary>
    public void TakeBack(int quads)
    {
        if (quads == 0) return;
        Span<(int Batch, int First, int Count)> runs = CollectionsMarshal.AsSpan(_runs);
        runs[^1].Count -= quads;
        _batches[runs[^1].Batch].Quads -= quads;
        _quads -= quads;
    }

    /// <summary>Hands the mesh to its part, batch by batch.</summary>
    public void End()
    {
        Mesh mesh = _part.Mesh;
        mesh.Positions = _positions;
        mesh.Uvs = _uvs;
        mesh.Colors = _colors;
        mesh.VertexCount = _quads * 4;
        mesh.IndexCount = _quads * 6;
        mesh.SubMeshes.Clear();
        _part.Materials.Clear();
        int first = 0;
        for (int i = 0; i < _batchCount; i++)
        {
            Batch batch = _batches[i];
            batch.Next = first;
            if (batch.Quads == 0) continue;
            mesh.SubMeshes.Add(new SubMesh(first * 6, batch.Quads * 6));
            _part.Materials.Add(_part.MaterialFor(batch.Texture, batch.Shader));
            first += batch.Quads;
        }
        mesh.Indices = IsInTurn() ? Turn(_quads) : Arranged();
        mesh.Bounds = _quads == 0
            ? new Bounds(default, default)
            : new Bounds(new Vector3(_around.X - 50, _around.Y - 50, _near), new Vector3(_around.Z + 50, _around.W + 50, _far));
        mesh.Upload();
    }

    /// <summary>Every quad is drawn after the one that came before it.</summary>
    bool IsInTurn()
    {
        for (int i = 1; i < _runs.Count; i++)
            if (_runs[i].Batch < _runs[i - 1].Batch) return false;
        return true;
    }

    /// <summary>The indices of quads in turn; all meshes share them.</summary>
    static int[] Turn(int quads)
    {
        if (_turn.Length >= quads * 6) return _turn;
        _turn = new int[Math.Max(quads, _turn.Length / 3) * 6];
        for (int quad = 0; quad < _turn.Length / 6; quad++) Write(_turn, quad, quad);
        return _turn;
    }

    int[] Arranged()
    {
        int[] indices = _part.Indices;
        if (indices.Length < _quads * 6) _part.Indices = indices = new int[_positions.Length / 4 * 6];
        foreach ((int batch, int first, int count) in _runs)
            for (int quad = first; quad < first + count; quad++) Write(indices, _batches[batch].Next++, quad);
        return indices;
    }

    static void Write(int[] indices, int place, int quad)
    {
        int to = place * 6, vertex = quad * 4;
        indices[to + 5] = vertex + 3;
        indices[to + 4] = vertex + 2;
        indices[to + 3] = vertex;
        indices[to + 2] = vertex + 2;
        indices[to + 1] = vertex + 1;
        indices[to] = vertex;
    }
}
