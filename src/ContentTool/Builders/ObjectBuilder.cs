namespace Kazro.ContentTool;

/// <summary>
/// Screens, rows, scenes, templates and data assets, all from XML. The root element tells which: <c>Layout</c>,
/// <c>Scene</c>, the class of a data asset, or else any node.
/// </summary>
sealed class ObjectBuilder(string folder, string prefix, string list = "main") : Builder(folder, ".xml")
{
    /// <summary>Templates that all of them may use; no assets come of these files.</summary>
    const string TemplateFolder = "templates/";

    Templates _templates = new();

    public override bool ReadsClasses => true;

    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all)
    {
        List<SourceFile> templates = all.FindAll(static file => file.Path.StartsWith(TemplateFolder, StringComparison.Ordinal));
        _templates = new Templates();
        foreach (SourceFile file in templates) _templates.Add(Element.Read(file));
        if (all.Find(static file => file.Path == Palette.File) is { } palette)
        {
            _templates.Palette = new Palette(palette);
            templates.Add(palette);
        }
        return files.Select(file => new Job(this, file.Path, [file, .. templates]));
    }

    public override void Build(Job job, Output output)
    {
        // Layouts lie in the folders of their features, and are asked for by their names alone.
        string name = job.File.Name, path = prefix + (Folder == Palette.Layouts ? name : Below(job.File));
        Element root = Element.Read(job.File);
        if (root.Name == "Layout")
        {
            NodeModel layout = TreeCompiler.Layout(root, name, _templates, output.Notes);
            output.Notes.Try(() => FirstChoices.Check(layout));
            output.Add(path, "template", TreeWriter.Write([layout]), list);
        }
        else if (root.Name == "Scene") BuildScene(root, name, output);
        else if (ClassNames.IsData(root.Name))
            output.Add(path, "data", TreeWriter.Write(TreeCompiler.Data(root, _templates, output.Notes)), list);
        else output.Add(path, "template", TreeWriter.Write([TreeCompiler.Template(root, name, _templates, output.Notes)]), list);
    }

    void BuildScene(Element root, string name, Output output)
    {
        List<NodeModel> roots = TreeCompiler.Scene(root, _templates, output.Notes);
        new SceneLogic(name, output.Notes).Check(roots);
        output.Add(name, "scene", TreeWriter.Write(roots), list, solo: true);
    }
}
