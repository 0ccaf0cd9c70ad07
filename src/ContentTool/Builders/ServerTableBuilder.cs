using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>Tables that only the server has, such as the shop's. It reads them as they are; here they are only checked.</summary>
sealed class ServerTableBuilder() : Builder("server", ".csv")
{
    /// <summary>Kinds are held against the game's enums.</summary>
    public override bool ReadsClasses => true;

    public override void Build(Job job, Output output)
    {
        SourceFile file = job.File;
        ServerTable table = ServerTable.Read(file.Name, file.ReadBytes(), file.Path);
        output.Notes.Faults.AddRange(table.Errors);
        foreach ((string other, int key, int line) in table.Links()) output.Notes.Want(other, $"{key}", file.Path, line);
        foreach ((string kind, int number, string column, int line) in table.Kinds())
            if (Kinds.FaultOf(kind, number) is { } fault)
                output.Notes.Faults.Add(new ContentFault(file.Path, line, $"{column}: {fault}").Message);
        output.AddFile($"server/{file.Name}", file.ReadBytes());
    }
}
