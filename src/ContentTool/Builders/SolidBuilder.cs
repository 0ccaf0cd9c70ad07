using System.Globalization;
using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Meshes put together from solids: <c>&lt;Mesh&gt;&lt;Box size="1,2,1" color="#8899AA" pos="0,0,3" taper="0.8"/&gt;&lt;/Mesh&gt;</c>,
/// <c>Prism</c> with sides, radius, top and height, <c>Ball</c> with size and rings. <c>Group</c> moves and turns what is in it.
/// </summary>
sealed class SolidBuilder() : Builder("meshes", ".xml")
{
    public override bool ReadsClasses => true;

    public override void Build(Job job, Output output)
    {
        Element root = Element.Read(job.File);
        var mesh = new MeshBuilder();
        foreach (Element solid in root.Children) Add(mesh, solid, Matrix4x4.Identity, Color.White);
        output.Add("Mesh/" + Below(job.File), "mesh", MeshKind.Write(mesh.Build()));
    }

    /// <summary>Adds a solid, or all of a group, at its place within <paramref name="around"/>.</summary>
    public static void Add(MeshBuilder mesh, Element solid, in Matrix4x4 around, Color color)
    {
        Vector3 turn = Vector(solid, "rot") ?? Vector3.Zero;
        Matrix4x4 place = Matrix4x4.CreateScale(Vector(solid, "scale") ?? Vector3.One) * Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(turn))
            * Matrix4x4.CreateTranslation(Vector(solid, "pos") ?? Vector3.Zero) * around;
        if (solid.Take("color") is { } text && !Color.TryParse(text, out color)) throw solid.Fault($"color=\"{text}\" is no colour");
        mesh.At(place).In(color);
        switch (solid.Name)
        {
            case "Group":
                foreach (Element child in solid.Children) Add(mesh, child, place, color);
                break;
            case "Box":
                Vector3 box = Vector(solid, "size") ?? Vector3.One;
                mesh.Box(box.X, box.Y, box.Z, Number(solid, "taper", 1));
                break;
            case "Prism":
                float radius = Number(solid, "radius", 0.5f);
                mesh.Prism((int)Number(solid, "sides", 8), radius, Number(solid, "top", radius), Number(solid, "height", 1), solid.Take("smooth") == "true");
                break;
            case "Ball":
                mesh.Ball((Vector(solid, "size") ?? Vector3.One) / 2, (int)Number(solid, "rings", 6), solid.Take("smooth") == "true");
                break;
            default: throw solid.Fault($"there is no solid {solid.Name}");
        }
        if (solid.Attributes.Count > 0) throw solid.Fault($"{solid.Name} has no {solid.Attributes.Keys.First()}");
    }

    static Vector3? Vector(Element solid, string name)
    {
        if (solid.Take(name) is not { } text) return null;
        return ValueReader.ReadNumbers(text, 1) is { } all ? new Vector3(all[0]) : ValueReader.ReadVector(text) ?? throw solid.Fault($"{name}=\"{text}\" isn't made of numbers");
    }

    static float Number(Element solid, string name, float standard) => solid.Take(name) is not { } text ? standard
        : float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw solid.Fault($"{name}=\"{text}\" is no number");
}
