using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Runs clips on the objects below it, one at a time, also off screen: "open", "close" and whatever a screen needs. A state
/// that plays once is left when its clip ends.
/// </summary>
public sealed class StatePlayer : Component, IMoves
{
    /// <summary>Where clips are looked for that the player doesn't list.</summary>
    const string Folder = "UI/clip/";

    /// <summary>The player's own clips.</summary>
    public List<InterfaceClip> Clips = [];
    /// <summary>Runs when the object first appears.</summary>
    public string Start = "";

    /// <summary>An object that a clip moves, and how it stood before.</summary>
    sealed class Pose(Transform target)
    {
        public readonly Transform Target = target;
        public readonly Vector3 Place = target.LocalPosition, Scale = target.LocalScale, Angles = target.LocalEulerAngles;
        public readonly Widget? Widget = target.Object.GetComponent<Widget>();
        public readonly Element? Element = target.Object.GetComponent<Element>();
    }

    readonly Dictionary<string, Pose?> _poses = [];
    InterfaceClip? _clip;
    float _time;

    /// <summary>The clip that runs now, or empty.</summary>
    public string Current { get; private set; } = "";

    /// <summary>A clip ran to its end.</summary>
    public event Action<string>? ClipEnded;

    /// <summary>
    /// Runs the player's clip for that: "open" is the one named "open" or ending in "_open", else "UI_Common_open".
    /// </summary>
    public void SetTrigger(string trigger)
    {
        foreach (InterfaceClip clip in Clips)
            if (clip != null && (clip.Name == trigger || clip.Name.EndsWith("_" + trigger, StringComparison.Ordinal)))
            {
                PlayClip(clip.Name);
                return;
            }
        PlayClip("UI_Common_" + trigger);
    }

    /// <summary>Runs a clip from a place in it, 0 to 1; at 1 the objects take its end at once.</summary>
    public void PlayClip(string name, float from = 0)
    {
        _clip = Find(name);
        Current = _clip is null ? "" : name;
        if (_clip is null) return;
        _time = _clip.Length * Math.Clamp(from, 0, 1);
        Apply(_clip, _time);
    }

    public void StopClip()
    {
        _clip = null;
        Current = "";
    }

    public bool IsCurrent(string name) => Current == name && name.Length > 0;
    public bool HasClip(string name) => Find(name) is not null;
    /// <summary>Seconds; 0 when there is no such clip.</summary>
    public float LengthOf(string name) => Find(name)?.Length ?? 0;

    InterfaceClip? Find(string name)
    {
        if (name.Length == 0) return null;
        foreach (InterfaceClip clip in Clips)
            if (clip != null && (clip.Name == name || clip.Name.EndsWith("/" + name, StringComparison.Ordinal))) return clip;
        return Assets.Load<InterfaceClip>(Folder + name).OrNull();
    }

    protected override void OnCreated() { if (Start.Length > 0) PlayClip(Start); }

    MotionTurn IMoves.Turn => MotionTurn.Clip;
    protected override void OnEnabled() => InterfaceMotion.Add(this);
    protected override void OnDisabled() => InterfaceMotion.Remove(this);

    /// <summary>Moves the clip on by hand, for one that is off.</summary>
    public void Step(float seconds)
    {
        if (_clip is not { } clip) return;
        bool isOver = _time >= clip.Length && !clip.Loops;
        _time += seconds;
        if (clip.Loops && clip.Length > 0) _time %= clip.Length;
        if (!isOver) { Apply(clip, Math.Min(_time, clip.Length)); return; }
        string ended = Current;
        StopClip();
        ClipEnded?.Invoke(ended);
    }

    void Apply(InterfaceClip clip, float time)
    {
        foreach (ClipTrack track in clip.Tracks)
        {
            if (!_poses.TryGetValue(track.Path, out Pose? pose))
            {
                _poses[track.Path] = pose = (track.Path.Length == 0 ? Transform : Transform.Find(track.Path)) is { } target
                    ? new Pose(target)
                    : null;
            }
            if (pose is not null && pose.Target != null) Set(pose, track.Value, track.Curve.Evaluate(time));
        }
    }

    static void Set(Pose pose, ClipValue what, float value)
    {
        Transform t = pose.Target;
        switch (what)
        {
            case ClipValue.X: t.LocalPosition = t.LocalPosition with { X = pose.Place.X + value }; break;
            case ClipValue.Y: t.LocalPosition = t.LocalPosition with { Y = pose.Place.Y + value }; break;
            case ClipValue.Scale: t.LocalScale = pose.Scale * new Vector3(value, value, 1); break;
            case ClipValue.ScaleX: t.LocalScale = t.LocalScale with { X = pose.Scale.X * value }; break;
            case ClipValue.ScaleY: t.LocalScale = t.LocalScale with { Y = pose.Scale.Y * value }; break;
            case ClipValue.Rotation: t.LocalEulerAngles = pose.Angles + new Vector3(0, 0, value); break;
            case ClipValue.Alpha: if (pose.Element != null) pose.Element!.Alpha = Math.Clamp(value, 0, 1); break;
            case ClipValue.Width: if (pose.Widget != null) pose.Widget!.Width = value; break;
            case ClipValue.Height: if (pose.Widget != null) pose.Widget!.Height = value; break;
            case ClipValue.Fill: if (pose.Widget is Picture picture) picture.FillAmount = value; break;
            case ClipValue.Active: t.Object.Active = value >= 0.5f; break;
        }
    }
}
