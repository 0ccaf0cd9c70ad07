using System.Text;
using Kazro.Client.App;

namespace Kazro.ContentTool;

/// <summary>Gives a server that runs alone the key with which this build scrambles the reports of levels.</summary>
sealed class ServerKeyBuilder() : Builder("builtin", "/GameVersion.xml")
{
    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all) => [new Job(this, "server key", files)];

    public override void Build(Job job, Output output) =>
        output.AddFile("server/LevelReportKey",
            Encoding.UTF8.GetBytes(Element.Read(job.File)[nameof(GameVersion.levelReportKey)] ?? ""));
}
