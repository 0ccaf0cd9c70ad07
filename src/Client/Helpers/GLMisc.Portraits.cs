namespace Kazro.Client.Helpers;

// The pictures and frames that players show.
public static partial class GLMisc
{
    static readonly Dictionary<int, List<CSV_portrait>> _dictPortrait = [];
    static readonly Dictionary<int, List<CSV_portrait>> _dictFrame = [];

    /// <summary>Takes the stored portraits and frames, in their groups.</summary>
    public static void SetAllPortraitAndFrame()
    {
        _dictPortrait.Clear();
        _dictFrame.Clear();
        foreach (CSV_portrait row in Singleton<PlayerDataCacheManager>.Get().Load<CSV_portrait>())
        {
            Dictionary<int, List<CSV_portrait>> groups = row.type == 0 ? _dictPortrait : _dictFrame;
            if (!groups.TryGetValue(row.sort, out List<CSV_portrait>? group)) groups.Add(row.sort, group = []);
            group.Add(row);
        }
    }

    public static CSV_portrait? GetPortraitOrFrameData(int in_id)
    {
        foreach (Dictionary<int, List<CSV_portrait>> groups in (ReadOnlySpan<Dictionary<int, List<CSV_portrait>>>)[_dictPortrait, _dictFrame])
            foreach (List<CSV_portrait> group in groups.Values)
                if (group.Find(row => row.id == in_id) is { } found) return found;
        return null;
    }
}
