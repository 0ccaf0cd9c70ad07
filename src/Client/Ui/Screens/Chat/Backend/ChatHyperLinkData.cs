using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>What a link in a chat line leads to.</summary>
public enum EnumHyperLinkType { ShareItem, ShareTalent, ShareBuddy, GuildInvite, GveInvite, GuildBossOpen, END }

/// <summary>
/// Links in chat lines: a payload between two flags, which is the link's type and its fields with "|" between them.
/// </summary>
public abstract class ChatHyperLinkDataBase
{
    public const string HYPER_LINK_FLAG_BEGIN = "[#", HYPER_LINK_FLAG_END = "]";

    /// <summary>All talents of a buddy fit into such a line.</summary>
    public const int LongestLink = 512;

    /// <summary>A payload as it stands in a line.</summary>
    public static string Wrap(string payload) => HYPER_LINK_FLAG_BEGIN + payload + HYPER_LINK_FLAG_END;

    /// <summary>The payload of a text's first link; none without one.</summary>
    public static string? FindPayload(string text)
    {
        int begin = text.IndexOf(HYPER_LINK_FLAG_BEGIN, StringComparison.Ordinal);
        int end = begin < 0 ? -1 : text.IndexOf(HYPER_LINK_FLAG_END, begin, StringComparison.Ordinal);
        return end < 0 ? null : text[(begin + HYPER_LINK_FLAG_BEGIN.Length)..end];
    }

    public static EnumHyperLinkType GetType(string? payload) =>
        Numbers(payload) is [>= 0 and < (int)EnumHyperLinkType.END and var type, ..]
            ? (EnumHyperLinkType)type
            : EnumHyperLinkType.END;

    protected static string Write(EnumHyperLinkType type, params object[] fields) =>
        $"{(int)type}|" + string.Join('|', fields.Select(static field => Convert.ToString(field, CultureInfo.InvariantCulture)));

    protected static List<int> Numbers(string? payload) => GLMisc.ParseIntFromStr(payload, '|');

    protected static string[] Fields(string? payload) => (payload ?? "").Split('|');
}

/// <summary>An item that somebody shows.</summary>
public sealed class ChatHyperLinkData_item : ChatHyperLinkDataBase
{
    public static string GetSendString(ProtoData_Item? item) =>
        item is null
            ? ""
            : Write(EnumHyperLinkType.ShareItem, item.cItemId, item.itemNum, item.star, item.level, item.curexp, item.attr1,
                item.attr2, item.attr3, item.attr4);

    public static ProtoData_Item? GetItemFromString(string? payload) =>
        Numbers(payload) is { Count: 10 } n ? new ProtoData_Item(n[1], n[2], n[3], n[4], n[5], n[6], n[7], n[8], n[9]) : null;
}

/// <summary>The talents of somebody's buddy.</summary>
public sealed class ChatHyperLinkData_talent : ChatHyperLinkDataBase
{
    public static string GetSendString(Buddy? buddy) =>
        buddy?.Talent is null
            ? ""
            : Write(EnumHyperLinkType.ShareTalent, buddy.ID, string.Join('|', buddy.Talent.GetNowTalent()));

    /// <summary>The buddy's id, or -1; its talents go into the list.</summary>
    public static int GetTalentInfoFromString(string? payload, List<int>? talentList)
    {
        talentList?.Clear();
        if (talentList is null || Numbers(payload) is not [_, var buddyId, .. var talents]) return -1;
        talentList.AddRange(talents);
        return buddyId;
    }
}

/// <summary>The sheet of somebody's buddy.</summary>
public sealed class ChatHyperLinkData_buddy : ChatHyperLinkDataBase
{
    public static string GetSendString(Buddy? buddy, int level, int awaken, int attack, int life,
        int modelId, int cvAll, int cvNow) =>
        buddy?.Talent is null
            ? ""
            : Write(EnumHyperLinkType.ShareBuddy, buddy.ID, level, awaken, attack, life, modelId, cvAll, cvNow);

    public static (int buddyId, int lv, int awaken, int attack, int life, int modelId, int cvAll,
        int cvNow) GetBuddyInfoFromString(string? payload) =>
        Numbers(payload) is { Count: 9 } n ? (n[1], n[2], n[3], n[4], n[5], n[6], n[7], n[8]) : (-1, 1, 1, 1, 1, 0, 0, 0);
}

/// <summary>A guild looks for members.</summary>
public sealed class ChatHyperLinkData_guildInvite : ChatHyperLinkDataBase
{
    public static string GetSendString(int guildId, string guildName, int guildLvl) =>
        Write(EnumHyperLinkType.GuildInvite, guildId, guildName, guildLvl);

    public static (int guildId, string guildName, int guildLvl) GetGuildInviteFromString(string? payload) =>
        Fields(payload) switch
        {
            [_, var id] => (GLMisc.ToInt(id), "", 0),
            [_, var id, var name] => (GLMisc.ToInt(id), name, 0),
            // A name may hold the separator itself.
            [_, var id, .. var name, var level] => (GLMisc.ToInt(id), string.Join('|', name), GLMisc.ToInt(level)),
            _ => (-1, "", 0),
        };
}

/// <summary>An invitation into a co-op room.</summary>
public sealed class ChatHyperLinkData_gveInvite : ChatHyperLinkDataBase
{
    public static string GetSendString(long roomId, int actId) => Write(EnumHyperLinkType.GveInvite, roomId, actId);

    public static (long roomId, int actId) GetRoomInviteFromString(string? payload)
    {
        string[] fields = Fields(payload);
        return (long.TryParse(fields.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out long room) ? room : 0,
            GLMisc.ToInt(fields.ElementAtOrDefault(2)));
    }
}

/// <summary>A guild's boss was opened.</summary>
public sealed class ChatHyperLinkData_guildBossOpen : ChatHyperLinkDataBase
{
    /// <summary>How such a link begins in a line.</summary>
    public static readonly string Beginning = HYPER_LINK_FLAG_BEGIN + Write(EnumHyperLinkType.GuildBossOpen);

    public static string GetSendString(int bossId) => Write(EnumHyperLinkType.GuildBossOpen, bossId);

    public static int GetGuildBossIdFromString(string? payload) => Fields(payload) is [_, var id, ..] ? GLMisc.ToInt(id) : -1;
}
