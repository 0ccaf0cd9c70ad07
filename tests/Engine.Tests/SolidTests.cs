using System.Numerics;
using Xunit;

namespace Kazro.Engine.Tests;

public class SolidTests
{
    public static TheoryData<string, MeshBuilder> Solids => new()
    {
        { "box", new MeshBuilder().Box(1, 2, 3, 0.5f) },
        { "prism", new MeshBuilder().Prism(7, 1, 0.5f, 2) },
        { "cone", new MeshBuilder().Prism(5, 1, 0, 2) },
        { "cone on its tip", new MeshBuilder().Prism(5, 0, 1, 2) },
        { "ball", new MeshBuilder().Ball(new Vector3(1, 2, 3)) },
    };

    [Theory, MemberData(nameof(Solids))]
    public void EverySideOfASolidLooksOutwards(string name, MeshBuilder solid)
    {
        Mesh mesh = solid.Build(name);
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            Vector3 a = mesh.Positions[mesh.Indices[i]], b = mesh.Positions[mesh.Indices[i + 1]], c = mesh.Positions[mesh.Indices[i + 2]];
            Vector3 outwards = (a + b + c) / 3 - mesh.Bounds.Center, front = Vector3.Cross(b - a, c - a);
            if (front.LengthSquared() < 1e-10f) continue;
            Assert.True(Vector3.Dot(front, outwards) > 0, $"triangle {i / 3}");
            Assert.True(Vector3.Dot(mesh.Normals![mesh.Indices[i]], outwards) > 0, $"normal {i / 3}");
        }
    }
}
