using System.Globalization;

namespace Kazro.Client.Players;

/// <summary>What an account has marked, one row a number: kept in memory, and written through to its table.</summary>
sealed class SeenMarks<T>(string column, Func<T, int> idOf, Func<int, T> rowOf) where T : TableDesc, new()
{
    readonly HashSet<int> _ids = [];
    (int User, object? Opening) _source;

    public IReadOnlySet<int> All
    {
        get
        {
            (int, object?) source = (Singleton<PlayerManager>.Get().Master.UserID, Cache.Opening);
            if (source == _source) return _ids;
            _ids.Clear();
            _ids.UnionWith(Cache.Load<T>().Select(idOf));
            _source = source;
            return _ids;
        }
    }

    static PlayerDataCacheManager Cache => Singleton<PlayerDataCacheManager>.Get();

    public void Add(int id)
    {
        if (All.Contains(id)) return;
        Cache.Append(rowOf(id));
        _ids.Add(id);
    }

    public void Remove(int id)
    {
        if (!All.Contains(id)) return;
        Cache.Delete<T>([column], [id.ToString(CultureInfo.InvariantCulture)]);
        _ids.Remove(id);
    }
}
