/*
 * Builds a box of 1 by 2 by 3 and checks for each index triple that both the cross product of its
 * winding and the normal stored at its first corner point away from the centre of the mesh's
 * bounds.
 */
using System.Numerics;
using Xunit;

namespace Kazro.Engine.Tests;

public class MeshBuilderTests
{
    [Fact]
    public void EverySideOfABoxLooksOutwards()
    {
        Mesh mesh = new MeshBuilder().Box(1, 2, 3).Build();
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            Vector3 a = mesh.Positions[mesh.Indices[i]];
            Vector3 b = mesh.Positions[mesh.Indices[i + 1]];
            Vector3 c = mesh.Positions[mesh.Indices[i + 2]];
            Vector3 outwards = (a + b + c) / 3 - mesh.Bounds.Center;
            Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), outwards) > 0, $"triangle {i / 3}");
            Assert.True(Vector3.Dot(mesh.Normals![mesh.Indices[i]], outwards) > 0, $"normal {i / 3}");
        }
    }
}
