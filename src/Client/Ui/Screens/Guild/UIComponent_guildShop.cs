namespace Kazro.Client.Ui;

/// <summary>An offer of the guild's shop.</summary>
public class UIComponent_guildShop : Component
{
    const int _MAX_GUILD_LEVLE = 999;

    /// <summary>How many the guild's level lets a member buy; below 0 the level, negated, from which on they are sold.</summary>
    public static int GetMyLimit(string in_limit)
    {
        if (UI_Guild.MyGuildInfo?.guildInfo is not { id: > 0 } guild) return -_MAX_GUILD_LEVLE;
        int lowest = _MAX_GUILD_LEVLE;
        List<VecInt3> entries = GLMisc.ParseMultiVec3FromStr(in_limit);
        for (int i = entries.Count - 1; i >= 0; i--)
        {
            if (entries[i].z < 1) continue;
            if (guild.lvl >= entries[i].x) return entries[i].z;
            lowest = Math.Min(lowest, entries[i].x);
        }
        return -lowest;
    }
}
