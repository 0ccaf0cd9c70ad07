namespace Kazro.Client.Ui;

/// <summary>Raises a core with other cores and their food, up to the end of its stage.</summary>
public sealed partial class UI_Character_equipCore_upgrade : EquipUpgradePage
{
    public CoreStage uiScript_stage;
    public CoreStars uiScript_stars;
    public CoreSkillCard uiScript_skill;
    public AttributeLine uiScript_attribute;
    public SceneObject uiObj_btnBreak;

    /// <summary>The core on the stage: drawing it anew would begin its effect anew.</summary>
    ProtoData_Item? _staged;

    protected override int Cap => GLMisc.GetEquipCoreLevelBreakLimit(_item!.cItemId, _item.level);
    protected override string Notice =>
        Text(_item?.level >= LastLevel ? MaxLevelText : "UI_Character_equipCore__upgrade_breakIntro");

    GameData_EquipCore? CoreData => GLMisc.GetEquipCoreDataOfItemCsvId(_item?.cItemId ?? 0);

    /// <summary>Feeds materials to a core or a gem: unique id (x), pieces (y) and item type (z) of each.</summary>
    public static void Proto_Equip__upgrade(ProtoData_Item? in_item, List<VecLongIntInt>? in_param, Action? in_action)
    {
        if (in_item is not null && in_param is { Count: > 0 }) SendUpgrade(in_item, in_param, false, in_action);
    }

    internal static void SendUpgrade(ProtoData_Item item, List<VecLongIntInt> materials, bool breaksThrough, Action? done) =>
        ServerRequest.Send<Proto_Equip__newUpgrade>(Proto_Equip__newUpgrade.GetUrl(), body =>
        {
            if (body.DATA is { } now)
            {
                UISound.Play(item.level < now.level ? "ui/Play_ui_mainmenu_click_se_88" : "ui/Play_ui_mainmenu_click_se_50");
                Bag.UpdateData_upgradeLevel(item.itemId, now.level, now.curexp);
                Signals.Find<Signal_Equip__upgrade>()?.Invoke(item.itemId, item.cItemId, now.level);
            }
            Bag.UpdateData_numDecrease(body.USE_ITEMLIST);
            done?.Invoke();
            CompositeValueNotify.UpdateValue();
        }, item.itemId, materials, breaksThrough);

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Character_equipCore_upgrade__setContent)cmd_setContent);

    public override void BackExtCallBack() => uiScript_stage.ShowModel(false);

    public override void BackRefreshUI()
    {
        uiScript_stage.Reveal();
        refresh();
    }

    public void CB_close() => closeMe();
    public void CB_preCore() => Turn(-1);
    public void CB_nextCore() => Turn(1);

    public void CB_break()
    {
        if (_item is null) return;
        uiScript_stage.ShowModel(false);
        Open(Name_UI.UI_Character_equipCore_break);
        UIMgr.CmdUI<UICmd_UI_Character_equipCore_break__setContent>.Send(_item);
    }

    public override void CallBack_ItemChooseAdd(int in_index)
    {
        if (checkExpIsFull(0)) UI_FloatText.Tell(Name_FloatText.ExpFull);
        else if (!checkExpIsFull(uiScript_choose.GetSingleExpOfIndex(in_index))) doItemChooseAdd(in_index);
        else UI_PopConfirm.Ask(Text("UI_Character_equipCore__upgrade_expFull_1"), () => doItemChooseAdd(in_index));
    }

    protected override int[] LevelExpOf(int itemCsvId) => EquipKinds.CoreLevelExp(itemCsvId);

    protected override bool IsMaterial(EnumItemType type) =>
        type is EnumItemType.CoreAttack or EnumItemType.CoreLife or EnumItemType.CoreFood;

    protected override void ShowItem(ProtoData_Item item, int levelAfter)
    {
        uiObj_btnBreak.Active = item.level < LastLevel;
        uiScript_stars.ShowAround(item, 0);
        if (CoreData is not { } core) return;
        uiLabel_type.Text = EquipKinds.CoreTypeText(core.type);
        uiScript_attribute.ShowCore(core, item.level, levelAfter > item.level ? levelAfter : null);
        uiScript_skill.Show(core.type, item);
        if (item != _staged) uiScript_stage.Show(_staged = item);
    }

    protected override void Confirm()
    {
        if (ExpMissing >= 0) Send();
        else if (Cap < LastLevel) UI_PopConfirm.Ask(Text("Character_coreFedBeyondStage", Cap), Send);
        else UI_PopConfirm.Ask(Text("UI_Character_v2_equipCore__upgrade_confirm"), Send, prefersNo: true);

        void Send() => Feed(() => PlayEffect("eff_UI_hexindizuoqianghua", uiScript_stage.uiTrans_effects));
    }

    void Turn(int step)
    {
        if (CoreData is { } core) cmd_setContent(EquipKinds.Neighbour(EquipKinds.Cores(core.type, core.classId), _item, step));
    }
}
