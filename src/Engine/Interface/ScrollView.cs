using System.Numerics;

namespace Kazro.Engine;

public enum ScrollAxis { Vertical, Horizontal, Both }

/// <summary>Moves the content of the clipping panel on its object by drag, wheel and spring.</summary>
[NodeKind("ScrollView"), Needs(typeof(HitBox))]
public sealed class ScrollView : Component
{
    public ScrollAxis Axis;
    /// <summary>The content may be dragged past its ends and springs back.</summary>
    public bool Springs = true;
    /// <summary>Goes on after it is let go.</summary>
    public bool Glides = true;
    /// <summary>Units a notch of the wheel.</summary>
    public float WheelStep = 100;
    /// <summary>Content shorter than the view stays where it is.</summary>
    public bool StaysWhenItFits = true;
    public ProgressBar? VerticalBar, HorizontalBar;

    public Panel Panel => GetComponent<Panel>()!;
    public bool IsDragged { get; }

    /// <summary>Moves the content from where it is, at once and within its ends.</summary>
    public void MoveBy(Vector2 delta) => Panel.ScrollTo(-Panel.ClipOffset + delta);
    /// <summary>Back to the beginning.</summary>
    public void ResetPosition() => Panel.ScrollTo(default);
    /// <summary>Brings the content back inside its ends; true when it was outside.</summary>
    public bool Constrain(bool instant = true) => false;
    /// <summary>Scrolls just as far that an object below shows whole.</summary>
    public void Reveal(Transform child, bool instant = false) { }
    /// <summary>Shows on the scroll bars where the content is.</summary>
    public void UpdateBars() { }

    public AuthoredEvent DragStart = new();
    public AuthoredEvent DragEnd = new();
}
