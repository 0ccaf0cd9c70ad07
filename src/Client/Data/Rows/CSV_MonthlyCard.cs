namespace Kazro.Client.Data;

/// <summary>Daily rewards of month and week cards.</summary>
[GlobalCache]
public sealed class CSV_MonthlyCard : TableDesc
{
    public int day;
    public int item_id;
    public int num;
    public int star;
    public int level;
}
