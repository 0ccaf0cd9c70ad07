namespace Kazro.Tour;

/// <summary>A line of a road: its words, and the deeper lines below it.</summary>
sealed record Step(int Line, string[] Words, List<Step> Inner)
{
    public override string ToString() => string.Join(' ', Words.Select(w => w.Contains(' ') ? $"\"{w}\"" : w));
}

/// <summary>Reads roads: a step a line, words parted by blanks, "…" around words with blanks, # before remarks, deeper lines belong to the one above.</summary>
static class Road
{
    public static List<Step> Parse(IEnumerable<string> lines)
    {
        List<Step> road = [];
        Stack<(int Indent, List<Step> Steps)> open = new([(0, road)]);
        int number = 0;
        foreach (string line in lines)
        {
            number++;
            string[] words = Words(line, number);
            if (words.Length == 0) continue;
            int indent = line.Length - line.TrimStart().Length;
            if (indent > open.Peek().Indent)
            {
                if (open.Peek().Steps.Count == 0) throw new TourException($"line {number}: nothing above it that this line could belong to");
                open.Push((indent, open.Peek().Steps[^1].Inner));
            }
            while (indent < open.Peek().Indent) open.Pop();
            open.Peek().Steps.Add(new Step(number, words, []));
        }
        return road;
    }

    static string[] Words(string line, int number)
    {
        List<string> words = [];
        for (int i = 0; i < line.Length;)
        {
            if (char.IsWhiteSpace(line[i])) { i++; continue; }
            if (line[i] == '#') break;
            int end = line[i] == '"' ? line.IndexOf('"', i + 1) : i;
            if (end < 0) throw new TourException($"line {number}: the quote has no end");
            if (line[i] == '"') words.Add(line[(i + 1)..end++]);
            else
            {
                while (end < line.Length && !char.IsWhiteSpace(line[end])) end++;
                words.Add(line[i..end]);
            }
            i = end;
        }
        return [.. words];
    }
}
