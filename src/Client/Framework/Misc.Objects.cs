namespace Kazro.Client.Framework;

// Trees of scene objects.
public static partial class Misc
{
    /// <summary>Gives a layer to an object and all below it; -1 changes nothing.</summary>
    public static void SetLayer(SceneObject obj, int layer)
    {
        if (layer != -1) obj.SetLayerOfTree(layer);
    }

    /// <summary>
    /// Hangs an object under another with its local placement reset, on the parent's layer unless told to keep its own.
    /// </summary>
    public static void SetParent(Transform self, Transform? parent, bool keepLayer)
    {
        parent = parent.OrNull();
        if (!keepLayer && parent is not null) SetLayer(self.Object, parent.Object.Layer);
        self.SetParent(parent, keepWorld: false);
        self.LocalPosition = Vector3.Zero;
        self.LocalRotation = Quaternion.Identity;
        self.LocalScale = Vector3.One;
    }

    /// <summary>A copy of a template below <paramref name="parent"/>; none for none.</summary>
    public static SceneObject? LoadPrefab(SceneObject? template, Transform? parent)
    {
        if (template == null) return null;
        SceneObject copy = Objects.Copy(template!);
        SetParent(copy.Transform, parent, false);
        return copy;
    }

    public static T? LoadPrefab<T>(SceneObject? template, Transform? parent) where T : class =>
        LoadPrefab(template, parent)?.GetComponent<T>();

    /// <summary>The same for the template at an asset path.</summary>
    public static T? LoadPrefab<T>(string path, Transform? parent) where T : class =>
        LoadPrefab<T>(Assets.Load<SceneObject>(path), parent);

    /// <summary>Sets the active flag of an object and all below it, children before parents.</summary>
    public static void SetHirachyActive(Transform root, bool bActive)
    {
        for (int i = 0; i < root.Children.Count; i++) SetHirachyActive(root.Children[i], bActive);
        root.Object.Active = bActive;
    }

    /// <summary>Destroys all children, at once or after the frame's updates.</summary>
    public static void ClearAllChildren(Transform root, bool immediate)
    {
        foreach (Transform child in root.Children.ToArray())
        {
            if (immediate) Objects.DestroyNow(child.Object);
            else Objects.Destroy(child.Object);
        }
    }

    /// <summary>The first of that name, this one included, depth first.</summary>
    public static Transform? GetChildRecursively(Transform root, string name)
    {
        if (root.Object.Name == name) return root;
        foreach (Transform child in root.Children)
            if (GetChildRecursively(child, name) is { } found) return found;
        return null;
    }

    public static bool IsAncestorOf(Transform? ancestor, Transform? trans)
    {
        if (ancestor == null) return false;
        for (Transform? t = trans.OrNull(); t is not null; t = t.Parent)
            if (ReferenceEquals(t, ancestor)) return true;
        return false;
    }

    /// <summary>
    /// The names from below <paramref name="ancestor"/> (none: from the root) down to the descendant, joined by "/"; none
    /// when it isn't one. Attack commands carry such paths, so all clients must build the same.
    /// </summary>
    public static string? FindTransformPath(Transform? ancestor, Transform? descendant)
    {
        ancestor = ancestor.OrNull();
        string path = "";
        for (Transform? t = descendant.OrNull(); !ReferenceEquals(t, ancestor); t = t.Parent)
        {
            if (t is null) return null;
            path = path.Length == 0 ? t.Object.Name : t.Object.Name + "/" + path;
        }
        return path;
    }

    public static string FindTransformPathFromSceneRoot(Transform thisTrans) =>
        thisTrans.Object.Scene?.Name + "/" + FindTransformPath(null, thisTrans);
}
