using System.Numerics;

namespace Kazro.Engine;

public enum Stretch
{
    None, Width, Height, Both,
    /// <summary>As large as it takes to leave no edge free, in the proportions of the widget.</summary>
    Cover,
}

/// <summary>Keeps its object at an edge, a corner or the middle of the screen, whatever the window's size.</summary>
public sealed class Anchor : Component
{
    /// <summary>Of the narrowest screen's width. Common windows are a hair wider than 16:9.</summary>
    const float Wide = 1.05f;

    public Pivot To = Pivot.Center;
    /// <summary>In interface units.</summary>
    public Vector2 Offset;
    /// <summary>Keeps clear of notches and rounded corners.</summary>
    public bool StaysSafe = true;
    /// <summary>Makes the widget on the object, or the clip region of its panel, as large as the screen.</summary>
    public Stretch Stretch;
    /// <summary>Units left free around a stretched widget: left, bottom, right, top.</summary>
    public Vector4 Margin;
    /// <summary>Shows the widget only on wide screens, those that a page of the narrowest doesn't fill.</summary>
    public bool IsForWide;

    Vector2 _ownSize;

    protected override void OnEnabled() => Place();

    /// <summary>Done by itself when the object appears and when the window's size changes.</summary>
    public void Place()
    {
        if (InterfaceRoot.Current is { } root) PlaceIn(root);
    }

    internal void PlaceIn(InterfaceRoot root)
    {
        Vector2 pixels = GameLoop.Platform.ScreenSize, screen = root.ScreenUnits;
        Rect safe = StaysSafe ? GameLoop.Platform.SafeArea : new Rect(0, 0, pixels.X, pixels.Y);
        float unit = screen.Y / Math.Max(1, pixels.Y);
        var low = new Vector2(safe.X, safe.Y) * unit - screen / 2;
        Vector2 high = low + safe.Size * unit;
        low += new Vector2(Margin.X, Margin.Y);
        high -= new Vector2(Margin.Z, Margin.W);
        Vector2 place = low + (high - low) * To.Fraction() + Offset;
        // A screen that comes back finds its lists where they were.
        if (GetComponentAbove<ScrollView>() is { } list) place -= list.Panel.ClipOffset;
        Vector3 world = root.Transform.ToWorldPoint(new Vector3(place, 0));
        Transform.Position = new Vector3(world.X, world.Y, Transform.Position.Z);
        if (Stretch != Stretch.None) Fill(high - low);
        if (IsForWide && GetComponent<Widget>() is { } ground) ground.IsOn = screen.X > root.LeastWidth * Wide;
    }

    void Fill(Vector2 room)
    {
        if (GetComponent<Widget>() is { } widget)
        {
            if (_ownSize == default) _ownSize = widget.Size;
            if (Stretch == Stretch.Cover)
            {
                Vector2 ratio = room / Vector2.Max(_ownSize, Vector2.One);
                widget.Size = _ownSize * Math.Max(ratio.X, ratio.Y);
                return;
            }
            if (Stretch != Stretch.Height) widget.Width = room.X;
            if (Stretch != Stretch.Width) widget.Height = room.Y;
        }
        else if (GetComponent<Panel>() is { } panel)
        {
            panel.ClipRegion = new Vector4(panel.ClipRegion.X, panel.ClipRegion.Y,
                Stretch == Stretch.Height ? panel.ClipRegion.Z : room.X, Stretch == Stretch.Width ? panel.ClipRegion.W : room.Y);
        }
    }
}
