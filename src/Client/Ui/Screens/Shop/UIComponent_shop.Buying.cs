/*
 * Takes a purchase from the card to the booked goods. CB_select opens the item tooltip with this
 * offer, and onOpenItemTip hooks onBuy to its button. onBuy checks limit, money and storage before
 * Buy sends the request. TakePurchase books the answer and refreshes whichever card shows the
 * offer by then.
 */
namespace Kazro.Client.Ui;

// From the press on a card to the server's answer.
public sealed partial class UIComponent_shop
{
    const string BoughtSound = "ui/Play_ui_mainmenu_click_se_20", RefusedSound = "ui/Refuse";
    const string SoldOutSound = "ui/Play_ui_mainmenu_click_se_25";

    static bool IsTelling => UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_FloatText);
    static UI_Tooltip_item? Tooltip => UIMgr.GetUI<UI_Tooltip_item>(Name_UI.UI_Tooltip_item);

    public void CB_select() { if (!IsTelling) OpenTooltip(); }

    void OpenTooltip()
    {
        uiObj_redDot.Active = false;
        if (_data is not { } row) return;
        // A limit of 5 with 5 bought leaves 0, so only the sold-out sound plays and no tooltip
        // opens.
        int left = GetMyLimit(row.mlimit) - _history;
        if (isPurchaseLimit && left < 1)
        {
            UISound.Play(SoldOutSound);
            return;
        }
        if (Belongings.Row(row.item_id) is not { } item) return;
        // Star and level are read from attr_list only if extraTip is empty or its first field is
        // "1"; otherwise both are 0. "star:3|level:10" gives 3 and 10, while a star of 0 or a
        // missing level gives 0 and 0.
        bool isPlain = item.extraTip.Split('|')[0] == "1" || item.extraTip.Length == 0;
        (int star, int level) = isPlain ? StarAndLevel(row.attr_list) : (0, 0);
        string info = isPurchaseLimit ? $"{LimitTitle(row.terms_type)}{left}" : "";
        UIMgr.CmdUI_delay<UICmd_OpenUI>(0, onOpenItemTip).Send(Name_UI.UI_Tooltip_item);
        UIMgr.CmdUI<UICmd_UI_Tooltip_item__setShopContent>.Send(Belongings.Record(item.ID, GLMisc.GetMyItemNumber(item.ID),
            star, level), info, row);
    }

    internal static string LimitTitle(int terms) => terms switch
    {
        1 => Localization.Get("Code_UI_title_daylimit"),
        2 => Localization.Get("Code_UI_title_weeklimit"),
        3 => Localization.Get("Code_UI_title_monthlimit"),
        99 => Localization.Get("Code_UI_title_Onlylimit"),
        _ => "",
    };

    /// <summary>"star:3|level:10".</summary>
    internal static (int Star, int Level) StarAndLevel(string attributes) =>
        Array.ConvertAll(attributes.Split('|'), static part => GLMisc.ToInt(part.Split(':')[^1])) is [> 0
            and var star, var level, ..]
            ? (star, level)
            : (0, 0);

    void onOpenItemTip() { if (Tooltip is { } tooltip) tooltip.CallBack_onButtonClick = onBuy; }

    /// <summary>
    /// The first check that fails decides what the player is told, and nothing is sent. The
    /// products are computed as long, since count times price could overflow an int. For storage, 3
    /// packs of 10 with 975 owned make 1005, too many for a maxquantity of 999.
    /// </summary>
    void onBuy(int in_noUse)
    {
        int count = UI_Tooltip_item.ShopBuyNum;
        if (IsTelling || count < 1 || _data is not { } row || Shop is not { } shop) return;
        if (isPurchaseLimit && GetMyLimit(row.mlimit) - shop.GetHistory(row.id) < count)
            UI_FloatText.Tell(Name_FloatText.ShopFull);
        else if (Belongings.Lacks(row.pay_item_id, (long)count * Price)) UISound.Play(RefusedSound);
        else if (Belongings.Row(row.item_id) is { } item
            && (long)count * row.amount + GLMisc.GetMyItemNumber(item.ID) > item.maxquantity)
        {
            UI_FloatText.Tell(Name_FloatText.MailGetMaxTips, item.name);
        }
        else Buy(row, count, _shopType);
    }

    // When the answer comes this card may show another offer, or be gone.
    static void Buy(CSV_shop row, int count, UI_Shop.ShopType shopType) =>
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Shop_buy>(Proto_Shop_buy.GetUrl(row.id, count), (body, answer) =>
        {
            // The server can still refuse what passed the checks in onBuy, so its codes get the
            // same sounds and texts here.
            if (body.RESULT is Code.NotEnough or Code.NoStamina) UISound.Play(RefusedSound);
            else if (body.RESULT == Code.LimitReached) Tell(Name_FloatText.ShopFull, row, RefusedSound);
            else if (Belongings.Accepted(body, answer)) TakePurchase(body, row, shopType);
        });

    static void TakePurchase(Proto_Shop_buy body, CSV_shop row, UI_Shop.ShopType shopType)
    {
        Belongings.PayThenGet(body.USE_ITEMLIST, body.GET_ITEMLIST);
        Signals.Find<Signal_Shop__buy>()?.Invoke(shopType == UI_Shop.ShopType.Gift);
        Tell(Name_FloatText.ShopBuyOK, row, BoughtSound);
        // NUM replaces the stored count and isn't added to it. The shop keeps it for cards that
        // are filled later.
        Shop?.UpdateHistory(row.id, body.NUM);
        if (Shop?.ShopList.Find(row.id) is not { } card) return;
        card.ShowBought(body.NUM);
        // ShowBought must run before this, because OpenTooltip reckons what is left from the
        // card's own history. The tooltip is renewed only if it still shows this offer.
        if (Tooltip?.Offer?.id == row.id) card.OpenTooltip();
    }

    static void Tell(string key, CSV_shop row, string sound)
    {
        // With the shop closed in the meantime the purchase is still booked, but without text or
        // sound.
        if (!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Shop)) return;
        UI_FloatText.Tell(key, $"{row.sale_value}");
        UISound.Play(sound);
    }
}
