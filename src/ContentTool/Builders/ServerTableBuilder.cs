namespace Kazro.ContentTool;

/// <summary>Tables that only the server has, such as the shop's. It reads them as they are.</summary>
sealed class ServerTableBuilder() : Builder("server", ".csv")
{
    public override void Build(Job job, Output output) => output.AddFile($"server/{job.File.Name}", job.File.ReadBytes());
}
