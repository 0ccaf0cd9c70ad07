using System.Globalization;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Scenery: all shapes of a file in one mesh, flat unless they say otherwise. Files in "parts" are templates for the others.
/// With slices="8" it is cut around the middle into eight, named by their numbers, so that only those in view are drawn.
/// Where something stands in the way there is a second mesh, the name with "_solid" behind, for collisions.
/// </summary>
sealed class SolidBuilder() : Builder("meshes", ".xml")
{
    internal const string Parts = "meshes/parts/";
    const float Crease = 12;

    public override bool ReadsClasses => true;

    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all)
    {
        List<SourceFile> parts = files.FindAll(static file => file.Path.StartsWith(Parts, StringComparison.Ordinal));
        return files.Except(parts).Select(file => new Job(this, file.Path, [file, .. parts]));
    }

    public override void Build(Job job, Output output)
    {
        var templates = new Templates();
        foreach (SourceFile part in job.Files.Skip(1)) templates.Add(Element.Read(part));
        var mesh = new ShapeMesh();
        var reader = new ShapeReader(mesh, null);
        Element root = templates.Expand(Element.Read(job.File)).Single();
        reader.Read(root.Children, Crease);
        if (root.Take("slices") is not { } slices) output.Add("Mesh/" + Below(job.File), "mesh", MeshKind.Write(mesh.BuildForDrawing()));
        else
        {
            ShapeMesh[] cut = mesh.Slices(int.Parse(slices, CultureInfo.InvariantCulture));
            for (int i = 0; i < cut.Length; i++) output.Add($"Mesh/{Below(job.File)}{i + 1}", "mesh", MeshKind.Write(cut[i].BuildForDrawing()));
        }
        if (reader.Blocks.TriangleCount > 0) output.Add($"Mesh/{Below(job.File)}_solid", "mesh", MeshKind.Write(reader.Blocks.Build()));
    }
}
