using System.Numerics;

namespace Kazro.Engine;

/// <summary>The buttons of a pad by their place: the four action buttons are bottom, right, left, top.</summary>
public enum PadButton
{
    Action1, Action2, Action3, Action4,
    LeftBumper, RightBumper, LeftTrigger, RightTrigger, LeftStick, RightStick,
    Up, Down, Left, Right, Start,
}

/// <summary>
/// Two sticks and 15 buttons: a game pad, or on-screen controls that act as one. Its maker posts, everybody reads.
/// </summary>
public sealed class Pad(string name)
{
    uint _down;

    public string Name => name;
    public bool IsAttached { get; internal set; }
    /// <summary>Somebody has pressed or pushed something on it: it doesn't only lie there.</summary>
    public bool WasUsed { get; internal set; }
    /// <summary>Length at most 1; up and right are positive.</summary>
    public Vector2 LeftStick { get; private set; }
    public Vector2 RightStick { get; private set; }

    /// <summary>Real time of the last press, but of a trigger's: one that lies half pushed presses again and again.</summary>
    public double PressedAt { get; private set; } = double.NegativeInfinity;
    public bool IsAnyDown => _down != 0;
    public bool IsDown(PadButton button) => (_down & 1u << (int)button) != 0;

    public void Post(PadButton button, bool down)
    {
        if (IsDown(button) == down) return;
        _down ^= 1u << (int)button;
        if (!down) return;
        if (button is not (PadButton.LeftTrigger or PadButton.RightTrigger)) PressedAt = Clock.RealTime;
        Pads.MarkUsed(this);
    }

    public void PostSticks(Vector2 left, Vector2 right)
    {
        if (left != LeftStick && left != default || right != RightStick && right != default) Pads.MarkUsed(this);
        LeftStick = left;
        RightStick = right;
    }

    /// <summary>Centred until its maker posts again.</summary>
    public void ClearLeftStick() => LeftStick = default;
    public void ClearRightStick() => RightStick = default;

    public void Release()
    {
        _down = 0;
        LeftStick = RightStick = default;
    }
}
