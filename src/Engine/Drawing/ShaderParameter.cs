namespace Kazro.Engine;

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
