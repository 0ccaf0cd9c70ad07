namespace Kazro.Engine;

/// <summary>Finding, copying and destroying objects of the loaded scenes.</summary>
public static class Objects
{
    static readonly List<(EngineObject Target, double Due)> Requested = [];
    static readonly List<EngineObject> Ending = [];

    /// <summary>The first active component of a type (a base type or interface too), or none.</summary>
    public static T? FindFirst<T>() where T : class => TypeIndex.For<T>.Index.First as T;

    public static List<T> FindAll<T>() where T : class
    {
        var found = new List<T>();
        TypeIndex.For<T>.Index.CopyTo(found);
        return found;
    }

    /// <summary>
    /// The first active object at "a/b/c" from the root of a loaded scene; a single name is looked for at every depth.
    /// </summary>
    public static SceneObject? Find(string path)
    {
        int slash = path.IndexOf('/');
        string first = slash < 0 ? path : path[..slash];
        foreach (Scene scene in Scenes.AllLoaded)
            foreach (Transform root in scene.RootList)
            {
                if (!root.Object.IsActiveInTree) continue;
                Transform? found;
                if (slash < 0) found = FindByName(root, first);
                else if (root.Object.Name == first) found = root.Find(path[(slash + 1)..]);
                else found = null;
                if (found is not null && found.Object.IsActiveInTree) return found.Object;
            }
        return null;
    }

    static Transform? FindByName(Transform at, string name)
    {
        if (!at.Object.IsActiveInTree) return null;
        if (at.Object.Name == name) return at;
        foreach (Transform child in at.Children)
            if (FindByName(child, name) is { } found) return found;
        return null;
    }

    /// <summary>
    /// Copies an object with all below it under <paramref name="parent"/>, keeping the template's local placement.
    /// </summary>
    public static SceneObject Copy(SceneObject template, Transform? parent = null) => ObjectCopier.Copy(template, parent);

    /// <summary>Copies the object that a component sits on and gives the copy's component.</summary>
    public static T Copy<T>(T template, Transform? parent = null) where T : Component
    {
        int place = 0;
        while (!ReferenceEquals(template.Object.Components[place], template)) place++;
        return (T)Copy(template.Object, parent).Components[place];
    }

    /// <summary>
    /// Ends an object, component or asset after the frame's updates. Until then it is alive in every test, look-up and child
    /// list.
    /// </summary>
    public static void Destroy(EngineObject? target, float afterSeconds = 0)
    {
        if (target == null) return;
        if (target is Transform t) target = t.Object;
        Requested.Add((target!, afterSeconds <= 0 ? 0 : Clock.GameTime + afterSeconds));
    }

    /// <summary>Ends an object, component or asset inside this call.</summary>
    public static void DestroyNow(EngineObject? target)
    {
        if (target == null) return;
        switch (target)
        {
            case SceneObject o: o.DestroyTree(); break;
            case Transform t: t.Object.DestroyTree(); break;
            case Component c: c.DestroySelf(); break;
            default: target!.Kill(); break;
        }
    }

    /// <summary>Carries out what was asked for so far; callbacks may ask for more, which waits for the next time.</summary>
    internal static void CarryOutDestructions()
    {
        if (Requested.Count == 0) return;
        int kept = 0;
        for (int i = 0; i < Requested.Count; i++)
        {
            if (Requested[i].Due <= Clock.GameTime) Ending.Add(Requested[i].Target);
            else Requested[kept++] = Requested[i];
        }
        Requested.RemoveRange(kept, Requested.Count - kept);
        for (int i = 0; i < Ending.Count; i++) DestroyNow(Ending[i]);
        Ending.Clear();
    }

    internal static void ForgetRequests() => Requested.Clear();
}
