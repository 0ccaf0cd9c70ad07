using System.Globalization;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>
/// All that a driver prepares code for when it first meets it, which takes it up to a tenth of a second: a shader's variant and
/// state, and the kinds of vertices, target and pictures. With KAZRO_FRAMES set, the log names each way that wasn't rehearsed, as
/// a line that
/// <see cref="Rehearse"/> takes.
/// </summary>
public static unsafe class DrawWays
{
    const int PictureBits = 9;
    /// <summary>Targets with depth: the usual one, and the one that a graphics card draws the world into.</summary>
    const int Plain = (int)TextureFormat.Rgba8 * 2 + 1, Bright = (int)TextureFormat.Rgb11F * 2 + 1;

    static readonly HashSet<Way> Known = [];
    static readonly Dictionary<int, Texture> StandIns = [];
    /// <summary>What the boot screen draws before that can't be rehearsed.</summary>
    static bool _hasBegun;

    /// <param name="Mesh">The parts of its vertices; negative for a cover, which has none.</param>
    /// <param name="Target">Its format, doubled, and one more with depth.</param>
    /// <param name="Pictures">The kind of each, <see cref="PictureBits"/> wide.</param>
    readonly record struct Way(Shader Shader, uint Switches, RenderState State, int Mesh, int Target, long Pictures)
    {
        public override string ToString()
        {
            string state = $"{State.Blend} {State.Cull} {State.TestsDepth} {State.WritesDepth}";
            string behind = State.IsBehind ? " behind" : "";
            return string.Create(CultureInfo.InvariantCulture,
                $"{Shader.Name} {Switches:x} {state} {Mesh} {Target} {Pictures:x}{behind}");
        }

        public static Way? Parse(string line) =>
            line.Split(' ') is [var name, var switches, var blend, var cull, var tests, var writes, var mesh, var target,
                var pictures, ..] words && Shader.Find(name) is { } shader
                ? new Way(shader, Convert.ToUInt32(switches, 16),
                    new RenderState(Enum.Parse<Blend>(blend), Enum.Parse<Cull>(cull), bool.Parse(tests), bool.Parse(writes),
                        words[^1] == "behind"), int.Parse(mesh, CultureInfo.InvariantCulture),
                    int.Parse(target, CultureInfo.InvariantCulture), Convert.ToInt64(pictures, 16))
                : null;
    }

    /// <summary>
    /// Draws a speck in that way, where nobody sees it. A line that names no shader of this game is passed over.
    /// </summary>
    public static void Rehearse(string line)
    {
        _hasBegun = true;
        if (!Gpu.Ready() || Way.Parse(line) is not { } way) return;
        Rehearse(way);
        bool isOfWorld = way.Shader.Name.StartsWith("World/", StringComparison.Ordinal)
            || way.Shader.Name.StartsWith("Effect/", StringComparison.Ordinal);
        if (isOfWorld && way.Target == Plain) Rehearse(way with { Target = Bright });
    }

    static void Rehearse(Way way)
    {
        // A software driver never gets such a target.
        if (Gpu.IsSoftware && way.Target / 2 == (int)TextureFormat.Rgb11F || !Known.Add(way)) return;
        List<EngineObject> props = [];
        T Prop<T>(T made) where T : EngineObject
        {
            props.Add(made);
            return made;
        }

        MaterialPack pack = new(way.Shader);
        for (int i = 0; i < pack.Pictures.Length; i++) pack.Pictures[i] = Prop(PictureOf((int)(way.Pictures >> i * PictureBits)));
        if ((way.Switches & Shader.Shadowed) != 0)
            Show(GpuProgram.ShadowUnit, Prop(new RenderTexture(4, 4, TextureFormat.Depth24)));
        if (way.Shader.Text.NeedsPicture) Show(GpuProgram.PictureUnit, Prop(new RenderTexture(3, 3)));
        GpuTarget.Of(Prop(new RenderTexture(8, 8, (TextureFormat)(way.Target / 2), depth: way.Target % 2 == 1))).Bind();
        way.Shader.Program(way.Switches).Show(pack);
        Gpu.SetState(way.State, false);
        if (way.Mesh < 0) Painter.DrawCover();
        else if ((way.Switches & Shader.Still) != 0) StillMeshes.DrawSpeck();
        else DrawSpeck(Prop(GpuMesh.Speck((GpuMesh.Parts)way.Mesh)), (GpuMesh.Parts)way.Mesh);
        foreach (EngineObject prop in props) prop.Kill();

        static void Show(int unit, Texture picture) => GpuTexture.Bind(unit, picture, picture);
    }

    static void DrawSpeck(Mesh mesh, GpuMesh.Parts parts)
    {
        SkeletonBuffer skeleton = new();
        skeleton.Add([]);
        skeleton.Upload();
        skeleton.Use(0);
        GpuMesh.Bind(mesh, parts.HasFlag(GpuMesh.Parts.Smooth));
        Gpu.Gl.DrawElements(PrimitiveType.Triangles, 3, DrawElementsType.UnsignedInt, null);
    }

    /// <summary>For what is about to be drawn into the bound target.</summary>
    internal static void Note(Shader shader, uint switches, MaterialPack pack, int mesh)
    {
        long pictures = 0;
        for (int i = 0; i < pack.Pictures.Length; i++)
            pictures |= (long)KindOf(pack.Pictures[i].OrNull() ?? pack.Text.Pictures[i].Default) << i * PictureBits;
        Way way = new(shader, switches, pack.State, mesh,
            (int)GpuTarget.Bound.Format * 2 + (GpuTarget.Bound.HasDepth ? 1 : 0), pictures);
        if (Known.Add(way) && _hasBegun) Log.Information($"not rehearsed: {way}");
    }

    /// <summary>A clear one for a picture that isn't there yet, of its kind: drivers know the way.</summary>
    internal static Texture StandInFor(Texture picture)
    {
        int kind = KindOf(picture);
        if (!StandIns.TryGetValue(kind, out Texture? known) || known == null) StandIns[kind] = known = PictureOf(kind);
        return known;
    }

    // Drivers have shorter ways for sides that are powers of two.
    static int KindOf(Texture picture) =>
        (int)GpuTexture.FormatOf(picture) | (int)picture.Filter << 3 | (int)picture.Wrap << 5
        | (picture is RenderTexture ? 1 << 6 : 0) | (BitOperations.IsPow2(picture.Width) ? 1 << 7 : 0)
        | (BitOperations.IsPow2(picture.Height) ? 1 << 8 : 0);

    static Texture PictureOf(int kind)
    {
        int width = 3 + (kind >> 7 & 1);
        int height = 3 + (kind >> 8 & 1);
        var format = (TextureFormat)(kind & 7);
        Texture picture = (kind & 1 << 6) != 0
            ? new RenderTexture(width, height, format, depth: false)
            : new Texture(width, height, format, new byte[width * height * GpuTexture.Layout(format).Size]);
        picture.Filter = (TextureFilter)(kind >> 3 & 3);
        picture.Wrap = (TextureWrap)(kind >> 5 & 1);
        return picture;
    }
}
