namespace Kazro.Client.Presentation;

/// <summary>The numbers that hits raise.</summary>
// After the camera has moved.
[RunOrder(1000)]
public sealed class UIDamageTextMgr : Component
{
    public Transform uiTrans_3D;

    readonly List<UIComponent_damageText> _listDamageText = [];

    public void newDamageText(Character? in_char, long in_damage, bool in_critical)
    {
        if (GLMisc.IsNowAtCity() || !Hud.HasInput || in_char == null || in_char!.Trait.Check(TagEnum.Object)
            || in_char == Hud.OnStage)
        {
            return;
        }
        if (GLMisc.GetUIComponent<UIComponent_damageText>(Name_UIComponent.UIComponent_damageText, uiTrans_3D) is not { } text)
            return;
        text.Init(in_char, false, in_damage, in_critical);
        _listDamageText.Add(text);
    }

    public void Clear()
    {
        foreach (UIComponent_damageText text in _listDamageText) GLMisc.ReleaseUIComponent(text);
        _listDamageText.Clear();
    }

    protected override void OnCreated() => Signals.Subscribe<Signal_Combat__DamageInfo>(callBack_damageInfo);

    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_Combat__DamageInfo>(callBack_damageInfo);

    protected override void LateUpdate()
    {
        for (int i = _listDamageText.Count - 1; i >= 0; i--)
        {
            UIComponent_damageText text = _listDamageText[i];
            text.updatePosition();
            if (!text.IsOver()) continue;
            GLMisc.ReleaseUIComponent(text);
            _listDamageText.RemoveAt(i);
        }
    }

    void callBack_damageInfo(DCombater? in_foot, DCombater in_ass, long damage, bool critical) =>
        newDamageText(in_ass.BindChar, damage, critical);
}
