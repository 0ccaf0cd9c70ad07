namespace Kazro.Client.Ui;

/// <summary>Prices a stack and puts it on the market: how many, for how much each, and for how many days.</summary>
public sealed class UI_TradeTip_Sell : UIBase
{
    public UIComponent_item uiScript_item;
    public Label uiLabel_name, uiLabel_Own, uiLabel_PriceRangeTitle, uiLabel_Price, uiLabel_Tax, uiLabel_Revenue;
    public InputField uiInput_count, uiInput_unit;
    public Sprite uiSprite_coinItemIcon;
    /// <summary>For one, three and five days.</summary>
    public SceneObject[] uiObjArr_Select = [], uiObjArr_UnSelect = [];

    ProtoData_Item? _itemData;
    int _maxQuantity, _lowPrice, _highPrice;
    /// <summary>In parts of 10,000.</summary>
    int _tax;
    int _sellQuantity, _sellPrice, _sellTime;

    /// <summary>In single precision, as the server keeps it back.</summary>
    public static int TaxOf(int total, int rate) => (int)MathF.Floor(rate / 10000f * total);

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_TradeSell)cmd_Init);

    void cmd_Init(ProtoData_Item? itemdata)
    {
        _itemData = itemdata;
        setItemInfo(itemdata);
        _sellTime = 1;
        Set(1, _lowPrice);
    }

    void setItemInfo(ProtoData_Item? itemdata)
    {
        if (itemdata is null) return;
        if (itemdata.Csv is not { } item)
        {
            Debug.LogError("道具不存在");
            return;
        }
        uiScript_item.Init(itemdata);
        uiLabel_name.Text = item.name;
        if (Singleton<DataHub>.Get().GetData<GameData_Trade>(item.ID) is not { } rules) return;
        _maxQuantity = UIComponent_item.IsEquipType(item.itemType) ? 1 : Math.Min(item.overlap, GLMisc.GetMyItemNumber(item.ID));
        _lowPrice = rules.LowPrice;
        _highPrice = rules.HighPrice;
        _tax = rules.Tax;
        uiLabel_PriceRangeTitle.Text = $"{_lowPrice}~{_highPrice}";
    }

    void Set(int quantity, int price)
    {
        _sellQuantity = quantity;
        _sellPrice = price;
        uiInput_count.SetQuietly($"{quantity}");
        uiInput_unit.SetQuietly($"{price}");
        int total = quantity * price, tax = TaxOf(total, _tax);
        uiLabel_Price.Text = $"{total}";
        uiLabel_Tax.Text = $"-{tax}";
        uiLabel_Revenue.Text = $"{total - tax}";
        uiLabel_Own.Text = $"{Localization.Get("UI_Tooltip__nowOwn")}  {Belongings.HeldCount(_itemData?.cItemId ?? 0)}";
        Belongings.ShowIcon(uiSprite_coinItemIcon, UI_Trade.Currency);
        setPutawayTime(_sellTime);
    }

    void setPutawayTime(int days) => ChoiceLooks.Mark(uiObjArr_Select, uiObjArr_UnSelect, (_sellTime = days) / 2);

    public void CB_OnClickTime_1() => setPutawayTime(1);
    public void CB_OnClickTime_3() => setPutawayTime(3);
    public void CB_OnClickTime_5() => setPutawayTime(5);
    public void CB_OnClickQuantity_Max() => Set(_maxQuantity, _sellPrice);
    public void CB_OnClickQuantity_Add() { if (_sellQuantity < _maxQuantity) Set(_sellQuantity + 1, _sellPrice); }
    public void CB_OnClickQuantity_Reduce() { if (_sellQuantity > 1) Set(_sellQuantity - 1, _sellPrice); }
    public void CB_OnClickPrice_Max() => Set(_sellQuantity, _highPrice);
    public void CB_OnClickPrice_Add() { if (_sellPrice < _highPrice) Set(_sellQuantity, _sellPrice + 1); }
    public void CB_OnClickPrice_Reduce() { if (_sellPrice > _lowPrice) Set(_sellQuantity, _sellPrice - 1); }
    public void CB_OnClick_Reset() => cmd_Init(_itemData);
    public void CB_OnClick_Back() => UIMgr.CmdUI<UICmd_CloseUI>.Send(PrefabName);
    public void CB_Close() => closeMe();

    public void OnInputQuantiryValueChange()
    {
        if (Typed(uiInput_count, 0, _maxQuantity) is { } quantity) Set(quantity, _sellPrice);
    }
    public void OnInputPriceValueChange()
    {
        if (Typed(uiInput_unit, int.MinValue, _highPrice) is { } price) Set(_sellQuantity, price);
    }

    /// <summary>Takes back the last character when it leads out of bounds. None while the text is no count.</summary>
    static int? Typed(InputField input, int least, int most)
    {
        int value = GLMisc.ToInt(input.Value);
        if ((value < least || value > most) && input.Value.Length > 0) input.SetQuietly(input.Value[..^1]);
        return !input.Value.Contains('-') && int.TryParse(input.Value, out value) ? value : null;
    }

    public void detectionInput_Quantiry(bool status)
    {
        if (status) return;
        int typed = int.TryParse(uiInput_count.Value, out int value) ? value : _maxQuantity;
        Set(typed < 0 ? 0 : typed == 0 ? _maxQuantity : Math.Min(typed, _maxQuantity), _sellPrice);
    }

    public void detectionInput_Price(bool status)
    {
        if (status) return;
        Set(_sellQuantity,
            uiInput_unit.Value.Contains('-')
                ? _sellPrice
                : Allowed(int.TryParse(uiInput_unit.Value, out int value) ? value : _highPrice));
    }

    int Allowed(int price) => Math.Max(_lowPrice, Math.Min(price, _highPrice));

    public void CB_OnClick_Putaway() => UI_PopConfirm.Ask(Localization.Get("UI_Trade_IsSell"), onClickYes);

    // What was pasted, or left half typed, may still be out of bounds.
    void onClickYes()
    {
        closeMe();
        int quantity = Math.Min(_sellQuantity, _maxQuantity);
        if (quantity >= 1) UI_Trade.Open?.CallBack_sell(_itemData, quantity, Allowed(_sellPrice), _sellTime);
    }
}
