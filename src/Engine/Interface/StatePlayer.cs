using System.Numerics;

namespace Kazro.Engine;

/// <summary>Key frames of objects below a state player.</summary>
public sealed class InterfaceClip : Asset
{
    public float Length { get; set; }
    public bool Loops { get; set; }
}

/// <summary>
/// Runs clips on the objects below it, one at a time, also off screen: "open", "close" and whatever a screen needs. A state
/// that plays once is left when its clip ends.
/// </summary>
public sealed class StatePlayer : Component
{
    /// <summary>Clips by name, like "UI_Common_open".</summary>
    public List<InterfaceClip> Clips = [];

    /// <summary>The clip that runs now, or empty.</summary>
    public string Current { get; private set; } = "";
    /// <summary>Where the current clip is, 0 to 1.</summary>
    public float Phase { get; private set; }

    /// <summary>Runs the clip bound to a trigger: "open" starts the clip whose name ends in "_open".</summary>
    public void SetTrigger(string trigger) { }
    /// <summary>Runs a clip from a place in it, 0 to 1; at 1 the objects take its end at once.</summary>
    public void PlayClip(string name, float from = 0) => Current = name;
    public void StopClip() => Current = "";
    public bool IsCurrent(string name) => Current == name;
    /// <summary>Seconds; 0 when there is no such clip.</summary>
    public float LengthOf(string name) => 0;
    public bool HasClip(string name) => false;

    public event Action<string>? ClipEnded;
    internal void RaiseEnded(string name) => ClipEnded?.Invoke(name);
}
