namespace Kazro.Client.Players;

/// <summary>The saved teams of a player, and which of them fights.</summary>
public class TeamSystem : IDisposable
{
    public const int TeamCount = 7;
    /// <summary>Place of the team that a level demands.</summary>
    const int LevelTeam = 0;

    /// <summary>Replaced teams with buddies of their own, which end when nothing shows them any more.</summary>
    readonly List<Team> _replaced = [];
    Team?[] _teamPool = new Team?[TeamCount];
    int _current = 1;
    /// <summary>The level that the level team was made for.</summary>
    int _currentLevel;

    public Player? OwnerPlayer { get; private set; }
    /// <summary>The team that the player has chosen to act with.</summary>
    public int Act { get; set; } = 1;

    /// <summary>The team that fights: the chosen one, or the one that the level being prepared demands.</summary>
    public Team? Current
    {
        get
        {
            LevelDataManager level = Singleton<LevelDataManager>.Get();
            if (!level.LimitMod) return GetTeam(Act);
            if (_currentLevel != level.Current || _teamPool[LevelTeam] is null) MakeLevelTeam(level);
            return _teamPool[LevelTeam];
        }
    }

    /// <summary>The one that the server has as chosen, whatever a level demands.</summary>
    public Team? Chosen => GetTeam(_current) is { Count: > 0 } team ? team : null;

    public int GetCurrent() => _current;

    /// <summary>Acts with one of the signed-in player's teams from now on, also after the next start.</summary>
    public void Choose(int id)
    {
        Singleton<PlayerDataCacheManager>.Get().Save(new ChosenTeam { teamId = id });
        Act = id;
        SetCurrent(id);
    }

    /// <summary>Takes up the choice of the last time: the server may only know the team that a level made.</summary>
    public void RecallChoice()
    {
        if (Singleton<PlayerDataCacheManager>.Get().Load<ChosenTeam>() is [var chosen, ..]) Act = chosen.teamId;
        else Choose(_current);
    }

    public void SetCurrent(int index)
    {
        if (IsTeam(index)) _current = index;
    }

    public Team? GetTeam(int index) => IsTeam(index) ? _teamPool[index] : null;

    public void SetTeamPool(Team? team)
    {
        if (team is null || !IsTeam(team.ID)) return;
        _replaced.Remove(team);  // the arena's teams fight again
        if (_teamPool[team.ID] != team) Replace([_teamPool[team.ID]]);
        _teamPool[team.ID] = team;
    }

    /// <summary>A fight is over, or its page is closed: whoever prepares the next finds nothing of its team.</summary>
    public void LeaveLevel()
    {
        if (_teamPool[LevelTeam] is { HasOwnBuddies: true } lent) _replaced.Add(lent);  // a screen may still show it
        _teamPool[LevelTeam] = null;
        _currentLevel = 0;
        if (_current == LevelTeam) _current = Act;
    }

    /// <summary>Forgets a team that is disposed.</summary>
    public void RemoveTeam(Team team)
    {
        if (GetTeam(team.ID) == team) _teamPool[team.ID] = null;
    }

    /// <param name="player">Whose teams these are, none for the signed-in player.</param>
    /// <param name="buddyInfoList">The buddies of another player.</param>
    public void Init(ProtoData_TeamBuddy[]? list, int currentId, Player? player, ProtoData_buddyInfo[]? buddyInfoList)
    {
        if (list is null) return;
        MasterPlayer master = Singleton<PlayerManager>.Get().Master;
        bool isOwn = player is null || player == master;
        Team? prepared = isOwn ? _teamPool[LevelTeam] : null;  // the level that is prepared or fought keeps its team
        Replace(_teamPool.Where(team => team != prepared));
        _teamPool = new Team?[TeamCount];
        foreach (ProtoData_TeamBuddy? entry in list.Take(TeamCount))
        {
            if (entry is null || isOwn && entry.id == LevelTeam) continue;
            var team = new Team();
            team.Init(entry.id, 0, entry.name,
                entry.arr is null ? [master.BuddySubSystem.Main] : [.. entry.arr.Take(Team.Seats).Select(BuddyOf)], null);
            SetTeamPool(team);
        }
        if (isOwn) _teamPool[LevelTeam] = prepared;
        OwnerPlayer = player ?? master;
        _current = Math.Max(currentId, 1);

        Buddy? BuddyOf(int id) => isOwn ? master.BuddySubSystem.GetBuddy(id)
            : GLMisc.GetBuddyData(buddyInfoList?.FirstOrDefault(info => info.buddyid == id), player);
    }

    public virtual void Dispose()
    {
        foreach (Team? team in _teamPool) team?.Dispose();
        foreach (Team team in _replaced) team.Dispose();
        _replaced.Clear();
    }

    static bool IsTeam(int index) => index is >= 0 and < TeamCount;

    /// <summary>
    /// Lent buddies first, then those of the player that must fight, then the chosen team, as far as seats are open.
    /// </summary>
    public Team MakeLevelTeam(LevelDataManager level)
    {
        MasterPlayer master = Singleton<PlayerManager>.Get().Master;
        BuddySystem owned = master.BuddySubSystem;
        _currentLevel = level.Current;
        master.TeamSubSystem._current = LevelTeam;

        Team? chosen = master.TeamSubSystem.GetTeam(Act);
        Buddy?[] seats = chosen?.Standings ?? [owned.GetBuddy(owned.Main?.ID ?? owned.Current?.ID ?? 1)];
        IEnumerable<Buddy?> candidates = level.LockVirtualBidList.Select(GLMisc.GetVirtualBuddyByBuddyID)
            .Concat(level.LockOwnerBidList.Select(owned.GetBuddy))
            .Concat(seats.Where(buddy => buddy is not null && !level.LockVirtualBidList.Contains(buddy.ID)
                && !level.LockOwnerBidList.Contains(buddy.ID) && !level.ForbidBidList.Contains(buddy.ID)));
        var team = new Team();
        team.Init(LevelTeam, 0, chosen?.GetTeamName() ?? "",
            [.. candidates.OfType<Buddy>().Take(Math.Min(level.LockNumber, Team.Seats))], null);
        SetTeamPool(team);
        return team;
    }

    void Replace(IEnumerable<Team?> teams)
    {
        foreach (Team old in _replaced.FindAll(team => team.Active is null))
        {
            _replaced.Remove(old);
            old.Dispose();
        }
        foreach (Team? team in teams)
            if (team?.HasOwnBuddies == true) _replaced.Add(team);
    }
}
