namespace Kazro.Client.Ui;

/// <summary>What a buddy wears: two cores with three gems each, and what they add.</summary>
public sealed class UI_Character_equipCoreAndGem : CharacterPage
{
    static readonly CharacterAttribKey[] Attributes = [CharacterAttribKey.Attack, CharacterAttribKey.HP,
        CharacterAttribKey.LightDef, CharacterAttribKey.DarkDef, CharacterAttribKey.ChaosDef, CharacterAttribKey.Critical,
        CharacterAttribKey.Dodge,];

    public CoreSlot uiScript_attack, uiScript_life;
    public CoreStage uiScript_stage;
    public Label[] uiArrLabel_attribute = [];

    Buddy? _buddy;
    /// <summary>The page was drawn once: what differs from then on is new.</summary>
    bool _isInit;

    public static UI_Character_equipCoreAndGem? Opened =>
        UIMgr.GetUI<UI_Character_equipCoreAndGem>(Name_UI.UI_Character_equipCoreAndGem);

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Character_equipCoreAndGem__setContent)cmd_setContent);

    public override void BackExtCallBack() => uiScript_stage.ShowModel(false);

    public override void BackRefreshUI()
    {
        Refresh();
        uiScript_stage.Reveal();
    }

    public void Refresh()
    {
        if (_buddy?.BindChar.OrNull() is not { } character) return;
        EquipWear wear = _buddy.EquipWear;
        CharacterAttribute all = character.GetAttributes(), worn = wear.GetAttributes();
        for (int i = 0; i < Attributes.Length; i++)
        {
            uiArrLabel_attribute[i].Text = GLMisc.GetAttributeValueString((int)Attributes[i],
                GLMisc.GetExtraValue(all, worn, Attributes[i]));
        }

        ProtoData_Item? attack = ItemOf(wear.CoreAttack), life = ItemOf(wear.CoreLife);
        uiScript_stage.ShowCore(attack);
        uiScript_stage.ShowPedestal(life, GLMisc.GetBuddyClassID(_buddy.ID));
        ShowCore(uiScript_attack, EnumCoreType.Attack, attack, "eff_UI_zhuangbei_JH");
        ShowCore(uiScript_life, EnumCoreType.Life, life, "eff_UI_zhuangbei_DZ");
        ShowGems(uiScript_attack, wear.GemTriangle, "eff_UI_chaka01");
        ShowGems(uiScript_life, wear.GemSquare, "eff_UI_chaka02");
        _isInit = true;
    }

    public void CB_coreAttack() => ChooseCore(EnumCoreType.Attack);
    public void CB_coreLife() => ChooseCore(EnumCoreType.Life);
    public void CB_gemTriangle(int slot) => clickGemSlot(EnumGemType.Triangle, slot);
    public void CB_gemSquare(int slot) => clickGemSlot(EnumGemType.Square, slot);

    /// <summary>Puts on the best of what nobody else wears.</summary>
    public void CB_quickEquip()
    {
        if (_buddy is not { } buddy || !checkIsPress()) return;
        List<VecLongInt> list = [];
        BagSurvey bag = BagSurvey.Of(Master);
        ProtoData_Item? attack = bag.BestCore(buddy, EnumItemType.CoreAttack), life = bag.BestCore(buddy, EnumItemType.CoreLife);
        List<ProtoData_Item> triangles = bag.BestGems(buddy, EnumItemType.GemTriangle);
        List<ProtoData_Item> squares = bag.BestGems(buddy, EnumItemType.GemSquare);
        PutOn(uiScript_attack, EnumCoreType.Attack, attack, triangles);
        PutOn(uiScript_life, EnumCoreType.Life, life, squares);
        if (list.Count == 0)
        {
            UI_FloatText.Tell(Name_FloatText.NoEquip);
            return;
        }
        if (list.TrueForAll(item => buddy.EquipWear.AllWear.Contains(item.x))) UI_FloatText.Tell("Character_bestWorn");
        UI_Character_equipCore_choose.Proto_Equip__wear(buddy, list, () =>
        {
            if (attack is not null) buddy.EquipWear.UpdateData_coreWear(attack.itemId, (int)EnumCoreType.Attack);
            if (life is not null) buddy.EquipWear.UpdateData_coreWear(life.itemId, (int)EnumCoreType.Life);
            buddy.EquipWear.UpdateData_gemWearBatch(triangles, (int)EnumGemType.Triangle);
            buddy.EquipWear.UpdateData_gemWearBatch(squares, (int)EnumGemType.Square);
            Opened?.Refresh();
        });

        void PutOn(CoreSlot slot, EnumCoreType coreType, ProtoData_Item? core, List<ProtoData_Item> gems)
        {
            if (core is null) return;
            list.Add(new VecLongInt(core.itemId, (int)coreType));
            list.AddRange(gems.Select(static (gem, i) => new VecLongInt(gem.itemId, i + 1)));

            // Eight effects at once would be too much: all of this counts as seen.
            slot.Shown = core.itemId;
            for (int i = 0; i < slot.uiArrScript_gem.Length; i++)
                slot.uiArrScript_gem[i].Shown = gems.ElementAtOrDefault(i)?.itemId ?? 0;
        }
    }

    void cmd_setContent(Buddy? in_buddy)
    {
        if (in_buddy?.BindChar == null) return;
        _buddy = in_buddy;
        Refresh();
    }

    ProtoData_Item? ItemOf(long uid) => GLMisc.GetItem(_buddy!.OwnerPlayer, uid);

    void ShowCore(CoreSlot slot, EnumCoreType type, ProtoData_Item? core, string effect)
    {
        if (_isInit && core is not null && core.itemId != slot.Shown)
        {
            UISound.Play("ui/Play_hexin_chuan");
            PlayEffect(effect, uiScript_stage.uiTrans_effects, Layers.UICharacter);
        }
        slot.Show(type, core);
    }

    void ShowGems(CoreSlot core, long[] worn, string groupEffect)
    {
        for (int i = 0; i < core.uiArrScript_gem.Length; i++)
        {
            GemSlot slot = core.uiArrScript_gem[i];
            ProtoData_Item? gem = ItemOf(worn.ElementAtOrDefault(i));
            if (_isInit && gem is not null && gem.itemId != slot.Shown)
            {
                UISound.Play("ui/Play_zengfu_chuan");
                PlayEffect("eff_UI_chaka", slot.Transform);
                PlayEffect(groupEffect, core.uiObj_gems.Transform);
            }
            slot.Show(gem);
        }
    }

    void ChooseCore(EnumCoreType type)
    {
        if (_buddy is not null
            && OpenChoice(Name_UI.UI_Character_equipCore_choose,
                UI_Character_equipCore_choose.ScanCoreNeedShow(_buddy, (int)type)))
        {
            UIMgr.CmdUI<UICmd_UI_Character_equipCore_choose__setContent>.Send(_buddy, (int)type);
        }
    }

    void clickGemSlot(EnumGemType type, int slot)
    {
        if (OpenChoice(Name_UI.UI_Character_equipGem_choose, UI_Character_equipGem_choose.ScanItemNeedShow(_buddy, (int)type)))
            UIMgr.CmdUI<UICmd_UI_Character_equipGem_choose__setContent>.Send(_buddy, (int)type, EquipKinds.GemPosition(slot));
    }

    bool OpenChoice(string page, List<ProtoData_Item> choices)
    {
        if (choices.Count == 0)
        {
            UI_FloatText.Tell(Name_FloatText.NoEquip);
            return false;
        }
        uiScript_stage.ShowModel(false);
        Open(page);
        return true;
    }
}
