/*
 * Shows a skin from a setContent command: texts, the model wearing it, a light by rarity, and a
 * price if an offer came along. The model is found from the item through its effect to an avatar,
 * and from there to the buddies that can wear it. CB_buy only passes the press on to the item
 * tooltip, so that tooltip must still exist for a purchase.
 */
namespace Kazro.Client.Ui;

/// <summary>Shows a skin on its buddy. It buys through the item tooltip, which stays open below it.</summary>
public sealed class UI_SkinShow : UIBase
{
    const int SkinEffect = 6, SkinPreview = 0;

    public Transform uiTrans_effect;
    /// <summary>The item's name, its buddy's, and the layer on which it is worn.</summary>
    public Label uiLabel_type, uiLabel_name, uiLabel_title;
    public SceneObject uiObj_buddyShare, uiObj_btnBuy;
    public Label uiLabel_buddyShare, uiLabel_buyNumber, uiLabel_intro;
    public Sprite uiSprite_buyIcon;
    public SimpleModelCharacter uiScript_simpleModelCharacter;

    ProtoData_Item? _item;
    CommonEffect? _effect;

    static DataHub Tables => Singleton<DataHub>.Get();

    /// <summary>
    /// Looked up anew at each use. Null without an item, for an item whose effect isn't of type
    /// SkinEffect, or for a missing avatar row.
    /// </summary>
    GameData_ModelAvatar? Avatar =>
        _item is not null && Tables.GetData<GameData_ItemEffect>(_item.cItemId) is { type: SkinEffect } effect
            ? Tables.GetData<GameData_ModelAvatar>(effect.value)
            : null;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_SkinShow__setContent)cmd_setContent);

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        // Hidden until showPageBuddyModel has found a wearer.
        uiObj_buddyShare.Active = false;
    }

    public override void BackExtCallBack() => _effect.OrNull()?.Term();

    void cmd_setContent(ProtoData_Item in_item, bool in_flag, CSV_shop? in_shopData)
    {
        _item = in_item;
        if (_item?.Csv is not { } row) return;
        // Other items get no model or light, but the buy button and price below are still set for
        // them.
        if (row.itemType == (int)EnumItemType.Skin)
        {
            showPageBuddyModel(row);
            // The old light is cleared first, so a second command doesn't leave two of them.
            GLMisc.ClearUiEffect(uiTrans_effect);
            _effect = RarityLight.Play(row.rare, uiTrans_effect, EnumItemType.BuddyItem);
        }
        // Without an offer the screen is a mere preview.
        uiObj_btnBuy.Active = in_shopData is not null;
        if (in_shopData is null) return;
        uiSprite_buyIcon.Object.Active = Belongings.ShowIcon(uiSprite_buyIcon, in_shopData.pay_item_id);
        uiLabel_buyNumber.Text =
            $"{(UI_Tooltip_item.IsShopItemDiscount(in_shopData) ? in_shopData.sale_value : in_shopData.pay_value)}";
    }

    void showPageBuddyModel(GameData_Item item)
    {
        uiLabel_type.Text = item.name;
        uiLabel_intro.Text = item.intro.Replace('^', '\n');
        if (Avatar is not { } avatar) return;
        List<GameData_Character?> wearers = GLMisc.ParseIntFromStr(avatar.buddyId, '|').ConvertAll(FirstCharacter);
        // The first id must lead to a character, whose name is shown; otherwise the rest of the
        // page stays as it is. For "12|15" an unknown 15 is merely left out of the list below.
        if (wearers is not [{ } first, ..]) return;
        uiLabel_name.Text = first.name;
        // An avatar without a model still gets its names and wearers.
        if (avatar.modelId > 0)
        {
            uiScript_simpleModelCharacter.SetCharacter(avatar.modelId, null, avatar.type, SkinPreview, "");
            uiScript_simpleModelCharacter.ZeroModelPositionXZ();
            uiLabel_title.Text = Localization.Get(avatar.type != 0
                ? "UI_ChangeAvatar_insideWorld"
                : "UI_ChangeAvatar_externalWorld");
        }
        uiObj_buddyShare.Active = true;
        uiLabel_buddyShare.Text =
            string.Concat(wearers.OfType<GameData_Character>().Select(static wearer => wearer._subname + "\r\n"));
        UI_Tooltip_item.GetItemhaveString(item, out bool isOwned);
        // A skin that the player already owns can't be bought again.
        GLMisc.SetButtonEnable(uiObj_btnBuy, !isOwned, false);
    }

    /// <summary>
    /// A buddy stands for the first of its characters; one without any gives null.
    /// </summary>
    static GameData_Character? FirstCharacter(int buddyId) =>
        Tables.GetData<GameData_Buddy>(buddyId) is { character: [var id, ..] } ? Tables.GetData<GameData_Character>(id) : null;

    public void CB_playAnim()
    {
        // The animation follows the same test of avatar.type as the layer's title.
        if (Avatar is { } avatar) uiScript_simpleModelCharacter.PlayAnim(avatar.type != 0 ? "show_02" : "show_03");
    }

    public void CB_buy()
    {
        // The tooltip holds the offer and the buy callback, so it is told before this screen
        // closes.
        UIMgr.GetUI<UI_Tooltip_item>(Name_UI.UI_Tooltip_item)?.CB_buy();
        closeMe();
    }
}
