namespace Kazro.Client.Presentation;

/// <summary>Keeps the name over the thing that the player can use.</summary>
public sealed class InterActiveObjectNameMgr : Component
{
    /// <summary>Units from the middle up to which a name hangs, and its room at the sides.</summary>
    const float Highest = 300, SideRoom = 180;

    public Transform uiTrans_addTo;

    readonly Dictionary<SceneObject, UIComponent_interActiveObject> _dictComponent = [];

    protected override void OnCreated()
    {
        Signals.Subscribe<Signal_InterActiveObject__setShow>(OnSetShow);
        Signals.Subscribe<Signal_InterActiveObject__setName>(OnSetName);
        Signals.Subscribe<Signal_UI__worldCovered>(Clear);
    }

    protected override void OnDestroyed()
    {
        Signals.Unsubscribe<Signal_InterActiveObject__setShow>(OnSetShow);
        Signals.Unsubscribe<Signal_InterActiveObject__setName>(OnSetName);
        Signals.Unsubscribe<Signal_UI__worldCovered>(Clear);
    }

    /// <summary>A name hangs over that part of the screen, in interface units.</summary>
    public bool Covers(Bounds box)
    {
        foreach (UIComponent_interActiveObject label in _dictComponent.Values)
            if (label.Object.Active && WidgetBounds.Of(label.Transform, uiTrans_addTo).Intersects(box)) return true;
        return false;
    }

    /// <summary>Takes all names away.</summary>
    public void Clear()
    {
        foreach (UIComponent_interActiveObject label in _dictComponent.Values) GLMisc.ReleaseUIComponent(label);
        _dictComponent.Clear();
    }

    void OnSetShow(SceneObject in_instanceObj, bool in_show, string in_name)
    {
        if (!in_show) Remove(in_instanceObj);
        if (!in_show || in_name.Length == 0 || _dictComponent.ContainsKey(in_instanceObj)) return;
        if (GLMisc.GetUIComponent<UIComponent_interActiveObject>(Name_UIComponent.UIComponent_interActiveObject,
            uiTrans_addTo) is not { } label)
        {
            return;
        }
        label.uiLabel_name.Text = in_name;
        _dictComponent[in_instanceObj] = label;
        UpdatePosition(in_instanceObj);
    }

    void OnSetName(SceneObject in_instanceObj, string in_name)
    {
        if (in_name.Length == 0) Remove(in_instanceObj);
        else if (_dictComponent.TryGetValue(in_instanceObj, out UIComponent_interActiveObject? label))
            label.uiLabel_name.Text = in_name;
    }

    void Remove(SceneObject of)
    {
        if (_dictComponent.Remove(of, out UIComponent_interActiveObject? label)) GLMisc.ReleaseUIComponent(label);
    }

    public void UpdatePosition(SceneObject in_obj)
    {
        if (!_dictComponent.TryGetValue(in_obj, out UIComponent_interActiveObject? label)) return;
        if (SceneSingleton<GameMain>.Get()?.MainCamera.OrNull() is not { } world
            || UIMgr.GetUICamera(UIMgr.NAME_UI_LAYER_BACK).OrNull() is not { } screen)
        {
            return;
        }
        Vector3 place = world.WorldToScreen(in_obj.Transform.Position);
        label.Object.Active = place.Z > 0;
        Vector3 at = screen.ScreenToWorld(place / UIMgr.Get3dMainCamToScreenPosScale());
        label.Transform.Position = at with { Z = 0 };
        // Close by, it would hang behind what the player has, or outside the picture.
        float side = UIMgr.GetScreenSize(0).x / 2 - SideRoom;
        Vector3 own = label.Transform.LocalPosition;
        label.Transform.LocalPosition = own with { X = Math.Clamp(own.X, -side, side), Y = Math.Min(own.Y, Highest) };
    }
}
