namespace Kazro.Client.Ui;

/// <summary>Breaks a core through the end of its stage, for materials.</summary>
public sealed class UI_Character_equipCore_break : CharacterPage
{
    public CoreStage uiScript_stage;
    public CoreStars uiScript_starsBefore, uiScript_starsAfter;
    public CoreSkillCard uiScript_skill;
    public AttributeLine uiScript_attribute;
    public Label uiLabel_name, uiLabel_level, uiLabel_cap, uiLabel_nextCap;
    public UIComponent_item[] uiArrScript_material = [];

    ProtoData_Item? _item;

    /// <summary>Item and count of each material; none for a level that the tables don't have.</summary>
    (int Item, int Count)[]? Materials => _item is not null && GLMisc.GetEquipCoreLevelData(_item.cItemId, _item.level) is { } row
        ? [(row.breakItemId1, row.breakItemNum1), (row.breakItemId2, row.breakItemNum2)] : null;

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Character_equipCore_break__setContent)cmd_setContent);

    public override void BackExtCallBack() => uiScript_stage.ShowModel(false);

    // What was missing may have been got meanwhile.
    public override void BackRefreshUI()
    {
        uiScript_stage.Reveal();
        ShowMaterials();
    }

    public void CB_confirm()
    {
        if (_item is not { } item || Materials is not { } materials || !checkIsPress()) return;
        (int Item, int Count)[] missing = Array.FindAll(materials,
            static one => one.Item > 0 && GLMisc.GetMyItemNumber(one.Item) < one.Count);
        if (missing.Length > 0)
        {
            EasyBuy.ShowItemNotEnoughNotify([.. missing.Select(static one => one.Count)],
                [.. missing.Select(static one => Row<GameData_Item>(one.Item)!)]);
            return;
        }
        UI_Character_equipCore_upgrade.SendUpgrade(item, [], true, () =>
        {
            if (!this.IsAlive() || !IsVisible) return;
            closeMe();
            Open(Name_UI.UI_Character_equipCore_break_result);
            UIMgr.CmdUI<UICmd_UI_Character_equipCore_break_result__setContent>.Send(item);
        });
    }

    void cmd_setContent(ProtoData_Item? in_coreItem)
    {
        if (in_coreItem is null) return;
        // a tooltip hands over a copy, which wouldn't rise
        ProtoData_Item item = _item = Bag.GetItem(in_coreItem.itemId) ?? in_coreItem;
        if (Materials is null) return;

        int cap = GLMisc.GetEquipCoreLevelBreakLimit(item.cItemId, item.level);
        int star = CoreStars.StarOf(item);
        int maxStar = CoreStars.MaxStarOf(item);
        uiLabel_name.Text = item.Csv?.name ?? "";
        uiLabel_level.Text = $"{item.level}";
        uiLabel_cap.Text = $"{cap}";
        int nextCap = GLMisc.GetEquipCoreLevelBreakLimit(item.cItemId, cap + 1);
        uiLabel_nextCap.Text = $"{nextCap}";
        uiScript_starsBefore.UpdateStar(star, maxStar);
        uiScript_starsAfter.UpdateStar(star + 1, maxStar);
        ShowMaterials();
        if (GLMisc.GetEquipCoreDataOfItemCsvId(item.cItemId) is not { } core) return;
        // What it was fed beyond the cap counts in the new stage.
        uiScript_attribute.ShowCore(core, item.level,
            EquipKinds.Grow(EquipKinds.CoreLevelExp(item.cItemId), item.level + 1, item.curexp, nextCap).Level);
        uiScript_skill.Show(core.type, item);
        uiScript_stage.Show(item);
    }

    void ShowMaterials()
    {
        foreach ((UIComponent_item cell, (int item, int count)) in uiArrScript_material.Zip(Materials ?? []))
        {
            cell.Object.Active = item != 0;
            if (item == 0) continue;
            cell.Init(item);
            cell.uiLabel_title.Text = "";
            ShowHeld(cell.uiLabel_number, GLMisc.GetMyItemNumber(item), count);
            if (item < GlobalConfig.MAX_ITEM_CSV_ID_VALUE) cell.uiLabel_number.Text = $"{count}";
        }
    }
}
