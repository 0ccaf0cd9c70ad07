namespace Kazro.Client.Ui;

/// <summary>Chooses the attack core or the life core that a buddy wears.</summary>
public sealed class UI_Character_equipCore_choose : EquipChoicePage
{
    const float StarsX = -255;

    public CoreStage uiScript_stage;
    public CoreStars uiScript_stars;
    public CoreSkillCard uiScript_skill;
    public AttributeLine uiScript_attribute;
    public Label uiLabel_skillName;

    public int CurrentCore { get; private set; } = (int)EnumCoreType.Attack;

    /// <summary>The cores of a kind that fit the buddy's class, also those that others wear; the least first.</summary>
    public static List<ProtoData_Item> ScanCoreNeedShow(Buddy? in_buddy, int in_coreType) =>
        in_buddy is not null && Row<GameData_Buddy>(in_buddy.ID) is { } row ? EquipKinds.Cores(in_coreType, row.classid) : [];

    /// <param name="in_equipList">Unique id and position of each thing to put on.</param>
    /// <param name="in_action">Does the same to the player's data, once the server has agreed.</param>
    public static void Proto_Equip__wear(Buddy? in_buddy, List<VecLongInt> in_equipList, Action? in_action)
    {
        if (in_buddy is null || in_equipList.Count == 0) return;
        ServerRequest.Send<Proto_Equip__newWear>(Proto_Equip__newWear.GetUrl(), _ =>
        {
            RefreshHints();
            in_action?.Invoke();
            CompositeValueNotify.UpdateValue();
        }, in_buddy.ID, in_equipList);
    }

    public static void Proto_Equip__unWear(Buddy? in_buddy, int in_positionId, long in_itemId, Action? in_action)
    {
        if (in_buddy is null) return;
        ServerRequest.Send<Proto_Equip__newUnWear>(Proto_Equip__newUnWear.GetUrl(), _ =>
        {
            in_action?.Invoke();
            CompositeValueNotify.UpdateValue();
        }, in_buddy.ID, in_positionId, in_itemId);
    }

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Character_equipCore_choose__setContent)cmd_setContent);

    public override void BackExtCallBack() => uiScript_stage.ShowModel(false);

    public override void BackRefreshUI()
    {
        uiScript_stage.Reveal();
        base.BackRefreshUI();
    }

    public void CB_Strength()
    {
        if (!checkIsPress() || _choosedItem is null) return;
        uiScript_stage.ShowModel(false);
        Open(Name_UI.UI_Character_equipCore_upgrade);
        UIMgr.CmdUI<UICmd_UI_Character_equipCore_upgrade__setContent>.Send(_choosedItem);
    }

    protected override List<ProtoData_Item> Choices(Buddy buddy) => ScanCoreNeedShow(buddy, CurrentCore);

    protected override long WornBy(Buddy buddy) =>
        CurrentCore == (int)EnumCoreType.Attack ? buddy.EquipWear.CoreAttack : buddy.EquipWear.CoreLife;

    protected override void refresh_right(Buddy buddy, ProtoData_Item item)
    {
        uiLabel_type.Text = EquipKinds.CoreTypeText(CurrentCore);
        uiLabel_skillName.Text = item.Csv?.name ?? "";
        uiScript_attribute.Show(GLMisc.GetEquipCoreAttributeBonus(item));
        uiScript_stars.ShowAround(item, StarsX);
        uiScript_skill.Show(CurrentCore, item);
        uiScript_stage.Show(item);
    }

    protected override void Wear(Buddy buddy, long uid, Buddy? former)
    {
        int type = CurrentCore;
        Proto_Equip__wear(buddy, [new VecLongInt(uid, type)], () =>
        {
            former?.EquipWear.UpdateData_coreWear(0, type);
            buddy.EquipWear.UpdateData_coreWear(uid, type);
            CB_close();
        });
    }

    protected override void TakeOff(Buddy buddy, long uid)
    {
        int type = CurrentCore;
        Proto_Equip__unWear(buddy, type, uid, () =>
        {
            buddy.EquipWear.UpdateData_coreWear(0, type);
            CB_close();
        });
    }

    void cmd_setContent(Buddy? in_buddy, int in_coreType)
    {
        if (in_buddy is null) return;
        _buddy = in_buddy;
        CurrentCore = in_coreType;
        uiLabel_title.Text = Text(in_coreType == (int)EnumCoreType.Attack
            ? "UI_UI_Character_v2_equipCore__choose__title"
            : "UI_UI_Character_v2_equipCore__choose__title__health");
        refresh_chooseList();
    }
}
