using System.Buffers;
using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// What a panel holds, as a flat list in tree order: found anew when its tree changes, while a moved object costs only
/// the places below it.
/// </summary>
sealed class PanelContent(Panel panel)
{
    internal struct Node
    {
        public Transform Transform;
        public Widget? Widget;
        public HitBox? HitBox;
        /// <summary>A panel inside this one: its content is its own.</summary>
        public Panel? Inner;
        public int Parent, End, Layer;
        public float Alpha;
        public bool IsMoved;
        /// <summary>From the object's space to the panel's.</summary>
        public Matrix4x4 Place;
        /// <summary>Around the widget, in the panel's space: left, bottom, right, top. Not known while its left is NaN.</summary>
        public Vector4 Box;
    }

    /// <summary>Borrowed: screens come and go, and the list of a large one is long.</summary>
    Node[] _nodes = ArrayPool<Node>.Shared.Rent(16);
    readonly List<int> _moved = [];
    readonly List<Renderer> _effects = [];
    int[] _widgets = [], _hitBoxes = [];
    ulong[] _keys = [];
    /// <summary>Around each widget and each hit box, in their order: long lists are looked through often.</summary>
    Vector4[] _boxes = [], _groups = [], _touchBoxes = [];
    bool _boxesAreStale, _touchIsStale, _extentIsStale;
    Vector4 _extent;
    int _count, _version = -1;
    /// <summary>So many nodes hold something; those from <see cref="_count"/> on only during a search.</summary>
    int _written;

    public bool OrderIsStale;
    public int WidgetCount { get; private set; }
    public int HitBoxCount { get; private set; }
    /// <summary>One bit for each layer that a widget is on.</summary>
    public int Layers { get; private set; }

    public ref Node this[int place] => ref _nodes[place];
    /// <summary>Lowest first.</summary>
    public ReadOnlySpan<int> Widgets { get { UpdateOrder(); return _widgets.AsSpan(0, WidgetCount); } }
    public ReadOnlySpan<int> HitBoxes { get { UpdateOrder(); return _hitBoxes.AsSpan(0, HitBoxCount); } }

    /// <summary>Looks through the tree if it has changed; true then.</summary>
    public bool Collect()
    {
        if (_version == panel.Transform.TreeVersion) return false;
        _version = panel.Transform.TreeVersion;
        _count = WidgetCount = HitBoxCount = Layers = 0;
        _moved.Clear();
        _effects.Clear();
        Visit(panel.Transform, -1);
        Array.Clear(_nodes, _count, _written - _count);
        _written = _count;
        OrderIsStale = true;
        BoxesChanged();
        return true;
    }

    bool Visit(Transform t, int parent)
    {
        SceneObject o = t.Object;
        if (!o.IsActiveInTree) return false;
        int place = _count++;
        if (place == _nodes.Length) Grow();
        if (place >= _written) _written = place + 1;
        // In place: a node is large.
        ref Node node = ref _nodes[place];
        node.Transform = t;
        node.Inner = null;
        node.Parent = parent;
        node.Layer = o.Layer;
        node.IsMoved = false;
        node.Place = parent < 0 ? Matrix4x4.Identity : t.Local * _nodes[parent].Place;
        node.Box = new Vector4(float.NaN);
        Widget? widget = null;
        HitBox? hitBox = null;
        Panel? inner = null;
        List<Component> components = o.ComponentList;
        for (int i = 0; i < components.Count; i++)
        {
            Component component = components[i];
            if (!component.IsRunning) continue;
            switch (component)
            {
                case Widget found: widget = found; break;
                case HitBox found: hitBox = found; break;
                case Panel found when parent >= 0: inner = found; break;
                case Renderer found: _effects.Add(found); break;
            }
        }
        bool isUsed = true;
        if (inner is not null)
        {
            inner.Outer = panel;
            inner.OuterPlace = place;
            node.Inner = inner;
            node.Widget = null;
            node.HitBox = null;
        }
        else
        {
            if (widget is not null) { WidgetCount++; Layers |= 1 << o.Layer; }
            if (hitBox is not null) HitBoxCount++;
            node.Widget = widget;
            node.HitBox = hitBox;
            isUsed = widget is not null || hitBox is not null;
            List<Transform> children = t.ChildList;
            for (int i = 0; i < children.Count; i++) isUsed |= Visit(children[i], place);
            if (!isUsed && parent >= 0) { _count = place; return false; }
        }
        _nodes[place].End = _count;
        if (parent < 0) return true;
        t.DrawnBy = panel;
        t.DrawnAt = place;
        return true;
    }

    void Grow()
    {
        Node[] longer = ArrayPool<Node>.Shared.Rent(Math.Max(16, _nodes.Length * 4));
        _nodes.CopyTo(longer, 0);
        ArrayPool<Node>.Shared.Return(_nodes, true);
        _nodes = longer;
    }

    /// <summary>The panel has ended.</summary>
    public void Free()
    {
        Array.Clear(_nodes, 0, _written);
        _count = _written = WidgetCount = HitBoxCount = 0;
        ArrayPool<Node>.Shared.Return(_nodes);
        _nodes = [];
    }

    public void Moved(Transform t)
    {
        int place = t.DrawnAt;
        if (place >= _count || !ReferenceEquals(_nodes[place].Transform, t)) { t.DrawnBy = null; return; }
        if (_nodes[place].IsMoved) return;
        _nodes[place].IsMoved = true;
        _moved.Add(place);
    }

    public void Resized(Transform t)
    {
        BoxesChanged();
        int place = ReferenceEquals(t, panel.Transform) ? 0 : t.DrawnAt;
        if (place < _count && ReferenceEquals(_nodes[place].Transform, t)) _nodes[place].Box.X = float.NaN;
    }

    /// <summary>Takes over what has moved inside the panel; true when a widget did.</summary>
    public bool UpdatePlaces()
    {
        if (_moved.Count == 0) return false;
        bool widgetMoved = false;
        BoxesChanged();
        if (_moved.Count > 1) _moved.Sort();
        int done = 0;
        foreach (int first in _moved)
        {
            _nodes[first].IsMoved = false;
            if (first < done) continue;
            done = _nodes[first].End;
            for (int i = first; i < done; i++)
            {
                ref Node node = ref _nodes[i];
                node.Place = node.Transform.Local * _nodes[node.Parent].Place;
                node.Box.X = float.NaN;
                widgetMoved |= node.Widget is not null;
            }
        }
        _moved.Clear();
        return widgetMoved;
    }

    public void UpdateAlphas()
    {
        for (int i = 0; i < _count; i++)
        {
            ref Node node = ref _nodes[i];
            float above = node.Parent < 0 ? 1 : _nodes[node.Parent].Alpha;
            node.Alpha = node.Widget is null ? above : above * node.Widget.Alpha;
        }
    }

    public float AlphaAt(int place) => place < _count ? _nodes[place].Alpha : 1;

    void BoxesChanged() => _boxesAreStale = _touchIsStale = _extentIsStale = true;

    /// <summary>Around each of <see cref="Widgets"/>, in the panel's space.</summary>
    public ReadOnlySpan<Vector4> Boxes
    {
        get
        {
            ReadOnlySpan<int> widgets = Widgets;
            if (_boxesAreStale)
            {
                _boxesAreStale = false;
                if (_boxes.Length < widgets.Length) _boxes = new Vector4[_widgets.Length];
                for (int i = 0; i < widgets.Length; i++) _boxes[i] = BoxOf(ref _nodes[widgets[i]]);
                GroupBoxes(widgets.Length);
            }
            return _boxes.AsSpan(0, widgets.Length);
        }
    }

    /// <summary>How many of <see cref="Boxes"/> share one of <see cref="Groups"/>.</summary>
    public const int GroupSize = 64;

    /// <summary>Around so many widgets that come one after the other: rows far away are passed by in groups.</summary>
    public ReadOnlySpan<Vector4> Groups => _groups;

    void GroupBoxes(int count)
    {
        if (_groups.Length * GroupSize < count) _groups = new Vector4[_boxes.Length / GroupSize + 1];
        for (int group = 0; group * GroupSize < count; group++)
        {
            Vector4 around = _boxes[group * GroupSize];
            foreach (Vector4 box in _boxes.AsSpan(group * GroupSize, Math.Min(GroupSize, count - group * GroupSize)))
                around = Join(around, box);
            _groups[group] = around;
        }
    }

    static Vector4 Join(Vector4 a, Vector4 b) =>
        new(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y), Math.Max(a.Z, b.Z), Math.Max(a.W, b.W));

    Vector4 BoxOf(ref Node node)
    {
        if (float.IsNaN(node.Box.X)) node.Box = Around(node.Widget!.LocalRect, node.Place);
        return node.Box;
    }

    /// <summary>
    /// Around all widgets, those of inner panels too: left, bottom, right, top. Without any its right lies left of its left.
    /// </summary>
    public Vector4 Extent
    {
        get
        {
            if (Collect()) panel.Drawing.IsStale = true;
            if (UpdatePlaces()) panel.Drawing.IsStale = true;
            if (!_extentIsStale) return _extent;
            _extentIsStale = false;
            _extent = new Vector4(float.MaxValue, float.MaxValue, float.MinValue, float.MinValue);
            for (int i = 0; i < _count; i++)
            {
                ref Node node = ref _nodes[i];
                Vector4 box;
                if (node.Widget is not null) box = BoxOf(ref node);
                else if (node.Inner is { } inner)
                {
                    // What an inner panel holds may change without notice here.
                    _extentIsStale = true;
                    Vector4 own = inner.Content.Extent;
                    if (own.Z < own.X) continue;
                    box = Around(new Rect(own.X, own.Y, own.Z - own.X, own.W - own.Y), node.Place);
                }
                else continue;
                _extent = Join(_extent, box);
            }
            return _extent;
        }
    }

    /// <summary>The topmost object on one of these layers that takes touches at a point of the panel's space, or none.</summary>
    public SceneObject? TouchedAt(Vector2 point, int layers)
    {
        if (HitBoxCount == 0) return null;
        UpdateOrder();
        UpdateTouchBoxes();
        for (int i = HitBoxCount - 1; i >= 0; i--)
        {
            Vector4 box = _touchBoxes[i];
            if (point.X < box.X || point.Y < box.Y || point.X > box.Z || point.Y > box.W) continue;
            ref Node node = ref _nodes[_hitBoxes[i]];
            if ((layers & 1 << node.Layer) == 0 || !node.HitBox!.IsRunning || !IsInside(point, node)) continue;
            return node.Transform.Object;
        }
        return null;
    }

    /// <summary>The hit box of a turned object doesn't fill the box around it.</summary>
    static bool IsInside(Vector2 point, in Node node)
    {
        ref readonly Matrix4x4 m = ref node.Place;
        if (m.M12 == 0 && m.M21 == 0 && node.Parent >= 0) return true;
        float size = m.M11 * m.M22 - m.M12 * m.M21;
        if (size == 0) return false;
        float x = point.X - m.M41, y = point.Y - m.M42;
        return node.HitBox!.LocalRect.Contains(new Vector2((x * m.M22 - y * m.M21) / size, (y * m.M11 - x * m.M12) / size));
    }

    void UpdateTouchBoxes()
    {
        if (!_touchIsStale) return;
        _touchIsStale = false;
        if (_touchBoxes.Length < HitBoxCount) _touchBoxes = new Vector4[_hitBoxes.Length];
        for (int i = 0; i < HitBoxCount; i++)
        {
            ref Node node = ref _nodes[_hitBoxes[i]];
            // That on the panel's own object may be its view, which moves with every scroll step.
            _touchBoxes[i] = _hitBoxes[i] == 0
                ? new Vector4(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue)
                : Around(node.HitBox!.LocalRect, node.Place);
        }
    }

    public static Vector4 Around(Rect rect, in Matrix4x4 place)
    {
        Vector2 half = rect.Size / 2, center = rect.Center;
        float x = center.X * place.M11 + center.Y * place.M21 + place.M41;
        float y = center.X * place.M12 + center.Y * place.M22 + place.M42;
        float w = MathF.Abs(half.X * place.M11) + MathF.Abs(half.Y * place.M21);
        float h = MathF.Abs(half.X * place.M12) + MathF.Abs(half.Y * place.M22);
        return new Vector4(x - w, y - h, x + w, y + h);
    }

    /// <summary>Sorts by depth; equal ones stay as the tree has them.</summary>
    void UpdateOrder()
    {
        if (!OrderIsStale) return;
        OrderIsStale = false;
        if (_widgets.Length < WidgetCount) _widgets = new int[Math.Max(WidgetCount, _widgets.Length * 2)];
        if (_hitBoxes.Length < HitBoxCount) _hitBoxes = new int[Math.Max(HitBoxCount, _hitBoxes.Length * 2)];
        if (_keys.Length < _count) _keys = new ulong[Math.Max(_count, _keys.Length * 2)];
        int widgets = 0;
        for (int i = 0; i < _count; i++)
            if (_nodes[i].Widget is { } widget) _keys[widgets++] = Key(widget.Depth, i);
        Sort(widgets, _widgets);
        _boxesAreStale = true;
        int hitBoxes = 0;
        for (int i = 0; i < _count; i++)
            if (_nodes[i].HitBox is not null) _keys[hitBoxes++] = Key(TouchDepth(i), i);
        Sort(hitBoxes, _hitBoxes);
    }

    static ulong Key(int depth, int place) => (ulong)(uint)(depth ^ int.MinValue) << 32 | (uint)place;

    void Sort(int count, int[] places)
    {
        Span<ulong> keys = _keys.AsSpan(0, count);
        bool sorted = true;
        for (int i = 1; i < count && sorted; i++) sorted = keys[i - 1] < keys[i];
        if (!sorted) keys.Sort();
        for (int i = 0; i < count; i++) places[i] = (int)(uint)keys[i];
    }

    /// <summary>
    /// A hit box is as high as its own widget, else as the lowest one below it: what lies on a row wins over the row.
    /// </summary>
    int TouchDepth(int place)
    {
        if (_nodes[place].Widget is { } own) return own.Depth;
        int lowest = int.MaxValue;
        for (int i = place + 1; i < _nodes[place].End; i++)
            if (_nodes[i].Widget is { } widget) lowest = Math.Min(lowest, widget.Depth);
        return lowest == int.MaxValue ? 0 : lowest;
    }
}
