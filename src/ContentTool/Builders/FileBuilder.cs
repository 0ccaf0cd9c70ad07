namespace Kazro.ContentTool;

/// <summary>Files that the game reads as they are, like word lists.</summary>
sealed class FileBuilder() : Builder("data", ".txt")
{
    public override void Build(Job job, Output output) => output.AddText(Below(job.File), job.File.ReadBytes());
}
