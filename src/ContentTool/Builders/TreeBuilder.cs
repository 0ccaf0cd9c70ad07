using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>Behaviour trees, by their path. A tree that calls what its agent's class lacks is refused.</summary>
sealed class TreeBuilder() : Builder("trees", ".xml")
{
    public override bool ReadsClasses => true;

    public override void Build(Job job, Output output)
    {
        Element root = Element.Read(job.File);
        if (root.Name != "Tree") throw root.Fault("a tree begins with <Tree agent=\"…\">");
        string agent = root.Take("agent") ?? throw root.Fault("<Tree> needs the class of its agent");
        TreeSource tree = Read(root);
        try { BehaviourTree.Make(tree, ClassNames.Find(agent, typeof(TreeAgent), root)); }
        catch (InvalidDataException e) { throw new ContentFault(job.File.Path, 0, e.Message); }
        using var bytes = new MemoryStream();
        tree.Write(new BinaryWriter(bytes));
        output.AddText(Below(job.File) + ".bson", bytes.ToArray());
        output.Notes.Give("tree", Below(job.File));
    }

    static TreeSource Read(Element at) => new(at.Name, at.Line, [.. at.Attributes], at.Children.ConvertAll(Read));
}
