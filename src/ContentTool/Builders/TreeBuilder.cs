using System.Reflection;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>Behaviour trees, by their path. A tree that calls what its agent's class lacks is refused.</summary>
sealed class TreeBuilder() : Builder("trees", ".xml")
{
    public override bool ReadsClasses => true;

    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all)
    {
        List<SourceFile> templates =
            all.FindAll(static file => file.Path.StartsWith("templates/trees/", StringComparison.Ordinal));
        return files.Select(file => new Job(this, file.Path, [file, .. templates]));
    }

    public override void Build(Job job, Output output)
    {
        var templates = new Templates();
        foreach (SourceFile file in job.Files.Skip(1)) templates.Add(Element.Read(file));
        Element root = templates.Expand(Element.Read(job.File)).Single();
        if (root.Name != "Tree") throw root.Fault("a tree begins with <Tree agent=\"…\">");
        Type agent = ClassNames.Find(root.Take("agent") ?? throw root.Fault("<Tree> needs the class of its agent"),
            typeof(TreeAgent), root);
        TreeSource tree = Read(root);
        try { BehaviourTree.Make(tree, agent); }
        catch (InvalidDataException e) { throw new ContentFault(job.File.Path, 0, e.Message); }
        using var bytes = new MemoryStream();
        tree.Write(new BinaryWriter(bytes));
        output.AddText(Below(job.File) + ".bson", bytes.ToArray());
        output.Notes.Give(Kind(Below(job.File)), Below(job.File));
        WantNames(root, agent, output.Notes);
        FightRules.CheckTree(root, Below(job.File), output.Notes);
    }

    /// <summary>Those of fighters and lessons are asked for once there is any of them: they come all together.</summary>
    public static string Kind(string tree) =>
        tree.Split('/')[0] is ("AI" or "Tutorial") and var folder ? "tree " + folder : "tree";

    static void WantNames(Element at, Type agent, Notes notes)
    {
        foreach (ParameterInfo parameter in Array.Find(agent.GetMethods(), method => method.Name == at.Name)?.GetParameters()
            ?? [])
        {
            if (parameter.GetCustomAttribute<NamesAttribute>() is not { } names || at[parameter.Name!] is not { } text) continue;
            foreach (string name in text.Split('|'))
                if (name is not ("" or "0") && name[0] != '$')
                    notes.Want(names.Kind == "tree" ? Kind(name) : names.Kind, name, at);
        }
        if (at is { Name: "Summon_monster" } && at["group_name"] is { } group) notes.Give(SceneLogic.Group, group);
        foreach (Element child in at.Children) WantNames(child, agent, notes);
    }

    // A template's slot stays where nothing was put into it.
    static TreeSource Read(Element at) =>
        new(at.Name, at.Line, [.. at.Attributes], [.. at.Children.Where(static child => child.Name != "Slot").Select(Read)]);
}
