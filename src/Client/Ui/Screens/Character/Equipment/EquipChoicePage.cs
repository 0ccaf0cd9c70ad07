namespace Kazro.Client.Ui;

/// <summary>
/// What the choice of a core and of a gem share: a list, the chosen item with whoever wears it, and putting it on.
/// </summary>
public abstract class EquipChoicePage : CharacterPage
{
    public UICtrl_equipChoose uiCtrl_list;
    public SceneObject uiObj_NodeNone, uiObj_NodeNotNone, uiObj_chooseMark, uiObj_owner, uiObj_btnWear, uiObj_btnTakeoff;
    public Label uiLabel_title, uiLabel_type, uiLabel_name;
    public Sprite uiSprite_owner;

    protected Buddy? _buddy;
    /// <summary>The chosen row's copy of the record.</summary>
    protected ProtoData_Item? _choosedItem;

    /// <summary>What can be chosen, the least first.</summary>
    protected abstract List<ProtoData_Item> Choices(Buddy buddy);

    /// <summary>What is worn in the slot that the page is about.</summary>
    protected abstract long WornBy(Buddy buddy);

    protected abstract void refresh_right(Buddy buddy, ProtoData_Item item);

    /// <param name="former">Who wears it now.</param>
    protected abstract void Wear(Buddy buddy, long uid, Buddy? former);

    protected abstract void TakeOff(Buddy buddy, long uid);

    public override void Init()
    {
        base.Init();
        _buddy = null;
        _choosedItem = null;
        uiObj_NodeNone.Active = uiObj_NodeNotNone.Active = uiObj_chooseMark.Active = false;
    }

    public override void BackRefreshUI() => refresh_chooseList();

    public void RefreshItemInList(ProtoData_Item in_item)
    {
        refresh_chooseList();
        CallBack_equipClicked(uiCtrl_list.RefreshItemInList(in_item));
    }

    public void CallBack_equipClicked(UIComponent_item? in_component)
    {
        if (_buddy is null || in_component?.Item is not { } item) return;
        bool isAgain = _choosedItem == item;
        _choosedItem = item;
        uiObj_chooseMark.Transform.Position = in_component.Transform.Position with { Z = uiObj_chooseMark.Transform.Position.Z };
        uiObj_chooseMark.Active = uiObj_NodeNotNone.Active = true;
        uiObj_NodeNone.Active = false;
        uiLabel_name.Text = item.Csv is { } row ? $"{EquipKinds.LevelText(item)} {row.name}" : "";

        Buddy? owner = GLMisc.GetEquipWearer(_buddy.OwnerPlayer, item.itemId);
        uiObj_owner.Active = owner is not null;
        if (owner is not null)
        {
            uiSprite_owner.Source =
                UIAtlasMgr.Portrait.GetSprite(GLMisc.GetBiaoPortraitBySkin(owner) + GlobalConfig.PORTRAIT_SUFFIX__SQUARE);
        }
        uiObj_btnWear.Active = owner != _buddy;
        uiObj_btnTakeoff.Active = owner == _buddy;
        // Who uses keys compares them first; pressed again, one is to be put on.
        Interface.Selected = isAgain && owner != _buddy ? uiObj_btnWear : in_component.Object;
        refresh_right(_buddy, item);
    }

    public void CB_close()
    {
        if (this.IsAlive() && IsVisible) closeMe();
    }

    // All is settled now: another row may be chosen before the answer comes.
    public void CB_wear()
    {
        if (!checkIsPress() || _buddy is not { } buddy || _choosedItem is not { itemId: var uid }) return;
        Buddy? owner = GLMisc.GetEquipWearer(buddy.OwnerPlayer, uid);
        if (owner is null || owner == buddy) Wear(buddy, uid, null);
        else
        {
            UI_PopConfirm.Ask(Text("Code_UI_PopConfirm__content_equipWear", owner.BindChar.OrNull()?.Data?.name ?? ""),
                () => Wear(buddy, uid, owner));
        }
    }

    public void CB_takeoff()
    {
        if (checkIsPress() && _buddy is not null && _choosedItem is not null) TakeOff(_buddy, _choosedItem.itemId);
    }

    protected void refresh_chooseList()
    {
        if (_buddy is null) return;
        _choosedItem = null;
        uiObj_chooseMark.Active = uiObj_NodeNotNone.Active = false;
        uiObj_NodeNone.Active = true;
        uiCtrl_list.RefreshData(Choices(_buddy), CallBack_equipClicked, GLMisc.GetItem(_buddy.OwnerPlayer, WornBy(_buddy)));
    }
}
