namespace Kazro.Engine;

/// <summary>A loaded scene and its root objects.</summary>
public sealed class Scene
{
    internal Scene(string name) => Name = name;

    public string Name { get; }
    public bool IsLoaded { get; internal set; } = true;
    public IReadOnlyList<Transform> Roots => RootList;
    internal List<Transform> RootList { get; } = [];
}
