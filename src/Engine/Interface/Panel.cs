using System.Numerics;

namespace Kazro.Engine;

/// <summary>Draws the widgets below it, up to the next panel, in few calls. Can clip them and fade them together.</summary>
[LayoutNode]
public sealed class Panel : Element
{
    /// <summary>Higher ones are drawn over lower ones and take touches first.</summary>
    [Authored] public int Depth { get; set; }

    [Authored] public override float Alpha { get; set; } = 1;

    /// <summary>Nothing below the panel shows outside its clip region.</summary>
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

    /// <summary>Puts the content at a scroll position at once: the panel moves there, the clip offset against it, and its spring stops.</summary>
    public void ScrollTo(Vector2 position)
    {
        Transform.LocalPosition = new Vector3(position, Transform.LocalPosition.Z);
        ClipOffset = -position;
        if (GetComponent<SpringMotion>() is { } spring) spring.IsOn = false;
    }
}
