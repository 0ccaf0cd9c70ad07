using System.Numerics;
using System.Reflection;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>A scene object as authored.</summary>
sealed class NodeModel(string name, NodeModel? parent, Element source)
{
    public string Name => name;
    public NodeModel? Parent => parent;
    public Element Source => source;
    public List<NodeModel> Children { get; } = [];
    public List<ObjectModel> Components { get; } = [];
    public bool Active = true;
    public string Tag = "";
    public int Layer;
    public Vector3 Position, Scale = Vector3.One;
    public Quaternion Rotation = Quaternion.Identity;
    /// <summary>Its size where that is written, and the point of it that lies on its position.</summary>
    public Vector2? Box;
    public Pivot Pivot = Pivot.Center;
    /// <summary>In the written order, parents first.</summary>
    public int Number;

    public string Path => parent is null ? name : parent.Path + "/" + name;
}

/// <summary>A component, record or data asset as authored: only the fields that somebody set.</summary>
sealed class ObjectModel(Type type, NodeModel? node, Element source)
{
    public Type Type => type;
    /// <summary>None for records.</summary>
    public NodeModel? Node => node;
    public Element Source => source;
    public bool IsOn = true;
    /// <summary>Nobody wrote it: another component needs it.</summary>
    public bool IsImplied;
    public int Number;
    public Dictionary<FieldInfo, Value> Fields { get; } = [];

    /// <summary>The authored field that an attribute means: its exact name first, then whatever the case.</summary>
    public FieldInfo? Find(string attribute) => Find(type, attribute);

    public static FieldInfo? Find(Type type, string attribute)
    {
        FieldInfo[] fields = AuthoredFields.Of(type);
        return Array.FindLast(fields, f => f.Name == attribute || AuthoredFields.NameOf(f) == attribute)
            ?? Array.FindLast(fields, f => AuthoredFields.NameOf(f).Equals(attribute, StringComparison.OrdinalIgnoreCase));
    }
}

/// <summary>What an authored field holds.</summary>
abstract record Value
{
    public static readonly Value None = new Nothing();

    public sealed record Nothing : Value;
    /// <summary>A number, vector or enum as it lies in memory.</summary>
    public sealed record Plain(byte[] Bytes) : Value;
    public sealed record Text(string Content) : Value;
    /// <summary>An asset by its path; <paramref name="IsTemplate"/> where the field takes scene objects.</summary>
    public sealed record Asset(string Path, bool IsTemplate) : Value;
    public sealed record Node(NodeModel Target) : Value;
    public sealed record Component(ObjectModel Target) : Value;
    public sealed record Record(ObjectModel Content) : Value;
    public sealed record Items(List<Value> Content) : Value;
}
