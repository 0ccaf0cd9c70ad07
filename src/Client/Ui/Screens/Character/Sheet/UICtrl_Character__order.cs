namespace Kazro.Client.Ui;

/// <summary>What the strip is sorted by. The numbers are stored.</summary>
public enum EnumOrderType { None = -1, SingleComposite, BuddyLevel, AwakeLevel }

/// <summary>The traits of characters.</summary>
public enum EnumTraitFilterType { None = -1, Light, Dark, Chaos }

/// <summary>The classes of buddies.</summary>
public enum EnumClassFilterType { None, Blade, Arcane, Technology, Martial }

/// <summary>
/// Sorts and filters the sheet's strip. What is chosen here counts once it is confirmed; only the order is remembered.
/// </summary>
public sealed class UICtrl_Character__order : Component
{
    const int ORDER_ENTRY_COUNT = 10, FirstTraitEntry = 3, FirstClassEntry = 6;

    public UINode_Character_order[] arrNode_entry = [];

    EnumOrderType _order = EnumOrderType.None;
    EnumTraitFilterType _traitFilter = EnumTraitFilterType.None;
    EnumClassFilterType _classFilter;
    int _asc;

    public void Init()
    {
        for (int i = 0; i < ORDER_ENTRY_COUNT; i++)
        {
            arrNode_entry[i].Init(i < FirstTraitEntry ? (EnumOrderType)i : EnumOrderType.None,
                i is >= FirstTraitEntry and < FirstClassEntry
                    ? (EnumTraitFilterType)(i - FirstTraitEntry)
                    : EnumTraitFilterType.None,
                i >= FirstClassEntry ? EnumClassFilterType.Blade + (i - FirstClassEntry) : EnumClassFilterType.None);
        }
        BuddyOrder? stored = Singleton<PlayerDataCacheManager>.Get().Load<BuddyOrder>().FirstOrDefault();
        (_order, _asc) = stored is null ? (EnumOrderType.SingleComposite, 0) : ((EnumOrderType)stored.budOrder, stored.asc);
        setEntry();
        if (UI_Character.Opened is { } sheet) setData(sheet);
        Object.Active = false;
    }

    /// <summary>An entry was pressed: the order chosen already turns round, a filter chosen already goes off.</summary>
    public void Callback_refresh(EnumOrderType e_order, EnumTraitFilterType e_tfilter, EnumClassFilterType e_cfilter)
    {
        if (e_order != EnumOrderType.None)
        {
            _asc = e_order == _order ? 1 - _asc : _asc;
            _order = e_order;
        }
        else if (e_tfilter != EnumTraitFilterType.None)
            _traitFilter = e_tfilter == _traitFilter ? EnumTraitFilterType.None : e_tfilter;
        else if (e_cfilter != EnumClassFilterType.None)
            _classFilter = e_cfilter == _classFilter ? EnumClassFilterType.None : e_cfilter;
        setEntry();
    }

    public void CB_confirm()
    {
        if (UI_Character.Opened is not { } sheet) return;
        Singleton<PlayerDataCacheManager>.Get().Save(new BuddyOrder { budOrder = (int)_order, asc = _asc });
        setData(sheet);
        sheet.Refresh_buddyList(0);
        Object.Active = false;
    }

    public void CB_back()
    {
        if (UI_Character.Opened is not { } sheet) return;
        _order = sheet.Order;
        _traitFilter = sheet.TraitFilter;
        _classFilter = sheet.ClassFilter;
        _asc = sheet.AscMode;
        setEntry();
        Object.Active = false;
    }

    void setData(UI_Character sheet)
    {
        sheet.Order = _order;
        sheet.TraitFilter = _traitFilter;
        sheet.ClassFilter = _classFilter;
        sheet.AscMode = _asc;
    }

    // No pair of filters can be chosen that would leave nobody.
    void setEntry()
    {
        List<int> classes = _traitFilter == EnumTraitFilterType.None
            ? GLMisc.GetAllClassList()
            : GLMisc.GetClassListByTraitId((int)_traitFilter);
        List<int> traits = _classFilter == EnumClassFilterType.None
            ? [0, 1, 2]
            : GLMisc.GetTraitListByClassId((int)_classFilter) ?? [];
        foreach (UINode_Character_order entry in arrNode_entry)
        {
            bool isSelected;
            if (entry.Order != EnumOrderType.None) isSelected = entry.Order == _order;
            else if (entry.Trait != EnumTraitFilterType.None) isSelected = entry.Trait == _traitFilter;
            else isSelected = entry.Class == _classFilter;
            entry.Callback_select(isSelected, _asc, traits.Contains((int)entry.Trait) || classes.Contains((int)entry.Class));
        }
    }
}
