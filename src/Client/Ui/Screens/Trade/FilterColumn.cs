namespace Kazro.Client.Ui;

/// <summary>What the two kinds of filter columns share: a title, and up to five entries with two looks each.</summary>
public abstract class FilterColumn : UIComponentBase
{
    public SceneObject[] arrObj_entryChoose = [], arrObj_entryUnchoose = [];
    public Label[] arrLabel_typeChoose = [], arrLabel_typeUnchoose = [];
    public Label uiLabel_title;

    public override void Reset() { }

    public void CB_entry1() => Press(1);
    public void CB_entry2() => Press(2);
    public void CB_entry3() => Press(3);
    public void CB_entry4() => Press(4);
    public void CB_entry5() => Press(5);

    protected abstract void Press(int number);

    /// <summary>
    /// Writes the title and the entries of a kind, hides the places that it doesn't need, and tells how many it has.
    /// </summary>
    protected int initEntry(FilterEntryType kind)
    {
        if (kind == FilterEntryType.None) Object.Active = false;
        (string title, string prefix, int count) = kind switch
        {
            FilterEntryType.Rare => ("UI_Packet__sortRare", "UI_TradeFilter__rare", UI_TradeFilter.ENTRY_RARE_COUNT),
            FilterEntryType.Type => ("UI_PortraitChoose__sortType", "UI_TradeFilter__type", UI_TradeFilter.ENTRY_TYPE_COUNT),
            FilterEntryType.Class =>
                ("UI_Character_v2__attribute_class", "UI_Character_v2_class", UI_TradeFilter.ENTRY_CLASS_COUNT),
            _ => ("", "", 0),
        };
        if (count == 0) return 0;
        uiLabel_title.Text = Localization.Get(title);
        for (int i = 0; i < UI_TradeFilter.ENTRY_MAX_COUNT; i++)
        {
            arrObj_entryChoose[i].Transform.Parent!.Object.Active = i < count;
            if (i < count) arrLabel_typeChoose[i].Text = arrLabel_typeUnchoose[i].Text = Localization.Get($"{prefix}{i + 1}");
        }
        return count;
    }

    protected void Show(int entry, bool isChosen)
    {
        arrObj_entryChoose[entry].Active = isChosen;
        arrObj_entryUnchoose[entry].Active = !isChosen;
    }
}
