namespace Kazro.Client.World;

/// <summary>What the player has achieved in each level, and what the level being prepared demands of his team.</summary>
public sealed class LevelDataManager : IDisposable
{
    const int AllSeats = Team.Seats;
    const int ChapterLevel = 2;

    /// <summary>What the player has achieved, by level.</summary>
    public Dictionary<int, LevelHistory> LevelHistory { get; } = [];

    /// <summary>The level whose limits these are, 0 for none.</summary>
    public int Current { get; private set; }
    /// <summary>Seats that are open.</summary>
    public int LockNumber { get; private set; } = AllSeats;
    /// <summary>Buddies of the player that must fight.</summary>
    public List<int> LockOwnerBidList { get; private set; } = [];
    /// <summary>Buddies that the level lends.</summary>
    public List<int> LockVirtualBidList { get; private set; } = [];
    /// <summary>Buddies that can't fight.</summary>
    public List<int> ForbidBidList { get; private set; } = [];
    /// <summary>The level demands something of the team.</summary>
    public bool LimitMod => LockNumber < AllSeats || LockOwnerBidList.Count + LockVirtualBidList.Count + ForbidBidList.Count > 0;

    /// <summary>Takes the server's records.</summary>
    public void ProtoPhrase_levelHistory(ProtoData_Level_getLevelHistory[]? list)
    {
        LevelHistory.Clear();
        foreach (ProtoData_Level_getLevelHistory? entry in list ?? [])
        {
            if (entry is null) continue;
            LevelHistory[entry.id] = new LevelHistory
            {
                Id = entry.id,
                Status = entry.status,
                Rank = entry.star,
                Count = entry.count,
                SweepCount = entry.sweep_count,
                ListChallengeStar = [.. (entry.star_list ?? []).Distinct()],
            };
        }
    }

    /// <summary>Takes the record of a run, and tells of new stars.</summary>
    public void UpdateLevelHistory(int levelId, int status, int rank, int count, int sweepCount, int[]? newStars)
    {
        List<int> stars = [.. GetLevelChallengeStar(levelId)];
        int[] gained = [.. (newStars ?? []).Except(stars)];
        stars.AddRange(gained);
        LevelHistory[levelId] = new LevelHistory
        {
            Id = levelId,
            Status = status,
            Rank = rank,
            Count = count,
            SweepCount = sweepCount,
            ListChallengeStar = stars
        };
        if (gained.Length > 0) Signals.Find<Signal_Level__getNewLevelChallengeStar>()?.Invoke(gained.Length);
    }

    /// <summary>Takes the counts after a sweep.</summary>
    public void UpdateLevelHistory(int levelId, int count, int sweepCount)
    {
        if (LevelHistory.TryGetValue(levelId, out LevelHistory? record))
        {
            record.Count = count;
            record.SweepCount = sweepCount;
        }
    }

    public bool IsLevelPassed(int levelId) => LevelHistory.GetValueOrDefault(levelId)?.Status == World.LevelHistory.Won;
    public int GetLevelPassCount(int levelId) => LevelHistory.GetValueOrDefault(levelId)?.Count ?? 0;
    public int GetLevelSweepCount(int levelId) => LevelHistory.GetValueOrDefault(levelId)?.SweepCount ?? 0;
    /// <summary>The chapter levels of a dungeon and difficulty, highest id first.</summary>
    public static List<int> GetLevelsOfDungeon(int dungeonId, int type, int difficulty)
    {
        if (type != ChapterLevel) return [];
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Level> rows);
        return [.. rows.Where(row => row.dungeonId == dungeonId && row.type == type && row.difficulty == difficulty)
            .Select(row => row.ID).OrderDescending()];
    }

    /// <summary>The record's own list: not to be changed.</summary>
    public List<int> GetLevelChallengeStar(int levelId) => LevelHistory.GetValueOrDefault(levelId)?.ListChallengeStar ?? [];
    public int GetAllLevelStarNumber() => LevelHistory.Values.Sum(record => record.ListChallengeStar.Count);

    /// <summary>Whoever prepares a fight begins with this, or it would have the limits of the level looked at last.</summary>
    public void Callback_updateLevelLimit(int levelId)
    {
        LiftLimits();
        Current = levelId;
        if (Singleton<DataHub>.Get().GetData<GameData_Level>(levelId) is not { } row) return;
        LockNumber = row.lockNumber < 1 ? AllSeats : row.lockNumber;
        LockOwnerBidList = GLMisc.ParseIntFromStr(row.lockUserBuddyId, '|');
        LockVirtualBidList = GLMisc.ParseIntFromStr(row.lockVirtualBuddyId, '|');
        ForbidBidList = GLMisc.ParseIntFromStr(row.forbidBuddyId, '|');
    }

    /// <summary>No level is prepared any more.</summary>
    public void Clear()
    {
        LiftLimits();
        Singleton<PlayerManager>.Get().Master.TeamSubSystem.LeaveLevel();
    }

    void LiftLimits()
    {
        Current = 0;
        LockNumber = AllSeats;
        LockOwnerBidList = [];
        LockVirtualBidList = [];
        ForbidBidList = [];
    }

    public void Dispose() { }
}
