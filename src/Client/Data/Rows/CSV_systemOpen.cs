namespace Kazro.Client.Data;

/// <summary>Conditions that unlock features.</summary>
[GlobalCache]
public sealed class CSV_systemOpen : TableDesc
{
    public int id;
    public string desc = "";
    public int type;
    public int param;
    public string close_notify = "";
    public string close_brief = "";
}
