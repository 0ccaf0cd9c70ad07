using System.Collections;

namespace Kazro.Client.Ui;

// The large page: a buddy in person, a core, or the icon of anything else.
public sealed partial class UI_Gacha_result
{
    const int _ITEMTYPE_BG_INCRE = 28, InnerSlot = 1, OuterSlot = 0, CharacterFraming = 1;
    const float PortraitDelay = 0.3f;

    public Transform uiTrans_effect;
    public SceneObject uiObj_nodeCore, uiObj_nodeCommon, uiObj_nodeCharacter;
    /// <summary>A mark for each level from 1 to 5.</summary>
    public SceneObject[] uiObj_awakeLevel = [];
    public Label uiLabel_type, uiLabel_name, uiLabel_intro, uiLabel_commonNum;
    public Sprite uiSprite_typeBg, uiSprite_commonItem;
    public Component_itemAddOn component_itemAddon;
    public SimpleModelImage uiScript_simpleModelImage;
    public SimpleModelCharacter uiScript_simpleModelCharacter;
    public Transform uiTrans_simpleModelCoreLifeAnchor, uiTrans_simpleModelCoreAttackAnchor, uiTrans_simpleModelImageAnchor;
    /// <summary>What a life core stands on, its light, and what an attack core has in their place.</summary>
    public SceneObject uiObj_pedestal, uiObj_effectPedestal, uiObj_core;

    CommonEffect? _effect;

    static DataHub Tables => Singleton<DataHub>.Get();

    void ShowPage(SceneObject node, ProtoData_Item item)
    {
        uiObj_pageOne.Active = true;
        foreach (SceneObject other in (ReadOnlySpan<SceneObject>)[uiObj_nodeCore, uiObj_nodeCommon, uiObj_nodeCharacter])
            other.Active = other == node;
        uiLabel_name.Text = item.Csv?.name ?? "";
        uiLabel_intro.Text = item.Csv?.intro.Replace('^', '\n') ?? "";
    }

    void SetTitle(string key)
    {
        uiLabel_type.Text = Localization.Get(key);
        uiSprite_typeBg.Width = uiLabel_type.Width + _ITEMTYPE_BG_INCRE;
    }

    void Celebrate(ProtoData_Item item, string sound)
    {
        GLMisc.ClearUiEffect(uiTrans_effect);
        _effect = item.Csv is { } row ? RarityLight.Play(row.rare, uiTrans_effect, TypeOf(item)) : null;
        UISound.Play(sound);
    }

    void showPageBuddyModel(ProtoData_Item item)
    {
        ShowPage(uiObj_nodeCharacter, item);
        SetTitle("UI_Gacha__newBuddy");
        if (UI_RewardShow.GetCharacterOfBuddyItem(item.cItemId) is not { } character
            || GLMisc.GetBuddyDataOfCharacterId(character.ID) is not { } row)
        {
            return;
        }
        if (GLMisc.GetVirtualBuddyByBuddyID(row.ID) is not { Characters: [{ } first, ..] }) return;
        int level = Tables.GetData<GameData_ItemEffect>(item.cItemId) is { } effect ? GLMisc.ToInt(effect.ext) : 1;
        for (int i = 0; i < uiObj_awakeLevel.Length; i++) uiObj_awakeLevel[i].Active = level == i + 1;
        uiLabel_name.Text = character.name;
        if ((first.GetModelData(InnerSlot) ?? first.GetModelData(OuterSlot)) is { ID: > 0 } model)
            BeginTask(showPortrait(model.ID));
    }

    // A preview is a picture with its own camera: where that picture lies is where the model is seen.
    static void Place(Component preview, Transform anchor) => preview.Transform.Position = anchor.Position;

    IEnumerator showPortrait(int modelId)
    {
        SimpleModelCharacter preview = uiScript_simpleModelCharacter;
        Widget picture = preview.GetComponent<Widget>()!;
        Place(preview, uiTrans_simpleModelImageAnchor);
        preview.SetCharacter(modelId, null, InnerSlot, CharacterFraming, "show_02");
        preview.ShowModel(false);
        picture.Alpha = 0;  // it still holds the buddy before
        yield return Wait.Seconds(PortraitDelay);
        preview.ShowModel(true);
        picture.Alpha = 1;
    }

    void showPageCoreModel(ProtoData_Item item)
    {
        if (item.Csv is not { } row) return;
        ShowPage(uiObj_nodeCore, item);
        bool isLife = TypeOf(item) == EnumItemType.CoreLife;
        SetTitle(isLife ? "UI_Gacha__newGen" : "UI_Gacha__newCore");
        Place(uiScript_simpleModelImage, isLife ? uiTrans_simpleModelCoreLifeAnchor : uiTrans_simpleModelCoreAttackAnchor);
        if (GLMisc.GetEquipCoreDataOfItemCsvId(row.ID) is not { } core) return;
        if (Tables.GetData<GameData_Character>(core.charId) is { } looks) uiScript_simpleModelImage.SetCore(looks.model);
        uiObj_pedestal.Active = isLife;
        uiObj_effectPedestal.Active = isLife;
        uiObj_core.Active = !isLife;
        string style = core.classId switch { 1 => "Blade", 3 => "Magic", 4 => "Combat", _ => "SciTech" };
        uiScript_simpleModelImage.SetCoreEffect(isLife ? $"eff_UI_hexindizuo_{style}_0{row.rare}" : "");
    }

    /// <summary>How far shards are from the buddy that they make, while it is missing.</summary>
    static string Towards(GameData_Item row)
    {
        VecInt2 buddy = GLMisc.GetBuddyIdCanBeComposedByItemEffect(row);
        if (buddy.x < 1 || GLMisc.GetBuddyOfMine(buddy.x) is not null) return "";
        int left = buddy.y - GLMisc.GetMyItemNumber(row.ID);
        return "\n" + (left > 0
            ? GLMisc.Format(Localization.Get("UI_Gacha__shardsLeft"), left)
            : Localization.Get("UI_Gacha__shardsDone"));
    }

    void ShowCommonPage(ProtoData_Item item)
    {
        ShowPage(uiObj_nodeCommon, item);
        if (item.Csv is { } row) uiLabel_intro.Text += Towards(row);
        uiLabel_commonNum.Text = $"{Localization.Get("UI_LevelResult__number")}{item.itemNum}";
        bool isDecorated = component_itemAddon.Object.Active = component_itemAddon.Init(item.Csv);
        uiSprite_commonItem.Object.Active = !isDecorated;
        if (!isDecorated) Belongings.ShowIcon(uiSprite_commonItem, item.cItemId);
    }
}
