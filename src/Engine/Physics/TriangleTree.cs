/*
 * Finds the triangles of a mesh that a ray or a box may meet without trying each one. The
 * constructor places the triangles in the world, then Build halves them again and again, sorting
 * the array in place so that every node covers one unbroken run. MeetsRay and Collect walk down
 * from node 0 with a stack of their own and skip nodes whose box is missed. The world matrix is
 * worked into the corners, so a moved object needs a new tree.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kazro.Engine;

/// <summary>Triangles that stand still, in boxes within boxes.</summary>
sealed class TriangleTree
{
    const int PerLeaf = 4;

    // A leaf holds Count triangles from First on; another node's children are the next one and First, parted along Axis.
    readonly record struct Node(Bounds Bounds, int First, int Count, int Axis = 0);

    readonly Triangle[] _triangles;
    readonly Node[] _nodes;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public TriangleTree(Mesh? mesh, in Matrix4x4 world)
    {
        // A negative IndexCount means that all indices are used. Leftover indices are dropped: 8
        // give 2 triangles. Without a mesh the tree has no nodes, which the searches check first.
        int count = mesh is null ? 0 : (mesh.IndexCount < 0 ? mesh.Indices.Length : mesh.IndexCount) / 3;
        _triangles = new Triangle[count];
        for (int i = 0; i < count; i++)
        {
            _triangles[i] = new Triangle(Exact.Transform(mesh!.Positions[mesh.Indices[i * 3]], world),
                Exact.Transform(mesh.Positions[mesh.Indices[i * 3 + 1]], world),
                Exact.Transform(mesh.Positions[mesh.Indices[i * 3 + 2]], world));
        }
        var nodes = new List<Node>();
        if (count > 0) Build(0, count, nodes);
        _nodes = nodes.ToArray();
    }

    public Bounds Bounds => _nodes.Length == 0 ? new Bounds(Vector3.Zero, Vector3.Zero) : _nodes[0].Bounds;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Build(int first, int count, List<Node> nodes)
    {
        Bounds bounds = Bounds.Empty, middles = Bounds.Empty;
        for (int i = first; i < first + count; i++)
        {
            Triangle t = _triangles[i];
            bounds = bounds.With(t.A).With(t.B).With(t.C);
            // The sum of the corners is three times the middle, which serves as well for
            // comparing.
            middles = middles.With(t.A + t.B + t.C);
        }
        int node = nodes.Count;
        // The place is taken before the children are built, so that the first child always lands
        // right after its parent.
        nodes.Add(new Node(bounds, first, count));
        if (count <= PerLeaf) return;

        Vector3 size = middles.Size;
        int axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        float[] keys = new float[count];
        for (int i = 0; i < count; i++)
            keys[i] = (_triangles[first + i].A + _triangles[first + i].B + _triangles[first + i].C)[axis];
        // Sorts this node's run only and moves the triangles along with their keys; runs of other
        // branches stay untouched.
        keys.AsSpan().Sort(_triangles.AsSpan(first, count));
        // Halving by number, not by place, keeps the tree shallow even when middles coincide, so
        // the searches' stacks of 64 suffice: 9 become 4 and 5, and the 5 become 2 and 3.
        int half = count / 2;
        Build(first, half, nodes);
        int second = nodes.Count;
        Build(first + half, count - half, nodes);
        // Count 0 marks a node with children; a leaf holds at least one triangle.
        nodes[node] = new Node(bounds, second, 0, axis);
    }

    public bool MeetsRay(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        // Shrinks with each hit, so boxes and triangles farther off drop out.
        distance = length;
        normal = default;
        if (_nodes.Length == 0) return false;
        bool found = false;
        var inverse = new Vector3(1 / direction.X, 1 / direction.Y, 1 / direction.Z);
        Span<int> stack = stackalloc int[64];
        int depth = 0;
        stack[depth++] = 0;
        while (depth > 0)
        {
            int at = stack[--depth];
            ref readonly Node node = ref _nodes[at];
            if (!BoundsTree.Crosses(node.Bounds, origin, inverse, distance)) continue;
            if (node.Count == 0)
            {
                // The nearer half is looked at first: what it finds often rules the other out.
                bool forward = direction[node.Axis] >= 0;
                // What is pushed last is looked at first. The child at at + 1 holds the lower
                // middles along Axis, so it goes last when the ray runs upwards there.
                stack[depth++] = forward ? node.First : at + 1;
                stack[depth++] = forward ? at + 1 : node.First;
                continue;
            }
            for (int i = node.First; i < node.First + node.Count; i++)
            {
                // A first hit at exactly the full length counts; later ones must be nearer, so a
                // tie keeps the earlier.
                if (!_triangles[i].MeetsRay(origin, direction, distance, out float hit) || found && hit >= distance) continue;
                found = true;
                distance = hit;
                normal = _triangles[i].Normal;
            }
        }
        // Triangles are met from both sides, so the normal is turned against the ray.
        if (Exact.Dot(normal, direction) > 0) normal = -normal;
        return found;
    }

    /// <summary>Adds the triangles whose boxes touch <paramref name="bounds"/>.</summary>
    public void Collect(Bounds bounds, List<Triangle> found)
    {
        if (_nodes.Length == 0) return;
        Span<int> stack = stackalloc int[64];
        int depth = 0;
        stack[depth++] = 0;
        while (depth > 0)
        {
            int at = stack[--depth];
            ref readonly Node node = ref _nodes[at];
            if (!node.Bounds.Intersects(bounds)) continue;
            if (node.Count == 0)
            {
                stack[depth++] = node.First;
                stack[depth++] = at + 1;
                continue;
            }
            for (int i = node.First; i < node.First + node.Count; i++)
            {
                Triangle t = _triangles[i];
                // A leaf's box is wider than its single triangles, so each is checked by its own
                // box. The exact test is left to the caller.
                if (Bounds.Empty.With(t.A).With(t.B).With(t.C).Intersects(bounds)) found.Add(t);
            }
        }
    }
}
