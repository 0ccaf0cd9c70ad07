using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>One variant of a shader, compiled.</summary>
sealed unsafe partial class GpuProgram : GpuObject
{
    // Places that all programs share: blocks of the camera, the lights and the bones; textures of the shadows and of what was
    // drawn so far.
    public const uint CameraBlock = 0, LightBlock = 1, BoneBlock = 2;
    public const int ShadowUnit = 12, PictureUnit = 13;

    static string? _common;

    readonly uint _name;
    readonly int _values, _place;
    MaterialPack? _shown;
    int _shownRevision;

    public ShaderText Text { get; }
    /// <summary>Stands in for one that is missing or broken.</summary>
    public bool IsError => ReferenceEquals(Text, Shader.Error.Text);

    GpuProgram(uint name, ShaderText text)
    {
        _name = name;
        Text = text;
        GL gl = Gpu.Gl;
        _values = gl.GetUniformLocation(name, "_Values");
        _place = gl.GetUniformLocation(name, "_Place");
        Block("_Camera", CameraBlock);
        Block("_Lights", LightBlock);
        Block("_Skeleton", BoneBlock);
        Gpu.UseProgram(name);
        for (int i = 0; i < text.Pictures.Count; i++) Sampler(new ShaderParameter(text.Pictures[i].Id).Name, i);
        Sampler("_ShadowMap", ShadowUnit);
        Sampler("_Picture", PictureUnit);
    }

    void Block(string block, uint place)
    {
        uint index = Gpu.Gl.GetUniformBlockIndex(_name, block);
        if (index != uint.MaxValue) Gpu.Gl.UniformBlockBinding(_name, index, place);
    }

    void Sampler(string sampler, int unit)
    {
        int at = Gpu.Gl.GetUniformLocation(_name, sampler);
        if (at >= 0) Gpu.Gl.Uniform1(at, unit);
    }

    /// <summary>Makes a material's parameters count.</summary>
    public void Show(MaterialPack pack)
    {
        Gpu.UseProgram(_name);
        for (int i = 0; i < pack.Pictures.Length; i++) GpuTexture.Bind(i, pack.Pictures[i], Text.Pictures[i].Default);
        if (ReferenceEquals(_shown, pack) && _shownRevision == pack.Revision) return;
        _shown = pack;
        _shownRevision = pack.Revision;
        if (_values < 0) return;
        fixed (Vector4* first = pack.Values) Gpu.Gl.Uniform4(_values, (uint)pack.Values.Length, (float*)first);
        Gpu.Calls++;
    }

    /// <summary>Where the next draw's meshes stand: three rows for each.</summary>
    public void SetPlaces(ReadOnlySpan<Vector4> rows)
    {
        if (_place < 0) return;
        fixed (Vector4* first = rows) Gpu.Gl.Uniform4(_place, (uint)rows.Length, (float*)first);
        Gpu.Calls++;
    }

    /// <summary>Compiles one variant; a broken one is logged in a line, and there is none.</summary>
    public static GpuProgram? Make(string file, ShaderText text, uint switches)
    {
        GL gl = Gpu.Gl;
        uint vertex = Compile(file, text, switches, ShaderType.VertexShader, text.Vertex),
            fragment = vertex == 0 ? 0 : Compile(file, text, switches, ShaderType.FragmentShader, text.Fragment);
        if (fragment == 0) return null;
        uint program = gl.CreateProgram();
        gl.AttachShader(program, vertex);
        gl.AttachShader(program, fragment);
        gl.LinkProgram(program);
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
        gl.GetProgram(program, ProgramPropertyARB.LinkStatus, out int linked);
        if (linked != 0) return new GpuProgram(program, text);
        Log.Warning($"shader {file}: {FirstError(gl.GetProgramInfoLog(program))}");
        return null;
    }

    static uint Compile(string file, ShaderText text, uint switches, ShaderType type, (string Text, int Line) program)
    {
        GL gl = Gpu.Gl;
        uint shader = gl.CreateShader(type);
        gl.ShaderSource(shader, Compose(text, switches, type, program));
        gl.CompileShader(shader);
        gl.GetShader(shader, ShaderParameterName.CompileStatus, out int compiled);
        if (compiled != 0) return shader;
        Log.Warning($"shader {file}, {FirstError(gl.GetShaderInfoLog(shader))}");
        return 0;
    }

    static string Compose(ShaderText text, uint switches, ShaderType type, (string Text, int Line) program)
    {
        var s = new StringBuilder("#version 330 core\n");
        s.Append(type == ShaderType.VertexShader
            ? "#define VERTEX\n#define VARYING out\n"
            : "#define FRAGMENT\n#define VARYING in\n");
        if ((switches & Shader.Skinned) != 0) s.Append("#define SKINNED\n");
        if ((switches & Shader.Shadowed) != 0) s.Append("#define SHADOWED\n");
        if ((switches & Shader.Many) != 0) s.Append("#define MANY\n");
        if ((switches & Shader.Still) != 0) s.Append("#define STILL\n");
        if ((switches & Shader.Simple) != 0) s.Append("#define SIMPLE\n");
        foreach (string define in text.Defines) s.Append("#define ").Append(define).Append('\n');
        for (int i = 0; i < text.Switches.Count; i++)
            if ((switches & 1u << i) != 0) s.Append("#define ").Append(text.Switches[i]).Append('\n');
        if (text.Vectors.Count > 0) s.Append(CultureInfo.InvariantCulture, $"uniform vec4 _Values[{text.Vectors.Count}];\n");
        for (int i = 0; i < text.Vectors.Count; i++)
        {
            s.Append(CultureInfo.InvariantCulture,
                $"#define {new ShaderParameter(text.Vectors[i].Id).Name} _Values[{i}]{(text.Vectors[i].IsNumber ? ".x" : "")}\n");
        }
        foreach (ShaderText.Picture picture in text.Pictures)
            s.Append("uniform sampler2D ").Append(new ShaderParameter(picture.Id).Name).Append(";\n");
        s.Append(_common ??= ReadCommon()).Append('\n');
        // String 1 is the file, so that the driver names its lines.
        if (text.Both.Text is { } both)
            s.Append(CultureInfo.InvariantCulture, $"#line {text.Both.Line} 1\n").Append(both).Append('\n');
        return s.Append(CultureInfo.InvariantCulture, $"#line {program.Line} 1\n").Append(program.Text).ToString();
    }

    static string ReadCommon()
    {
        using var reader = new StreamReader(typeof(GpuProgram).Assembly.GetManifestResourceStream("common.glsl")!);
        return reader.ReadToEnd();
    }

    /// <summary>"line 12: what is wrong", from what any of the drivers writes.</summary>
    static string FirstError(string log)
    {
        string line = log.Split('\n').FirstOrDefault(static l => l.Contains("error", StringComparison.OrdinalIgnoreCase))
            ?? log.Trim();
        Match place = ErrorPlace().Match(line);
        return place.Success ? $"line {place.Groups[1].Value}: {place.Groups[2].Value.Trim()}" : line;
    }

    [GeneratedRegex(@"^(?:ERROR: )?\d+[:(](\d+)\)?(?:\(\d+\))?\s*:\s*(?:error\s*(?:C\d+)?:)?(.*)$", RegexOptions.IgnoreCase)]
    private static partial Regex ErrorPlace();

    protected override void Free(GL gl)
    {
        Gpu.ForgetProgram(_name);
        gl.DeleteProgram(_name);
    }
}
