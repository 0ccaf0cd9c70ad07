using Kazro.ContentTool;

namespace Kazro.Client.Tests;

public sealed class ShapeTests
{
    [Theory]
    [InlineData("<Box size=\"2,3,4\"/>", 24, 0.01f)]
    [InlineData("<Box size=\"2,3,4\" bevel=\"0.2\"/>", 24, 1.5f)]
    [InlineData("<Prism sides=\"4\" radius=\"1\" height=\"2\"/>", 4, 0.01f)]
    [InlineData("<Ball size=\"2\" rings=\"16\"/>", 4.19f, 0.2f)]
    [InlineData("<Loft sides=\"32\" path=\"0,0,0 0,2,0\" size=\"1 0.5\"/>", 3.66f, 0.1f)]
    [InlineData("<Loft sides=\"32\" thick=\"0.1\" path=\"0,0,0 0,1,0\" size=\"1\"/>", 0.6f, 0.1f)]
    [InlineData("<Plate thick=\"0.5\" outline=\"0,0 2,0 2,1 1,1 1,2 0,2\"/>", 1.5f, 0.01f)]
    [InlineData("<Group mirror=\"true\" rot=\"10,20,30\"><Box pos=\"5,0,0\" size=\"1,2,1\"/></Group>", 4, 0.01f)]
    public void ShapesAreClosedAndFaceOutwards(string shape, float volume, float tolerance)
    {
        CheckClosed(Read(shape), volume, tolerance);
    }

    [Fact]
    public void GroundIsDarkerAtTheFootOfAWall()
    {
        ShapeMesh ground = Read("<Box size=\"40,1,40\" pos=\"0,-1,0\"/>");
        ground.Shade([Read("<Box size=\"4,5,4\"/>")], 1);
        CheckClosed(ground, 1600, 0.1f);
        Mesh built = ground.Build();
        float foot = Brightness(at => MathF.Abs(at.X) < 3 && MathF.Abs(at.Z) < 3);
        float edge = Brightness(static at => at.Length() > 15);
        Assert.True(foot < edge - 0.1f, $"{foot} at the wall, {edge} far away");

        float Brightness(Func<Vector3, bool> there) =>
            built.Positions.Zip(built.Colors!).Where(vertex => vertex.First.Y == 0 && there(vertex.First))
                .Average(static vertex => Color.FromRgba(vertex.Second).G);
    }

    [Fact]
    public void AHandIsntJoinedWithTheCoatBesideIt()
    {
        Rig rig = Rig.Read(Parse("<Bone name=\"hips\"/><Bone name=\"hand\" apart=\"true\"/>"));
        ShapeMesh mesh = Read(
            "<Ball on=\"hips\" size=\"0.4\" rings=\"9\"/><Ball on=\"hand\" pos=\"0.4,0,0\" size=\"0.4\" rings=\"9\"/>", rig);
        Mesh built = mesh.BuildForDrawing(rig, new Proportions(rig, new Dictionary<string, Vector3>(), 1));
        Assert.NotEmpty(built.LevelIndices);
        Assert.All(built.LevelIndices.Chunk(3),
            corners => Assert.Single(corners.Select(at => built.BoneIndices![at * 4]).Distinct()));
    }

    [Fact]
    public void WhatLiesUponSomethingIsDrawnBeforeItAndCoversIt()
    {
        Mesh built = Read("<Tile size=\"8,8\"/><Tile size=\"4,4\" pos=\"0,0.02,0\"/>").BuildForDrawing();
        float[] heights = [.. built.Indices.Select(at => built.Positions[at].Y)];
        Assert.Equal(heights.OrderDescending(), heights);
        Assert.True(heights[0] > heights[^1]);
    }

    static ShapeMesh Read(string shape, Rig? rig = null)
    {
        var mesh = new ShapeMesh();
        new ShapeReader(mesh, rig).Read(Parse(shape).Children, 12);
        return mesh;
    }

    static ContentTool.Element Parse(string elements)
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, $"<Mesh>{elements}</Mesh>");
        ContentTool.Element read = ContentTool.Element.Read(new SourceFile("meshes/Test.xml", file, 0));
        File.Delete(file);
        return read;
    }

    static void CheckClosed(ShapeMesh mesh, float volume, float tolerance)
    {
        Mesh built = mesh.Build();
        float sum = 0;
        var edges = new Dictionary<(Vector3, Vector3), int>();
        for (int i = 0; i < built.Indices.Length; i += 3)
        {
            Vector3[] corners = [.. built.Indices.AsSpan(i, 3).ToArray().Select(at => Round(built.Positions[at]))];
            sum += Vector3.Dot(corners[0], Vector3.Cross(corners[1], corners[2])) / 6;
            for (int k = 0; k < 3; k++)
            {
                (Vector3 a, Vector3 b) = (corners[k], corners[(k + 1) % 3]);
                edges[(a, b)] = edges.GetValueOrDefault((a, b)) + 1;
                edges[(b, a)] = edges.GetValueOrDefault((b, a)) - 1;
            }
        }
        Assert.Equal(volume, sum, tolerance);
        Assert.DoesNotContain(edges, static edge => edge.Value != 0);

        // One zero for both, or equal corners would be looked up apart.
        static Vector3 Round(Vector3 v) =>
            new Vector3(MathF.Round(v.X, 3), MathF.Round(v.Y, 3), MathF.Round(v.Z, 3)) + Vector3.Zero;
    }
}
