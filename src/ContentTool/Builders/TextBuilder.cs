using System.Text;
using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>The texts of all files in one table: a column "key" and one for each language.</summary>
sealed class TextBuilder() : Builder("texts", ".csv")
{
    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all) => [new Job(this, "texts", files)];

    public override void Build(Job job, Output output)
    {
        var languages = new List<string>();
        var texts = new Dictionary<string, (string[] Texts, string File, int Line)>();
        foreach (SourceFile file in job.Files) Read(file, languages, texts, output.Notes);

        var table = new StringBuilder();
        AppendLine(table, ["key", .. languages]);
        foreach ((string key, (string[] own, _, _)) in texts)
        {
            AppendLine(table, [key, .. own, .. Enumerable.Repeat("", languages.Count - own.Length)]);
            output.Notes.Give("text", key);
        }
        byte[] bytes = Encoding.UTF8.GetBytes(table.ToString());
        output.AddText("String/String", bytes, solo: true);
        output.AddText("String/String", bytes, BundleSet.BuiltIn);  // to tell of a damaged bundle, be it this one
    }

    static void Read(SourceFile file, List<string> languages,
        Dictionary<string, (string[] Texts, string File, int Line)> texts, Notes notes)
    {
        List<Csv.Record> records = Csv.Parse(file.ReadText());
        if (records.Count == 0) return;
        string[] header = records[0].Cells;
        if (header[0] != "key") throw new ContentFault(file.Path, records[0].Line, "the first column must be \"key\"");
        foreach (string language in header.Skip(1))
            if (!languages.Contains(language)) languages.Add(language);
        foreach (Csv.Record record in records.Skip(1))
        {
            string key = record.Cells[0];
            string? fault;
            if (record.Cells.Length != header.Length) fault = $"{record.Cells.Length} cells under {header.Length} columns";
            else if (texts.TryGetValue(key, out var other)) fault = $"{key} stands in {other.File}({other.Line}) already";
            else fault = null;
            if (fault is not null) { notes.Faults.Add(new ContentFault(file.Path, record.Line, fault).Message); continue; }
            string[] own = new string[languages.Count];
            Array.Fill(own, "");
            for (int i = 1; i < header.Length; i++) own[languages.IndexOf(header[i])] = record.Cells[i];
            texts[key] = (own, file.Path, record.Line);
        }
    }

    static void AppendLine(StringBuilder table, IEnumerable<string> cells) =>
        table.AppendJoin(',',
            cells.Select(static cell => cell.AsSpan().IndexOfAny(",\"\n\r#") < 0 ? cell : $"\"{cell.Replace("\"", "\"\"")}\""))
            .Append('\n');
}
