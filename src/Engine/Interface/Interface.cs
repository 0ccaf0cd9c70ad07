using System.Numerics;

namespace Kazro.Engine;

/// <summary>What the player's touches, typing and keys are on.</summary>
public static class Interface
{
    /// <summary>The touch whose event is being told; -1 is the left mouse button, -2 the right one.</summary>
    public static int TouchId { get; internal set; } = -1;
    /// <summary>Its place in pixels from the bottom left.</summary>
    public static Vector2 TouchPosition { get; internal set; }

    /// <summary>What typing and keys go to: an input field, or the button with the frame.</summary>
    public static SceneObject? Selected { get; set; }
    /// <summary>The topmost object under the mouse that takes touches.</summary>
    public static SceneObject? Hovered { get; internal set; }

    /// <summary>The topmost object that takes touches at a point of the window, or none.</summary>
    public static SceneObject? ObjectAt(Vector2 pixels) => null;
    /// <summary>That touch began on the interface, so the world must leave it alone.</summary>
    public static bool Holds(int touchId) => false;

    /// <summary>Arrow keys move the frame, Enter presses; off while they steer a character.</summary>
    public static bool KeysMoveSelection { get; set; } = true;
    /// <summary>Moves the frame to the next thing that can be pressed in a direction: for pads.</summary>
    public static void MoveSelection(Vector2 direction) { }
    /// <summary>Clicks what the frame is on; false when there is none.</summary>
    public static bool Accept() => false;

    /// <summary>Frees buffers of panels that are no longer shown.</summary>
    public static void ReleaseUnusedBuffers() { }
}
