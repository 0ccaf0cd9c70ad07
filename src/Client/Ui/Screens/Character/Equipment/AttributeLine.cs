namespace Kazro.Client.Ui;

/// <summary>One attribute of a core or a gem; where it is about to rise, with what it will be.</summary>
public sealed class AttributeLine : Component
{
    public Sprite uiSprite_icon;
    public Label uiLabel_title, uiLabel_value;
    [Optional] public Label? uiLabel_group, uiLabel_groupEng, uiLabel_to;
    [Optional] public SceneObject? uiObj_to;

    /// <param name="bonus">Attribute key and value.</param>
    public void Show(VecInt2 bonus, VecInt2? to = null)
    {
        Write(GLMisc.GetAttributeGroupText(bonus.x), GLMisc.GetAttributeTitle(bonus.x),
            GLMisc.GetAttributeValueString(bonus.x, bonus.y));
        uiSprite_icon.Source = bonus.x < 0
            ? null
            : UIAtlasMgr.Common?.GetSprite(UI_Character_equipGem_upgrade.ATTR_TYPE_ICON + bonus.x);
        uiLabel_groupEng?.Text = GLMisc.GetAttributeGroupTextEng(bonus.x);
        uiLabel_to?.Text = to is null ? "" : GLMisc.GetAttributeValueString(to.x, to.y);
        uiObj_to?.Active = to is not null;
    }

    /// <summary>What a core is there for: attack or health.</summary>
    public void ShowCore(GameData_EquipCore core, int level, int? toLevel)
    {
        Show(GLMisc.GetEquipCoreAttributeBonus(core.itemId, level),
            toLevel is { } to ? GLMisc.GetEquipCoreAttributeBonus(core.itemId, to) : null);
        int key = (int)(core.type == (int)EnumCoreType.Attack ? CharacterAttribKey.Attack : CharacterAttribKey.HP);
        uiLabel_title.Text = GLMisc.GetAttributeTitle(key);
        uiSprite_icon.Source = UIAtlasMgr.Common?.GetSprite(UI_Character_equipGem_upgrade.ATTR_TYPE_ICON + key);
    }

    /// <summary>A line that is still to be rolled.</summary>
    public void ShowUnknown()
    {
        const string Unknown = "UI_Character_v2_equipGem__reRollResult__unknown";
        Write(Localization.Get(Unknown + 1), Localization.Get(Unknown + 2), Localization.Get(Unknown + 3));
        uiSprite_icon.Source = null;
    }

    void Write(string group, string title, string value)
    {
        Object.Active = true;
        uiLabel_group?.Text = group;
        uiLabel_title.Text = title;
        uiLabel_value.Text = value;
    }
}
