/*
 * Builds a small person out of simple shapes and moves it by sines of the game's clock. Show makes
 * the object, a bone for each joint and one skinned mesh; after that Update only turns and scales
 * bones, so the mesh is built once per figure. The joint table, the enum of parts, the bone list
 * and the mesh's rest poses share one order, and an index into one is used for the others.
 */
using System.Numerics;
using Kazro.Engine;

namespace Kazro.Desktop;

/// <summary>A person of the engine's own scene, about 5.5 heads tall, that breathes and looks around.</summary>
sealed class Figure : Component
{
    /// <summary>
    /// Places in the figure's own space; Show takes the parent's place off. The order is that of
    /// Part, and a parent has to stand before its children, as Show looks it up among the bones
    /// already made.
    /// </summary>
    static readonly Vector3[] Joints = [new(0, 0.8f, 0), new(0, 1, 0), new(0, 1.3f, 0), new(-0.17f, 1.19f, 0), new(0.17f, 1.19f, 0), new(-0.1f, 0.78f, 0), new(0.1f, 0.78f, 0)];
    enum Part { Hips, Chest, Head, LeftArm, RightArm, LeftLeg, RightLeg }

    readonly List<Transform> _bones = [];
    /// <summary>
    /// Shifts the sines in Update, so that figures at different X don't breathe in step; two at the
    /// same X move alike.
    /// </summary>
    float _phase;

    public static Figure Show(Vector3 place, float yaw, Color accent, Material material)
    {
        var o = new SceneObject("Figure");
        o.Transform.Position = place;
        o.Transform.EulerAngles = new Vector3(0, yaw, 0);
        var figure = o.AddComponent<Figure>();
        figure._phase = place.X;
        for (int i = 0; i < Joints.Length; i++)
        {
            // Chest and legs hang on the hips, head and arms on the chest. So the head's local
            // place is (0, 1.3, 0) - (0, 1, 0), which is 0.3 above the chest.
            int parent = i switch { 0 => -1, 1 or 5 or 6 => 0, _ => 1 };
            var bone = new SceneObject(((Part)i).ToString(), parent < 0 ? o.Transform : figure._bones[parent]);
            bone.Transform.LocalPosition = parent < 0 ? Joints[i] : Joints[i] - Joints[parent];
            figure._bones.Add(bone.Transform);
        }
        var renderer = o.AddComponent<SkinnedRenderer>();
        renderer.Mesh = Build(accent);
        renderer.Skeleton = figure._bones;
        renderer.LocalBounds = new Bounds(new Vector3(-0.7f, 0, -0.7f), new Vector3(0.7f, 1.8f, 0.7f));
        renderer.Materials.Add(material);
        renderer.ReceivesShadow = false;
        o.AddComponent<BlobShadow>().Radius = 0.5f;
        return figure;
    }

    protected override void Update()
    {
        // A breath takes 2π / 1.9, about 3.3 seconds, and a look around 2π / 0.5, about 12.6. Both
        // stay between -1 and 1, so the factors below are the widest swing: 14 degrees for the
        // head, on top of the chest's 4.
        float breath = MathF.Sin((float)Clock.GameTime * 1.9f + _phase), look = MathF.Sin((float)Clock.GameTime * 0.5f + _phase * 3);
        _bones[(int)Part.Chest].LocalScale = new Vector3(1 + breath * 0.012f, 1 + breath * 0.01f, 1 + breath * 0.025f);
        _bones[(int)Part.Chest].LocalRotation = Rotations.FromEuler(breath * 0.8f, look * 4, 0);
        _bones[(int)Part.Head].LocalRotation = Rotations.FromEuler(-breath * 1.2f, look * 14, 0);
        _bones[(int)Part.LeftArm].LocalRotation = Rotations.FromEuler(6, 0, -11 - breath);
        _bones[(int)Part.RightArm].LocalRotation = Rotations.FromEuler(-4, 0, 11 + breath);
    }

    static Mesh Build(Color accent)
    {
        Color coat = new(0.23f, 0.28f, 0.45f), white = new(0.95f, 0.96f, 0.99f), skin = new(1, 0.87f, 0.78f), hair = new(0.82f, 0.86f, 0.97f), dark = new(0.17f, 0.19f, 0.29f);
        // On chooses the bone and In the colour for the shapes after it, until the next such call,
        // so the order of these statements matters.
        var m = new MeshBuilder();
        foreach (int side in (int[])[-1, 1])
        {
            m.On((int)(side < 0 ? Part.LeftLeg : Part.RightLeg));
            Vector3 hip = new(side * 0.085f, 0.8f, 0), knee = new(side * 0.1f, 0.45f, 0.01f), ankle = new(side * 0.105f, 0.08f, -0.01f);
            Limb(m.In(dark), hip, knee, 0.078f, 0.06f);
            Limb(m.In(white), knee + new Vector3(0, 0.02f, 0), ankle, 0.068f, 0.05f);
            m.In(accent).At(knee.X, 0.42f, 0.005f).Prism(10, 0.072f, 0.076f, 0.05f, true);
            m.In(white).At(ankle.X, 0.045f, 0.035f).Ball(new Vector3(0.052f, 0.05f, 0.11f), 6, true);
            m.In(coat).At(ankle.X, 0, 0.035f).Box(0.1f, 0.025f, 0.21f);

            m.On((int)(side < 0 ? Part.LeftArm : Part.RightArm));
            Vector3 shoulder = new(side * 0.17f, 1.19f, 0), elbow = new(side * 0.2f, 0.95f, -0.015f), wrist = new(side * 0.2f, 0.74f, 0.03f);
            m.In(coat).At(shoulder.X, shoulder.Y, 0).Ball(new Vector3(0.06f, 0.06f, 0.06f), 6, true);
            Limb(m.In(coat), shoulder, elbow, 0.054f, 0.047f);
            Limb(m.In(coat), elbow, wrist, 0.05f, 0.056f);
            m.In(accent).At(wrist.X, wrist.Y - 0.012f, wrist.Z).Prism(8, 0.058f, 0.058f, 0.03f, true);
            m.In(dark).At(wrist.X, wrist.Y - 0.05f, wrist.Z + 0.01f).Ball(new Vector3(0.032f, 0.055f, 0.042f), 6, true);
        }
        // A short coat over a light shirt, open at the front.
        m.On((int)Part.Hips).In(coat).At(0, 0.72f, -0.01f).Prism(12, 0.185f, 0.125f, 0.22f, true);
        m.On((int)Part.Chest).In(coat).At(0, 0.92f, 0).Prism(12, 0.125f, 0.155f, 0.24f, true).At(0, 1.16f, 0).Ball(new Vector3(0.16f, 0.075f, 0.1f), 8, true);
        m.In(white).At(Turned(7, 0, 0, 0, 0.935f, 0.117f)).Box(0.085f, 0.25f, 0.02f, 1.25f);
        m.In(accent).At(0, 0.905f, 0).Prism(12, 0.135f, 0.135f, 0.035f, true);
        Limb(m.In(skin), new Vector3(0, 1.18f, 0), new Vector3(0, 1.34f, 0.005f), 0.045f, 0.045f);
        // The scarf: what one knows the figure by.
        m.In(accent).At(0, 1.2f, 0.005f).Prism(10, 0.105f, 0.075f, 0.075f, true);
        m.At(Turned(-24, 8, 0, 0.04f, 0.86f, -0.27f)).Box(0.1f, 0.4f, 0.02f, 0.75f).At(Turned(-14, -10, 0, -0.05f, 0.95f, -0.2f)).Box(0.08f, 0.32f, 0.02f, 0.75f);

        m.On((int)Part.Head).In(skin).At(0, 1.45f, 0.012f).Ball(new Vector3(0.12f, 0.148f, 0.125f), 12, true);
        m.In(hair).At(0, 1.495f, -0.022f).Ball(new Vector3(0.15f, 0.132f, 0.148f), 8, true).At(0, 1.42f, -0.06f).Ball(new Vector3(0.135f, 0.13f, 0.09f), 8, true);
        // Yaw chooses the side of the head, pitch tilts away from straight up: beyond 90 a lock
        // hangs, and at 158 it falls steeply.
        foreach ((float yaw, float pitch, float length) in ((float, float, float)[])[(-50, 158, 0.19f), (-24, 152, 0.15f), (4, 150, 0.17f), (30, 153, 0.14f), (55, 160, 0.2f), (95, 165, 0.24f), (-92, 165, 0.24f)])
            Lock(m, yaw, pitch, length, 0.112f, 1.545f);
        foreach ((float yaw, float pitch, float length) in ((float, float, float)[])[(180, 130, 0.2f), (150, 140, 0.22f), (212, 138, 0.22f), (180, 75, 0.15f), (140, 60, 0.14f), (225, 62, 0.14f), (20, 25, 0.1f)])
            Lock(m, yaw, pitch, length, 0.09f, 1.5f);
        foreach (int side in (int[])[-1, 1])
        {
            // The three balls of an eye reach forward to z 0.136, 0.14 and 0.143, each a little
            // before the last. One moved back would sink into the ball behind it.
            Vector3 eye = new(side * 0.048f, 1.432f, 0.126f);
            m.In(white).At(eye.X, eye.Y, eye.Z).Ball(new Vector3(0.024f, 0.029f, 0.01f), 6, true);
            m.In(accent * new Color(0.45f, 0.5f, 0.6f)).At(eye.X, eye.Y - 0.002f, eye.Z + 0.006f).Ball(new Vector3(0.016f, 0.024f, 0.008f), 6, true);
            m.In(new Color(1, 1, 1, 0.5f)).At(eye.X + 0.006f, eye.Y + 0.01f, eye.Z + 0.013f).Ball(new Vector3(0.005f, 0.006f, 0.004f), 4, true);
            m.In(dark).At(Turned(0, 0, side * -8, eye.X, eye.Y + 0.027f, eye.Z + 0.002f)).Box(0.05f, 0.008f, 0.012f);
        }
        Mesh mesh = m.Build("Figure");
        // The shapes stand in the figure's space, so a rest pose first takes the bone's joint to
        // the origin, about which the bone then turns: for the head a shift of -1.3 in y. There is
        // one per bone, in the order of Joints.
        mesh.RestPoses = Array.ConvertAll(Joints, static joint => Matrix4x4.CreateTranslation(-joint));
        return mesh;
    }

    static Matrix4x4 Turned(float pitch, float yaw, float roll, float x, float y, float z) =>
        Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(pitch, yaw, roll)) * Matrix4x4.CreateTranslation(x, y, z);

    /// <summary>Hair that leaves the head in a direction.</summary>
    static void Lock(MeshBuilder m, float yaw, float pitch, float length, float out_, float height)
    {
        Matrix4x4 around = Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(0, yaw, 0));
        // Applied from left to right: tilt, push out, turn about the vertical, lift. Turned before
        // the push, the locks of a ring would all start at one point. Yaw 180 with out_ 0.09 puts
        // the root at z -0.09 - 0.01 = -0.1, the back of the head.
        m.At(Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(pitch, 0, 0)) * Matrix4x4.CreateTranslation(0, 0, out_) * around * Matrix4x4.CreateTranslation(0, height, -0.01f)).Prism(5, 0.045f, 0, length);
    }

    /// <summary>A round bar from one point to another.</summary>
    static void Limb(MeshBuilder m, Vector3 from, Vector3 to, float start, float end)
    {
        // The bar's own axes, with up along it. The two points must differ and must not lie along
        // Z from each other, or a zero vector is normalized and the matrix fills with NaN.
        Vector3 up = Vector3.Normalize(to - from), x = Vector3.Normalize(Vector3.Cross(up, Vector3.UnitZ)), z = Vector3.Cross(x, up);
        m.At(new Matrix4x4(x.X, x.Y, x.Z, 0, up.X, up.Y, up.Z, 0, z.X, z.Y, z.Z, 0, from.X, from.Y, from.Z, 1)).Prism(10, start, end, Vector3.Distance(from, to), true);
    }
}
