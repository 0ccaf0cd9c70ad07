namespace Kazro.Client.Ui;

/// <summary>Raises a gem with other gems and their food.</summary>
public sealed class UI_Character_equipGem_upgrade : EquipUpgradePage
{
    /// <summary>With an attribute's key behind it, the name of its picture.</summary>
    public const string ATTR_TYPE_ICON = "attr";
    const string EFFECT_UI_INTENSIFY = "eff_UI_qianghua";

    public Sprite uiSprite_gem;
    public AttributeLine[] uiArrScript_line = [];

    protected override int Cap => LastLevel;
    protected override string Notice => Text(MaxLevelText);

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Character_equipGem_upgrade__setContent)cmd_setContent);

    public void CB_close()
    {
        UI_Character_equipGem_choose.Opened?.BackRefreshUI();
        UI_Character_equipCoreAndGem.Opened?.Refresh();
        closeMe();
    }

    public void CB_preGem() => Turn(-1);
    public void CB_nextGem() => Turn(1);

    public override void CallBack_ItemChooseAdd(int in_index)
    {
        if (checkExpIsFull(0)) UI_FloatText.Tell(Name_FloatText.ExpFull);
        else doItemChooseAdd(in_index);
    }

    protected override int[] LevelExpOf(int itemCsvId) =>
        [.. GLMisc.GetLevelDataOfEquipGem(itemCsvId).Select(static row => row.exp)];

    protected override bool IsMaterial(EnumItemType type) =>
        type is EnumItemType.GemTriangle or EnumItemType.GemSquare or EnumItemType.GemFood;

    protected override void ShowItem(ProtoData_Item item, int levelAfter)
    {
        uiSprite_gem.Source = UIAtlasMgr.Item?.GetSprite(item.Csv?.icon);
        uiLabel_type.Text = EquipKinds.GemTypeText(EquipKinds.GemTypeOf(item));
        int[] lines = [.. item.arrAttr.Where(line => At(line, item.level).x >= 0)
            .OrderBy(line => GLMisc.GetAttributeGroup(At(line, item.level).x))];
        for (int i = 0; i < uiArrScript_line.Length; i++)
        {
            if (i < lines.Length)
                uiArrScript_line[i].Show(At(lines[i], item.level), levelAfter > item.level ? At(lines[i], levelAfter) : null);
            else uiArrScript_line[i].Object.Active = false;
        }

        static VecInt2 At(int line, int level) => GLMisc.GetEquipGemLineAttributeBonus(line, level);
    }

    protected override void Confirm()
    {
        PlayEffect(EFFECT_UI_INTENSIFY, uiSprite_gem.Transform);
        Feed(null);
    }

    void Turn(int step) => cmd_setContent(EquipKinds.Neighbour(EquipKinds.Gems(EquipKinds.GemTypeOf(_item)), _item, step));
}
