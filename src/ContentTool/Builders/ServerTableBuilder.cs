using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>Tables that only the server has, such as the shop's. It reads them as they are; here they are only checked.</summary>
sealed class ServerTableBuilder() : Builder("server", ".csv")
{
    public override void Build(Job job, Output output)
    {
        SourceFile file = job.File;
        ServerTable table = ServerTable.Read(file.Name, file.ReadBytes(), file.Path);
        output.Notes.Faults.AddRange(table.Errors);
        foreach ((string other, int key, int line) in table.Links()) output.Notes.Want(other, $"{key}", file.Path, line);
        output.AddFile($"server/{file.Name}", file.ReadBytes());
    }
}
