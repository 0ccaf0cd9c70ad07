using System.Text;

namespace Kazro.Server;

/// <summary>Reads comma-separated lines; a field in double quotes may hold commas, line breaks and doubled quotes.</summary>
static class Csv
{
    public static List<string[]> Read(string text)
    {
        List<string[]> lines = [];
        List<string> line = [];
        StringBuilder field = new();
        bool quoted = false;
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            if (quoted)
            {
                if (c != '"') field.Append(c);
                else if (i + 1 < text.Length && text[i + 1] == '"') field.Append(text[++i]);
                else quoted = false;
            }
            else if (c == '"') quoted = true;
            else if (c is ',' or '\n')
            {
                EndField();
                if (c == '\n') EndLine();
            }
            else if (c != '\r') field.Append(c);
        }
        EndField();
        EndLine();
        return lines;

        void EndField()
        {
            line.Add(field.ToString());
            field.Clear();
        }

        void EndLine()
        {
            if (line.Count > 1 || line[0].Length > 0) lines.Add([.. line]);
            line.Clear();
        }
    }
}
