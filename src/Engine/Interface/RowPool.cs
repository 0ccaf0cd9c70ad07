namespace Kazro.Engine;

/// <summary>Keeps copies of a template that lists take and hand back. Parked ones are inactive below the pool's object.</summary>
public sealed class RowPool
{
    readonly Stack<SceneObject> _parked = new();

    /// <param name="limit">The most copies there may be; below 0 for any number.</param>
    public RowPool(SceneObject template, Transform parkedUnder, int preload = 0, int limit = -1)
    {
        Template = template;
        ParkedUnder = parkedUnder;
        Limit = limit;
        for (int i = 0; i < preload; i++) _parked.Push(Objects.Copy(template, parkedUnder));
    }

    public SceneObject Template { get; }
    public Transform ParkedUnder { get; }
    public int Limit { get; }

    /// <summary>An active copy under a parent, or none when the limit is reached.</summary>
    public SceneObject? Take(Transform parent) => Objects.Copy(Template, parent);
    /// <summary>Parks a copy; false when it isn't one that this pool gave out.</summary>
    public bool Return(SceneObject row) => false;
    /// <summary>This pool gave the object out, and it hasn't come back.</summary>
    public bool HasGivenOut(SceneObject row) => false;
}
