/*
 * Stores business seasons, with beginTime and endTime kept as text, unlike CSV_Season, where the
 * times are numbers.
 */
namespace Kazro.Client.Data;

/// <summary>Business seasons.</summary>
[GlobalCache]
public sealed class CSV_BusinessSeason : TableDesc
{
    public int ID;
    public int seasonType;
    public int actId;
    public string desc = "";
    public string beginTime = "";
    public string endTime = "";
    public string icon = "";
}
