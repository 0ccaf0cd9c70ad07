using System.Collections;
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The character sheet and its pages.</summary>
static class CharacterSamples
{
    const int AttackCore = 2113, LifeCore = 2212, CoreFood = 143, Gem = 2303, Shion = 3;

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    static Buddy Hero => Master.BuddySubSystem.Main!;

    public static void UI_Character() => Open(Name_UI.UI_Character);

    public static void UI_Character__order()
    {
        Open(Name_UI.UI_Character);
        Client.Ui.UI_Character.Opened!.CB_orderFilter();
    }

    public static void UI_Character__shared() =>
        Show<UICmd_UI_Character__showShare>(Name_UI.UI_Character)(Shion, 58, 5, 1620, 14980, 103, 61200, 15200);

    public static void UI_Character_classIntro()
    {
        Open(Name_UI.UI_Character);
        Client.Ui.UI_Character.Opened!.CB_ClassIntro();
    }

    public static void UI_Character_traitRelationship() => Open(Name_UI.UI_Character_traitRelationship);

    public static void UI_Character_attribute()
    {
        Show<UICmd_UI_Character_attribute__setContent>(Name_UI.UI_Character_attribute)(Hero);
        Choose(Name_UI.UI_Character_attribute, 2);
    }

    public static void UI_Character_awake() => Show<UICmd_UI_Character_awake__setContent>(Name_UI.UI_Character_awake)(Hero);

    public static IEnumerator UI_Character_equipCoreAndGem()
    {
        Show<UICmd_UI_Character_equipCoreAndGem__setContent>(Name_UI.UI_Character_equipCoreAndGem)(Hero);
        yield return Settle();
        Client.Ui.UI_Character_equipCoreAndGem.Opened!.CB_quickEquip();
    }

    public static void UI_Character_equipCore_choose() =>
        Show<UICmd_UI_Character_equipCore_choose__setContent>(Name_UI.UI_Character_equipCore_choose)(Hero,
            (int)EnumCoreType.Life);

    public static void UI_Character_equipCore_upgrade()
    {
        Show<UICmd_UI_Character_equipCore_upgrade__setContent>(Name_UI.UI_Character_equipCore_upgrade)(Held(AttackCore));
        Choose(Name_UI.UI_Character_equipCore_upgrade, 1);
    }

    /// <summary>Only what has been fed to the end of its stage can be broken through.</summary>
    public static IEnumerator UI_Character_equipCore_break()
    {
        ProtoData_Item core = Held(LifeCore), food = Held(CoreFood);
        Client.Ui.UI_Character_equipCore_upgrade.Proto_Equip__upgrade(core, [new(food.itemId, 2, food.Csv!.itemType)], null);
        yield return Settle();
        Show<UICmd_UI_Character_equipCore_break__setContent>(Name_UI.UI_Character_equipCore_break)(core);
    }

    public static void UI_Character_equipCore_break_result() =>
        Show<UICmd_UI_Character_equipCore_break_result__setContent>(Name_UI.UI_Character_equipCore_break_result)(CoreAt(11));

    public static void UI_Character_equipGem_choose() =>
        Show<UICmd_UI_Character_equipGem_choose__setContent>(Name_UI.UI_Character_equipGem_choose)(Hero,
            (int)EnumGemType.Triangle, 1);

    public static void UI_Character_equipGem_upgrade()
    {
        Show<UICmd_UI_Character_equipGem_upgrade__setContent>(Name_UI.UI_Character_equipGem_upgrade)(Held(Gem));
        Choose(Name_UI.UI_Character_equipGem_upgrade, 1);
    }

    public static void UI_Character_equipGem_reroll() =>
        Show<UICmd_UI_Character_equipGem_reroll__setContent>(Name_UI.UI_Character_equipGem_reroll)(Held(Gem));
    public static void UI_Character_equipGem_setting() =>
        Show<UICmd_UI_Character_equipGem_setting__setContent>(Name_UI.UI_Character_equipGem_setting)(Held(Gem));
    public static void UI_Character_skill() => Show<UICmd_UI_Character_skill__setContent>(Name_UI.UI_Character_skill)(Hero);
    public static void UI_Character_skill_video() =>
        Show<UICmd_UI_Character_skill_video_setContent>(Name_UI.UI_Character_skill_video)(Hero, 1);
    public static void UI_Character_talent() => Show<UICmd_UI_Character_talent__setContent>(Name_UI.UI_Character_talent)(Hero);
    public static void UI_Character_compositeValue() =>
        Show<UICmd_UI_Character_compositeValue__setContent>(Name_UI.UI_Character_compositeValue)(Hero);
    public static void UI_Character_compositeValuePopInfo() => Open(Name_UI.UI_Character_compositeValuePopInfo);
    public static void UI_Character_compositeValuePosition() => Open(Name_UI.UI_Character_compositeValuePosition);
    public static void UI_CompositeValueNotify() =>
        Show<UICmd_UI_CompositeValueNotify__SetContent>(Name_UI.UI_CompositeValueNotify)(18450, 19872);
    public static void UI_Portrait() => Show<UICmd_UI_Portrait__setContent>(Name_UI.UI_Portrait)();
    public static void UI_ChangeAvatar() => Show<UICmd_UI_ChangeAvatar__centerOnBuddy>(Name_UI.UI_ChangeAvatar)(Hero.ID);

    /// <summary>Opens a screen; what comes back sends it a command.</summary>
    static T Show<T>(string screen) where T : Delegate
    {
        Open(screen);
        return UIMgr.CmdUI<T>.Send;
    }

    static ProtoData_Item Held(int item) => Master.PackageSubSystem.GetItemOfCsvId(item)!;

    static ProtoData_Item CoreAt(int level) => new(LifeCore, 1, 1, level, 0, 0, 0, 0, 0);

    static void Choose(string page, int material) => UIMgr.GetUI<IMaterialPage>(page)!.CallBack_ItemChooseAdd(material);
}
