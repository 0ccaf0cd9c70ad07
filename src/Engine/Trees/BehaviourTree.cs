namespace Kazro.Engine;

/// <summary>A tree made ready for one class of agents, shared by all of them.</summary>
public sealed class BehaviourTree
{
    static readonly Dictionary<(string, Type), BehaviourTree?> Known = [];
    static double? _milliseconds;

    internal TreeNode Root { get; private init; } = null!;
    internal int PlaceCount { get; private init; }

    /// <summary>Gives the bytes of a tree by its name, or none. The game sets it; from then on trees are read anew.</summary>
    public static Func<string, byte[]?> Open
    {
        get;
        set
        {
            field = value;
            Known.Clear();
        }
    } = static _ => null;

    /// <summary>The clock by which trees wait, in milliseconds; set below 0 it is real time.</summary>
    public static double Time
    {
        get => _milliseconds ?? Clock.RealTime * 1000;
        set => _milliseconds = value < 0 ? null : value;
    }

    public static BehaviourTree? Load(string name, Type agent)
    {
        if (Known.TryGetValue((name, agent), out BehaviourTree? known)) return known;
        BehaviourTree? tree = null;
        try
        {
            if (Open(name) is not { } data) return null;
            tree = Make(TreeSource.Read(data), agent);
        }
        catch (Exception e) when (e is InvalidDataException or IOException) { Log.Warning($"tree {name}: {e.Message}"); }
        return Known[(name, agent)] = tree;
    }

    /// <summary>Binds a tree to a class of agents. Throws with the line when the tree asks for what the class lacks.</summary>
    public static BehaviourTree Make(TreeSource source, Type agent)
    {
        var builder = new TreeBuilder(agent);
        return new BehaviourTree { Root = builder.Build(source), PlaceCount = builder.PlaceCount };
    }
}
