using System.Numerics;
using Kazro.Engine;

namespace Kazro.Desktop;

/// <summary>A person of the engine's own scene, about 5.5 heads tall, that breathes and looks around.</summary>
sealed class Figure : Component
{
    static readonly Vector3[] Joints = [new(0, 0.8f, 0), new(0, 1, 0), new(0, 1.27f, 0), new(-0.21f, 1.2f, 0), new(0.21f, 1.2f, 0), new(-0.1f, 0.78f, 0), new(0.1f, 0.78f, 0)];
    enum Part { Hips, Chest, Head, LeftArm, RightArm, LeftLeg, RightLeg }

    readonly List<Transform> _bones = [];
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
        float breath = MathF.Sin((float)Clock.GameTime * 1.9f + _phase), look = MathF.Sin((float)Clock.GameTime * 0.5f + _phase * 3);
        _bones[(int)Part.Chest].LocalScale = new Vector3(1 + breath * 0.012f, 1 + breath * 0.01f, 1 + breath * 0.025f);
        _bones[(int)Part.Chest].LocalRotation = Rotations.FromEuler(breath * 0.8f, look * 4, 0);
        _bones[(int)Part.Head].LocalRotation = Rotations.FromEuler(-breath * 1.2f, look * 14, 0);
        _bones[(int)Part.LeftArm].LocalRotation = Rotations.FromEuler(6, 0, -11 - breath);
        _bones[(int)Part.RightArm].LocalRotation = Rotations.FromEuler(-4, 0, 11 + breath);
    }

    static Mesh Build(Color accent)
    {
        Color coat = new(0.24f, 0.29f, 0.44f), white = new(0.94f, 0.95f, 0.98f), skin = new(1, 0.85f, 0.75f), hair = new(0.42f, 0.32f, 0.36f), boots = new(0.3f, 0.32f, 0.42f);
        var m = new MeshBuilder();
        foreach (int side in (int[])[-1, 1])
        {
            Vector3 hip = new(side * 0.1f, 0, 0);
            m.On((int)(side < 0 ? Part.LeftLeg : Part.RightLeg));
            m.In(boots).At(hip.X, 0.05f, 0.03f).Ball(new Vector3(0.07f, 0.07f, 0.13f), 6, true).At(hip.X, 0.05f, 0).Prism(8, 0.062f, 0.078f, 0.3f, true);
            m.In(accent).At(hip.X, 0.34f, 0).Prism(8, 0.084f, 0.084f, 0.035f, true);
            m.In(coat).At(hip.X, 0.36f, 0).Prism(8, 0.068f, 0.098f, 0.46f, true);
            m.On((int)(side < 0 ? Part.LeftArm : Part.RightArm));
            Vector3 shoulder = Joints[(int)(side < 0 ? Part.LeftArm : Part.RightArm)];
            m.In(white).At(shoulder.X, shoulder.Y, 0).Ball(new Vector3(0.075f, 0.07f, 0.075f), 6, true);
            m.In(white).At(shoulder.X, shoulder.Y - 0.3f, 0).Prism(8, 0.052f, 0.062f, 0.3f, true);
            m.In(coat).At(shoulder.X, shoulder.Y - 0.5f, 0).Prism(8, 0.05f, 0.06f, 0.21f, true);
            m.In(skin).At(shoulder.X, shoulder.Y - 0.54f, 0).Ball(new Vector3(0.042f, 0.065f, 0.05f), 6, true);
        }
        m.On((int)Part.Hips).In(coat).At(0, 0.74f, 0).Prism(10, 0.2f, 0.145f, 0.2f, true);
        m.On((int)Part.Chest).In(white).At(0, 0.93f, 0).Prism(10, 0.142f, 0.185f, 0.25f, true).At(0, 1.18f, 0).Ball(new Vector3(0.186f, 0.085f, 0.13f), 8, true);
        m.In(accent).At(0, 0.91f, 0).Prism(10, 0.156f, 0.156f, 0.045f, true).At(0, 1.235f, 0).Prism(10, 0.1f, 0.09f, 0.07f, true);
        m.In(accent).At(Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(12, 0, 0)) * Matrix4x4.CreateTranslation(0, 0.8f, -0.17f)).Box(0.16f, 0.44f, 0.02f, 0.7f);
        m.On((int)Part.Head).In(skin).At(0, 1.44f, 0.01f).Ball(new Vector3(0.132f, 0.15f, 0.135f), 10, true);
        m.In(hair).At(0, 1.5f, -0.02f).Ball(new Vector3(0.155f, 0.135f, 0.155f), 8, true).At(0, 1.4f, -0.07f).Ball(new Vector3(0.15f, 0.17f, 0.1f), 8, true);
        for (int i = -2; i <= 2; i++)
            m.At(Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(24, i * 26, i * 6)) * Matrix4x4.CreateTranslation(i * 0.045f, 1.47f, 0.105f - MathF.Abs(i) * 0.018f)).Ball(new Vector3(0.04f, 0.075f, 0.03f), 5, true);
        foreach (int side in (int[])[-1, 1])
            m.In(new Color(0.13f, 0.2f, 0.34f)).At(side * 0.05f, 1.415f, 0.135f).Ball(new Vector3(0.017f, 0.03f, 0.012f), 6, true);
        Mesh mesh = m.Build("Figure");
        mesh.RestPoses = Array.ConvertAll(Joints, static joint => Matrix4x4.CreateTranslation(-joint));
        return mesh;
    }
}
