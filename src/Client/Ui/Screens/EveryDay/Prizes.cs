namespace Kazro.Client.Ui;

/// <summary>
/// What programmes, commissions and achievements all do with rewards. Tables write them as "item count star level", joined by
/// "|".
/// </summary>
static class Prizes
{
    public const string TaskTitle = "Code_TaskManager__taskReward", PlainTitle = "UI_ItemReward__title";

    /// <summary>None for an entry that hasn't exactly four numbers.</summary>
    public static ProtoData_Item? Of(List<int> entry) =>
        entry is [var id, var count, var star, var level] ? Belongings.Record(id, count, star, level) : null;

    public static List<List<int>> Entries(string rewards) => rewards.Length == 0 ? [] : GLMisc.ParseMultiIntFromStr(rewards);

    public static List<ProtoData_Item> ItemsOf(string rewards) => [.. Entries(rewards).Select(Of).OfType<ProtoData_Item>()];

    /// <summary>
    /// "item count", as an item with the star and level of its table row; none for other texts and unknown items.
    /// </summary>
    public static ProtoData_Item? OfPair(string pair) =>
        GLMisc.ParseIntFromStr(pair, ' ') is [var id, var count] && Belongings.Row(id) is { } row
            ? Belongings.Record(id, count, row.star, row.level)
            : null;

    /// <summary>Cells beyond the entries are hidden; one whose entry can't be read keeps what it showed.</summary>
    public static void Show(UIComponent_item[] cells, string rewards)
    {
        List<List<int>> entries = Entries(rewards);
        for (int i = 0; i < cells.Length; i++)
        {
            cells[i].Object.Active = i < entries.Count;
            if (i < entries.Count) Show(cells[i], Of(entries[i]));
        }
    }

    /// <summary>Without an item the cell stays as it is.</summary>
    public static void Show(UIComponent_item cell, ProtoData_Item? item)
    {
        if (item is null) return;
        cell.Init(item);
        cell.BottomTextWhite();
    }

    /// <summary>Puts what the server has given into the bag, and shows it.</summary>
    public static void Receive(ProtoData_Item[]? items, string titleKey)
    {
        if (items is null) return;
        Belongings.Package.UpdateData_numIncrease(items);
        Present(items, titleKey);
    }

    public static void Present(ProtoData_Item[] items, string titleKey)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ItemReward);
        UIMgr.CmdUI<UICmd_UI_ItemReward__SetContent>.Send(Localization.Get(titleKey), items);
    }

    public static void RefreshDots() => Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
}
