/*
 * Turns the XML of a material into bytes, checked against the shader that it names. Build finds
 * the shader and calls Write, which sorts the attributes into textures and vectors by what the
 * shader declares and then writes them out. A wrong keyword, parameter or value is thrown as a
 * fault of the element, so no material is added for such a file.
 */
using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Materials:
/// <c>&lt;Material shader="World/Lit" _Color="#FF8040" _MainTex="UI/texture/sign" queue="3000" keywords="WIND"/&gt;</c>.
/// </summary>
sealed class MaterialBuilder() : Builder("materials", ".xml")
{
    // Names of parameters get their numbers in a table that all threads would write to.
    static readonly Lock Gate = new();

    public override bool ReadsClasses => true;

    public override void Build(Job job, Output output)
    {
        Element root = Element.Read(job.File);
        string shader = root.Take("shader") ?? throw root.Fault("a material needs a shader");
        // The arguments are worked out while the lock is held, which covers the ShaderParameter.Of
        // calls in Write. With Write moved in front of the lock, several threads could number
        // parameters at once.
        lock (Gate)
            output.Add("Material/" + Below(job.File), "material",
                Write(root, Shader.Find(shader) ?? throw root.Fault($"there is no shader {shader}"), output.Notes));
    }

    static byte[] Write(Element root, Shader shader, Notes notes)
    {
        int queue;
        if (root.Take("queue") is { } number)
        {
            if (int.TryParse(number, out int given)) queue = given;
            else throw root.Fault($"queue=\"{number}\" is no number");
        }
        else queue = 0;
        string[] keywords = root.Take("keywords")?.Split(',') ?? [];
        if (keywords.FirstOrDefault(keyword => !shader.Text.Switches.Contains(keyword)) is { } unknown)
            throw root.Fault($"{shader.Name} has no keyword {unknown}");
        var vectors = new List<(string Name, Vector4 Value)>();
        var textures = new List<(string Name, string Path)>();
        // The shader, queue and keywords have been taken off by now, so what is left must be
        // parameters. A new setting of the material itself has to be taken before this loop, or it
        // is refused as an unknown parameter.
        foreach ((string name, string value) in root.Attributes)
        {
            int id = ShaderParameter.Of(name).Id;
            if (shader.Text.Pictures.Exists(picture => picture.Id == id))
            {
                notes.Use(value, root);
                textures.Add((name, value));
            }
            else if (shader.Text.Vectors.Exists(vector => vector.Id == id))
            {
                vectors.Add((name,
                    ReadVector(value) ?? throw root.Fault($"{name}=\"{value}\" is neither a colour nor one to four numbers")));
            }
            else throw root.Fault($"{shader.Name} has no parameter {name}");
        }

        // The order of these writes is the format: counts go before their items, and a vector is
        // four floats however many numbers were given.
        var data = new MemoryStream();
        var writer = new BinaryWriter(data);
        writer.Write(shader.Name);
        writer.Write(queue);
        writer.Write(keywords.Length);
        foreach (string keyword in keywords) writer.Write(keyword);
        writer.Write(vectors.Count);
        foreach ((string name, Vector4 value) in vectors)
        {
            writer.Write(name);
            for (int i = 0; i < 4; i++) writer.Write(value[i]);
        }
        writer.Write(textures.Count);
        foreach ((string name, string path) in textures)
        {
            writer.Write(name);
            writer.Write(path);
        }
        return data.ToArray();
    }

    /// <summary>
    /// Numbers left out become 0, so a lone 0.5 gives (0.5, 0, 0, 0). Null means that the text
    /// can't be read, and Write makes the fault of it, as it knows the parameter's name.
    /// </summary>
    static Vector4? ReadVector(string text)
    {
        if (text.StartsWith('#'))
            return Color.TryParse(text, out Color color) ? new Vector4(color.R, color.G, color.B, color.A) : null;
        for (int count = 1; count <= 4; count++)
            if (NumberList.Read(text, count) is { } numbers)
            {
                return new Vector4(numbers[0], numbers.ElementAtOrDefault(1), numbers.ElementAtOrDefault(2),
                    numbers.ElementAtOrDefault(3));
            }
        return null;
    }
}
