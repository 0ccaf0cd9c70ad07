namespace Kazro.Client.Data;

/// <summary>Accumulated-score rewards of the integral season.</summary>
[GlobalCache]
public sealed class CSV_ActivityAccuReward : TableDesc
{
    public int id;
    public int seasonid;
    public int score;
    public string mail_itemlist = "";
}
