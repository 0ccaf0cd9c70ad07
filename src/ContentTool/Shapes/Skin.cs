/*
 * Finds the bones that carry a point, and their weights, from where the bones lie in the rig. At
 * shares the point out along the chain, Sway passes part of that to the two nearest bones of the
 * ring, and Strongest keeps four at most. The chain needs at least one bone, and its order is the
 * order of its joints.
 */
using System.Numerics;

namespace Kazro.ContentTool;

/// <summary>Which bones carry a vertex, and how much each.</summary>
readonly record struct Hold(int A, int B, int C, int D, Vector4 Weights)
{
    /// <summary>
    /// For shapes that hang on no bone; its weights add up to 0, not 1.
    /// </summary>
    public static readonly Hold Nothing = new(0, 0, 0, 0, Vector4.Zero);
    public int this[int i] => i switch { 0 => A, 1 => B, 2 => C, _ => D };
}

/// <summary>
/// Hangs shapes on bones: on one alone, or along a chain with soft joints. What sways passes from the chain to a ring of
/// bones around it, the farther down the more.
/// </summary>
sealed class Skin(Rig rig, int[] chain, int[] sway, float blend)
{
    /// <summary>How far down it takes until the swaying bones carry all.</summary>
    const float SwayLength = 0.14f;

    public Skin Mirrored() => new(rig, [.. chain.Select(Other)], [.. sway.Select(Other)], blend);

    int Other(int bone) => rig.Find(Rig.Other(rig.Bones[bone].Name));

    public Hold At(Vector3 point)
    {
        Span<(int Bone, float Weight)> held = stackalloc (int, float)[chain.Length + 2];
        float left = 1;
        // From the far end back, each bone takes its part of what is left and the first gets the
        // rest, so the sum stays 1.
        for (int i = chain.Length - 1; i > 0; i--)
        {
            Vector3 joint = rig.Bones[chain[i]].Place, before = rig.Bones[chain[i - 1]].Place;
            // The last joint has no bone after it, so the line from the one before is continued.
            Vector3 after = i + 1 < chain.Length ? rig.Bones[chain[i + 1]].Place : joint * 2 - before;
            Vector3 along = Vector3.Normalize(after - before);
            // Gives half at the joint, all from blend beyond it and nothing from blend before it.
            float beyond = Smooth((Vector3.Dot(point - joint, along) / blend + 1) / 2);
            held[i] = (chain[i], left * beyond);
            left *= 1 - beyond;
        }
        held[0] = (chain[0], left);
        if (sway.Length > 0) Sway(point, held);
        return Strongest(held);
    }

    void Sway(Vector3 point, Span<(int Bone, float Weight)> held)
    {
        Vector3 top = rig.Bones[sway[0]].Place, middle = rig.Bones[chain[0]].Place;
        float part = Smooth((top.Y - point.Y) / SwayLength);
        float angle = MathF.Atan2(point.X - middle.X, point.Z - middle.Z);
        int first = 0, second = 0;
        float near = float.MaxValue, next = float.MaxValue;
        for (int i = 0; i < sway.Length; i++)
        {
            Vector3 bone = rig.Bones[sway[i]].Place;
            // Wraps the difference around the circle: 350 and 10 degrees are 20 apart.
            float away = MathF.Abs(MathF.IEEERemainder(angle - MathF.Atan2(bone.X - middle.X, bone.Z - middle.Z), MathF.Tau));
            if (away < near)
            {
                second = first;
                next = near;
                first = i;
                near = away;
            }
            else if (away < next)
            {
                second = i;
                next = away;
            }
        }
        for (int i = 0; i < chain.Length; i++) held[i].Weight *= 1 - part;
        // The nearer bone gets more: distances of 10 and 30 degrees give it 0.75. If both are
        // almost 0, it takes all.
        float share = near + next < 1e-5f ? 1 : next / (near + next);
        held[^2] = (sway[first], part * share);
        held[^1] = (sway[second], part * (1 - share));
    }

    static float Smooth(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return t * t * (3 - 2 * t);
    }

    static Hold Strongest(Span<(int Bone, float Weight)> held)
    {
        held.Sort(static (a, b) => b.Weight.CompareTo(a.Weight));
        Vector4 weights = default;
        for (int i = 0; i < 4 && i < held.Length; i++) weights[i] = held[i].Weight < 0.01f ? 0 : held[i].Weight;
        // Makes up for what was cut off, so that the weights add up to 1 again.
        weights /= weights.X + weights.Y + weights.Z + weights.W;
        // Unused places name bone 0, so that equal holds compare as equal and ShapeMesh can merge
        // their vertices.
        int Bone(Span<(int Bone, float Weight)> all, int i) => i < all.Length && weights[i] > 0 ? all[i].Bone : 0;
        return new Hold(Bone(held, 0), Bone(held, 1), Bone(held, 2), Bone(held, 3), weights);
    }
}
