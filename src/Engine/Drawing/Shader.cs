using System.Reflection;

namespace Kazro.Engine;

/// <summary>
/// A program of the graphics device, written as a text file. Found by name; a missing or broken one draws in a colour
/// that nobody overlooks.
/// </summary>
public sealed class Shader : Asset
{
    const string Folder = "shaders/", Ending = ".glsl";
    // Variants that the engine chooses: meshes that bend with a skeleton, things that shadows fall on, many equal meshes in
    // one call, meshes whose vertices are in the world already. The rest are the shader's own switches.
    internal const uint Skinned = 1u << 31, Shadowed = 1u << 30, Many = 1u << 29, Still = 1u << 28, Simple = 1u << 27;

    static readonly Dictionary<string, Shader> Known = [];
    static readonly HashSet<string> Missed = [];

    readonly Dictionary<uint, GpuProgram> _programs = [];

    static Shader() => RegisterAll(typeof(Shader).Assembly);

    Shader(string name, ShaderText text) { Name = name; Text = text; }

    internal ShaderText Text { get; private set; }

    /// <summary>
    /// Where its materials come in a camera's order: up to 2500 opaque, above transparent and from far to near.
    /// </summary>
    public int RenderQueue => Text.Queue;

    /// <summary>False for one whose text is broken.</summary>
    public bool IsUsable => !ReferenceEquals(Text, Error.Text);

    /// <summary>
    /// Shaders that ask for more detail than this draw nothing. Lets a quality setting switch off costly effects.
    /// </summary>
    public int DetailLimit { get; set; } = int.MaxValue;

    /// <summary>What draws where a shader is missing or broken.</summary>
    internal static Shader Error => Known["Error"];

    /// <summary>Adds a shader from its text, or gives a known one a new text.</summary>
    public static Shader Register(string name, string source)
    {
        ShaderText text;
        try { text = ShaderText.Read(source); }
        catch (FormatException e)
        {
            Log.Warning($"shader {name}{Ending}, {e.Message}");
            text = Error.Text;
        }
        if (!Known.TryGetValue(name, out Shader? shader)) return Known[name] = new Shader(name, text);
        shader.Text = text;
        shader.DropPrograms();
        return shader;
    }

    /// <summary>Adds the shaders that an assembly carries as resources named "shaders/Group/Name.glsl".</summary>
    public static void RegisterAll(Assembly assembly)
    {
        var texts = new Dictionary<string, string>();
        foreach (string resource in assembly.GetManifestResourceNames())
        {
            if (!resource.StartsWith(Folder, StringComparison.Ordinal) || !resource.EndsWith(Ending, StringComparison.Ordinal))
                continue;
            using var reader = new StreamReader(assembly.GetManifestResourceStream(resource)!);
            texts[resource[Folder.Length..^Ending.Length].Replace('\\', '/')] = reader.ReadToEnd();
        }
        // The one that stands in for broken ones comes first.
        RegisterFrom(texts, "Error");
        while (texts.Count > 0) RegisterFrom(texts, texts.First().Key);
    }

    /// <summary>Registers a shader after the one that it is like.</summary>
    static void RegisterFrom(Dictionary<string, string> texts, string name)
    {
        if (!texts.Remove(name, out string? text)) return;
        if (ShaderText.BaseOf(text) is { } other) RegisterFrom(texts, other);
        Register(name, text);
    }

    /// <summary>The shader of that name, like "Sprite/Colored", or none.</summary>
    public static Shader? Find(string name) => Known.GetValueOrDefault(name);

    /// <summary>The shader of that name; a missing one is logged once and drawn in the error colour.</summary>
    public static Shader Get(string name)
    {
        if (Known.TryGetValue(name, out Shader? shader)) return shader;
        if (Missed.Add(name)) Log.Warning($"there is no shader {name}{Ending}");
        return Error;
    }

    /// <summary>The program with those switches on; compiled when first asked for.</summary>
    internal GpuProgram Program(uint switches)
    {
        if (Quality.Tier <= 1) switches |= Simple;
        if (_programs.TryGetValue(switches, out GpuProgram? program) && program.Context == Gpu.Context) return program;
        double began = FrameTimes.BeginPart();
        program = GpuProgram.Make(Name + Ending, Text, switches) ?? Error.Program(switches & (Skinned | Many | Still));
        FrameTimes.EndPart(began, "shader", Name);
        return _programs[switches] = program;
    }

    void DropPrograms()
    {
        foreach (GpuProgram program in _programs.Values)
            if (ReferenceEquals(program.Text, Text)) program.Dispose();
        _programs.Clear();
    }

    protected private override void OnKilled() => DropPrograms();
}
