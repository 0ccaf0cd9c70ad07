namespace Kazro.Client.Ui;

/// <summary>A filter column in which each entry is switched by itself.</summary>
public sealed class UICtrl_tradeFilterType : FilterColumn
{
    bool[] _entryList = [];

    public bool[] GetEntryState() => _entryList;

    public void Init(FilterEntryType in_entryType)
    {
        _entryList = new bool[initEntry(in_entryType)];
        for (int i = 0; i < _entryList.Length; i++) Show(i, _entryList[i] = true);
    }

    public void RefreshData(bool[]? in_entryList)
    {
        if (in_entryList is not { Length: > 0 }) return;
        for (int i = 0; i < UI_TradeFilter.ENTRY_MAX_COUNT; i++)
        {
            if (i < in_entryList.Length && i < _entryList.Length) Show(i, _entryList[i] = in_entryList[i]);
            else arrObj_entryChoose[i].Active = arrObj_entryUnchoose[i].Active = false;
        }
    }

    protected override void Press(int number)
    {
        if (number <= _entryList.Length) Show(number - 1, _entryList[number - 1] ^= true);
    }
}
