using System.Globalization;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Scenery: all shapes of a file in one mesh, flat unless they say otherwise. Files in "parts" are templates for the others.
/// With slices="8" it is cut around the middle into eight, named by their numbers, so that only those in view are drawn.
/// Where something stands in the way there is a second mesh, the name with "_solid" behind, for collisions.
/// With floor="true" it has no undersides, nor edges where a thin slab lies on another.
/// near="City/Square City/Quarter" names other files whose forms take light from its corners, and its own do; near="" only those.
/// </summary>
sealed class SolidBuilder() : Builder("meshes", ".xml")
{
    internal const string Parts = "meshes/parts/";
    const float Crease = 12;
    /// <summary>Metres. The shade at the foot of things makes them stand on the floor, so there it is finer.</summary>
    const float FineShade = 1.5f, Shade = 2.5f;

    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all)
    {
        List<SourceFile> parts = files.FindAll(IsPart);
        return files.Except(parts).Select(file => new Job(this, file.Path, [file, .. NearOf(file, files), .. parts]));
    }

    IEnumerable<SourceFile> NearOf(SourceFile file, List<SourceFile> files)
    {
        Element root = Element.Read(file);
        return (root["near"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(name => files.Find(other => Below(other) == name) ?? throw root.Fault($"there is no mesh {name}"));
    }

    public override void Build(Job job, Output output)
    {
        Templates parts = PartsOf(job);
        (Element root, ShapeMesh mesh, ShapeMesh blocks) = Read(job.File, parts);
        bool isFloor = root.Take("floor") == "true";
        if (isFloor) mesh.DropUnseen();
        if (root.Take("near") is not null)
        {
            mesh.Shade(job.Files.Skip(1).Where(static file => !IsPart(file)).Select(file => Read(file, parts).Seen),
                isFloor ? FineShade : Shade);
        }
        if (root.Take("slices") is not { } slices)
            output.Add("Mesh/" + Below(job.File), "mesh", MeshKind.Write(mesh.BuildForDrawing()));
        else
        {
            ShapeMesh[] cut = mesh.Slices(int.Parse(slices, CultureInfo.InvariantCulture));
            for (int i = 0; i < cut.Length; i++)
                output.Add($"Mesh/{Below(job.File)}{i + 1}", "mesh", MeshKind.Write(cut[i].BuildForDrawing()));
        }
        if (blocks.TriangleCount > 0) output.Add($"Mesh/{Below(job.File)}_solid", "mesh", MeshKind.Write(blocks.Build()));
    }

    static bool IsPart(SourceFile file) => file.Path.StartsWith(Parts, StringComparison.Ordinal);

    internal static Templates PartsOf(Job job)
    {
        var templates = new Templates();
        foreach (SourceFile part in job.Files.Where(IsPart)) templates.Add(Element.Read(part));
        return templates;
    }

    /// <summary>A file's shapes as they are seen, and those that only stand in the way.</summary>
    internal static (Element Root, ShapeMesh Seen, ShapeMesh Blocks) Read(SourceFile file, Templates parts)
    {
        var mesh = new ShapeMesh();
        var reader = new ShapeReader(mesh, null);
        Element root = parts.Expand(Element.Read(file)).Single();
        reader.Read(root.Children, Crease);
        return (root, mesh, reader.Blocks);
    }
}
