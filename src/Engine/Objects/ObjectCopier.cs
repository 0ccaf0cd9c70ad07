namespace Kazro.Engine;

/// <summary>
/// Copies object trees: authored fields are taken over, assets shared, references inside the template point into the
/// copy, all else stays as the constructor leaves it.
/// </summary>
static class ObjectCopier
{
    /// <summary>What has a twin at the moment; a constructor may copy a template of its own meanwhile.</summary>
    static readonly List<EngineObject> Touched = [];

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
                if (Touched[i] is Component component) component.Type.Authored.Copy(component, component.CopyTarget!);
            return copy;
        }
        finally
        {
            for (int i = begin; i < Touched.Count; i++) Touched[i].CopyTarget = null;
            Touched.RemoveRange(begin, Touched.Count - begin);
        }
    }

    static SceneObject CopyTree(SceneObject from, Transform? parent)
    {
        SceneObject to = SceneObject.Detached(from.Name);
        if (parent is not null) to.Transform.Attach(parent);
        to.Tag = from.Tag;
        to.Layer = from.Layer;
        to.Active = from.Active;
        to.Transform.LocalPosition = from.Transform.LocalPosition;
        to.Transform.LocalRotation = from.Transform.LocalRotation;
        to.Transform.LocalScale = from.Transform.LocalScale;
        SetTwin(from, to);
        for (int i = 0; i < from.Components.Count; i++)
        {
            Component component = from.Components[i];
            var twin = (Component)component.Type.New();
            to.Add(twin);
            twin.IsOn = component.IsOn;
            SetTwin(component, twin);
        }
        foreach (Transform child in from.Transform.ChildList) CopyTree(child.Object, to.Transform);
        return to;
    }

    static void SetTwin(EngineObject from, EngineObject to)
    {
        from.CopyTarget = to;
        Touched.Add(from);
    }
}
