/*
 * Builds the meshes of a figure and its three model templates from one XML file. Jobs puts
 * together what a model may need, since Build looks for rigs, parts, motions and the model that
 * this one is like only among the files of its job. Build expands templates, merges in the liked
 * model if there is one, reads the rig, the proportions and the clips, adds the meshes, and has
 * ModelTree make a tree for each variant. The order matters, as the meshes need rig and
 * proportions, and the trees also need the props and clips gathered before.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Figures: shapes on a rig, in proportions of their own, with the movements of the sets that they name. A file gives the
/// model as it is in battles, in the city and on screens.
/// </summary>
sealed partial class ModelBuilder() : Builder("models", ".xml")
{
    const string Parts = "models/parts/", Motions = "models/motions/";

    /// <summary>
    /// Places in Variants, which Build compares with its loop index, so they must change along with
    /// the order of that array.
    /// </summary>
    const int Battle = 0, City = 1;
    const string OnGuard = "ready_battle";

    static readonly Type Model = typeof(Client.Presentation.CommonModel);

    /// <summary>By the order of the game's model types.</summary>
    static readonly string[] Variants = ["", "_city", "_show"];

    /// <summary>Of the game's classes a model holds only this one.</summary>
    public override string Version { get; } = ClassNames.ToolBuild
        + ClassNames.Look([Model, Model.BaseType!, .. Model.GetNestedTypes()]);

    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all)
    {
        // More than one slash means a file in a folder below: models/a.xml is a model,
        // models/parts/a.xml is shared. Shared files go into each job, as any model may name them.
        List<SourceFile> shared = files.FindAll(static file => file.Path.Count(static c => c == '/') > 1);
        return files.Except(shared)
            .Select(file => new Job(this, file.Path, [file, .. files.Where(other => other.Path == LikedBy(file)), .. shared]));
    }

    [GeneratedRegex("#[0-9A-Fa-f]{6}([0-9A-Fa-f]{2})?")]
    private static partial Regex ColorCode();

    /// <summary>
    /// Likeness goes one step only: the like of the model found here is not followed.
    /// </summary>
    static string? LikedBy(SourceFile file) => Element.Read(file)["like"] is { } like ? $"models/{like}.xml" : null;

    /// <summary>
    /// A model that is like another: its shapes in other colours, without some of their parts, and with what the new one adds.
    /// </summary>
    static Element Merge(Element own, Element like)
    {
        // Both without and recolor are taken off before the own attributes are copied, so they
        // don't end up in the merged model.
        string[] without = own.Take("without")?.Split(' ') ?? [];
        var colors = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (string pair in own.Take("recolor")?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [])
        {
            // The key is the old colour without its alpha digits, # and six more characters. What
            // comes after the colon replaces it.
            colors[pair[..7]] = pair.Length > 8 && pair[7] == ':'
                ? pair[8..]
                : throw own.Fault("recolor is made of pairs like #FFFFFF:#202020");
        }
        // Own attributes overwrite those of the liked model, and own children come after its
        // children, so an own Shape for the same bone wins when Build fills scales.
        Element merged = Take(like)!;
        foreach ((string name, string value) in own.Attributes) merged.Attributes[name] = value;
        merged.Children.AddRange(own.Children);
        return merged;

        Element? Take(Element source)
        {
            // A part left out goes with everything in it: OfType drops the null one level up.
            if (source["part"] is { } part && without.Contains(part)) return null;
            Element copy = source.With(source.Children.Select(Take).OfType<Element>());
            foreach ((string name, string value) in source.Attributes)
            // How much a colour shines stays as it is, unless the new one says otherwise.
            {
                // With the pair #FF0000:#00FF00 the value #FF000080 becomes #00FF0080, as its last
                // two digits are kept. With #FF0000:#00FF0040 it becomes #00FF0040.
                copy.Attributes[name] = ColorCode().Replace(value,
                    match =>
                    {
                        if (!colors.TryGetValue(match.Value[..7], out string? other)) return match.Value;
                        if (other.Length > 7) return other;
                        return other + match.Value[7..];
                    });
            }
            return copy;
        }
    }

    public override void Build(Job job, Output output)
    {
        var templates = new Templates();
        foreach (SourceFile part in job.Files.Where(static file => file.Path.StartsWith(Parts, StringComparison.Ordinal)))
            templates.Add(Element.Read(part));
        // The parts must be in templates before this. Single throws unless exactly one root
        // element comes out.
        Element root = templates.Expand(Element.Read(job.File)).Single();
        if (root.Take("like") is { } like)
        {
            root = Merge(root,
                templates.Expand(Element.Read(job.Files.Find(file => file.Path == $"models/{like}.xml")
                    ?? throw root.Fault($"there is no model {like}"))).Single());
        }
        Element Shared(string folder, string name) =>
            Element.Read(job.Files.Find(file => file.Path == $"{folder}{name}.xml")
                ?? throw root.Fault($"there is no file {folder}{name}.xml"));

        Rig rig = Rig.Read(Shared(MotionBuilder.Rigs, root.Take("rig") ?? throw root.Fault("a model needs a rig")));
        // In the city nobody has a weapon in hand.
        string[] unarmed = (root.Take("motions") ?? throw root.Fault("a model needs movements")).Split(' '),
            motions = [.. unarmed, .. root.Take("armed")?.Split(' ') ?? []];
        // The invariant culture makes the point the decimal sign, whatever the machine is set to.
        float size = float.Parse(root.Take("size") ?? "1", CultureInfo.InvariantCulture);
        var scales = new Dictionary<string, Vector3>();
        foreach (Element child in root.Children.Where(static child => child.Name == "Shape"))
            foreach ((string bone, string scale) in child.Attributes)
            {
                // One number scales the bone alike on three axes, anything else goes to
                // ReadVector. The key is the bone's name as the rig has it, and a later Shape
                // overwrites an earlier one.
                scales[rig.Bones[rig.Find(bone, child)].Name] = NumberList.Read(scale, 1) is { } all
                    ? new Vector3(all[0])
                    : ValueReader.ReadVector(scale) ?? throw child.Fault($"{bone}=\"{scale}\" is no scale");
            }
        Proportions proportions = new(rig, scales, size);

        string name = Below(job.File), data = $"ModelData/{name}/";
        var props = new List<(string Name, Element Source)>();
        // The shapes of Body are added twice, here in their coarser form and then in full.
        AddMesh("far", root.Children.Where(static child => child.Name == "Body").SelectMany(static body => body.Children)
            .Select(Coarser.Of), true, Coarser.Crease);
        AddMesh("body", root.Children.Where(static child => child.Name == "Body").SelectMany(static body => body.Children), true);
        foreach (Element prop in root.Children.Where(static child => child.Name == "Prop"))
        {
            string own = prop.Take("name") ?? throw prop.Fault("a prop needs a name");
            props.Add((own, prop));
            // A place may be absent or "none". Otherwise the rig must have a point of that name,
            // and the fault lists those there are.
            foreach (string place in ModelTree.Places)
                if (prop[place] is not (null or "none") && !rig.Points.Exists(point => point.Name == prop[place]))
                {
                    throw prop.Fault(
                        $"the rig has no point {prop[place]}: {string.Join(' ', rig.Points.Select(static point => point.Name))}");
                }
            // Props get neither rig nor proportions, so the scales of Shape don't change their
            // meshes.
            AddMesh(own, prop.Children, false);
        }
        // Of two clips of one name the later set's counts.
        List<Motion> clips = [.. motions.SelectMany(set => MotionBuilder.Read(rig, Shared(Motions, set), job.Files)).Reverse()
            .DistinctBy(static clip => clip.Name)];
        foreach (Motion clip in clips) output.Notes.Give("clip", $"{clip.Name} of the model {name}");
        List<Motion> travelling = clips.FindAll(static clip => clip.Travels);
        string usual = root.Take("default") ?? "ready";
        // A file a.xml gives Model/a, Model/a_city and Model/a_show, which share the meshes under
        // ModelData/a/. The city one gets only the unarmed sets, the other two the armed ones as
        // well.
        for (int i = 0; i < Variants.Length; i++)
        {
            // Attacks begin and end on guard, and what follows them comes without a fade.
            string standing = i == Battle && clips.Exists(static clip => clip.Name == OnGuard) ? OnGuard : usual;
            Element tree = new ModelTree(root, rig, proportions, i == City ? unarmed : motions, travelling,
                props, data, i, standing).Make();
            output.Add($"Model/{name}{Variants[i]}", "template",
                TreeWriter.Write([TreeCompiler.Template(tree, name, templates, output.Notes)]), solo: true);
        }

        void AddMesh(string part, IEnumerable<Element> shapes, bool onBones, float crease = 50)
        {
            var mesh = new ShapeMesh();
            new ShapeReader(mesh, onBones ? rig : null).Read(shapes, crease);
            output.Add(data + part, "mesh",
                MeshKind.Write(mesh.BuildForDrawing(onBones ? rig : null, onBones ? proportions : null)));
        }
    }
}
