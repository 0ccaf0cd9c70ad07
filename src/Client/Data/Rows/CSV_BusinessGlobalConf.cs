namespace Kazro.Client.Data;

/// <summary>Tuning values that override the packaged ones.</summary>
[GlobalCache]
public sealed class CSV_BusinessGlobalConf : TableDesc
{
    public int id;
    public string enum_name = "";
    public int mvalue;
    public string valueStr = "";
}
