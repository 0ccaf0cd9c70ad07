namespace Kazro.Client.Helpers;

// Levels and what they give for a time.
public static partial class GLMisc
{
    /// <summary>The bonuses of a level that are on now; none for a level without any.</summary>
    public static List<CSV_DungeonGain>? GetNowTimeGainsOfLevel(int in_levelId) => ClientCsvCacheSystem.GetList_dungeonGainByLevelId(in_levelId)?.FindAll(IsOn);

    /// <summary>Another player, made of what the server tells about him.</summary>
    public static Player? CreatePlayer(int in_userId, Proto_Buddy_getUserData_userData? in_userData)
    {
        if (in_userData is null) return null;
        var player = new Player { UserID = in_userId };
        player.ProtoParse_Buddy_getUserData(
            PlayerDataFlag.BaseData | PlayerDataFlag.Buddy | PlayerDataFlag.Team | PlayerDataFlag.Talent | PlayerDataFlag.EquipItem, in_userData, null);
        return player;
    }

    static bool IsOn(CSV_DungeonGain gain)
    {
        if (gain.startDate.Length == 0 || gain.endDate.Length == 0) return true;
        if (!long.TryParse(gain.startDate, out long start) || !long.TryParse(gain.endDate, out long end))
        {
            Debug.LogError($"CSV_DungeonGain {gain.ID}: unreadable dates {gain.startDate} to {gain.endDate}");
            return false;
        }
        DateTime now = Misc.GetServerTime_dt();
        return Misc.CheckTimeBetween(now, start / 1000, end / 1000)
            && Misc.CheckTimeSpanBetween(now.TimeOfDay, Misc.TimeString2DataTime(gain.startTime).TimeOfDay, Misc.TimeString2DataTime(gain.endTime).TimeOfDay);
    }
}
