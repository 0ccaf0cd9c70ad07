using System.Globalization;

namespace Kazro.Client.Ui;

// Prices, limits and numbers. The tooltip buys nothing itself: it calls back whoever opened it.
public sealed partial class UI_Tooltip_item
{
    const int _OFFSET_SHOP_ICON_1 = -4, _OFFSET_SHOP_ICON_2 = -4, _MAX_SHOP_BUY_NUMBER = 99;
    const int PaidByGuild = 2;
    const string FullPrice = "100%", Free = "0%";

    public SceneObject uiObj_limitTime, uiObj_limitNumber, uiObj_shopNumber;
    /// <summary>Says that the discount is a share of the full price.</summary>
    public SceneObject uiObj_share;
    public Label uiLabel_limitTime, uiLabel_limitTitle, uiLabel_limitNumber;
    /// <summary>Before the discount, now, and for all that are bought; each with the money beside it.</summary>
    public Label uiLabel_priceFull, uiLabel_discount, uiLabel_price, uiLabel_total;
    /// <summary>How many pieces one purchase brings, when it is more than one.</summary>
    public Label uiLabel_pack;
    public Sprite uiSprite_pay0, uiSprite_pay1, uiSprite_pay2;
    public InputField uiInput_number;
    public Label uiLabel_tradePrice, uiLabel_tradeNumber, uiLabel_tradeTotal;
    public Sprite uiSprite_tradePay1, uiSprite_tradePay2;

    static int _shopBuyNum = 1;

    int _shopPriceEach = 1, _shopBuyLimit = _MAX_SHOP_BUY_NUMBER, _shopBuyMax = _MAX_SHOP_BUY_NUMBER;
    bool _isDiscount;
    /// <summary>On the clock of real seconds; 0 for none.</summary>
    long _shopLimitTimeEndSec, _shownSeconds;
    CSV_shop? _shopData;

    /// <summary>How many the player wants; for whoever buys.</summary>
    public static int ShopBuyNum => _shopBuyNum;

    /// <summary>The shop's offer that is shown, or none.</summary>
    public CSV_shop? Offer => _isFromShop ? _shopData : null;

    static long Seconds => (long)Clock.RealTime;
    static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    void cmd_setShopContent(ProtoData_Item? in_item, string in_info, CSV_shop? in_shopData)
    {
        if (in_item is null) return;
        _shopData = in_shopData;
        BeginSale(in_item);
        refresh_shop(in_shopData);
    }

    void cmd_setGuildShopContent(
        ProtoData_Item? in_item, string in_info, ProtoData_Guild__shopList_shop? in_shopData,
        Proto_Guild__shopList_history? in_shopHistory,
            Proto_Guild__shopList_expire? in_shopExpire)
    {
        if (in_item is null) return;
        BeginSale(in_item);
        refresh_guildShop(in_shopData, in_shopHistory, in_shopExpire);
    }

    void BeginSale(ProtoData_Item item)
    {
        _shopBuyNum = 1;
        uiObj_shopNumber.Active = false;
        uiLabel_pack.Text = "";
        Show(item, true, false);
    }

    void cmd_setTradeContent(ProtoData_Item? in_item, int goodid, int in_price, int itemNum)
    {
        if (in_item is null) return;
        _someId = goodid;
        Show(in_item, false, true);
        refresh_trade(in_price, itemNum);
    }

    /// <summary>The sale price holds now.</summary>
    public static bool IsShopItemDiscount(CSV_shop? in_shopData)
    {
        if (in_shopData is null) return false;
        if (in_shopData.sale_start_at == 0 && in_shopData.sale_end_at == 0) return in_shopData.discount_info != FullPrice;
        long now = Misc.GetServerTime_tsMs();
        return in_shopData.sale_start_at < now && now < in_shopData.sale_end_at;
    }

    void refresh_shop(CSV_shop? row)
    {
        if (row is null) return;
        UI_Shop? shop = UIMgr.GetUI<UI_Shop>(Name_UI.UI_Shop);
        int? left = row.terms_type != 0 && shop is not null
            ? UIComponent_shop.GetMyLimit(row.mlimit) - shop.GetHistory(row.id)
            : null;
        ShowSale(IsShopItemDiscount(row), row.pay_value, row.sale_value, row.discount_info, row.terms_type, left,
            shop?.GetLimitTime(row.id) ?? 0, GLMisc.GetMyItemNumber(row.pay_item_id), row.pay_item_id);
        if (row.amount > 1) uiLabel_pack.Text = GLMisc.Format(Localization.Get("UI_Tooltip_item__pack"), row.amount);
    }

    void refresh_guildShop(ProtoData_Guild__shopList_shop? row, Proto_Guild__shopList_history? history,
        Proto_Guild__shopList_expire? expire)
    {
        if (row is null) return;
        int? left = row.terms_type != 0 ? Math.Max(0, UIComponent_guildShop.GetMyLimit(row.limit) - (history?.num ?? 0)) : null;
        int held = GLMisc.GetMyItemNumber(row.pay_item_id);
        int payItem = row.pay_item_id;
        if (row.shop_type == PaidByGuild)
        {
            payItem = GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GUID_COIN);
            if (UI_Guild.MyGuildInfo?.guildInfo is { id: > 0 } guild) held = guild.coin;
        }
        bool isDiscount = UIComponent_guildShop.IsDiscounted(row, Misc.GetServerTime_dt());
        ShowSale(isDiscount, row.pay_value, row.sale_value, row.discount_info, row.terms_type, left,
            (expire?.exp ?? 0) / 1000, held, payItem);
    }

    void ShowSale(bool isDiscount, int fullPrice, int salePrice, string discount, int terms, int? left,
        long secondsLeft, int held, int payItem)
    {
        _isDiscount = isDiscount;
        _shopPriceEach = isDiscount ? salePrice : fullPrice;
        _shopLimitTimeEndSec = secondsLeft > 0 ? secondsLeft + Seconds : 0;
        _shownSeconds = -1;
        uiObj_limitTime.Active = _shopLimitTimeEndSec > 0;

        uiObj_limitNumber.Active = terms != 0;
        _shopBuyLimit = left ?? _MAX_SHOP_BUY_NUMBER;
        uiLabel_limitNumber.Text = left is null ? "" : Text(left.Value);
        uiLabel_limitTitle.Text = Localization.Get(terms switch
        {
            1 => "Code_UI_Shop__tipOut1",
            2 => "Code_UI_Shop__tipOut2",
            3 => "Code_UI_Shop__tipOut3",
            99 => "Code_UI_Shop__tipOut4",
            _ => "UI__saleAll",
        });
        _shopBuyMax = Math.Min(_shopBuyLimit, _shopPriceEach > 0 ? held / _shopPriceEach : _MAX_SHOP_BUY_NUMBER);

        uiLabel_priceFull.Text = Text(fullPrice);
        uiLabel_price.Text = Text(_shopPriceEach);
        uiLabel_discount.Object.Active = _isDiscount;
        uiObj_share.Active = discount != Free;
        uiLabel_discount.Text = !_isDiscount ? FullPrice : discount == Free ? Localization.Get("Code_UI_Shop__free") : discount;
        ShowMoney(payItem, uiSprite_pay0, uiSprite_pay1, uiSprite_pay2);
        PlaceBefore(uiSprite_pay0, uiLabel_priceFull, _OFFSET_SHOP_ICON_1);
        PlaceBefore(uiSprite_pay1, uiLabel_price, _OFFSET_SHOP_ICON_1);
        bool isEquip = _item?.Csv is { } item && UIComponent_item.IsEquipType(item.itemType);
        uiObj_shopNumber.Active = !isEquip && (!uiObj_limitNumber.Active || _shopBuyLimit > 1);
        refreshShopPrice();
    }

    static void ShowMoney(int itemId, params ReadOnlySpan<Sprite> icons)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_Item>(itemId) is not { } money) return;
        foreach (Sprite icon in icons) icon.Source = UIAtlasMgr.Item?.GetSprite(money.icon);
    }

    static void PlaceBefore(Sprite icon, Label price, int offset) =>
        GLMisc.SetLocalX(icon.Transform, price.Transform.LocalPosition.X - price.Width + offset);

    void refresh_trade(int price, int quantity)
    {
        ShowMoney(GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_ANOTHER_GOLD), uiSprite_tradePay1, uiSprite_tradePay2);
        uiLabel_tradePrice.Text = Text(price);
        uiLabel_tradeNumber.Text = Text(quantity);
        uiLabel_tradeTotal.Text = Text((long)price * quantity);
        PlaceBefore(uiSprite_tradePay1, uiLabel_tradePrice, _OFFSET_SHOP_ICON_1);
        PlaceBefore(uiSprite_tradePay2, uiLabel_tradeTotal, _OFFSET_SHOP_ICON_2);
    }

    void refreshShopPrice()
    {
        uiInput_number.SetQuietly(Text(_shopBuyNum));
        uiLabel_total.Text = Text((long)_shopPriceEach * _shopBuyNum);
        PlaceBefore(uiSprite_pay2, uiLabel_total, _OFFSET_SHOP_ICON_2);
    }

    void SetNumber(int number)
    {
        _shopBuyNum = number;
        refreshShopPrice();
    }

    public void CB_shopMinus() { if (_shopBuyLimit > 0) SetNumber(_shopBuyNum > 1 ? _shopBuyNum - 1 : _shopBuyNum); }
    public void CB_shopPlus() { if (_shopBuyLimit > 0 && _shopBuyNum < _shopBuyLimit) SetNumber(_shopBuyNum + 1); }
    public void CB_shopMax() { if (_shopBuyMax > 0) SetNumber(_shopBuyMax); }
    public void CB_shopMin() { if (_shopBuyLimit > 0) SetNumber(1); }

    public void CallBack_inputConfirm()
    {
        if (_shopBuyLimit >= 1) SetNumber(Math.Clamp(GLMisc.ToInt(uiInput_number.Value), 0, _shopBuyLimit));
    }

    /// <summary>The total follows what is typed: nobody pays what he hasn't seen. An emptied field waits for a number.</summary>
    public void CB_numberTyped()
    {
        bool isEmptied = uiInput_number.Value.Length == 0;
        CallBack_inputConfirm();
        if (isEmptied) uiInput_number.SetQuietly("");
    }

    public void CB_buy()
    {
        if (CallBack_onButtonClick is not { } buy || !IsVisible) return;  // a second press while it closes buys nothing
        buy(_someId);
        closeMe();
    }

    void UpdateCountdown()
    {
        if (_shopLimitTimeEndSec <= 0 || !uiObj_limitTime.Active) return;
        long left = Math.Max(0, _shopLimitTimeEndSec - Seconds);
        if (left == _shownSeconds) return;
        _shownSeconds = left;
        uiLabel_limitTime.Text = UIComponent_shop.CountdownText(left);
    }
}
