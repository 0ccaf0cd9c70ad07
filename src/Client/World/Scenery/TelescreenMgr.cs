using System.Globalization;

namespace Kazro.Client.World;

/// <summary>
/// Chooses what the video surfaces of scenes show: the table can name another clip for each, and one for a time.
/// </summary>
public sealed class TelescreenMgr : Component
{
    /// <summary>Of the table: whether it names assets or web addresses.</summary>
    const int Clip = 1, Address = 2;

    readonly List<Telescreen> _tsPool = [];
    /// <summary>By scene and path of the surface.</summary>
    readonly Dictionary<string, GameData_SceneVideo> _data = [];

    protected override void OnCreated()
    {
        Telescreen.VideoClipLoadHandler = LoadVideoClip;
        Telescreen.AwakeNotifyHandler = RegisterTelescreen;
        Telescreen.DestroyNotifyHandler = UnregisterTelescreen;
    }

    public void Init() => RefreshAssets();

    public void RefreshAssets()
    {
        _data.Clear();
        Singleton<DataHub>.Get().GetDataList(out List<GameData_SceneVideo> rows);
        foreach (GameData_SceneVideo row in rows) _data[row.sceneName + "/" + row.path] = row;
    }

    public static VideoClip? LoadVideoClip(string resPath) => Singleton<AssetsManager>.Get().Load<VideoClip>(resPath);

    public void RegisterTelescreen(Telescreen screen)
    {
        if (_tsPool.Contains(screen)) return;
        if (_data.TryGetValue(Misc.FindTransformPathFromSceneRoot(screen.Transform), out GameData_SceneVideo? row))
        {
            if (row.type == Clip)
            {
                screen.path = Chosen(row);
                screen.url = "";
            }
            if (row.type == Address)
            {
                screen.path = "";
                screen.url = Chosen(row);
            }
        }
        _tsPool.Add(screen);
    }

    public void UnregisterTelescreen(Telescreen screen) => _tsPool.Remove(screen);

    /// <summary>The campaign's video during its time, which is told in universal time.</summary>
    static string Chosen(GameData_SceneVideo row)
    {
        if (row.actStart.Length == 0 || row.actEnd.Length == 0) return row.uri;
        DateTime now = DateTime.UnixEpoch.AddSeconds(Misc.GetServerTime_tsSec());
        return Misc.CheckTimeBetween(now, Instant(row.actStart), Instant(row.actEnd)) ? row.actUrl : row.uri;
    }

    static DateTime Instant(string text) =>
        DateTime.TryParseExact(text, "yyyy-MM-dd-HH:mm:ss", CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime time)
            ? time
            : DateTime.MinValue;
}
