namespace Kazro.Engine;

/// <summary>A program of the graphics device, written as a text file. Found by name; a missing one draws in a colour that nobody overlooks.</summary>
public sealed class Shader : Asset
{
    static readonly Dictionary<string, Shader> Known = [];

    internal Shader(string name, string source) { Name = name; Source = source; }

    public string Source { get; }
    /// <summary>Where its materials come in a camera's order: 2000 opaque, 3000 transparent, 4000 overlay.</summary>
    public int RenderQueue { get; internal set; } = 2000;
    internal IDisposable? Device;

    /// <summary>Adds a shader from its text.</summary>
    public static Shader Register(string name, string source) => Known[name] = new Shader(name, source);

    /// <summary>The shader of that name, like "Sprite/Colored", or none.</summary>
    public static Shader? Find(string name) => Known.GetValueOrDefault(name);
}

/// <summary>A number for each shader parameter's name, so that setting one costs no text comparison.</summary>
public readonly record struct ShaderParameter(int Id)
{
    static readonly Dictionary<string, int> Ids = [];
    static readonly List<string> Names = [];

    public string Name => Names[Id];

    public static ShaderParameter Of(string name)
    {
        if (Ids.TryGetValue(name, out int id)) return new ShaderParameter(id);
        Ids[name] = id = Names.Count;
        Names.Add(name);
        return new ShaderParameter(id);
    }

    public static implicit operator ShaderParameter(string name) => Of(name);
}
