namespace Kazro.Client.Ui;

/// <summary>An entry of the sort panel: one order, one trait or one class.</summary>
public sealed class UINode_Character_order : Component
{
    public SceneObject uiObj_selected, uiObj_inactive;
    [Optional] public Sprite? uiSprite_arrow;
    public BoxCollider uiCollider;

    public EnumOrderType Order { get; private set; }
    public EnumTraitFilterType Trait { get; private set; }
    public EnumClassFilterType Class { get; private set; }

    public void Init(EnumOrderType e_order, EnumTraitFilterType e_tfilter, EnumClassFilterType e_cfilter)
    {
        Order = e_order;
        Trait = e_tfilter;
        Class = e_cfilter;
    }

    /// <param name="in_mode">1 while the order is ascending.</param>
    public void Callback_select(bool b_select, int in_mode, bool b_active)
    {
        bool isOrder = Order != EnumOrderType.None;
        uiObj_selected.Active = b_select;
        uiCollider.IsOn = isOrder || b_active;
        uiObj_inactive.Active = !uiCollider.IsOn;
        if (uiSprite_arrow == null) return;
        uiSprite_arrow.Object.Active = isOrder;
        uiSprite_arrow.Flip = in_mode == 1 ? Flip.Vertical : Flip.None;
    }

    public void CB_select() => UI_Character.Opened?.uiCtrl_order.Callback_refresh(Order, Trait, Class);
}
