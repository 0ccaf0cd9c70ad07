using System.Numerics;
using Kazro.Engine;

namespace Kazro.Desktop;

/// <summary>The engine's own scene: a small place by the water that shows what drawing can do.</summary>
public static class ShapesScene
{
    public static void Load()
    {
        Scenes.LoadEmpty("Shapes");
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 3, -8);
        camera.Transform.EulerAngles = new Vector3(10, 0, 0);
        var sun = new SceneObject("Sun").AddComponent<Light>();
        sun.Transform.EulerAngles = new Vector3(50, -30, 0);

        var lit = new Material("World/Lit");
        Show("Ground", new MeshBuilder().In(new Color(0.5f, 0.7f, 0.4f)).At(0, -0.2f, 0).Box(40, 0.2f, 40).Build(), lit, Vector3.Zero);
        Show("Box", new MeshBuilder().In(new Color(0.9f, 0.4f, 0.3f)).Box(1, 2, 1).Build(), lit, new Vector3(-2, 0, 0));
        Show("Cone", new MeshBuilder().In(new Color(0.2f, 0.6f, 0.5f)).Prism(8, 1, 0, 2).Build(), lit, new Vector3(0, 0, 1));
        Show("Ball", new MeshBuilder().In(new Color(0.3f, 0.5f, 0.9f)).Ball(Vector3.One).Build(), lit, new Vector3(2.5f, 1, 0));
    }

    static void Show(string name, Mesh mesh, Material material, Vector3 place)
    {
        var renderer = new SceneObject(name).AddComponent<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.Materials.Add(material);
        renderer.Transform.Position = place;
    }
}
