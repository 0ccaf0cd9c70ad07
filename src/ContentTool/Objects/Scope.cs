using System.Reflection;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>Finds what an attribute means from where it stands: nodes by name, owners of fields and methods above.</summary>
static class Scope
{
    /// <summary>
    /// The node called "name" or "a/b", looked for below <paramref name="from"/>, then below each node around it.
    /// "." is the node itself, ".." the one around it.
    /// </summary>
    public static NodeModel FindNode(NodeModel from, string path, List<NodeModel> roots, Element at)
    {
        if (path == ".") return from;
        if (path == "..") return from.Parent ?? throw at.Fault("\"..\": there is nothing around the outermost node");
        string[] names = path.Split('/');
        var found = new List<NodeModel>();
        for (NodeModel? around = from; around is not null && found.Count == 0; around = around.Parent)
            Collect(around, names, found);
        if (found.Count == 0)
            foreach (NodeModel root in roots) Collect(root, names, found);
        return found.Count switch
        {
            0 => throw at.Fault($"there is no node {path}"),
            1 => found[0],
            _ => throw at.Fault($"{path} could be {found[0].Path} or {found[1].Path}: write more of the path"),
        };
    }

    static void Collect(NodeModel node, string[] names, List<NodeModel> found)
    {
        if (Matches(node, names)) found.Add(node);
        foreach (NodeModel child in node.Children) Collect(child, names, found);
    }

    static bool Matches(NodeModel? node, string[] names)
    {
        for (int i = names.Length - 1; i >= 0; i--, node = node.Parent)
            if (node is null || node.Name != names[i]) return false;
        return true;
    }

    /// <summary>The nearest other component, on this node or above it, of which <paramref name="has"/> is true.</summary>
    public static ObjectModel? FindAbove(NodeModel? from, ObjectModel? except, Func<ObjectModel, bool> has)
    {
        for (NodeModel? node = from; node is not null; node = node.Parent)
            foreach (ObjectModel component in node.Components)
                if (component != except && has(component)) return component;
        return null;
    }

    /// <summary>
    /// The component of a type on a node, as a field of that type wants it; the node itself for an object or transform.
    /// </summary>
    public static Value Reference(NodeModel node, Type type, ObjectModel? preferred, Element at)
    {
        if (type == typeof(SceneObject) || type == typeof(Transform) || type == typeof(EngineObject)) return new Value.Node(node);
        if (preferred is not null && type.IsAssignableFrom(preferred.Type)) return new Value.Component(preferred);
        ObjectModel found = node.Components.Find(component => type.IsAssignableFrom(component.Type))
            ?? throw at.Fault($"{node.Path} has no {type.Name}");
        return new Value.Component(found);
    }

    /// <summary>The method that an event can call on a component, or none.</summary>
    public static MethodInfo? Method(ObjectModel component, string name) => BoundCall.Find(component.Type, name);
}
