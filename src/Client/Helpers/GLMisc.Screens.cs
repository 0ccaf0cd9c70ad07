namespace Kazro.Client.Helpers;

// Objects of screens: rows of lists, buttons, effects, image effects of cameras.
public static partial class GLMisc
{
    /// <summary>
    /// A row or widget by its name in <see cref="Name_UIComponent"/>, ready for use; none when there is no such layout.
    /// </summary>
    public static T? GetUIComponent<T>(string in_name, Transform? in_parent) where T : UIComponentBase
    {
        if (in_parent == null || SceneSingleton<UIComponentPoolMgr>.Get() is not { } pools) return null;
        if (pools.Alloc(in_name, in_parent)?.GetComponent<T>() is not { } row) return null;
        row.SetPrefabName(in_name);
        Misc.SetLayer(row.Object, in_parent!.Object.Layer);
        row.Reset();
        // Whatever begins when an object appears begins anew.
        row.Object.Active = false;
        row.Object.Active = true;
        return row;
    }

    /// <summary>Hands a row back; one that is back already is left alone.</summary>
    public static void ReleaseUIComponent(UIComponentBase? in_component)
    {
        if (in_component == null) return;
        UIComponentPoolMgr? pools = SceneSingleton<UIComponentPoolMgr>.Get();
        if (pools?.SpawnPool is { } group && in_component!.Transform.Parent == group) return;
        in_component!.DoClear();
        if (pools is null) Objects.DestroyNow(in_component.Object);
        else pools.Free(in_component.Object, in_component.PrefabName);
    }

    /// <summary>Lets a button be pressed or not, and shows which.</summary>
    public static void SetButtonEnable(SceneObject? in_btn, bool in_enable, bool in_changeTextColor)
    {
        if (in_btn == null) return;
        if ((in_btn!.GetComponent<BoxCollider>() ?? in_btn.GetComponentBelow<BoxCollider>()) is { } box) box.IsOn = in_enable;
        if (in_btn.GetComponent<KZButton_v2>() is { } button && button.uiObj_normal != null && button.uiObj_unusable != null)
            button.SetButtonEnable(in_enable, in_changeTextColor);
    }

    /// <summary>Colours all sprites below an object, or greys them.</summary>
    public static void SetSpriteEnable(SceneObject? in_btn, bool in_enable)
    {
        if (in_btn == null) return;
        foreach (Sprite sprite in in_btn!.GetComponentsBelow<Sprite>(true)) sprite.IsGrey = !in_enable;
    }

    /// <summary>Plays an effect of screens below an object.</summary>
    public static CommonEffect? PlayUIEffect(string name, Transform parent, bool in_fullPath) =>
        SceneSingleton<EffectMgr>.Get()?.PlayEffect(in_fullPath ? name : "Prefab/Effect/UI/" + name, parent, null);

    /// <summary>Shows an effect on its layer, or takes it where no camera sees it.</summary>
    public static void ShowEffect(CommonEffect? effect, bool value)
    {
        if (effect == null) return;
        int layer = value ? effect!.Layer : Layers.Hidden;
        if (effect!.Body.Object.Layer != layer) Misc.SetLayer(effect.Body.Object, layer);
    }

    /// <summary>Ends all effects below an object.</summary>
    public static void ClearUiEffect(Transform? in_top)
    {
        if (in_top == null) return;
        foreach (CommonEffect effect in in_top!.Object.GetComponentsBelow<CommonEffect>(true)) effect.Term();
    }

    /// <summary>Gives a camera an image effect, or takes the one that it has.</summary>
    public static void AddImageEffect<T>(Camera? cam, Action<T>? cb) where T : Component, new()
    {
        if (cam == null) return;
        T effect = SafeAddComponent<T>(cam!.Object);
        cb?.Invoke(effect);
    }

    public static void RemoveImageEffect<T>(Camera? cam) where T : Component
    {
        if (cam != null) Objects.DestroyNow(cam!.GetComponent<T>());
    }

    /// <summary>Draws cameras into a texture once; they stay as they are.</summary>
    public static void Snapshot(RenderTexture dst, Action? beforeShot, Action? afterShot, params Camera?[]? cams)
    {
        if (cams is null || cams.Length == 0) return;
        beforeShot?.Invoke();
        foreach (Camera? camera in cams)
        {
            if (camera == null) continue;
            RenderTexture? target = camera!.Target;
            bool isActive = camera.Object.Active;
            bool isOn = camera.IsOn;
            camera.Object.Active = true;
            camera.IsOn = false;
            camera.Target = dst;
            camera.Render();
            camera.Target = target;
            camera.IsOn = isOn;
            camera.Object.Active = isActive;
        }
        afterShot?.Invoke();
    }

    /// <summary>The object's component, added when it has none.</summary>
    public static T SafeAddComponent<T>(SceneObject mo_obj) where T : Component, new() =>
        mo_obj.GetComponent<T>() ?? mo_obj.AddComponent<T>();
}
