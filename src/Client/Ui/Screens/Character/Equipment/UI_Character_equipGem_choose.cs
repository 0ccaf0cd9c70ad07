namespace Kazro.Client.Ui;

/// <summary>Chooses the gem that a buddy wears in one slot.</summary>
public sealed class UI_Character_equipGem_choose : EquipChoicePage
{
    public const int MAX_GEM_ATTRIBUTE_NUMBER = 3;

    public Sprite uiSprite_gem;
    public AttributeLine[] uiArrScript_line = [];

    int _gemType = (int)EnumGemType.Triangle, _gemPosition = 1;

    public static UI_Character_equipGem_choose? Opened =>
        UIMgr.GetUI<UI_Character_equipGem_choose>(Name_UI.UI_Character_equipGem_choose);

    /// <summary>All gems of a kind, worn or not; the least first.</summary>
    public static List<ProtoData_Item> ScanItemNeedShow(Buddy? in_buddy, int in_gemType) =>
        in_buddy is null ? [] : EquipKinds.Gems(in_gemType);

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Character_equipGem_choose__setContent)cmd_setContent);

    public void CB_Strength()
    {
        if (!checkIsPress()) return;
        Open(Name_UI.UI_Character_equipGem_upgrade);
        UIMgr.CmdUI<UICmd_UI_Character_equipGem_upgrade__setContent>.Send(_choosedItem);
    }

    public void CB_Reroll()
    {
        if (!checkIsPress()) return;
        Open(Name_UI.UI_Character_equipGem_reroll);
        UIMgr.CmdUI<UICmd_UI_Character_equipGem_reroll__setContent>.Send(_choosedItem);
    }

    protected override List<ProtoData_Item> Choices(Buddy buddy) => ScanItemNeedShow(buddy, _gemType);

    protected override long WornBy(Buddy buddy) => buddy.EquipWear.GetGemWear(_gemType, _gemPosition);

    protected override void refresh_right(Buddy buddy, ProtoData_Item item)
    {
        uiLabel_type.Text = EquipKinds.GemTypeText(_gemType);
        uiSprite_gem.Source = UIAtlasMgr.Item?.GetSprite(item.Csv?.icon);
        int[] lines = item.arrAttr;
        for (int i = 0; i < MAX_GEM_ATTRIBUTE_NUMBER; i++)
        {
            VecInt2 bonus = GLMisc.GetEquipGemLineAttributeBonus(lines[i], item.level);
            if (bonus.x >= 0) uiArrScript_line[i].Show(bonus);
            else uiArrScript_line[i].Object.Active = false;
        }
    }

    protected override void Wear(Buddy buddy, long uid, Buddy? former)
    {
        int type = _gemType;
        int position = _gemPosition;
        UI_Character_equipCore_choose.Proto_Equip__wear(buddy, [new VecLongInt(uid, position)], () =>
        {
            former?.EquipWear.UpdateData_gemUnwear(uid);
            buddy.EquipWear.UpdateData_gemWear(uid, type, position);
            CB_close();
        });
    }

    // Out of the slot where it sits, which needn't be the one that the page is about.
    protected override void TakeOff(Buddy buddy, long uid)
    {
        int type = _gemType;
        int position = buddy.EquipWear.GetGemPosition(uid);
        UI_Character_equipCore_choose.Proto_Equip__unWear(buddy, position, uid, () =>
        {
            buddy.EquipWear.UpdateData_gemWear(0, type, position);
            CB_close();
        });
    }

    void cmd_setContent(Buddy? in_buddy, int in_gemType, int in_gemPosition)
    {
        if (in_buddy is null) return;
        _buddy = in_buddy;
        _gemType = in_gemType;
        _gemPosition = in_gemPosition;
        uiLabel_title.Text = Text(in_gemType == (int)EnumGemType.Triangle
            ? "UI_UI_Character_v2_equipGem__choose__title"
            : "UI_UI_Character_v2_equipGem__choose__title__square");
        refresh_chooseList();
    }
}
