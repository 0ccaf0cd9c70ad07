/*
 * Holds bosses as cached server data; if its columns change, the rows and CSV_Version_activityBoss
 * are dropped together.
 */
namespace Kazro.Client.Data;

/// <summary>Bosses of the integral season.</summary>
[GlobalCache]
public sealed class CSV_ActivityBoss : TableDesc
{
    public int id;
    public string name = "";
    public string desc = "";
    public int bossblood;
    public int param;
    public int actid;
}
