namespace Kazro.Client.Ui;

/// <summary>Presents one new thing: a buddy in person, anything else by its icon.</summary>
public sealed class UI_RewardShow : UIBase
{
    const int Rare = 3;
    const string Entrance = "show_02";

    public SceneObject uiObj_thing, uiObj_friend;
    public UIComponent_item uiScript_item;
    public BuddyFigure uiScript_figure;
    public Transform uiTrans_light;
    public Label uiLabel_thing, uiLabel_name, uiLabel_subName, uiLabel_trait, uiLabel_class, uiLabel_intro;
    public Sprite uiSprite_trait, uiSprite_class;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_RewardShow__SetContent)cmd_SetContent);

    protected override void callBack_Release_A(int in_index) => closeMe();
    public void CB_clickBg() => closeMe();

    void cmd_SetContent(GameData_Item? in_buddyItemData)
    {
        if (in_buddyItemData is not { } item) return;
        UIMgr.LetBeSeen();
        GameData_Character? character = item.itemType == (int)EnumItemType.BuddyItem ? GetCharacterOfBuddyItem(item.ID) : null;
        GameData_Buddy? buddy = character is null ? null : GLMisc.GetBuddyDataOfCharacterId(character.ID);
        uiObj_thing.Active = buddy is null;
        uiObj_friend.Active = buddy is not null;
        GLMisc.ClearUiEffect(Transform);
        if (buddy is not null) ShowFriend(item, buddy, character!);
        else ShowThing(item);
        UISound.Play(item.rare > Rare ? "choujiang/Play_xiyou_jiang" : "choujiang/Play_putong_jiang");
    }

    void ShowThing(GameData_Item item)
    {
        uiScript_item.Init(item.ID);
        uiScript_item.uiObj_bottom.Active = false;
        uiLabel_thing.Text = item.name;
        playEffectByRarity(item, uiScript_item.Transform.Parent);
    }

    void ShowFriend(GameData_Item item, GameData_Buddy buddy, GameData_Character character)
    {
        uiLabel_name.Text = character.name;
        uiLabel_subName.Text = character._subname;
        uiLabel_intro.Text = character.desc.Replace('^', '\n');
        uiSprite_trait.Source = UI_Character.TraitSprite(character.attackType);
        uiLabel_trait.Text = Localization.Get("UI_Character_v2_fate" + character.attackType);
        uiSprite_class.Source = UI_Character.ClassSprite(buddy.classid);
        uiLabel_class.Text = Localization.Get("UI_Character_v2_class" + buddy.classid);
        GLMisc.GetDefaultModelOfBuddy(buddy.ID, out GameData_Model? city, out GameData_Model? fighting);
        uiScript_figure.ShowCompany(buddy.ID);
        uiScript_figure.Show((fighting ?? city)?.ID ?? 0, null);
        uiScript_figure.uiScript_model.PlayAnim(Entrance);
        RarityLight.Play(item.rare, uiTrans_light, EnumItemType.BuddyItem);
        Misc.SetLayer(uiTrans_light.Object, uiTrans_light.Object.Layer);
    }

    /// <summary>The light behind an item of its rarity.</summary>
    public CommonEffect? playEffectByRarity(GameData_Item? in_item, Transform? in_root)
    {
        if (in_item is null || in_root == null) return null;
        string name = in_item.rare switch
        {
            1 => "eff_UI_daoju_gray",
            2 => "eff_UI_daoju_green",
            3 => "eff_UI_daoju_blue",
            4 => "eff_UI_daoju_Purple",
            _ => "eff_UI_daoju_yellow",
        };
        CommonEffect? effect = GLMisc.PlayUIEffect(name, in_root!, false);
        if (effect != null) Misc.SetLayer(effect!.Object, in_root!.Object.Layer);
        return effect;
    }

    /// <summary>The character that comes with an item, or none.</summary>
    public static GameData_Character? GetCharacterOfBuddyItem(int in_itemCsvId)
    {
        DataHub hub = Singleton<DataHub>.Get();
        return hub.GetData<GameData_ItemEffect>(in_itemCsvId) is { } effect
            && hub.GetData<GameData_Buddy>(effect.value) is { character: [> 0 and var id, ..] }
            ? hub.GetData<GameData_Character>(id)
            : null;
    }
}
