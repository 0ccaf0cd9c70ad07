using System.Text;

namespace Kazro.Client.Framework;

/// <summary>Reads a file of comma-separated fields line by line. Inside quotes an apostrophe stands for a double quote.</summary>
public sealed class CSVReader(string file, Encoding encoding) : IDisposable
{
    const int MaxJoinedLines = 20;

    readonly StreamReader _reader = new(file, encoding);

    public string? GetRawLine() => _reader.ReadLine();

    /// <summary>The next line's fields; none at the end of the file.</summary>
    public string[]? GetCSVLine()
    {
        string? line = GetRawLine();
        if (line is null) return null;
        if (line.Length == 0) return [];

        List<string> fields = [];
        int start = 0;
        while (start <= line.Length)
        {
            int end;
            if (start < line.Length && line[start] == '"')
            {
                end = FindClosingQuote(ref line, start + 1);
                fields.Add(line[(start + 1)..end].Replace('\'', '"').Replace("\"\"", "\""));
                end++;
            }
            else
            {
                end = line.IndexOf(',', start);
                if (end < 0) end = line.Length;
                fields.Add(line[start..end]);
            }
            start = end + 1;
        }
        return [.. fields];
    }

    public void Dispose() => _reader.Dispose();

    // A field may go on over several lines.
    int FindClosingQuote(ref string line, int start)
    {
        for (int joined = 0; ; joined++)
        {
            for (int i = start; i < line.Length; i++)
            {
                if (line[i] != '"') continue;
                if (i + 1 >= line.Length || line[i + 1] != '"') return i;
                i++;
            }
            if (joined == MaxJoinedLines || GetRawLine() is not { } next)
                throw new InvalidDataException("lines overflow: " + line);
            line += "\n" + next;
        }
    }
}
