/*
 * Stores pool stages; when the field list changes, Migrate makes the table anew and copies no
 * rows.
 */
namespace Kazro.Client.Data;

/// <summary>Stages of large gacha pools.</summary>
[GlobalCache]
public sealed class CSV_GachaStage : TableDesc
{
    public int ID;
    public string name = "";
    public string desc = "";
    public int groupId;
    public int stageId;
    public int poolId;
    public int count;
}
