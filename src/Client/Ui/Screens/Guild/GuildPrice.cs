namespace Kazro.Client.Ui;

/// <summary>An item and a count, as the settings of guilds name what something costs or gives.</summary>
public readonly record struct GuildPrice(int Item, int Count)
{
    public GameData_Item? Row => Belongings.Row(Item);

    public int Held => GLMisc.GetMyItemNumber(Item);

    /// <summary>None unless the setting is exactly two numbers.</summary>
    public static GuildPrice? Of(string key) => Numbers(key) is [var item, var count] ? new GuildPrice(item, count) : null;

    /// <summary>The same, where further numbers don't matter.</summary>
    public static GuildPrice? BeginningOf(string key) =>
        Numbers(key) is [var item, var count, ..] ? new GuildPrice(item, count) : null;

    /// <summary>Whether so much is enough; offers a way to more when not.</summary>
    public bool IsCoveredBy(int held)
    {
        if (held < Count && Row is { } row) EasyBuy.ShowItemNotEnoughNotify([Count], [row]);
        return held >= Count;
    }

    public void ShowIcon(Sprite icon, ItemTipTrigger? tip = null)
    {
        if (Belongings.ShowIcon(icon, Item)) tip?.ItemCsvId = Item;
    }

    static List<int> Numbers(string key) => GLMisc.ParseIntFromStr(GlobalConfig.GetStr(key), ' ');
}
