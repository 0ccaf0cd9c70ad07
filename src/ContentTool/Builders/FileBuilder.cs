namespace Kazro.ContentTool;

/// <summary>Files that the game reads as they are, like word lists.</summary>
sealed class FileBuilder(string folder, string ending, string prefix, string list = "main") : Builder(folder, ending)
{
    public override void Build(Job job, Output output) => output.AddText(prefix + Below(job.File), job.File.ReadBytes(), list);
}
