namespace Kazro.Engine;

/// <summary>
/// Copies object trees: authored fields are taken over, assets shared, references inside the template point into the
/// copy, all else stays as the constructor leaves it.
/// </summary>
static class ObjectCopier
{
    /// <summary>What has a twin at the moment; a constructor may copy a template of its own meanwhile.</summary>
    static readonly List<Twin> Touched = [];

    /// <summary>An object of the template, and its authored fields' new owner if it is a component.</summary>
    readonly record struct Twin(EngineObject From, Component? Component, Component? Copy);

    public static SceneObject Copy(SceneObject template, Transform? parent)
    {
        SceneObject copy = CopyDetached(template);
        copy.Name += "(Clone)";
        if (parent == null) Scenes.MoveRoot(copy, Scenes.Active);
        else copy.Transform.SetParent(parent, keepWorld: false);
        return copy;
    }

    /// <summary>A copy outside every scene: nothing on it runs yet.</summary>
    public static SceneObject CopyDetached(SceneObject template)
    {
        int begin = Touched.Count;
        try
        {
            SceneObject copy = CopyTree(template, null);
            // Only now does every reference have its twin.
            for (int i = begin; i < Touched.Count; i++)
                if (Touched[i] is { Component: { } component, Copy: { } twin }) component.Type.Authored.Copy(component, twin);
            return copy;
        }
        finally
        {
            for (int i = begin; i < Touched.Count; i++) Touched[i].From.CopyTarget = null;
            Touched.RemoveRange(begin, Touched.Count - begin);
        }
    }

    static SceneObject CopyTree(SceneObject from, Transform? parent)
    {
        SceneObject to = SceneObject.DetachedLike(from, parent);
        from.CopyTarget = to;
        Touched.Add(new Twin(from, null, null));
        foreach (Component component in from.ComponentList)
        {
            var twin = (Component)component.Type.New();
            to.Adopt(twin, component.IsOn);
            component.CopyTarget = twin;
            Touched.Add(new Twin(component, component, twin));
        }
        foreach (Transform child in from.Transform.ChildList) CopyTree(child.Object, to.Transform);
        return to;
    }
}
