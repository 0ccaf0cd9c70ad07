using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// A rig in one moment: how each bone is turned, carried and stretched, and what follows from that in the model's space.
/// </summary>
sealed class Pose(Rig rig)
{
    public readonly Quaternion[] Turns = [.. rig.Bones.Select(static _ => Quaternion.Identity)];
    public readonly Vector3[] Offsets = new Vector3[rig.Bones.Count], Sizes = [.. rig.Bones.Select(static _ => Vector3.One)];

    public Quaternion WorldTurn(int bone)
    {
        int parent = rig.Bones[bone].Parent;
        return parent < 0 ? Turns[bone] : WorldTurn(parent) * Turns[bone];
    }

    public Vector3 Place(int bone)
    {
        int parent = rig.Bones[bone].Parent;
        Vector3 offset = rig.Bones[bone].Place - (parent < 0 ? Vector3.Zero : rig.Bones[parent].Place) + Offsets[bone];
        return parent < 0 ? offset : Place(parent) + Vector3.Transform(offset, WorldTurn(parent));
    }

    /// <summary>Turns a bone so that it stands as <paramref name="turn"/> in the model's space.</summary>
    public void SetWorldTurn(int bone, Quaternion turn)
    {
        int parent = rig.Bones[bone].Parent;
        Turns[bone] = parent < 0 ? turn : Quaternion.Inverse(WorldTurn(parent)) * turn;
    }

    /// <summary>Bends a limb of two bones so that the third one gets to a place.</summary>
    /// <param name="bend">Where the joint between them points.</param>
    /// <param name="isKnee">Knees point to the front of their bones, elbows to the back.</param>
    public void Reach(int upper, int lower, int end, Vector3 goal, Vector3 bend, bool isKnee)
    {
        Vector3 from = Place(upper);
        Vector3 restUpper = rig.Bones[lower].Place - rig.Bones[upper].Place;
        Vector3 restLower = rig.Bones[end].Place - rig.Bones[lower].Place;
        float a = restUpper.Length(), b = restLower.Length();
        Vector3 way = goal - from;
        float distance = Math.Clamp(way.Length(), MathF.Abs(a - b) + 0.001f, (a + b) * 0.999f);
        way = Vector3.Normalize(way);
        bend -= way * Vector3.Dot(bend, way);
        bend = bend.LengthSquared() < 1e-8f ? Vector3.UnitZ : Vector3.Normalize(bend);
        float along = (a * a + distance * distance - b * b) / (2 * distance);
        float aside = MathF.Sqrt(MathF.Max(0, a * a - along * along));
        Vector3 joint = from + way * along + bend * aside;
        Vector3 front = isKnee ? bend : -bend;
        SetWorldTurn(upper, Between(restUpper, joint - from, front));
        SetWorldTurn(lower, Between(restLower, from + way * distance - joint, front));
    }

    /// <summary>Turns a hanging bone along a direction, its front to the side that the limb bends to.</summary>
    static Quaternion Between(Vector3 rest, Vector3 way, Vector3 front)
    {
        return Stand(way, front) * Quaternion.Inverse(Stand(rest, Vector3.UnitZ));

        static Quaternion Stand(Vector3 down, Vector3 ahead)
        {
            down = Vector3.Normalize(down);
            return Rotations.Look(ahead - down * Vector3.Dot(ahead, down), -down);
        }
    }
}
