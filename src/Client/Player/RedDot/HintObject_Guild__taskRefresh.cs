namespace Kazro.Client.Players;

/// <summary>The guild has other tasks than those looked at last.</summary>
public sealed class HintObject_Guild__taskRefresh : HintObjectLeaf
{
    static bool _guildTaskRefreshed;
    /// <summary>The tasks now, "101|102|103".</summary>
    static string _guildTaskString = "";

    public static void UpdateTaskList(List<int>? in_nowGuildTaskIds)
    {
        if (in_nowGuildTaskIds is null) return;
        List<int> seen = GLMisc.ParseIntFromStr(
            Singleton<PlayerDataCacheManager>.Get().Load<RD_GuildTask>().FirstOrDefault()?.lastTaskIds ?? "", '|');
        _guildTaskRefreshed = in_nowGuildTaskIds.Count > 0
            && (seen.Count != in_nowGuildTaskIds.Count || !seen.TrueForAll(in_nowGuildTaskIds.Contains));
        if (_guildTaskRefreshed) _guildTaskString = string.Join('|', in_nowGuildTaskIds);
        InstigateAll();
    }

    /// <summary>The player looks at the tasks.</summary>
    public static void ManualDeactiveRedDot()
    {
        _guildTaskRefreshed = false;
        if (_guildTaskString.Length > 0)
            Singleton<PlayerDataCacheManager>.Get().Save(new RD_GuildTask { lastTaskIds = _guildTaskString });
        InstigateAll();
    }

    public override bool CheckState() => MyGuild is not null && _guildTaskRefreshed;
}
