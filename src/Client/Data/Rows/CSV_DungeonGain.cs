/*
 * Carries level bonuses in one table for all accounts, CSV_DungeonGain_0. Renaming a field makes
 * the stored columns differ, so rows and version are dropped for a new fetch.
 */
namespace Kazro.Client.Data;

/// <summary>Level bonuses.</summary>
[GlobalCache]
public sealed class CSV_DungeonGain : TableDesc
{
    public int ID;
    public int levelId;
    public int strikeType;
    public string strikeId = "";
    public int gainType;
    public int priorty;
    public int rewardId;
    public int costDecrease;
    public string rewardShow = "";
    public string attrIncrease = "";
    public string startDate = "";
    public string endDate = "";
    public string startTime = "";
    public string endTime = "";
}
