namespace Kazro.Engine;

/// <summary>What a track of a clip changes. Positions count from where the layout has the object.</summary>
public enum ClipValue { X, Y, Scale, ScaleX, ScaleY, Rotation, Alpha, Width, Height, Fill, Active }

/// <summary>One value of one object over a clip's time.</summary>
[Authored]
public sealed class ClipTrack
{
    /// <summary>Of the object below the player, like "Content/Left"; empty for the player's own.</summary>
    public string Path = "";
    public ClipValue Value;
    public Curve Curve = new();
}

/// <summary>Motion of a screen or a part of it: key frames of the objects below a state player.</summary>
public sealed class InterfaceClip : DataAsset
{
    /// <summary>Seconds.</summary>
    public float Length;
    public bool Loops;
    public List<ClipTrack> Tracks = [];
}
