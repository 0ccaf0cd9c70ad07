namespace Kazro.ContentTool;

/// <summary>Files that the game reads as they are, like word lists.</summary>
sealed class FileBuilder(string folder, string list = "main") : Builder(folder, ".txt")
{
    public override void Build(Job job, Output output) => output.AddText(Below(job.File), job.File.ReadBytes(), list);
}
