namespace Kazro.Client.Ui;

/// <summary>A column of the filter in which one entry is chosen; until then all count.</summary>
public sealed class UIComponent_tradeFilterEntry : FilterColumn
{
    int _filter, _entryCount;

    public FilterEntryType EntryType { get; private set; } = FilterEntryType.None;

    /// <summary>The number of the chosen entry, 0 for all.</summary>
    public int GetEntryFilter() => _filter;

    public void Init(FilterEntryType in_entryType, int in_filter)
    {
        EntryType = in_entryType;
        _entryCount = initEntry(in_entryType);
        Press(in_filter >= 0 && in_filter <= _entryCount ? in_filter : 0);
    }

    protected override void Press(int number)
    {
        _filter = number;
        for (int i = 0; i < _entryCount; i++) Show(i, _filter == 0 || _filter == i + 1);
    }
}
