/*
 * Draws a list in runs: Draw gathers skeletons, settles the order in _turns, uploads bones and
 * lights, then cuts the order into runs that DrawAlike sends off. Still draws go through
 * StillMeshes, equal unskinned ones as instances, and skinned ones singly. Begin must come first
 * for each camera, as it sets the eye, the view and the flags that later calls to Draw use. The
 * arrays are kept from call to call and only grow.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>Turns draws into calls to the device, as few as can be: equal ones go together.</summary>
sealed unsafe class DrawCalls(LightSets lights)
{
    const int MostInstances = 64;
    /// <summary>
    /// Where the processor draws, its other threads begin with that many still pieces while this one goes on with the next.
    /// </summary>
    internal const int SoftwareBatch = 40;
    /// <summary>
    /// From this many still pieces on, a run is flushed at once where the processor draws.
    /// </summary>
    const int LeastBatch = 10;

    readonly SkeletonBuffer _skeletons = new();
    /// <summary>
    /// Three rows for each instance, so a run of 64 fills all 192.
    /// </summary>
    readonly Vector4[] _places = new Vector4[MostInstances * 3];
    ulong[] _keys = new ulong[256];
    int[] _turns = new int[256];
    uint[] _counts = new uint[256];
    nint[] _firsts = new nint[256];
    /// <summary>
    /// The light set and skeleton in use now; -1 makes the next draw set its own.
    /// </summary>
    int _set, _skeleton;
    Vector3 _eye;
    FaceView _view;
    bool _hasShadows, _isFlipped;

    public void Begin(Vector3 eye, in FaceView view, bool hasShadows, bool isFlipped)
    {
        _eye = eye;
        _view = view;
        _hasShadows = hasShadows;
        _isFlipped = isFlipped;
    }

    /// <param name="byKey">Sorts by the draws' keys; else they come in the list's order.</param>
    public void Draw(List<Draw> list, bool byKey = false)
    {
        // A view into the list itself: the skeletons written below stay in its draws, and the list
        // mustn't grow meanwhile.
        Span<Draw> draws = CollectionsMarshal.AsSpan(list);
        if (draws.Length == 0) return;
        if (_turns.Length < draws.Length)
        {
            // All four arrays grow together, to a power of two: 300 draws make room for 512.
            int room = (int)BitOperations.RoundUpToPowerOf2((uint)draws.Length);
            _keys = new ulong[room];
            _turns = new int[room];
            _counts = new uint[room];
            _firsts = new nint[room];
        }
        _skeletons.Begin();
        Renderer? owner = null;
        int skeleton = -1;
        for (int i = 0; i < draws.Length; i++)
        {
            ref Draw draw = ref draws[i];
            _keys[i] = draw.Key;
            _turns[i] = i;
            if (draw.Owner is null || draw.Mesh.BoneWeights is null) continue;
            // Draws of one renderer that follow each other share one set of bones. If sorting has
            // parted them, the bones are added again.
            if (!ReferenceEquals(draw.Owner, owner))
            {
                owner = draw.Owner;
                skeleton = _skeletons.Add(draw.Owner.Bones);
                FrameTimes.Figures++;
            }
            draw.Skeleton = skeleton;
        }
        // Moves only keys and indices; the far larger draws stay where they are.
        if (byKey) Array.Sort(_keys, _turns, 0, draws.Length);
        _skeletons.Upload();
        StillMeshes.Gather(draws, _turns.AsSpan(0, draws.Length), _view);
        lights.Upload(_eye);
        _set = -1;
        _skeleton = -1;
        int mostStill = Gpu.IsSoftware ? SoftwareBatch : int.MaxValue;
        for (int i = 0; i < draws.Length;)
        {
            ref Draw first = ref draws[_turns[i]];
            int count = 1;
            // Still draws may differ in mesh, as each brings its own range of indices. Instances
            // must share mesh, range and facing and differ only in place.
            if (first.Still >= 0)
                while (count < mostStill && i + count < draws.Length && draws[_turns[i + count]].Still >= 0
                    && LooksAlike(first, draws[_turns[i + count]]))
                {
                    count++;
                }
            else if (first.Skeleton < 0)
                while (count < MostInstances && i + count < draws.Length && IsAlike(first, draws[_turns[i + count]])) count++;
            double began = FrameTimes.BeginPart();
            DrawAlike(draws, _turns.AsSpan(i, count));
            if (Gpu.IsSoftware && first.Still >= 0 && count >= LeastBatch) Gpu.Gl.Flush();
            FrameTimes.EndPart(began, first.Shader.Name, first.Owner);
            i += count;
        }
    }

    static bool LooksAlike(in Draw a, in Draw b) =>
        ReferenceEquals(a.Material, b.Material) && ReferenceEquals(a.Shader, b.Shader) && a.IsShadowed == b.IsShadowed
        && a.Lights == b.Lights;

    static bool IsAlike(in Draw a, in Draw b) =>
        ReferenceEquals(a.Mesh, b.Mesh) && a.First == b.First && a.Count == b.Count && a.IsFlipped == b.IsFlipped
        && b.Skeleton < 0 && b.Still < 0 && LooksAlike(a, b);

    void DrawAlike(Span<Draw> draws, ReadOnlySpan<int> turns)
    {
        ref readonly Draw draw = ref draws[turns[0]];
        MaterialPack pack = draw.Material.PackFor(draw.Shader);
        // Many is chosen only for runs that are neither skinned nor still, as those alone take
        // their places from SetPlaces.
        uint variant = draw.Skeleton >= 0 ? Shader.Skinned : draw.Still >= 0 ? Shader.Still : turns.Length > 1 ? Shader.Many : 0;
        if (_hasShadows && draw.IsShadowed && draw.Shader.Text.TakesShadows) variant |= Shader.Shadowed;
        GpuProgram program = draw.Shader.Program(pack.Switches | variant);
        program.Show(pack);
        if (_set != draw.Lights) lights.Use(_set = draw.Lights);
        if (draw.Still >= 0)
        {
            if (FrameTimes.IsOn) DrawWays.Note(draw.Shader, pack.Switches | variant, pack, 0);
            // Still runs take the camera's facing, not the single draw's, because LooksAlike
            // doesn't compare IsFlipped.
            Gpu.SetState(pack.State, _isFlipped);
            DrawStill(draws, turns);
            return;
        }
        Gpu.SetState(pack.State, draw.IsFlipped);
        GpuMesh.Bind(draw.Mesh, draw.Shader.Text.NeedsSmoothNormals);
        if (FrameTimes.IsOn) DrawWays.Note(draw.Shader, pack.Switches | variant, pack, (int)GpuMesh.PartsOf(draw.Mesh));
        if (draw.Skeleton < 0) SetPlaces(program, draws, turns);
        else if (_skeleton != draw.Skeleton) _skeletons.Use(_skeleton = draw.Skeleton);
        // The device wants bytes, not indices: a first index of 300 gives 1200.
        void* first = (void*)(draw.First * sizeof(int));
        if (turns.Length == 1)
            Gpu.Gl.DrawElements(PrimitiveType.Triangles, (uint)draw.Count, DrawElementsType.UnsignedInt, first);
        else
        {
            Gpu.Gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)draw.Count, DrawElementsType.UnsignedInt,
                first, (uint)turns.Length);
        }
        Gpu.Calls++;
    }

    void SetPlaces(GpuProgram program, Span<Draw> draws, ReadOnlySpan<int> turns)
    {
        for (int i = 0; i < turns.Length; i++) SkeletonBuffer.WriteRows(draws[turns[i]].Place, _places.AsSpan(i * 3));
        program.SetPlaces(_places.AsSpan(0, turns.Length * 3));
    }

    void DrawStill(Span<Draw> draws, ReadOnlySpan<int> turns)
    {
        for (int i = 0; i < turns.Length; i++)
        {
            ref readonly Draw draw = ref draws[turns[i]];
            _counts[i] = (uint)draw.Count;
            // Still is where the mesh's copy begins and First counts from there: 6000 and 300 give
            // 6300 indices, or 25200 bytes.
            _firsts[i] = (draw.Still + draw.First) * sizeof(int);
        }
        StillMeshes.Draw(_counts.AsSpan(0, turns.Length), _firsts.AsSpan(0, turns.Length));
    }
}
