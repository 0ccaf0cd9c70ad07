namespace Kazro.Client.Ui;

/// <summary>Presents one new thing, mostly a buddy.</summary>
public sealed class UI_RewardShow : UIBase
{
    const int Rare = 3;

    public UIComponent_item uiScript_item;
    public Label uiLabel_name;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_RewardShow__SetContent)cmd_SetContent);

    public void CB_clickBg() => closeMe();

    void cmd_SetContent(GameData_Item? in_buddyItemData)
    {
        if (in_buddyItemData is null) return;
        uiScript_item.Init(in_buddyItemData.ID);
        uiScript_item.uiObj_bottom.Active = false;
        if (in_buddyItemData.itemType == (int)EnumItemType.BuddyItem && GetCharacterOfBuddyItem(in_buddyItemData.ID) is { } character)
            uiLabel_name.Text = character.name;
        playEffectByRarity(in_buddyItemData, uiScript_item.Transform.Parent);
        UISound.Play(in_buddyItemData.rare > Rare ? "choujiang/Play_xiyou_jiang" : "choujiang/Play_putong_jiang");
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
        return hub.GetData<GameData_ItemEffect>(in_itemCsvId) is { } effect && hub.GetData<GameData_Buddy>(effect.value) is { character: [> 0 and var id, ..] }
            ? hub.GetData<GameData_Character>(id) : null;
    }
}
