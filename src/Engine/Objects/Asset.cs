namespace Kazro.Engine;

/// <summary>
/// Base of everything that is loaded from bundles or made by code and shared: textures, meshes, texts, templates.
/// </summary>
public abstract class Asset : EngineObject
{
    public string Name { get; set; } = "";

    public override string ToString() => $"{GetType().Name} {Name}";
}
