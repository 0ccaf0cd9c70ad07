namespace Kazro.Client.Ui;

/// <summary>Tabs and keys that have one object for chosen and one for not.</summary>
static class ChoiceLooks
{
    public static void Mark(SceneObject[] chosen, SceneObject[] unchosen, int index)
    {
        for (int i = 0; i < chosen.Length; i++)
        {
            chosen[i].Active = i == index;
            unchosen[i].Active = i != index;
        }
    }

    /// <summary>
    /// Marks the key that a list is sorted by, and puts the arrow beside it. The panel's children are known by their names.
    /// </summary>
    public static void MarkSortKey(SceneObject panel, EnumItemSort key, bool ascending)
    {
        Transform? arrow = null, marked = null;
        foreach (Transform child in panel.Transform.Children)
        {
            if (Named(child, "updown")) arrow = child;
            if (!Named(child, "btn") || child.Children.Count != 2 || child.Find("Choose") is not { } on
                || child.Find("Unchoose") is not { } off)
            {
                continue;
            }
            on.Object.Active = Named(child, key.ToString());
            off.Object.Active = !on.Object.Active;
            if (on.Object.Active) marked = child;
        }
        if (arrow is null) return;
        arrow.LocalEulerAngles = new Vector3(0, 0, ascending ? 0 : 180);
        if (marked is not null) GLMisc.SetLocalY(arrow, marked.LocalPosition.Y);

        static bool Named(Transform child, string word) => child.Object.Name.Contains(word, StringComparison.OrdinalIgnoreCase);
    }
}
