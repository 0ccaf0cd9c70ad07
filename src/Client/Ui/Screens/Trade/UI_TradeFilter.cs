namespace Kazro.Client.Ui;

/// <summary>What the market's goods can be narrowed by.</summary>
public enum FilterEntryType { Rare, Type, Class, Star, None }

/// <summary>Narrows the market's goods. What is chosen holds until the program ends.</summary>
public sealed class UI_TradeFilter : UIBase
{
    public const int ENTRY_MAX_COUNT = 5, ENTRY_CLASS_COUNT = 5, ENTRY_RARE_COUNT = 5, ENTRY_TYPE_COUNT = 2;

    /// <summary>By <see cref="FilterEntryType"/>: the number of the chosen entry, 0 for any.</summary>
    static int[] _values = [];

    public UICtrl_tradeEntryList uiCtrl_entryList;

    List<FilterEntryType> _entryTypeList = [];

    static UI_TradeFilter() => ResetParam();

    /// <summary>As the server takes it.</summary>
    public static string FilterString => $$"""{"rare":{{_values[0]}},"pos":{{_values[1]}},"career":{{_values[2]}},"star":{{_values[3]}}}""";

    public static void ResetParam() => _values = new int[(int)FilterEntryType.None];

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_TradeFilter__setMode)cmd_setMode);

    void cmd_setMode(int in_itemType)
    {
        _entryTypeList = (UI_Trade.EnumBuyItemType)in_itemType switch
        {
            UI_Trade.EnumBuyItemType.Type1 => [FilterEntryType.Class, FilterEntryType.Rare, FilterEntryType.Type],
            UI_Trade.EnumBuyItemType.Type2 => [FilterEntryType.Rare, FilterEntryType.Type],
            UI_Trade.EnumBuyItemType.Type3 => [FilterEntryType.Class, FilterEntryType.Rare],
            UI_Trade.EnumBuyItemType.Type4 => [FilterEntryType.Rare],
            _ => [],
        };
        uiCtrl_entryList.RefreshData(_entryTypeList, _values);
    }

    public void CB_clickBg() => closeMe();

    public void CB_reset()
    {
        ResetParam();
        uiCtrl_entryList.RefreshData(_entryTypeList, _values);
    }

    public void CB_yes()
    {
        closeMe();
        _values = uiCtrl_entryList.GetComponentFilter();
        UI_Trade.Open?.CallBack_newFilter();
    }
}
