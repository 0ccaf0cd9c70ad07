using System.Text;

namespace Kazro.Client.Net;

/// <summary>Enters a level.</summary>
public sealed class Proto_Level_enter : Proto_Base
{
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public static string GetUrl(int in_levelId, int multiplier) =>
        BuildUrl("/dungeon/enter", in_levelId, multiplier);
}

/// <summary>Reports how a level ended.</summary>
public sealed class Proto_Level_result : Proto_Base
{
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public ProtoData_LevelResultReward? REWARD;
    public ProtoData_LevelResultReward_rank? RANK;
    public int LEVEL_COUNT;

    /// <summary>Scrambles the level report; the server has the same. Set from the build's settings, empty for none.</summary>
    public static string ReportKey { get; set; } = "";

    public Proto_Level_result() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/dungeon/end");

    void createForm(int in_result, int in_levelId, LevelContext? in_levelContext)
    {
        const int won = 2;
        AddValue("result", in_result);
        AddValue("levelId", in_levelId);
        if (in_levelContext == null)
        {
            AddValue("star", 1);
            AddValue("starList", "[]");
            foreach (string key in (string[])["attackCnt", "sufferCnt", "finishTime", "totalScore"]) AddValue(key, 1);
            AddValue("seasonScore", 0);
            return;
        }

        AddValue("star", in_levelContext.GetLevelRank());
        AddValue("starList",
            in_result == won ? Parser.GetJsonStringOfLevelChallengeStar(in_levelContext.GetLevelStarNeedReport()) : "[]");
        AddValue("attackCnt", in_levelContext.MasterCombo);
        AddValue("sufferCnt", in_levelContext.MasterBeHit);
        AddValue("finishTime", in_levelContext.LevelPassTime);
        AddValue("totalScore", in_levelContext.GetTotalScore());
        AddValue("seasonScore", in_levelContext.GetLevelIntegral());
        if (in_result == won) AddSecret("levelReport", Scramble(in_levelContext.GetLevelReportJsonStr()));
    }

    static string Scramble(string report)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(report);
        return Convert.ToBase64String(ReportKey.Length == 0 ? bytes : Misc.XorBuf(bytes, bytes.Length, ReportKey));
    }
}

/// <summary>What a level gave.</summary>
public sealed class ProtoData_LevelResultReward
{
    public int exp, gold;
    public ProtoData_Item[]? effectRewardList, userRewardList, rewardList, starRewardList, vipRewardList;
    /// <summary>The star challenges reached.</summary>
    public int[]? starList;
}

/// <summary>The player's places among all who played the level.</summary>
public sealed class ProtoData_LevelResultReward_rank
{
    public int attackRank, sufferRank, timeRank, scoreRank, totalNum;
}

/// <summary>Draws the extra bonus after a level.</summary>
public sealed class Proto_Level_resultExtraBonus : Proto_Base
{
    public ProtoData_LevelResultExtraBonusReward? LOTTERY_REWARD_LSIT;
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Level_resultExtraBonus() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/dungeon/lottery");

    void createForm(int in_levelId) => AddValue("levelId", in_levelId);
}

/// <summary>The prizes won and the whole pool.</summary>
public sealed class ProtoData_LevelResultExtraBonusReward
{
    public ProtoData_Item[]? userRewardList, rewardList;
}

/// <summary>Plays a level in one go.</summary>
public sealed class Proto_Level_sweep : Proto_Base
{
    public Proto_LevelSweepData? DATA;

    public static string GetUrl(int in_levelId) => BuildUrl("/dungeon/sweep", in_levelId);
}

/// <summary>What a sweep took and gave.</summary>
public sealed class Proto_LevelSweepData
{
    public Proto_DungeonRewardData? dungeonReward;
    public ProtoData_UseItem[]? useItemList;
}

/// <summary>What a sweep gave.</summary>
public sealed class Proto_DungeonRewardData
{
    public int exp, gold;
    public ProtoData_Item[]? effectRewardList, rewardList, userRewardList, vipRewardList;
}

/// <summary>What the next respawn costs.</summary>
public sealed class Proto_Level_respawnInfo : Proto_Base
{
    public ProtoData_Level_respawnInfo? RESPAWN_DATA;

    public static string GetUrl() => BuildUrl("/dungeon/get_respawan");
}

/// <summary>Respawns used and the price of the next.</summary>
public sealed class ProtoData_Level_respawnInfo : Proto_Base
{
    public int respcount, currespusenum;
}

/// <summary>Respawns the team.</summary>
public sealed class Proto_Level_respawn : Proto_Base
{
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public static string GetUrl() => BuildUrl("/dungeon/respawn");
}

/// <summary>The levels played.</summary>
public sealed class Proto_Level_getLevelHistory : Proto_Base
{
    public ProtoData_Level_getLevelHistory[]? LEVEL_LIST;

    public static string GetUrl() => BuildUrl("/dungeon/list");
}

/// <summary>A level played.</summary>
public sealed class ProtoData_Level_getLevelHistory
{
    /// <summary>2 when passed.</summary>
    public int status;
    /// <summary>The rank reached.</summary>
    public int star;
    public int count, id, sweep_count;
    /// <summary>The star challenges reached.</summary>
    public int[]? star_list;
}

/// <summary>Marks the first battle as done.</summary>
public sealed class Proto_FirstBattleOver : Proto_Base
{
    public static string GetUrl() => BuildUrl("/buddy/firstbattle");
}
