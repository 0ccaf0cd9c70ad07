/*
 * Turns a panel's widgets into one mesh per layer and reuses those meshes from call to call.
 * Update works out which part of the panel can be seen, builds when the stored state no longer
 * fits, then shows the parts in use. Build paints the widgets that touch a widened area and
 * remembers that area, so later calls can tell whether the meshes still cover the view. Hide marks
 * the meshes stale, so the next visible Update builds again.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Keeps the meshes of a panel, one for each layer that its widgets are on, and builds them only when something in it has
/// changed.
/// </summary>
sealed class PanelDrawing(Panel panel, PanelContent content)
{
    readonly List<PanelPart> _parts = [];
    Vector4 _built;
    float _pixels;
    int _used;
    int _glyphs;
    bool _waitsForGlyphs;

    public bool IsStale = true;

    /// <summary>How often meshes were built: for tests.</summary>
    public int BuildCount { get; private set; }
    public IReadOnlyList<PanelPart> Parts => _parts;

    public void Update()
    {
        Vector4 shown = Shown();
        // 1/510 is half of 1/255, one step of an 8-bit channel, so a fainter panel would round to
        // nothing.
        if (panel.FinalAlpha < 1 / 510f || shown.Z <= shown.X || shown.W <= shown.Y) { Hide(); return; }
        float pixels = InterfaceRoot.Current is { } root && panel.Transform.IsBelow(root.Transform)
            ? root.PixelsPerWorldUnit * panel.Transform.WorldScale.Y : 1;
        if (IsStale || _waitsForGlyphs || pixels != _pixels || _glyphs != GlyphAtlas.Version || shown.X < _built.X
            || shown.Y < _built.Y || shown.Z > _built.Z || shown.W > _built.W)
        {
            _pixels = pixels;
            // Stored before building: if painting changes the atlas version, the next Update
            // builds again.
            _glyphs = GlyphAtlas.Version;
            Build(shown);
        }
        // Runs without a build too, so moving, fading or reordering the panel costs no new mesh.
        for (int i = 0; i < _used; i++) _parts[i].Show(panel, pixels != 1);
    }

    /// <summary>The part of the panel's space that can be seen.</summary>
    Vector4 Shown()
    {
        if (panel.VisibleArea is not { } area) return new Vector4(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue);
        ref readonly Matrix4x4 world = ref panel.Transform.World;
        // Rotation or a zero scale rules out the simple division below, so everything counts as
        // seen.
        if (world.M12 != 0 || world.M21 != 0 || world.M11 == 0 || world.M22 == 0)
            return new Vector4(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue);
        // Undoes offset and scale: an edge at 100 with offset 20 and scale 2 becomes 40. Min and
        // Max restore the order that a negative scale swaps.
        Vector2 a = new((area.X - world.M41) / world.M11, (area.Y - world.M42) / world.M22),
            b = new((area.Z - world.M41) / world.M11, (area.W - world.M42) / world.M22);
        return new Vector4(Vector2.Min(a, b), Vector2.Max(a, b).X, Vector2.Max(a, b).Y);
    }

    void Build(Vector4 shown)
    {
        IsStale = false;
        BuildCount++;
        // What is about to scroll into view is built too, so that scrolling seldom builds anew.
        Vector4 margin = panel.VisibleArea is null ? default : new Vector4(shown.Z - shown.X, shown.W - shown.Y, 0, 0) / 2;
        // Half the view is added on each side: 0 to 200 is built as -100 to 300.
        _built = new Vector4(shown.X - margin.X, shown.Y - margin.Y, shown.Z + margin.X, shown.W + margin.Y);
        _waitsForGlyphs = false;
        _used = 0;
        // Each pass clears the lowest set bit, so layers run upwards; bit 31 is left out.
        for (int layers = content.Layers & ~(1 << 31); layers != 0; layers &= layers - 1)
        {
            int layer = BitOperations.TrailingZeroCount(layers);
            if (_used == _parts.Count) _parts.Add(PanelPart.Make());
            PanelPart part = _parts[_used++];
            part.Object.Layer = layer;
            WidgetPainter painter = WidgetPainter.Begin(part, _pixels);
            ReadOnlySpan<int> widgets = content.Widgets;
            ReadOnlySpan<Vector4> boxes = content.Boxes;
            for (int i = 0; i < boxes.Length; i++)
            {
                if (i % PanelContent.GroupSize == 0 && IsOutside(content.Groups[i / PanelContent.GroupSize]))
                {
                    // The loop's own step adds the last one, landing on the next group's first
                    // box.
                    i += PanelContent.GroupSize - 1;
                    continue;
                }
                Vector4 box = boxes[i];
                if (IsOutside(box)) continue;
                ref PanelContent.Node node = ref content[widgets[i]];
                if (node.Layer != layer || node.Alpha < 1 / 510f) continue;
                painter.Place(node.Place, box, node.Alpha);
                node.Widget!.Paint(painter);
            }
            painter.End();
            _waitsForGlyphs |= painter.MissesGlyphs;
        }
        // Parts left from a build with more layers stay in the list for reuse.
        for (int i = _used; i < _parts.Count; i++) _parts[i].Hide();
    }

    bool IsOutside(Vector4 box) => box.X > _built.Z || box.Z < _built.X || box.Y > _built.W || box.W < _built.Y;

    public void Hide()
    {
        foreach (PanelPart part in _parts) part.Hide();
        // Hidden parts show again only after a build.
        IsStale = true;
    }

    public void FreeUnused()
    {
        if (_parts.TrueForAll(static part => !part.IsOn)) Free();
    }

    public void Free()
    {
        foreach (PanelPart part in _parts) Objects.DestroyNow(part.Object);
        _parts.Clear();
    }
}
