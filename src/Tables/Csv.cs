using System.Text;

namespace Kazro.Tables;

/// <summary>Comma-separated text: "quoted, ""cells""" may hold commas and line breaks; lines that start with # are comments.</summary>
public static class Csv
{
    /// <summary>A record with the number of the line on which it starts, from 1.</summary>
    public readonly record struct Record(int Line, string[] Cells);

    public static List<Record> Parse(string text)
    {
        var records = new List<Record>();
        var cells = new List<string>();
        var cell = new StringBuilder();
        int at = 0, line = 1;
        while (at < text.Length)
        {
            if (text[at] is '#' or '\n' or '\r')
            {
                int end = text.IndexOf('\n', at);
                if (end < 0) break;
                at = end + 1;
                line++;
                continue;
            }
            int start = line;
            bool more = true;
            while (more)
            {
                more = ReadCell(text, ref at, ref line, cell);
                cells.Add(cell.ToString());
                cell.Clear();
            }
            records.Add(new Record(start, [.. cells]));
            cells.Clear();
        }
        return records;
    }

    /// <summary>Reads one cell and what ends it; true when that was a comma.</summary>
    static bool ReadCell(string text, ref int at, ref int line, StringBuilder cell)
    {
        bool quoted = false;
        while (at < text.Length)
        {
            char c = text[at++];
            if (c == '\n') line++;
            if (quoted)
            {
                if (c != '"') cell.Append(c);
                else if (at < text.Length && text[at] == '"') cell.Append(text[at++]);
                else quoted = false;
            }
            else if (c == '"' && cell.Length == 0) quoted = true;
            else if (c == ',') return true;
            else if (c == '\n') return false;
            else if (c != '\r') cell.Append(c);
        }
        return false;
    }
}
