namespace Kazro.Client.Helpers;

// Levels, their parts, and the challenges of the player's rank.
public static partial class GLMisc
{
    const int ChallengeLevel = 2, SurvivalLevel = 100003;
    /// <summary>A level is lost when its time is out.</summary>
    const int TimeOut = 16;

    static readonly List<GameData_Buff> levelSubBuffGroup = [];

    /// <summary>Seconds that the player has for a level, 0 for any time.</summary>
    public static int GetNowLevelTimeLimit(GameData_Level? in_levelData)
    {
        if (in_levelData is null) return 0;
        if (in_levelData.type == SurvivalLevel)
        {
            SurvivalPlayManager survival = Singleton<SurvivalPlayManager>.Get();
            return Rows<GameData_SurvivalPlayMonsters>()
                .Find(row => row.levelID == survival.NowNeedPassLv && row.activityID == survival.ActivityId)?.timeLimit ?? 0;
        }
        return ToInt(in_levelData.loseCondition.Split('|').Select(ParseVecIISFromStr)
            .LastOrDefault(condition => condition.x == TimeOut)?.z ?? "");
    }

    /// <summary>How often the player's rank may have a level played for him, and from which rank on that is so.</summary>
    public static int GetLevelSweepTotalCount(int in_levelId, out int ot_minLevel)
    {
        List<List<int>> ranks = ParseMultiIntFromStr(Row<GameData_Level>(in_levelId)?.sweepCond);
        ranks.RemoveAll(entry => entry.Count < 3);
        ot_minLevel = ranks.Find(entry => entry[0] != 0)?[0] ?? 0;
        int rank = Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.Level;
        return ranks.Find(entry => entry[0] <= rank && rank <= entry[1])?[2] ?? 0;
    }

    /// <summary>The challenge levels that the player has come to: one a dungeon, by chapter.</summary>
    public static List<List<GameData_Level>> GetLevelDataByChapterId()
    {
        LevelDataManager records = Singleton<LevelDataManager>.Get();
        return
        [
            .. Rows<GameData_Level>()
                .Where(level => level.type == ChallengeLevel)
                .DistinctBy(level => (level.chapterId, level.dungeonId))
                .Where(level => level.preLevel <= 0 || records.IsLevelPassed(level.preLevel))
                .OrderBy(level => level.chapterId).ThenBy(level => level.dungeonId)
                .GroupBy(level => level.chapterId, (_, levels) => levels.ToList()),
        ];
    }

    /// <summary>Whether there is no such level.</summary>
    public static bool GetLevelLockState(int levelId) => Row<GameData_Level>(levelId) is null;

    // Co-op levels by their kind, each from easy to hard.
    public static RowGroups<GameData_Level> GetAllGVELevelList() => _dictGVELevel;
    public static List<GameData_Level>? GetGVELevelListByType(int in_gveType) => _dictGVELevel.Of(in_gveType);
    public static int GetLevelIdByGVETypeAndDiff(int gveType, int diff) =>
        _dictGVELevel.Of(gveType)?.Find(level => level.difficulty == diff)?.ID ?? 0;

    // Levels that are a run of dungeons.
    public static List<GameData_LongLevelReward>? GetLongLevelReward(int in_levelId) => _dictLongLevelReward.Of(in_levelId);
    public static List<GameData_LongLevelTutorial>? GetLongLevelDesign(int in_levelId) => _dictLongLevelDesign.Of(in_levelId);

    /// <summary>The place of a dungeon in its run, from 1; 0 for an unknown one.</summary>
    public static int GetLongLevelDungeonIndex(int in_dungeonId) =>
        Row<GameData_LongLevelReward>(in_dungeonId) is { } row && GetLongLevelReward(row.levelId) is { } run
            ? run.IndexOf(row) + 1
            : 0;

    public static List<GameData_LongLevelTutorial> GetLongLevelRandomDesign(int in_levelId, int dungeonId, int triggerId) =>
        Rows<GameData_LongLevelTutorial>()
            .FindAll(row => row.levelId == in_levelId && row.dungeonId == dungeonId && row.triggerId == triggerId);

    /// <summary>The buffs that a choice between dungeons stands for, in a list that the next call changes.</summary>
    public static List<GameData_Buff> GetLongLevelSubBuffGroup(int levelBuffId)
    {
        levelSubBuffGroup.Clear();
        foreach (int id in Row<GameData_LongLevelBuff>(levelBuffId)?.buffID ?? [])
            if (id >= 1 && Row<GameData_Buff>(id) is { } buff) levelSubBuffGroup.Add(buff);
        return levelSubBuffGroup;
    }

    /// <summary>How many ranks have challenges.</summary>
    public static int GetClearanceChallengeLevelCount() => _dictClearanceChallenge.Count;

    /// <summary>The challenges of a rank, of one group or all.</summary>
    public static List<GameData_ClearanceChallenge> GetClearanceChallengeOfLevel(int in_level,
        EnumClearanceChallengeGroup in_type) =>
        _dictClearanceChallenge.Of(in_level)
            ?.FindAll(row => in_type == EnumClearanceChallengeGroup.END || row.mainType == (int)in_type) ?? [];
}
