namespace Kazro.Client.Helpers;

// Places and directions in the world.
public static partial class GLMisc
{
    /// <summary>Levels an object: it looks where it looked, but neither up nor down.</summary>
    public static void RectifyRotation(Transform trans)
    {
        Vector3 ahead = trans.Forward;
        if (ahead.Y != 0) trans.Rotation = Rotations.Look(ahead with { Y = 0 });
    }
}
