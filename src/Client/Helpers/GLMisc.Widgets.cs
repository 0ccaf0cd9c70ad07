namespace Kazro.Client.Helpers;

// What screens do with their objects over and over.
public static partial class GLMisc
{
    /// <summary>Whether an object is active, with all above it.</summary>
    public static bool GetActive(SceneObject? mo_obj) => IsThere(mo_obj) && mo_obj!.IsActiveInTree;
    public static bool GetActive(Component? mo_component) => GetActive(ObjectOf(mo_component));

    public static void SetActive(SceneObject? mo_obj, bool in_enable)
    {
        if (IsThere(mo_obj) && mo_obj!.Active != in_enable) mo_obj.Active = in_enable;
    }

    public static void SetActive(Component? mo_component, bool in_enable) => SetActive(ObjectOf(mo_component), in_enable);

    static SceneObject? ObjectOf(Component? component) => component == null ? null : component!.Object;

    static bool IsThere(SceneObject? o)
    {
        if (o != null) return true;
        Debug.LogError("null !");
        return false;
    }

    /// <summary>Whether a button takes touches.</summary>
    public static bool GetButtonEnable(SceneObject? in_btn) =>
        in_btn != null && in_btn!.GetComponentBelow<BoxCollider>() is { IsOn: true };

    /// <summary>Scrolls a list so far down.</summary>
    public static void ResetDraggablePanelPosition_vert(Panel? io_panel, float in_Y)
    {
        if (io_panel != null) ScrollTo(io_panel!, new Vector2(0, -in_Y), io_panel.Transform.LocalPosition with { Y = in_Y });
    }

    /// <summary>Scrolls a list so far to the left.</summary>
    public static void ResetDraggablePanelPosition_hori(Panel? io_panel, float in_X)
    {
        if (io_panel != null) ScrollTo(io_panel!, new Vector2(-in_X, 0), io_panel.Transform.LocalPosition with { X = in_X });
    }

    static void ScrollTo(Panel panel, Vector2 clip, Vector3 position)
    {
        panel.ClipOffset = clip;
        panel.Transform.LocalPosition = position;
        // A spring that still moves would take it away again.
        if (panel.GetComponent<SpringMotion>() is { } spring) spring.IsOn = false;
    }

    public static Texture? LoadUITexture(string in_name, string in_folder)
    {
        string path = "UI/texture/" + (in_folder.Length > 0 ? in_folder + "/" : "") + in_name;
        Texture? texture = Assets.Load<Texture>(path);
        if (texture == null && in_name.Length > 0) Log.Missing("picture", path);
        return texture;
    }

    /// <summary>The look of a tab: 0 in a row, 1 at the left of the activities.</summary>
    public static AtlasSprite? GetTabSprite(int in_type) => in_type switch
    {
        0 => UIAtlasMgr.Common?.GetSprite("切页按钮"),
        1 => UIAtlasMgr.Common?.GetSprite("特殊活动左侧页签"),
        _ => null,
    };

    /// <summary>The first of that class below an object, also an inactive one.</summary>
    public static T? GetComponentInChild<T>(SceneObject? in_obj) where T : class =>
        in_obj == null ? null : in_obj!.GetComponentBelow<T>(true);

    /// <summary>The last active one of that name, the root included.</summary>
    public static Transform? GetTransformInChild(Transform root, string childName)
    {
        Transform? found = root.Object.Name == childName ? root : null;
        foreach (Transform child in root.Children)
            if (child.Object.Active) found = GetTransformInChild(child, childName) ?? found;
        return found;
    }

    public static void SetLocalX(Transform? mo_trans,
        float value)
    { if (mo_trans != null) mo_trans!.LocalPosition = mo_trans.LocalPosition with { X = value }; }
    public static void SetLocalY(Transform? mo_trans,
        float value)
    { if (mo_trans != null) mo_trans!.LocalPosition = mo_trans.LocalPosition with { Y = value }; }
    public static void SetLocalZ(Transform? mo_trans,
        float value)
    { if (mo_trans != null) mo_trans!.LocalPosition = mo_trans.LocalPosition with { Z = value }; }

    public static void SetLocalXY(Transform? mo_trans, float in_x, float in_y)
    {
        if (mo_trans != null) mo_trans!.LocalPosition = mo_trans.LocalPosition with { X = in_x, Y = in_y };
    }

    /// <summary>Lights one dot of a ring; those behind it fade the more, the farther off they are.</summary>
    public static void LightDot(Sprite[] ring, int dot)
    {
        int count = ring.Length;
        for (int i = 0; i < count; i++) ring[(dot - i + count) % count].Alpha = (count - 1 - i) / (count - 1f);
    }

    /// <summary>Lets an icon hop twice every two seconds, the second time half as high. Called every frame.</summary>
    public static void BounceIcon(Transform? in_icon)
    {
        float t = GetGeneralTimeLerpPrecent(2);
        SetLocalY(in_icon, t switch
        {
            < 0.6f => 0,
            < 0.7f => (t - 0.6f) * 100,
            < 0.8f => 10 - (t - 0.7f) * 100,
            < 0.9f => (t - 0.8f) * 50,
            _ => 5 - (t - 0.9f) * 50,
        });
    }
}
