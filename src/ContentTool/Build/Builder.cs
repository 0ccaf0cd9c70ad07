namespace Kazro.ContentTool;

/// <summary>
/// Turns authored files into assets. A new kind of content is one class like this in a file of its own, and a line in
/// <see cref="Builders"/>.
/// </summary>
/// <param name="folder">Folder below content/ whose files it gets, deeper ones included.</param>
/// <param name="ending">Of those only the ones that end in this, like ".xml".</param>
abstract class Builder(string folder, string ending)
{
    public string Folder => folder;

    /// <summary>Its results depend on the classes of engine and game, and are made anew when those change.</summary>
    public virtual bool ReadsClasses => false;

    /// <summary>What it makes is made anew when this changes: by default with every change of the tool.</summary>
    public virtual string Version => ReadsClasses ? ClassNames.Build : ClassNames.ToolBuild;

    public bool Takes(SourceFile file) =>
        file.Path.StartsWith(folder + "/", StringComparison.Ordinal) && file.Path.EndsWith(ending, StringComparison.Ordinal);

    /// <summary>
    /// What is built together: each file alone, unless a builder makes one asset of several or reads others besides.
    /// </summary>
    /// <param name="files">Its own.</param>
    /// <param name="all">The whole content.</param>
    public virtual IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all) =>
        files.Select(file => new Job(this, file.Path, [file]));

    /// <summary>Runs beside others, on any thread.</summary>
    public abstract void Build(Job job, Output output);

    /// <summary>The file's path below the builder's folder, without its ending.</summary>
    protected string Below(SourceFile file) => file.Path[(folder.Length + 1)..^ending.Length];
}

/// <summary>A piece of work that is done again when one of its files changed.</summary>
sealed record Job(Builder Builder, string Name, List<SourceFile> Files)
{
    public SourceFile File => Files[0];

    /// <summary>All that the templates among its files make of it; with it, a change of other templates does nothing.</summary>
    public string? InPlaceOfTemplates { get; init; }
}
