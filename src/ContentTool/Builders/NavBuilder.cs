using System.Text;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>Finds where people can walk in scenes that have ground: the mesh "NavmeshData/SCENE_nav".</summary>
sealed class NavBuilder() : Builder("scenes", ".xml")
{
    /// <summary>Physics has one world.</summary>
    static readonly Lock World = new();

    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all)
    {
        List<SourceFile> shared = all.FindAll(static file => file.Path.StartsWith("templates/", StringComparison.Ordinal)
            || file.Path.StartsWith(SolidBuilder.Parts, StringComparison.Ordinal));
        Templates templates = Read(shared);
        foreach (SourceFile file in files)
        {
            var meshes = new HashSet<string>();
            var expanded = new StringBuilder();
            foreach (Element scene in templates.Expand(Element.Read(file))) Look(scene, false);
            if (!meshes.Contains("")) continue;
            // Of all templates only those count that this scene uses.
            yield return new Job(this, file.Path + "#nav", [file, .. shared, .. all.Where(other => meshes.Contains(other.Path))])
            {
                InPlaceOfTemplates = expanded.ToString(),
            };

            // Notes which meshes stand in the way, and "" when one is ground.
            void Look(Element at, bool isGround)
            {
                expanded.Append(at.Name).AppendJoin(' ', at.Attributes).Append(at.Children.Count);
                isGround = at["layer"] is { } layer ? layer == "Terrain" : isGround;
                if (at.Name == "MeshCollider" && at["mesh"] is { } mesh)
                {
                    meshes.Add($"meshes/{Plain(mesh["Mesh/".Length..])}.xml");
                    if (isGround) meshes.Add("");
                }
                foreach (Element child in at.Children) Look(child, isGround);
            }
        }
    }

    static Templates Read(IEnumerable<SourceFile> files)
    {
        var templates = new Templates();
        foreach (SourceFile file in files.Where(static file => file.Path.StartsWith("templates/", StringComparison.Ordinal)))
            templates.Add(Element.Read(file));
        return templates;
    }

    static string Plain(string mesh) => mesh.EndsWith("_solid", StringComparison.Ordinal) ? mesh[..^6] : mesh;

    public override void Build(Job job, Output output)
    {
        // What is wrong in the scene is told where the scene itself is built.
        List<NodeModel> roots = TreeCompiler.Scene(Element.Read(job.File), Read(job.Files), new Notes());
        lock (World)
        {
            var ground = new SceneObject("Ground");
            try
            {
                foreach (NodeModel root in roots) Add(root, ground.Transform, job);
                Bounds bounds = Bounds.Empty;
                foreach (Collider collider in ground.GetComponentsBelow<Collider>())
                    if (collider.Object.Layer == Layers.Find("Terrain")) bounds = bounds.With(collider.WorldBounds);
                output.Add($"NavmeshData/{job.File.Name}_nav", "navmesh", NavBaker.Bake(bounds).Write());
            }
            finally { Objects.DestroyNow(ground); }
        }
    }

    /// <summary>The same tree with nothing in it but what stands in the way.</summary>
    static void Add(NodeModel source, Transform parent, Job job)
    {
        if (!source.Active) return;
        var made = new SceneObject(source.Name) { Layer = source.Layer };
        made.Transform.SetParent(parent, false);
        made.Transform.LocalPosition = source.Position;
        made.Transform.LocalRotation = source.Rotation;
        made.Transform.LocalScale = source.Scale;
        foreach (ObjectModel component in source.Components)
            if (component.Type == typeof(MeshCollider)
                && component.Fields.Values.OfType<Value.Asset>().FirstOrDefault() is { } mesh)
            {
                made.AddComponent<MeshCollider>().Mesh = Solid(mesh.Path["Mesh/".Length..], job);
            }
        foreach (NodeModel child in source.Children) Add(child, made.Transform, job);
    }

    static Mesh Solid(string name, Job job)
    {
        SourceFile file = job.Files.Find(file => file.Path == $"meshes/{Plain(name)}.xml")
            ?? throw new ContentFault(job.File.Path, 0, $"there is no mesh {name}");
        (_, ShapeMesh seen, ShapeMesh blocks) = SolidBuilder.Read(file, SolidBuilder.PartsOf(job));
        return (name == Plain(name) ? seen : blocks).Build();
    }
}
