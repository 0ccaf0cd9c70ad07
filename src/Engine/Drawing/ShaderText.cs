using System.Globalization;
using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// A shader's text file: first what materials and cameras need to know of it, a word and its values on each line,
/// then the programs, under the lines "--- both", "--- vertex" and "--- fragment".
/// </summary>
sealed class ShaderText
{
    /// <summary>A texture, what is seen where a material has none, and the switch that is on where it has one.</summary>
    public readonly record struct Picture(int Id, Texture Default, string? Switch);

    public int Queue = 2000, Detail;
    public RenderState State = new(Blend.Off, Cull.Back, true, true);
    public readonly List<(int Id, Vector4 Default, bool IsNumber)> Vectors = [];
    /// <summary>Which of <see cref="Vectors"/> hold the size of which texture.</summary>
    public readonly List<(int Vector, int Texture)> Sizes = [];
    public readonly List<Picture> Pictures = [];
    /// <summary>What materials may switch, by bit.</summary>
    public readonly List<string> Switches = [];
    public readonly List<string> Defines = [];
    /// <summary>Its materials are drawn a second time with this shader.</summary>
    public string? Next;
    public bool NeedsSmoothNormals;
    /// <summary>Looks at what the target holds of opaque things ("_Picture").</summary>
    public bool NeedsPicture;
    /// <summary>Its vertices aren't where the mesh has them: nothing can be laid over it.</summary>
    public bool Moves => Defines.Contains("WIND");
    /// <summary>Has a variant for things that shadows fall on.</summary>
    public bool TakesShadows;
    /// <summary>The switch that is on while the colour's alpha is below 1; 0 for none.</summary>
    public uint Fades;
    public (string Text, int Line) Both, Vertex, Fragment;

    public static ShaderText Read(string source)
    {
        var text = new ShaderText();
        string[] lines = source.Split('\n');
        int i = 0;
        for (; i < lines.Length && !lines[i].StartsWith("---", StringComparison.Ordinal); i++)
        {
            int comment = lines[i].IndexOf("//", StringComparison.Ordinal);
            string line = (comment < 0 ? lines[i] : lines[i][..comment]).Trim();
            if (line.Length == 0) continue;
            try { text.ReadHead(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)); }
            catch (Exception e) when (e is FormatException or ArgumentException
                or IndexOutOfRangeException)
            { throw new FormatException($"line {i + 1}: \"{line}\" isn't understood"); }
        }
        while (i < lines.Length)
        {
            string part = lines[i].TrimEnd();
            int from = ++i;
            while (i < lines.Length && !lines[i].StartsWith("---", StringComparison.Ordinal)) i++;
            (string, int) program = (string.Join('\n', lines, from, i - from), from + 1);
            switch (part)
            {
                case "--- both": text.Both = program; break;
                case "--- vertex": text.Vertex = program; break;
                case "--- fragment": text.Fragment = program; break;
                default: throw new FormatException($"line {from}: there is no part \"{part}\"");
            }
        }
        text.TakesShadows = text.Fragment.Text?.Contains("SHADOWED", StringComparison.Ordinal) == true;
        if (text.Vertex.Text is null || text.Fragment.Text is null)
            throw new FormatException($"it has no {(text.Vertex.Text is null ? "vertex" : "fragment")} part");
        return text;
    }

    /// <summary>The shader that a text says it is like, or none.</summary>
    public static string? BaseOf(string source)
    {
        foreach (string line in source.Split('\n'))
        {
            if (line.StartsWith("---", StringComparison.Ordinal)) return null;
            if (line.StartsWith("like ", StringComparison.Ordinal)) return line[5..].Trim();
        }
        return null;
    }

    void ReadHead(string[] words)
    {
        switch (words[0])
        {
            case "like": TakeOver(words[1]); break;
            case "queue": Queue = int.Parse(words[1], CultureInfo.InvariantCulture); break;
            case "detail": Detail = int.Parse(words[1], CultureInfo.InvariantCulture); break;
            case "blend": State = State with { Blend = Enum.Parse<Blend>(words[1], true) }; break;
            case "cull": State = State with { Cull = Enum.Parse<Cull>(words[1], true) }; break;
            case "depth":
                State = words[1] switch
                {
                    "write" => State with { TestsDepth = true, WritesDepth = true },
                    "test" => State with { TestsDepth = true, WritesDepth = false },
                    "behind" => State with { TestsDepth = true, WritesDepth = false, IsBehind = true },
                    "off" => State with { TestsDepth = false, WritesDepth = false },
                    _ => throw new FormatException(),
                };
                break;
            case "next": Next = words[1]; break;
            case "needs" when words[1] == "smooth-normals": NeedsSmoothNormals = true; break;
            case "needs" when words[1] == "picture": NeedsPicture = true; break;
            case "fades":
                Fades = 1u << Switches.Count;
                Switches.Add("FADED");
                break;
            case "switch": Switches.AddRange(words[1..]); break;
            case "define": Defines.AddRange(words[1..]); break;
            case "number": SetVector(words[1], new Vector4(Number(words, 2), 0, 0, 0), true); break;
            case "color" or "vector":
                SetVector(words[1], new Vector4(Number(words, 2), Number(words, 3), Number(words, 4), Number(words, 5)), false);
                break;
            case "size":
                // Follows its texture: 1 / width, 1 / height, width, height.
                Sizes.Add((Vectors.Count, ShaderParameter.Of(words[1]).Id));
                Vectors.Add((ShaderParameter.Of(words[1] + "_Size").Id, default, false));
                break;
            case "texture":
                string? on = words.Length > 3 ? words[3] : null;
                if (on is not null && !Switches.Contains(on)) Switches.Add(on);
                Pictures.Add(new Picture(ShaderParameter.Of(words[1]).Id, Texture.Plain(words[2]), on));
                break;
            default: throw new FormatException();
        }
    }

    void SetVector(string name, Vector4 value, bool isNumber)
    {
        int id = ShaderParameter.Of(name).Id, at = Vectors.FindIndex(v => v.Id == id);
        if (at < 0) Vectors.Add((id, value, isNumber));
        else Vectors[at] = (id, value, isNumber);
    }

    void TakeOver(string name)
    {
        if (Shader.Find(name) is not { } shader) throw new FormatException();
        ShaderText other = shader.Text;
        Queue = other.Queue;
        Detail = other.Detail;
        State = other.State;
        Next = other.Next;
        NeedsSmoothNormals = other.NeedsSmoothNormals;
        NeedsPicture = other.NeedsPicture;
        Fades = other.Fades;
        Both = other.Both;
        Vertex = other.Vertex;
        Fragment = other.Fragment;
        Vectors.AddRange(other.Vectors);
        Sizes.AddRange(other.Sizes);
        Pictures.AddRange(other.Pictures);
        Switches.AddRange(other.Switches);
        Defines.AddRange(other.Defines);
    }

    static float Number(string[] words, int at) => float.Parse(words[at], CultureInfo.InvariantCulture);
}
