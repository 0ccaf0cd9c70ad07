using System.Numerics;

namespace Kazro.Engine;

/// <summary>Draws the widgets below it, up to the next panel, in few calls. Can clip them and fade them together.</summary>
[NodeKind("Panel")]
public sealed class Panel : Element
{
    readonly PanelContent _content;
    readonly PanelDrawing _drawing;
    int _refreshed;

    public Panel()
    {
        _content = new PanelContent(this);
        _drawing = new PanelDrawing(this, _content);
    }

    /// <summary>Higher ones are drawn over lower ones and take touches first.</summary>
    [Authored] public int Depth { get; set; }

    [Authored] public override float Alpha { get; set; } = 1;

    /// <summary>Nothing below the panel shows, or takes touches, outside its clip region.</summary>
    [Authored] public bool Clips { get; set; }

    /// <summary>Centre x and y, width and height, before the offset.</summary>
    [Authored] public Vector4 ClipRegion { get; set; } = new(0, 0, 300, 200);

    /// <summary>Moves the region against the panel: scrolling moves panel and offset in opposite ways.</summary>
    [Authored] public Vector2 ClipOffset { get; set; }

    /// <summary>Width of the edge, in units, over which clipped widgets fade away.</summary>
    [Authored] public Vector2 ClipSoftness { get; set; }

    /// <summary>The region with its offset.</summary>
    public Vector4 FinalClipRegion => ClipRegion + new Vector4(ClipOffset, 0, 0);

    /// <summary>Width and height of the region.</summary>
    public Vector2 ViewSize => new(ClipRegion.Z, ClipRegion.W);

    /// <summary>The panel that it lies in, and the place that it has there.</summary>
    internal Panel? Outer;
    internal int OuterPlace;

    /// <summary>Opacity with that of everything above.</summary>
    internal float FinalAlpha { get; private set; } = 1;

    /// <summary>What shows, in the world: left, bottom, right, top. None shows everywhere.</summary>
    internal Vector4? VisibleArea { get; private set; }
    internal Vector2 AreaSoftness { get; private set; }

    /// <summary>Over everything else that its camera draws.</summary>
    internal bool IsInFront;

    internal PanelContent Content => _content;
    internal PanelDrawing Drawing => _drawing;

    /// <summary>Place among everything that interface cameras draw: the screen's z, then the panel's depth.</summary>
    internal long Order { get; private set; }

    /// <summary>
    /// Puts the content at a scroll position at once: the panel moves there, the clip offset against it, and its spring stops.
    /// </summary>
    public void ScrollTo(Vector2 position)
    {
        if (GetComponent<SpringMotion>() is { } spring) spring.IsOn = false;
        MoveTo(position);
    }

    internal void MoveTo(Vector2 position)
    {
        Transform.LocalPosition = new Vector3(position, Transform.LocalPosition.Z);
        ClipOffset = -position;
    }

    protected override void OnEnabled()
    {
        Transform.OwnPanel = this;
        Transform.HierarchyChanged();
        InterfaceMeasure.Panels.Add(this);
    }

    protected override void OnDisabled()
    {
        Transform.OwnPanel = null;
        Transform.HierarchyChanged();
        InterfaceMeasure.Panels.Remove(this);
        Outer = null;
        _drawing.Hide();
    }

    protected override void OnDestroyed()
    {
        _drawing.Free();
        _content.Free();
    }

    // Widgets report to their panel; nothing is done before the frame is drawn.
    internal void WidgetChanged() => _drawing.IsStale = true;
    internal void WidgetResized(Transform widget) { _content.Resized(widget); _drawing.IsStale = true; }
    internal void OrderChanged() { _content.OrderIsStale = true; _drawing.IsStale = true; }
    internal void ChildMoved(Transform child) => _content.Moved(child);

    /// <summary>Brings places, opacity and clipping up to date, those of outer panels first.</summary>
    internal void Refresh(int pass)
    {
        if (_refreshed == pass) return;
        _refreshed = pass;
        if (_content.UpdatePlaces()) _drawing.IsStale = true;
        if (_drawing.IsStale) _content.UpdateAlphas();
        Outer?.Refresh(pass);
        FinalAlpha = Outer is null ? Alpha : Alpha * Outer.FinalAlpha * Outer.Content.AlphaAt(OuterPlace);
        RefreshArea();
        RefreshOrder();
    }

    void RefreshArea()
    {
        VisibleArea = Outer?.VisibleArea;
        AreaSoftness = Outer?.AreaSoftness ?? default;
        if (!Clips) return;
        Vector4 region = FinalClipRegion;
        ref readonly Matrix4x4 world = ref Transform.World;
        var half = new Vector2(region.Z, region.W) / 2;
        Vector3 center = Vector3.Transform(new Vector3(region.X, region.Y, 0), world);
        var reach = new Vector2(MathF.Abs(world.M11) * half.X + MathF.Abs(world.M21) * half.Y,
            MathF.Abs(world.M12) * half.X + MathF.Abs(world.M22) * half.Y);
        var area = new Vector4(center.X - reach.X, center.Y - reach.Y, center.X + reach.X, center.Y + reach.Y);
        if (VisibleArea is { } outer)
        {
            area = new Vector4(Math.Max(area.X, outer.X), Math.Max(area.Y, outer.Y), Math.Min(area.Z, outer.Z),
                Math.Min(area.W, outer.W));
        }
        VisibleArea = area;
        AreaSoftness = Vector2.Max(AreaSoftness, ClipSoftness * Transform.WorldScale.Y);
    }

    void RefreshOrder()
    {
        InterfaceRoot? root = InterfaceRoot.Current;
        if (root is null || !Transform.IsBelow(root.Transform)) { Order = Depth; return; }
        if (IsInFront) { Order = long.MaxValue - 1; return; }
        // The screen's own panel decides how far in front it is; the one on the interface's root holds only what has no other.
        Panel top = this;
        while (top.Outer is { } outer && !ReferenceEquals(outer.Object, root.Object) && outer.Object.Layer == Object.Layer)
            top = outer;
        // What was taken out of its screen onto another layer, to lie over that one's screens, has only its depth to say how far.
        bool isLifted = top.Outer is { } around && !ReferenceEquals(around.Object, root.Object);
        long nearness = isLifted ? top.Depth : (long)MathF.Round(-top.Transform.Position.Z / root.Transform.WorldScale.Z);
        Order = (nearness << 32) + ((long)Depth << 8);
    }
}
