using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>
/// Copies of what stands still, with their vertices already placed in the world and all in one buffer: a city's thousand
/// pieces take a call for each material.
/// </summary>
static unsafe class StillMeshes
{
    /// <summary>Vertices. The least holds a city in both its modes, since taking more stalls a frame.</summary>
    const int LeastRoom = 5 << 17, MostRoom = 1 << 20, RoomStep = 1 << 15;
    /// <summary>
    /// Frames that something must have stood before it is worth a copy, and how much is copied in one frame: a larger mesh takes
    /// one for itself. What came with its world is copied in the first frame, behind the load's cover.
    /// </summary>
    const int Rest = 20, VerticesPerFrame = 20_000;
    /// <summary>Frames between two times that all copies are made anew for want of room.</summary>
    const int Patience = 60;

    [StructLayout(LayoutKind.Sequential)]
    struct Vertex
    {
        public Vector3 Position, Normal;
        public Vector2 Uv;
        public uint Color;
    }

    static Vertex[] _copied = new Vertex[VerticesPerFrame];
    static int[] _copiedIndices = new int[VerticesPerFrame];
    /// <summary>All copied indices, for a driver that wants them gathered.</summary>
    static int[] _known = [];
    /// <summary>Of each copied triangle.</summary>
    static Face[] _faces = [];
    static int[] _gathered = new int[1 << 16];
    /// <summary>How many indices each range has among the gathered ones.</summary>
    static int[] _sizes = new int[1 << 10];
    /// <summary>How many of the gathered indices and ranges have had their turn.</summary>
    static int _drawn, _drawnRanges;
    static uint _array, _vertices, _indices, _gatheredArray, _gatheredIndices;
    static int _context, _room, _vertexCount, _indexCount, _frame, _budget, _wantedRoom, _askedFrame = -Patience;
    /// <summary>In which the world was seen first, or -1 before that.</summary>
    static int _firstFrame = -1;
    /// <summary>Grows whenever all copies are thrown away.</summary>
    static int _generation;

    /// <summary>Where a renderer's copy begins in the common indices, or -1 while it has none.</summary>
    public static int Find(Renderer renderer, Mesh mesh)
    {
        if (_context != Gpu.Context) Begin(LeastRoom);
        if (_firstFrame < 0) _firstFrame = Clock.Frame;
        if (_frame != Clock.Frame)
        {
            _frame = Clock.Frame;
            _budget = _firstFrame == Clock.Frame ? int.MaxValue : VerticesPerFrame;
            // Only here: later in a frame, draws that wait for their turn count on the old copies.
            if (_wantedRoom > 0)
            {
                double began = FrameTimes.BeginPart();
                Begin(_wantedRoom);
                FrameTimes.EndPart(began, "room for still meshes", _room);
            }
        }
        if (renderer.StillGeneration == _generation)
        {
            if (renderer.StillVersion == renderer.Transform.Version && ReferenceEquals(renderer.StillMesh, mesh)
                && renderer.StillMeshVersion == mesh.Version)
            {
                return renderer.StillFirst;
            }
            renderer.StillGeneration = 0;
        }
        return Copy(renderer, mesh);
    }

    static int Copy(Renderer renderer, Mesh mesh)
    {
        if (renderer is not MeshRenderer || mesh.VertexCount >= 0 || mesh.BoneWeights is not null || !ShadowMap.IsStill(renderer)
            || Clock.Frame - renderer.KnownSinceFrame < Rest && renderer.KnownSinceFrame > _firstFrame)
        {
            return -1;
        }
        int vertices = mesh.Positions.Length, indices = mesh.Indices.Length + mesh.LevelIndices.Length;
        if (vertices > _budget && _budget < VerticesPerFrame || vertices == 0) return -1;
        // Indices get three times the room: flat solids have one and a half a vertex, smooth ones up to six.
        if (_vertexCount + vertices > _room || _indexCount + indices > _room * 3)
        {
            if (_wantedRoom == 0 && Clock.Frame - _askedFrame > Patience) AskForRoom();
            return -1;
        }
        _budget -= vertices;
        double began = FrameTimes.BeginPart();
        Upload(mesh, renderer.Transform.World);
        FrameTimes.EndPart(began, "copy of", renderer);
        renderer.StillGeneration = _generation;
        renderer.StillVersion = renderer.Transform.Version;
        renderer.StillFirst = _indexCount;
        renderer.StillMesh = mesh;
        renderer.StillMeshVersion = mesh.Version;
        _vertexCount += vertices;
        _indexCount += indices;
        return renderer.StillFirst;
    }

    /// <summary>
    /// For all that is there now, since growing step by step would stall a walk again and again. What is gone leaves its room
    /// only here.
    /// </summary>
    static void AskForRoom()
    {
        _askedFrame = Clock.Frame;
        long vertices = 0, indices = 0;
        TypeIndex renderers = TypeIndex.For<MeshRenderer>.Index;
        for (int i = 0; i < renderers.Count; i++)
        {
            if (renderers[i] is not MeshRenderer { CurrentMesh: { VertexCount: < 0, BoneWeights: null } mesh }) continue;
            vertices += mesh.Positions.Length;
            indices += mesh.Indices.Length + mesh.LevelIndices.Length;
        }
        long room = (Math.Max(vertices, indices / 3) * 9 / 8 / RoomStep + 1) * RoomStep;
        if (room <= MostRoom || _room < MostRoom) _wantedRoom = (int)Math.Min(room, MostRoom);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Upload(Mesh mesh, in Matrix4x4 place)
    {
        int count = mesh.Positions.Length;
        if (_copied.Length < count) _copied = new Vertex[count];
        // Normals go the way that keeps them upright on unevenly scaled sides.
        Matrix4x4.Invert(place, out Matrix4x4 back);
        Matrix4x4 upright = Matrix4x4.Transpose(back);
        for (int i = 0; i < count; i++)
        {
            _copied[i] = new Vertex
            {
                Position = Vector3.Transform(mesh.Positions[i], place),
                Normal = mesh.Normals is null
                    ? Vector3.UnitY
                    : Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[i], upright)),
                Uv = mesh.Uvs is null ? default : mesh.Uvs[i],
                Color = mesh.Colors is null ? uint.MaxValue : mesh.Colors[i],
            };
        }
        int own = mesh.Indices.Length, indices = own + mesh.LevelIndices.Length;
        if (_copiedIndices.Length < indices) _copiedIndices = new int[indices * 2];
        // A mirrored object's triangles are turned back, so that all copies show the same side.
        bool turned = place.GetDeterminant() < 0;
        for (int i = 0; i < indices; i++)
        {
            int from = turned ? i - i % 3 + (3 - i % 3) % 3 : i;
            _copiedIndices[i] = _vertexCount + (from < own ? mesh.Indices[from] : mesh.LevelIndices[from - own]);
        }

        GL gl = Gpu.Gl;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        fixed (Vertex* first = _copied)
            gl.BufferSubData(BufferTargetARB.ArrayBuffer, _vertexCount * sizeof(Vertex), (nuint)(count * sizeof(Vertex)), first);
        Gpu.BindArray(_array);
        fixed (int* first = _copiedIndices) gl.BufferSubData(BufferTargetARB.ElementArrayBuffer, _indexCount * sizeof(int),
            (nuint)(indices * sizeof(int)), first);
        Gpu.Calls += 3;
        if (!Gpu.IsSoftware) return;
        _copiedIndices.AsSpan(0, indices).CopyTo(_known.AsSpan(_indexCount));
        for (int i = 0; i + 2 < indices; i += 3)
        {
            Vector3 a = _copied[_copiedIndices[i] - _vertexCount].Position;
            Vector3 b = _copied[_copiedIndices[i + 1] - _vertexCount].Position;
            Vector3 c = _copied[_copiedIndices[i + 2] - _vertexCount].Position;
            _faces[(_indexCount + i) / 3] = new Face(a, b, c);
        }
    }

    /// <summary>Throws all copies away: their world is gone.</summary>
    public static void Forget()
    {
        _vertexCount = 0;
        _indexCount = 0;
        _wantedRoom = 0;
        _firstFrame = -1;
        _generation++;
    }

    /// <summary>Starts anew, with room for at least that many vertices.</summary>
    static void Begin(int room)
    {
        GL gl = Gpu.Gl;
        Forget();
        if (_context != Gpu.Context)
        {
            _context = Gpu.Context;
            _array = gl.GenVertexArray();
            _vertices = gl.GenBuffer();
            _indices = gl.GenBuffer();
            _gatheredArray = gl.GenVertexArray();
            _gatheredIndices = gl.GenBuffer();
        }
        else if (room <= _room) return;
        _room = room;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(room * sizeof(Vertex)), null, BufferUsageARB.StaticDraw);
        Arrange(_gatheredArray, _gatheredIndices);
        Arrange(_array, _indices);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(room * 3 * sizeof(int)), null, BufferUsageARB.StaticDraw);
        if (Gpu.IsSoftware)
        {
            _known = new int[room * 3];
            _faces = new Face[room];
        }

        void Arrange(uint array, uint indices)
        {
            Gpu.BindArray(array);
            gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
            Input(GpuMesh.Position, 3, VertexAttribPointerType.Float, false, 0);
            Input(GpuMesh.Normal, 3, VertexAttribPointerType.Float, false, 12);
            Input(GpuMesh.Uv, 2, VertexAttribPointerType.Float, false, 24);
            Input(GpuMesh.Color, 4, VertexAttribPointerType.UnsignedByte, true, 32);
        }

        void Input(uint place, int size, VertexAttribPointerType type, bool normalized, nint at)
        {
            gl.EnableVertexAttribArray(place);
            gl.VertexAttribPointer(place, size, type, normalized, (uint)sizeof(Vertex), (void*)at);
        }
    }

    /// <summary>
    /// Before a list's copies are drawn, in its order. A driver on the processor takes 20 µs for each range of indices, far more
    /// than copying them all together. And it works as long on a triangle that shows its back or lies beside the picture as on
    /// any other: those are left out here.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Gather(ReadOnlySpan<Draw> draws, ReadOnlySpan<int> turns, in FaceView view)
    {
        if (!Gpu.IsSoftware) return;
        int total = _drawn = _drawnRanges = 0, ranges = 0;
        if (_sizes.Length < turns.Length) _sizes = new int[turns.Length * 2];
        foreach (int turn in turns)
        {
            ref readonly Draw draw = ref draws[turn];
            if (draw.Still < 0) continue;
            if (total + draw.Count > _gathered.Length)
                Array.Resize(ref _gathered, Math.Max(total + draw.Count, _gathered.Length * 2));
            ReadOnlySpan<int> known = _known.AsSpan(draw.Still + draw.First, draw.Count);
            Span<int> gathered = _gathered.AsSpan(total, draw.Count);
            int size = 0;
            bool isHollow = draw.Shader.Text.State.Cull != Cull.Back;
            ReadOnlySpan<Face> faces = _faces.AsSpan((draw.Still + draw.First) / 3, draw.Count / 3);
            for (int i = 0; i < faces.Length; i++)
            {
                // Written in any case, and written over if it isn't seen: quicker than a jump that goes either way.
                known.Slice(i * 3, 3).CopyTo(gathered[size..]);
                size += view.Reaches(faces[i]) & (isHollow | view.Faces(faces[i])) ? 3 : 0;
            }
            _sizes[ranges++] = size;
            total += size;
        }
        if (total == 0) return;
        Gpu.BindArray(_gatheredArray);
        fixed (int* first = _gathered)
            Gpu.Gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(total * sizeof(int)), first, BufferUsageARB.StreamDraw);
        Gpu.Calls++;
    }

    /// <summary>Draws the list's next ranges of the common indices; their beginnings are given in bytes.</summary>
    public static void Draw(ReadOnlySpan<uint> counts, ReadOnlySpan<nint> firsts)
    {
        Gpu.Calls++;
        Gpu.BindArray(Gpu.IsSoftware ? _gatheredArray : _array);
        if (Gpu.IsSoftware)
        {
            int total = 0;
            foreach (int size in _sizes.AsSpan(_drawnRanges, counts.Length)) total += size;
            if (total > 0)
            {
                Gpu.Gl.DrawElements(PrimitiveType.Triangles, (uint)total, DrawElementsType.UnsignedInt,
                    (void*)(_drawn * sizeof(int)));
            }
            _drawn += total;
            _drawnRanges += counts.Length;
            return;
        }
        fixed (uint* count = counts)
        fixed (nint* first = firsts)
            Gpu.Gl.MultiDrawElements(PrimitiveType.Triangles, count, DrawElementsType.UnsignedInt,
                (void**)first, (uint)counts.Length);
    }

    /// <summary>A triangle without size, drawn as the copies are.</summary>
    public static void DrawSpeck()
    {
        if (_context != Gpu.Context) Begin(LeastRoom);
        Gpu.BindArray(_array);
        Gpu.Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }
}
