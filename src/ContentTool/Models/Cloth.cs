using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// What no key needs to say: skirts give way to the thighs, and long hair hangs along the body when the head turns.
/// </summary>
static class Cloth
{
    /// <summary>
    /// How much of a thigh's swing a skirt takes anyway, and how much more once its degrees of slack are used up.
    /// </summary>
    const float Trailing = 0.3f, Pushed = 0.7f, Slack = 14;
    const float Hanging = 0.75f;

    public static void Follow(Rig rig, Pose pose)
    {
        if (rig.Find("skirtF") < 0) return;
        Vector2 left = Swing("thighL"), right = Swing("thighR");
        float front = Math.Min(left.X, right.X), back = Math.Max(left.X, right.X);
        Turn("skirtF", front * Trailing + Math.Min(front + Slack, 0) * Pushed, 0);
        Turn("skirtB", back * Trailing + Math.Max(back - Slack, 0) * Pushed, 0);
        Turn("skirtL", left.X * (Trailing + Pushed / 2), Math.Min(left.Y, 0));
        Turn("skirtR", right.X * (Trailing + Pushed / 2), Math.Max(right.Y, 0));

        Quaternion chest = pose.WorldTurn(rig.Find("chest"));
        foreach (string name in (string[])["hairB2", "hairL2", "hairR2"])
        {
            int hair = rig.Find(name);
            pose.SetWorldTurn(hair, Quaternion.Slerp(pose.WorldTurn(rig.Bones[hair].Parent), chest, Hanging) * pose.Turns[hair]);
        }

        // Pitch and roll against the hips, in degrees.
        Vector2 Swing(string thigh)
        {
            Vector3 down = Vector3.Transform(-Vector3.UnitY, pose.Turns[rig.Find(thigh)]);
            return Vector2.RadiansToDegrees(new Vector2(MathF.Atan2(-down.Z, -down.Y), MathF.Asin(Math.Clamp(down.X, -1, 1))));
        }

        void Turn(string skirt, float pitch, float roll) => pose.Turns[rig.Find(skirt)] *= Rotations.FromEuler(pitch, 0, roll);
    }
}
