/*
 * Measures two ways to get a tree of 2000 nodes with one component each: loading a scene that was
 * written as XML and built into a bundle, and copying a template made in code. Xml, Fill and
 * Construct describe the same tree three times, so a field changed in one must change in the
 * others, or the ratios compare unequal work. Run builds the scene in a temporary folder, starts
 * the engine, opens the bundle and makes the template before it measures; both measurements share
 * Construct as the baseline and Clear for tidying up.
 */
using System.Numerics;
using System.Text;
using Kazro.ContentTool;
using Kazro.Engine;

namespace Kazro.Benchmarks;

/// <summary>Loading authored scenes and copying templates, against constructing plain objects with the same fields.</summary>
public static class ContentBenchmarks
{
    const int Count = 2000;

    /// <summary>A component like those that scenes are full of.</summary>
    public sealed class Prop : Component
    {
        public string group = "", effect = "";
        public int id, kind;
        public float speed, delay, range;
        public bool repeats;
        public Vector3 offset;
        public SceneObject? target;
    }

    /// <summary>
    /// Holds in ordinary fields what a scene node holds, so that the baseline pays for objects and
    /// lists but for nothing of the engine.
    /// </summary>
    sealed class PlainNode
    {
        public string name = "", tag = "";
        public int layer;
        public bool active = true;
        public Vector3 position, scale = Vector3.One;
        public Quaternion rotation = Quaternion.Identity;
        public List<PlainNode> children = [];
        public List<PlainProp> components = [];
    }

    /// <summary>
    /// Has the fields of Prop one for one, only that target is a PlainNode.
    /// </summary>
    sealed class PlainProp
    {
        public string group = "", effect = "";
        public int id, kind;
        public float speed, delay, range;
        public bool repeats;
        public Vector3 offset;
        public PlainNode? target;
    }

    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("benchmark").FullName;
        // The XML names Prop, a class of this assembly, so the assembly is registered before the
        // build reads it.
        ClassNames.Add(typeof(ContentBenchmarks).Assembly);
        Directory.CreateDirectory(folder + "/content/scenes");
        File.WriteAllText(folder + "/content/scenes/Props.xml", Xml());
        if (!new ContentBuild(folder + "/content", folder + "/built", Builders.All).Run(writes: true))
            throw new InvalidDataException("the scene isn't right");

        GameLoop.Start(new HeadlessPlatform());
        Bundle bundle = Bundle.Open(folder + "/built/Bundle/main/props.bundle")!;
        Scenes.Load("Props");
        // Has to outlast scene changes: the first measurement and Clear load other scenes before
        // the second one copies it.
        SceneObject template = SceneObject.Detached("all");
        Fill(template);
        // 5 to 8, likewise by what the caches hold.
        Ratio.Report("engine.scene", 10, static () => Scenes.Load("Props"), static () => _kept = Construct(), Clear);
        Ratio.Report("engine.copy", 5, () => Objects.Copy(template), static () => _kept = Construct(), Clear);
        bundle.Close(true);
        GameLoop.Shutdown();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Keeps the constructed tree reachable until Clear, so that making it can't be dropped as
    /// unused work.
    /// </summary>
    static object? _kept;

    static void Clear()
    {
        _kept = null;
        Scenes.LoadEmpty("none");
        GameLoop.RunFrame();
    }

    static string Xml()
    {
        var text = new StringBuilder("<Scene><Node name=\"root\">");
        for (int i = 0; i < Count; i++)
        {
            // The target ".." is the parent, so each Prop points at the root, as Fill and
            // Construct set it directly. Node 7 stands at 7,1,2 and has the id 7.
            text
                .Append($"<Node name=\"prop\" layer=\"24\" pos=\"{i},1,2\"><Prop group=\"g\" effect=\"e\" id=\"{i}\" "
                    + $"kind=\"3\" speed=\"1.5\" "
                    + $"delay=\"2\" range=\"4\" repeats=\"true\" offset=\"1,2,3\" target=\"..\"/></Node>");
        }
        return text.Append("</Node></Scene>").ToString();
    }

    static void Fill(SceneObject root)
    {
        for (int i = 0; i < Count; i++)
        {
            SceneObject node = SceneObject.Detached("prop");
            // Parented first, so that the position set below is relative to the root.
            node.Transform.SetParent(root.Transform, keepWorld: false);
            node.Layer = 24;
            node.Transform.LocalPosition = new Vector3(i, 1, 2);
            node.Add(new Prop
            {
                group = "g",
                effect = "e",
                id = i,
                kind = 3,
                speed = 1.5f,
                delay = 2,
                range = 4,
                repeats = true,
                offset = new Vector3(1, 2, 3),
                target = root
            });
        }
    }

    /// <summary>
    /// Each child costs a node, its two lists, a PlainProp and the array that the first Add brings;
    /// its own list of children stays empty.
    /// </summary>
    static PlainNode Construct()
    {
        var root = new PlainNode { name = "root" };
        for (int i = 0; i < Count; i++)
        {
            var node = new PlainNode { name = "prop", layer = 24, position = new Vector3(i, 1, 2) };
            node.components.Add(new PlainProp
            {
                group = "g",
                effect = "e",
                id = i,
                kind = 3,
                speed = 1.5f,
                delay = 2,
                range = 4,
                repeats = true,
                offset = new Vector3(1, 2, 3),
                target = root
            });
            root.children.Add(node);
        }
        return root;
    }
}
