using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Where an object of the interface takes touches: a box collider in every respect, but no part of the physics world. As
/// large as the widget on its object, or the view of the clipping panel there, until it is given a size.
/// </summary>
public sealed class HitBox : BoxCollider
{
    public HitBox() => _size = Vector3.Zero;

    public override Vector3 Center { get => new(LocalRect.Center, _center.Z); set { Keep(); _center = value; Changed(); } }
    public override Vector3 Size { get => new(LocalRect.Size, _size.Z); set { Keep(); _size = value; Changed(); } }

    /// <summary>What is given from now on counts, beginning with the size that it has.</summary>
    void Keep()
    {
        if (_size != Vector3.Zero || Object is null) return;
        Rect now = LocalRect;
        _center = new Vector3(now.Center, 0);
        _size = new Vector3(now.Size, 0);
    }

    void Changed() => (Object is null ? null : Transform.OwnPanel ?? Transform.DrawnBy)?.Content.Resized(Transform);

    internal Rect LocalRect
    {
        get
        {
            if (_size != Vector3.Zero) return new Rect(_center.X - _size.X / 2, _center.Y - _size.Y / 2, _size.X, _size.Y);
            foreach (Component component in Object.ComponentList)
            {
                if (component is Widget widget) return widget.LocalRect;
                if (component is not Panel { Clips: true } panel) continue;
                Vector4 region = panel.FinalClipRegion;
                return new Rect(region.X - region.Z / 2, region.Y - region.W / 2, region.Z, region.W);
            }
            return default;
        }
    }

    /// <summary>Where it is in the window.</summary>
    internal Rect Pixels => Interface.PixelsOf(Transform, LocalRect);

    /// <summary>A touch in its middle would land on it, or would if the list around it were scrolled there.</summary>
    internal bool IsInReach
    {
        get
        {
            if (!IsRunning) return false;
            if (ReferenceEquals(Interface.ObjectAt(Pixels.Center), Object)) return true;
            return GetComponentAbove<ScrollView>() is { } list && list.Hides(Transform) && list.IsOnTop;
        }
    }

    // Touches find it through its panel; physics never hears of it.
    protected override void OnEnabled() { }
    protected override void OnDisabled() { }
}
