namespace Kazro.Client.Ui;

// From the tap on the card, through the item's tooltip, to the server's answer.
public sealed partial class UIComponent_guildShop
{
    const string BoughtSound = "ui/Play_ui_mainmenu_click_se_20", RefusedSound = "ui/Refuse";
    const string SoldOutSound = "ui/Play_ui_mainmenu_click_se_25";

    static UI_Guild_pageMyShop? Shop => UI_Guild.Shown?.uiScript_pageMyShop;
    static bool IsToastOpen => UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_FloatText);
    static PackageSystem Bag => Singleton<PlayerManager>.Get().Master.PackageSubSystem;

    public void DoClick()
    {
        if (IsToastOpen || Limit < 0) return;
        if (IsLimited && Left < 1) UISound.Play(SoldOutSound);
        else ShowTooltip();
    }

    public void onBuy()
    {
        int count = UI_Tooltip_item.ShopBuyNum;
        if (IsToastOpen || count < 1 || Limit < 0 || Item is not { } item) return;
        GuildPrice price = Price with { Count = Price.Count * count };
        if (IsLimited && Left < count) UI_FloatText.Tell(Name_FloatText.ShopFull);
        else if (price.Row is not null && !price.IsCoveredBy(IsForGuild ? UI_Guild.MyGuild!.coin : price.Held))
            UISound.Play(RefusedSound);
        else if (item.maxquantity < count + Bag.GetItemNumber(item.ID))
            UI_FloatText.Tell(Name_FloatText.MailGetMaxTips, item.name);
        else if (IsForGuild) proto_Guild__shopBuyMaster(count);
        else proto_Guild__shopBuyMember(count);
    }

    void ShowTooltip()
    {
        if (Item is not { } item) return;
        string info = IsLimited ? UIComponent_shop.LimitTitle(_shopData.terms_type) + Left : "";
        (int star, int level) = item.extraTip.Split('|')[0] is "" or "1"
            ? UIComponent_shop.StarAndLevel(_shopData.attr_list)
            : (0, 0);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_item);
        // By the goods: this row is gone after the first purchase.
        int goodsId = GoodsId;
        UIMgr.GetUI<UI_Tooltip_item>(Name_UI.UI_Tooltip_item)
            ?.CallBack_onButtonClick = _ => Shop?.uiCtrl_guildShop.RowOf(goodsId)?.onBuy();
        ProtoData_Item shown = Belongings.Record(item.ID, Bag.GetItemNumber(item.ID), star, level);
        UIMgr.CmdUI<UICmd_UI_Tooltip_item__setGuildShopContent>.Send(shown, info, _shopData, _history, _expire);

    }

    void proto_Guild__shopBuyMember(int count) =>
        Shop?.Request.Ask<Proto_Guild__shopBuyMember>(Proto_Guild__shopBuyMember.GetUrl(), (body, text) =>
        {
            if (!IsAccepted(body.RESULT, text)) return;
            Bag.UpdateData_numDecrease(body.USE_ITEMLIST);
            Bag.UpdateData_numIncrease(body.GET_ITEMLIST);
            Bought(body.NUM);
        }, GoodsId, count);

    void proto_Guild__shopBuyMaster(int count) =>
        Shop?.Request.Ask<Proto_Guild__shopBuyMaster>(Proto_Guild__shopBuyMaster.GetUrl(), (body, text) =>
        {
            if (IsAccepted(body.RESULT, text)) Bought(body.NUM);
        }, GoodsId, count);

    static bool IsAccepted(int result, string text)
    {
        if (result == Code.LimitReached && Shop is not null) UI_FloatText.Tell(Name_FloatText.ShopFull);
        if (result is Code.NotEnough or Code.NoStamina or Code.LimitReached) UISound.Play(RefusedSound);
        else if (result != 1) Debug.LogError("Response error: " + text);
        return result == 1;
    }

    void Bought(int inPeriod)
    {
        if (UI_Guild.Shown is not { } window || !this.IsAlive()) return;
        UI_FloatText.Tell(Name_FloatText.ShopBuyOK, $"{_shopData.sale_value}");
        UISound.Play(BoughtSound);
        (_history ??= new Proto_Guild__shopList_history { id = GoodsId }).num = inPeriod;
        refresh_hisTory();
        if (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Tooltip_item)) ShowTooltip();
        window.BeginInit();
    }
}
