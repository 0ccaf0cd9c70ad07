using System.Globalization;
using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Figures: shapes on a rig, in proportions of their own, with the movements of the sets that they name. A file gives the
/// model as it is in battles, in the city and on screens.
/// </summary>
sealed class ModelBuilder() : Builder("models", ".xml")
{
    const string Parts = "models/parts/", Motions = "models/motions/";

    /// <summary>By the order of the game's model types.</summary>
    static readonly string[] Variants = ["", "_city", "_show"];

    public override bool ReadsClasses => true;

    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all)
    {
        List<SourceFile> shared = files.FindAll(static file => file.Path.Count(static c => c == '/') > 1);
        return files.Except(shared).Select(file => new Job(this, file.Path, [file, .. shared]));
    }

    public override void Build(Job job, Output output)
    {
        var templates = new Templates();
        foreach (SourceFile part in job.Files.Where(static file => file.Path.StartsWith(Parts, StringComparison.Ordinal))) templates.Add(Element.Read(part));
        Element root = templates.Expand(Element.Read(job.File)).Single();
        Element Shared(string folder, string name) =>
            Element.Read(job.Files.Find(file => file.Path == $"{folder}{name}.xml") ?? throw root.Fault($"there is no file {folder}{name}.xml"));

        Rig rig = Rig.Read(Shared(MotionBuilder.Rigs, root.Take("rig") ?? throw root.Fault("a model needs a rig")));
        string[] motions = (root.Take("motions") ?? throw root.Fault("a model needs movements")).Split(' ');
        float size = float.Parse(root.Take("size") ?? "1", CultureInfo.InvariantCulture);
        var scales = new Dictionary<string, Vector3>();
        foreach (Element child in root.Children.Where(static child => child.Name == "Shape"))
            foreach ((string bone, string scale) in child.Attributes)
                scales[rig.Bones[rig.Find(bone, child)].Name] = ValueReader.ReadNumbers(scale, 1) is { } all ? new Vector3(all[0]) : ValueReader.ReadVector(scale) ?? throw child.Fault($"{bone}=\"{scale}\" is no scale");
        Proportions proportions = rig.Reshape(scales, size);

        string name = Below(job.File), data = $"ModelData/{name}/";
        var props = new List<(string Name, Element Source)>();
        AddMesh("body", root.Children.Where(static child => child.Name == "Body").SelectMany(static body => body.Children), true);
        foreach (Element prop in root.Children.Where(static child => child.Name == "Prop"))
        {
            string own = prop.Take("name") ?? throw prop.Fault("a prop needs a name");
            props.Add((own, prop));
            AddMesh(own, prop.Children, false);
        }
        List<Motion> travelling = [.. motions.SelectMany(set => MotionBuilder.Read(rig, Shared(Motions, set))).Where(static motion => motion.Travels)];
        for (int i = 0; i < Variants.Length; i++)
        {
            Element tree = new ModelTree(root, rig, proportions, motions, travelling, props, data, i).Make();
            output.Add($"Model/{name}{Variants[i]}", "template", TreeWriter.Write([TreeCompiler.Template(tree, name, templates, output.Notes)]), solo: true);
        }

        void AddMesh(string part, IEnumerable<Element> shapes, bool onBones)
        {
            var mesh = new ShapeMesh();
            new ShapeReader(mesh, onBones ? rig : null).Read(shapes, crease: 50);
            output.Add(data + part, "mesh", MeshKind.Write(mesh.Build(onBones ? rig : null, onBones ? proportions : null)));
        }
    }
}
