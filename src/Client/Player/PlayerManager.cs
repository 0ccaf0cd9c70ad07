namespace Kazro.Client.Players;

/// <summary>The signed-in player, and a cache of the others as far as somebody asked for them.</summary>
public sealed class PlayerManager : IDisposable
{
    const int DefaultRequestFlagMask = PlayerDataFlag.BaseData;
    const int MaxPlayerCache = 500;

    readonly Dictionary<int, Player> _playerPool = [];
    /// <summary>Fetches under way, by user.</summary>
    readonly Dictionary<int, PlayerAsyncParam> _playerAsync = [];
    /// <summary>The cached players in the order in which they came.</summary>
    readonly List<Player> _playerRanks = [];

    public MasterPlayer Master { get; } = new();

    public bool IsMasterMale() => Master.Sex == 0;

    /// <summary>
    /// Hands a player over once the asked kinds of his data are fresh, which may be before this returns. Who keeps him looks at
    /// see cref="Player.Disposed"/>.
    /// </summary>
    public void GetPlayerAsync(int userId, Action<Player>? callback, int requestMask = DefaultRequestFlagMask, bool force = false)
    {
        if (userId == Master.UserID)
        {
            callback?.Invoke(Master);
            return;
        }
        if (_playerAsync.TryGetValue(userId, out PlayerAsyncParam? running))
        {
            running.callback += callback;
            return;
        }
        if (!_playerPool.TryGetValue(userId, out Player? player)) player = new Player { UserID = userId };
        var fetch = new PlayerAsyncParam { player = player, callback = callback };
        _playerAsync.Add(userId, fetch);
        player.AsyncRefresh(requestMask, force, _ => Got(fetch), () => Drop(fetch));
    }

    /// <summary>Another player, if he is known here, is called something else now.</summary>
    public void Rename(int userId, string name)
    {
        if (_playerPool.TryGetValue(userId, out Player? player)) player.Name = name;
    }

    public void RemovePlayer(int userId)
    {
        if (_playerPool.Remove(userId, out Player? player)) player.Dispose();
    }

    public void Dispose()
    {
        foreach (Player player in _playerPool.Values) player.Dispose();
        _playerPool.Clear();
        _playerRanks.Clear();
    }

    void Got(PlayerAsyncParam fetch)
    {
        Player player = fetch.player;
        _playerAsync.Remove(player.UserID);
        if (_playerPool.TryAdd(player.UserID, player)) _playerRanks.Add(player);
        if (_playerRanks.Count > MaxPlayerCache)
        {
            int oldest = _playerRanks.FindIndex(other => !_playerAsync.ContainsKey(other.UserID));
            if (oldest >= 0)
            {
                int userId = _playerRanks[oldest].UserID;
                _playerRanks.RemoveAt(oldest);
                RemovePlayer(userId);
            }
        }
        fetch.callback?.Invoke(player);
    }

    // The next request starts anew.
    void Drop(PlayerAsyncParam fetch)
    {
        _playerAsync.Remove(fetch.player.UserID);
        if (!_playerPool.ContainsKey(fetch.player.UserID)) fetch.player.Dispose();
    }

    sealed class PlayerAsyncParam
    {
        public required Player player;
        public Action<Player>? callback;
    }
}
