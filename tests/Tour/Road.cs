namespace Kazro.Tour;

/// <summary>A line of a road: its words, and the deeper lines below it.</summary>
/// <param name="Place">The road's name and the number of the line.</param>
sealed record Step(string Place, string[] Words, List<Step> Inner)
{
    public override string ToString() => string.Join(' ', Words.Select(w => w.Contains(' ') ? $"\"{w}\"" : w));
}

/// <summary>
/// Reads roads: a step a line, words parted by blanks, "…" around words with blanks, # before remarks, deeper lines belong to the
/// one above.
/// </summary>
static class Road
{
    public static List<Step> Parse(string name, IEnumerable<string> lines)
    {
        List<Step> road = [];
        Stack<(int Indent, List<Step> Steps)> open = new([(0, road)]);
        int number = 0;
        foreach (string line in lines)
        {
            string place = $"{name}:{++number}";
            string[] words = Words(line, place);
            if (words.Length == 0) continue;
            int indent = line.Length - line.TrimStart().Length;
            if (indent > open.Peek().Indent)
            {
                if (open.Peek().Steps.Count == 0)
                    throw new TourException($"{place}: nothing above it that this line could belong to");
                open.Push((indent, open.Peek().Steps[^1].Inner));
            }
            while (indent < open.Peek().Indent) open.Pop();
            open.Peek().Steps.Add(new Step(place, words, []));
        }
        return road;
    }

    static string[] Words(string line, string place)
    {
        List<string> words = [];
        for (int i = 0; i < line.Length;)
        {
            if (char.IsWhiteSpace(line[i])) { i++; continue; }
            if (line[i] == '#') break;
            int end = line[i] == '"' ? line.IndexOf('"', i + 1) : i;
            if (end < 0) throw new TourException($"{place}: the quote has no end");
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
