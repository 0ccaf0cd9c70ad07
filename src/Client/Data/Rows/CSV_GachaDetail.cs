/*
 * Stores pool descriptions; column names are compared with case, so even ID turned into id
 * rebuilds the table.
 */
namespace Kazro.Client.Data;

/// <summary>Descriptions of gacha pools.</summary>
[GlobalCache]
public sealed class CSV_GachaDetail : TableDesc
{
    public int ID;
    public int detailId;
    public int entryOrder;
    public int type;
    public string title = "";
    public string content = "";
}
