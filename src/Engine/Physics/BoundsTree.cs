/*
 * Finds colliders near a box or along a ray without testing all of them. It is a binary tree: a
 * leaf holds one collider, and every other node has two children and a box around both. Nodes sit
 * in one array and name each other by place, with -1 for none. A collider carries the place of its
 * leaf in TreeNode, so Add must come before Update or Remove. Insert and TakeOut change the tree
 * and leave it to Refit to put boxes and heights right up to the root.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Colliders in boxes within boxes; they may move. Boxes are a little too large, so that small moves cost nothing.
/// </summary>
sealed class BoundsTree
{
    const float Margin = 0.1f;
    /// <summary>How much deeper one half may be: a level tree holds boxes that lie less close together.</summary>
    const int Leaning = 6;

    struct Node
    {
        public Bounds Bounds;
        /// <summary>Of a leaf: its collider's own box.</summary>
        public Bounds Exact;
        /// <summary>
        /// In a free node Parent is the next free place instead. A leaf has height 0, any other
        /// node one more than its taller child.
        /// </summary>
        public int Parent, Left, Right, Height;
        public Collider? Collider;
    }

    Node[] _nodes = new Node[64];
    /// <summary>
    /// _count is how many places were ever handed out; _free is the first of those given back.
    /// </summary>
    int _count, _free = -1, _root = -1;

    public void Add(Collider collider)
    {
        int leaf = Take();
        Bounds exact = collider.WorldBounds;
        _nodes[leaf] = new Node
        {
            Bounds = new Bounds(exact.Min - new Vector3(Margin), exact.Max + new Vector3(Margin)),
            Exact = exact,
            Parent = -1,
            Left = -1,
            Right = -1,
            Collider = collider
        };
        collider.TreeNode = leaf;
        Insert(leaf);
    }

    public void Remove(Collider collider)
    {
        int leaf = collider.TreeNode;
        collider.TreeNode = -1;
        // Before Free, which overwrites the Parent that TakeOut needs.
        TakeOut(leaf);
        Free(leaf);
    }

    public void Update(Collider collider)
    {
        int leaf = collider.TreeNode;
        Bounds exact = _nodes[leaf].Exact = collider.WorldBounds, loose = _nodes[leaf].Bounds;
        // True while the collider's own box still lies inside the roomy one. A box from 0 to 1 is
        // kept as -0.1 to 1.1, so a move by 0.05 ends here and one by 0.2 puts the leaf in anew.
        // The exact box is renewed in both cases, as Collect relies on it.
        if (loose.With(exact) == loose) return;
        TakeOut(leaf);
        _nodes[leaf].Bounds = new Bounds(exact.Min - new Vector3(Margin), exact.Max + new Vector3(Margin));
        Insert(leaf);
    }

    void Insert(int leaf)
    {
        if (_root < 0) { _root = leaf; _nodes[leaf].Parent = -1; return; }
        Bounds bounds = _nodes[leaf].Bounds;
        int at = _root;
        while (_nodes[at].Collider is null)
        {
            // Down the side that grows less.
            float left = Growth(_nodes[at].Left, bounds), right = Growth(_nodes[at].Right, bounds);
            at = left <= right ? _nodes[at].Left : _nodes[at].Right;
        }
        // The leaf found and the new one become children of a new node, which takes the place of
        // the former. Its height is still 0 until Refit measures it.
        int parent = Take(), above = _nodes[at].Parent;
        _nodes[parent] = new Node { Bounds = _nodes[at].Bounds.With(bounds), Parent = above, Left = at, Right = leaf };
        _nodes[at].Parent = _nodes[leaf].Parent = parent;
        if (above < 0) _root = parent;
        else if (_nodes[above].Left == at) _nodes[above].Left = parent;
        else _nodes[above].Right = parent;
        Refit(parent);
    }

    /// <summary>
    /// Half of the node's present surface stays in the sum, so of two boxes that needn't grow the
    /// smaller wins: for cubes of side 1 and 2, Surface gives 3 and 12, and the results are 1.5 and
    /// 6.
    /// </summary>
    float Growth(int node, Bounds bounds) => Surface(_nodes[node].Bounds.With(bounds)) - Surface(_nodes[node].Bounds) * 0.5f;

    /// <summary>
    /// Three of the six faces, which is enough because results are only compared with each other.
    /// </summary>
    static float Surface(Bounds b)
    {
        Vector3 s = b.Size;
        return s.X * s.Y + s.Y * s.Z + s.Z * s.X;
    }

    /// <summary>
    /// The leaf's sibling moves up into the place of their parent, which is freed. The leaf itself
    /// keeps its node, so that Update can insert it again.
    /// </summary>
    void TakeOut(int leaf)
    {
        int parent = _nodes[leaf].Parent;
        if (parent < 0) { _root = -1; return; }
        int other = _nodes[parent].Left == leaf ? _nodes[parent].Right : _nodes[parent].Left, above = _nodes[parent].Parent;
        _nodes[other].Parent = above;
        if (above < 0) _root = other;
        else if (_nodes[above].Left == parent) _nodes[above].Left = other;
        else _nodes[above].Right = other;
        Free(parent);
        Refit(above);
    }

    /// <summary>Brings boxes and heights from a node up to the root in line with what hangs below, and levels the tree.</summary>
    void Refit(int node)
    {
        // Must go upwards, since each node is measured from its children. Where the heights differ
        // by 7 or more, Lift returns the node that is now on top, and the walk goes on from there.
        for (; node >= 0; node = _nodes[node].Parent)
        {
            int left = _nodes[node].Left, right = _nodes[node].Right, slant = _nodes[left].Height - _nodes[right].Height;
            if (slant > Leaning) node = Lift(node, left);
            else if (slant < -Leaning) node = Lift(node, right);
            else Measure(node);
        }
    }

    void Measure(int node)
    {
        ref Node n = ref _nodes[node];
        n.Bounds = _nodes[n.Left].Bounds.With(_nodes[n.Right].Bounds);
        n.Height = 1 + Math.Max(_nodes[n.Left].Height, _nodes[n.Right].Height);
    }

    /// <summary>Puts the taller child into its parent's place; the parent takes the child's lower half in exchange.</summary>
    int Lift(int parent, int child)
    {
        // With halves of height 6 and 2 in the child and 0 beside it, the parent takes the 2 and
        // gets height 3; the child, now above it, gets 7 where the parent had 8.
        int above = _nodes[parent].Parent, a = _nodes[child].Left, b = _nodes[child].Right;
        (int tall, int low) = _nodes[a].Height >= _nodes[b].Height ? (a, b) : (b, a);
        _nodes[child].Parent = above;
        if (above < 0) _root = child;
        else if (_nodes[above].Left == parent) _nodes[above].Left = child;
        else _nodes[above].Right = child;
        if (_nodes[parent].Left == child) _nodes[parent].Left = low;
        else _nodes[parent].Right = low;
        _nodes[low].Parent = parent;
        _nodes[child].Left = tall;
        _nodes[child].Right = parent;
        _nodes[parent].Parent = child;
        // The parent first: it now hangs below the child, whose box and height build on it.
        Measure(parent);
        Measure(child);
        return child;
    }

    int Take()
    {
        if (_free >= 0)
        {
            int node = _free;
            _free = _nodes[node].Parent;
            return node;
        }
        // Replaces the array, so no reference to a node may be held across a call of Take. The
        // place may hold old or zeroed data; the caller must write the whole node.
        if (_count == _nodes.Length) Array.Resize(ref _nodes, _count * 2);
        return _count++;
    }

    void Free(int node)
    {
        // Also lets go of the collider, which the array would otherwise keep alive.
        _nodes[node] = new Node { Parent = _free, Left = -1, Right = -1 };
        _free = node;
    }

    public void Collect(Bounds bounds, List<Collider> found)
    {
        if (_root >= 0) Collect(_root, bounds, found);
    }

    void Collect(int at, in Bounds bounds, List<Collider> found)
    {
        // A node's box encloses everything below it, so a miss rules out the whole branch.
        if (!_nodes[at].Bounds.Intersects(bounds)) return;
        if (_nodes[at].Collider is { } collider)
        {
            // By its own box: how much room it has in the tree depends on when it was last looked for.
            if (_nodes[at].Exact.Intersects(bounds)) found.Add(collider);
            return;
        }
        Collect(_nodes[at].Left, bounds, found);
        Collect(_nodes[at].Right, bounds, found);
    }

    public void Collect(Vector3 origin, Vector3 direction, float length, List<Collider> found)
    {
        if (_root >= 0) Collect(_root, origin, new Vector3(1 / direction.X, 1 / direction.Y, 1 / direction.Z), length, found);
    }

    void Collect(int at, Vector3 origin, Vector3 inverse, float length, List<Collider> found)
    {
        if (!Crosses(_nodes[at].Bounds, origin, inverse, length)) return;
        // Goes by the roomy box alone, so some colliders found may be missed by the ray itself.
        if (_nodes[at].Collider is { } collider) { found.Add(collider); return; }
        Collect(_nodes[at].Left, origin, inverse, length, found);
        Collect(_nodes[at].Right, origin, inverse, length, found);
    }

    /// <summary>The nearest collider that a ray meets; boxes behind it aren't looked into.</summary>
    public void Nearest(Vector3 origin, Vector3 direction, int layerMask, ref RayHit hit, ref float length)
    {
        if (_root < 0) return;
        var inverse = new Vector3(1 / direction.X, 1 / direction.Y, 1 / direction.Z);
        // Each node taken off puts back at most two, so the stack needs no more than the tree's
        // height plus one.
        Span<int> stack = stackalloc int[128];
        int depth = 0;
        stack[depth++] = _root;
        while (depth > 0)
        {
            ref readonly Node node = ref _nodes[stack[--depth]];
            // The length shrinks with each hit, so boxes that begin beyond the nearest one so far
            // drop out here.
            if (!Crosses(node.Bounds, origin, inverse, length)) continue;
            if (node.Collider is not { } collider)
            {
                stack[depth++] = node.Left;
                stack[depth++] = node.Right;
                continue;
            }
            if (!Physics.Meets(collider, layerMask)
                || !collider.MeetsRay(origin, direction, length, out float distance, out Vector3 normal))
            {
                continue;
            }
            // At equal distance the collider that comes first by ByContactOrder wins, so the
            // result doesn't hang on the order of the walk. A hit that the caller passes in must
            // be beaten in the same way.
            if (hit.Collider is not null
                && (distance > hit.Distance || distance == hit.Distance && Physics.ByContactOrder(collider, hit.Collider) > 0))
            {
                continue;
            }
            length = distance;
            hit = new RayHit(collider, origin + direction * distance, normal, distance);
        }
    }

    public static bool Crosses(in Bounds box, Vector3 origin, Vector3 inverse, float length)
    {
        // Starting at 0 leaves out boxes behind the origin, while an origin inside a box counts as
        // crossing. With X entered at 2 and left at 4, a Y range from 5 to 6 raises enter to 5,
        // past leave, and the ray misses.
        float enter = 0, leave = length;
        return Slab(box.Min.X - origin.X, box.Max.X - origin.X, inverse.X, ref enter, ref leave) &&
            Slab(box.Min.Y - origin.Y, box.Max.Y - origin.Y, inverse.Y, ref enter, ref leave) &&
            Slab(box.Min.Z - origin.Z, box.Max.Z - origin.Z, inverse.Z, ref enter, ref leave);
    }

    static bool Slab(float low, float high, float inverse, ref float enter, ref float leave)
    {
        // The ray runs along this slab, so the origin must lie between its faces. Multiplying
        // could give 0 times infinity, which is no number.
        if (float.IsInfinity(inverse)) return low <= 0 && high >= 0;
        float near = low * inverse, far = high * inverse;
        // A ray in the negative direction meets the high face first.
        if (near > far) (near, far) = (far, near);
        enter = MathF.Max(enter, near);
        leave = MathF.Min(leave, far);
        return enter <= leave;
    }
}
