namespace Kazro.Client.World;

/// <summary>What the player has achieved in each level, and what the level being prepared demands of his team.</summary>
public sealed class LevelDataManager : IDisposable
{
    const int AllSeats = Team.Seats;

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

    public void Callback_updateLevelLimit(int levelId)
    {
        Clear();
        Current = levelId;
        if (Singleton<DataHub>.Get().GetData<GameData_Level>(levelId) is not { } row) return;
        LockNumber = row.lockNumber < 1 ? AllSeats : row.lockNumber;
        LockOwnerBidList = GLMisc.ParseIntFromStr(row.lockUserBuddyId, '|');
        LockVirtualBidList = GLMisc.ParseIntFromStr(row.lockVirtualBuddyId, '|');
        ForbidBidList = GLMisc.ParseIntFromStr(row.forbidBuddyId, '|');
    }

    public void Clear()
    {
        Current = 0;
        LockNumber = AllSeats;
        LockOwnerBidList = [];
        LockVirtualBidList = [];
        ForbidBidList = [];
    }

    public void Dispose() { }
}
