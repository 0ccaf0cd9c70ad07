namespace Kazro.Client.Net;

/// <summary>The player's guild and the limits on joining one.</summary>
public sealed class Proto_Guild__myGuildInfo : Proto_Base
{
    public ProtoData_Guild__myGuildInfo? DATA;

    public static string GetUrl() => BuildUrl("/guild/get/me");
}

/// <summary>The player's guild, place in it, and limits.</summary>
public sealed class ProtoData_Guild__myGuildInfo
{
    public ProtoData_Guild__myGuildInfo_guild? guildInfo;
    public ProtoData_Guild__myGuildInfo_me? guildUserInfo;
    /// <summary>Not 0 once the guild coin was taken.</summary>
    public int coinFlag;
    /// <summary>-1 after leaving a guild, else the guilds that removed the player.</summary>
    public int[]? quitGuildList;
    /// <summary>Seconds until joining is free again.</summary>
    public int joinLimitSec;
    /// <summary>1 when the salary can be taken.</summary>
    public int resolved;
}

/// <summary>The player's place in the guild.</summary>
public sealed class ProtoData_Guild__myGuildInfo_me
{
    /// <summary>3 master, 2 vice-master, 1 member.</summary>
    public int purview;
    /// <summary>Donations today.</summary>
    public int donated_count;
    /// <summary>0 until today's salary is taken.</summary>
    public int wage_count;
}

/// <summary>The player's guild.</summary>
public sealed class ProtoData_Guild__myGuildInfo_guild
{
    public int id;
    /// <summary>The master's user id.</summary>
    public int admin;
    public string name = "";
    public int lvl, score, exp;
    public string icon = "", note = "";
    public long created_at;
    public int coin;
}

/// <summary>A page of guilds found.</summary>
public sealed class Proto_Guild__search : Proto_Base
{
    public ProtoData_Guild__search[]? DATA;

    public Proto_Guild__search() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/search");

    void createForm(string in_value, int in_order, int in_page, int pageNum)
    {
        AddValue("value", in_value);
        AddValue("order", in_order);
        AddValue("page", in_page);
        AddValue("pageNum", pageNum);
    }
}

/// <summary>A guild found.</summary>
public sealed class ProtoData_Guild__search
{
    public int id, admin;
    public string name = "";
    public int lvl, score;
    public string icon = "";
    public int mcount;
    public string note = "";
}

/// <summary>Founds a guild.</summary>
public sealed class Proto_Guild__create : Proto_Base
{
    public ProtoData_Guild__create? DATA;

    public Proto_Guild__create() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/create");

    void createForm(string in_name, string in_icon, string note)
    {
        AddValue("name", in_name);
        AddValue("icon", in_icon);
        AddValue("note", note);
    }
}

/// <summary>What founding cost.</summary>
public sealed class ProtoData_Guild__create
{
    public ProtoData_UseItem[]? usedItemList;
}

/// <summary>Applies to guilds.</summary>
public sealed class Proto_Guild__joinRequest : Proto_Base
{
    public Proto_Guild__joinRequest() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/apply");

    void createForm(IReadOnlyList<int> in_list) => AddValue("list", Parser.GetJsonStringOfList(in_list));
}

/// <summary>The guild ranking.</summary>
public sealed class Proto_Guild__guildRank : Proto_Base
{
    public ProtoData_Guild__guildRank? DATA;

    public Proto_Guild__guildRank() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/tops");

    void createForm(int in_page, int pageNum)
    {
        AddValue("page", in_page);
        AddValue("pageNum", pageNum);
    }
}

/// <summary>The ranked guilds and the player's own.</summary>
public sealed class ProtoData_Guild__guildRank
{
    public ProtoData_Guild__guildRankTops[]? tops;
    public ProtoData_Guild__guildRankMe? guildInfo;
}

/// <summary>A ranked guild.</summary>
public sealed class ProtoData_Guild__guildRankTops
{
    public int id, admin;
    public string name = "";
    public int lvl, score, exp;
    public string icon = "", note = "";
    public int rank, mcount;
}

/// <summary>The player's guild in the ranking.</summary>
public sealed class ProtoData_Guild__guildRankMe
{
    public ProtoData_Guild__myGuildInfo_guild? guildInfo;
    public ProtoData_Guild__myGuildInfo_me? guildUserInfo;
}

/// <summary>A guild's details.</summary>
public sealed class Proto_Guild__guildInfo : Proto_Base
{
    public ProtoData_Guild__guildInfo? DATA;

    public Proto_Guild__guildInfo() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/info");

    void createForm(int in_guildId) => AddValue("guildId", in_guildId);
}

/// <summary>A guild and its master.</summary>
public sealed class ProtoData_Guild__guildInfo
{
    public ProtoData_Guild__guildInfo_master? userSummary;
    public ProtoData_Guild__guildInfo_guild? guildInfo;
}

/// <summary>A guild's master.</summary>
public sealed class ProtoData_Guild__guildInfo_master
{
    public string user_name = "";
    public int portrait, box;
}

/// <summary>A guild as others see it.</summary>
public sealed class ProtoData_Guild__guildInfo_guild
{
    public int id, admin;
    public string name = "";
    public int lvl, score, exp;
    public string icon = "", note = "";
    public int mcount;
    public string created_at = "";
}

/// <summary>A guild's members.</summary>
public sealed class Proto_Guild__guildMember : Proto_Base
{
    public ProtoData_Guild__guildMember? DATA;

    public Proto_Guild__guildMember() => _delegateCreateForm = createForm;

    /// <summary>Copies the summaries onto the members; to be called before the members are read.</summary>
    public void FillClientData()
    {
        foreach (ProtoData_Guild__guildMember_info1 member in DATA?.memberlist ?? [])
        {
            if (DATA!.userSummaryList?.FirstOrDefault(x => x.user_id == member.user_id) is not { } summary) continue;
            member.user_name = summary.user_name;
            member.portrait = summary.portrait;
            member.lvl = summary.lvl;
            member.box = summary.box;
            member.loginTime = summary.loginTime;
            member.offTime = summary.offTime;
            member.comval = summary.comval;
        }
    }

    public static string GetUrl() => BuildUrl("/guild/members");

    void createForm(int in_guildId, int in_page, int pageNum)
    {
        AddValue("guildId", in_guildId);
        AddValue("page", in_page);
        AddValue("pageNum", pageNum);
    }
}

/// <summary>Members, with their summaries apart.</summary>
public sealed class ProtoData_Guild__guildMember
{
    public ProtoData_Guild__guildMember_info1[]? memberlist;
    public ProtoData_Guild__guildMember_info2[]? userSummaryList;
}

/// <summary>A member.</summary>
public sealed class ProtoData_Guild__guildMember_info1
{
    public int user_id, purview, score, score_total, wage_count, donated_count;
    /// <summary>From here on filled in from the summary.</summary>
    public string user_name = "";
    public int lvl, portrait, box, loginTime, offTime, comval;
}

/// <summary>A member's summary.</summary>
public sealed class ProtoData_Guild__guildMember_info2
{
    public int user_id;
    public string user_name = "";
    public int lvl, sel_skinid, portrait, box, loginTime, offTime, comval;
}

/// <summary>A guild's log.</summary>
public sealed class Proto_Guild__guildLog : Proto_Base
{
    public ProtoData_Guild__guildLog[]? DATA;

    public Proto_Guild__guildLog() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/log");

    void createForm(int in_guildId) => AddValue("guildId", in_guildId);
}

/// <summary>A line of the log.</summary>
public sealed class ProtoData_Guild__guildLog
{
    public int op, sender, receiver, purview;
    /// <summary>Milliseconds.</summary>
    public long created_at;
}

/// <summary>Leaves the guild.</summary>
public sealed class Proto_Guild__leaveGuild : Proto_Base
{
    public static string GetUrl() => BuildUrl("/guild/quit");
}

/// <summary>Removes a member.</summary>
public sealed class Proto_Guild__guildKick : Proto_Base
{
    public Proto_Guild__guildKick() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/kick/out");

    void createForm(int victimId) => AddValue("victimId", victimId);
}

/// <summary>The applications to the guild.</summary>
public sealed class Proto_Guild__joinRequestList : Proto_Base
{
    public ProtoData_Guild__joinRequestList[]? DATA;

    public static string GetUrl() => BuildUrl("/guild/apply/list");
}

/// <summary>An applicant.</summary>
public sealed class ProtoData_Guild__joinRequestList
{
    public int user_id;
    public string user_name = "";
    public int portrait, box, comval;
}

/// <summary>Accepts applicants; answers those who couldn't join.</summary>
public sealed class Proto_Guild__joinRequestAccept : Proto_Base
{
    /// <summary>User ids that could not join.</summary>
    public int[]? DATA;

    public Proto_Guild__joinRequestAccept() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/join");

    void createForm(IReadOnlyList<int> in_list) => AddValue("list", Parser.GetJsonStringOfList(in_list));
}

/// <summary>Refuses applicants.</summary>
public sealed class Proto_Guild__joinRequestReject : Proto_Base
{
    public Proto_Guild__joinRequestReject() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/apply/oppose");

    void createForm(IReadOnlyList<int> in_list) => AddValue("list", Parser.GetJsonStringOfList(in_list));
}

/// <summary>Refuses all applicants.</summary>
public sealed class Proto_Guild__joinRequestRejectAll : Proto_Base
{
    public static string GetUrl() => BuildUrl("/guild/apply/clear");
}

/// <summary>Changes the guild's icon.</summary>
public sealed class Proto_Guild__changeGuildIcon : Proto_Base
{
    public Proto_Guild__changeGuildIcon() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/update/icon");

    void createForm(string in_icon) => AddValue("icon", in_icon);
}

/// <summary>Changes the guild's notice.</summary>
public sealed class Proto_Guild__changeGuildAnnounce : Proto_Base
{
    public Proto_Guild__changeGuildAnnounce() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/update/note");

    void createForm(string note) => AddValue("note", note);
}

/// <summary>Renames the guild; answers what that cost.</summary>
public sealed class Proto_Guild__changeGuildName : Proto_Base
{
    public ProtoData_UseItem[]? DATA;

    public Proto_Guild__changeGuildName() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/update/name");

    void createForm(string in_name) => AddValue("name", in_name);
}

/// <summary>Gives a member another rank.</summary>
public sealed class Proto_Guild__changeGuildMemberClass : Proto_Base
{
    public Proto_Guild__changeGuildMemberClass() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/appoint");

    void createForm(int receiver, int purview)
    {
        AddValue("receiver", receiver);
        AddValue("purview", purview);
    }
}

/// <summary>Impeaches an absent master.</summary>
public sealed class Proto_Guild__replaceMaster : Proto_Base
{
    public Proto_Guild__replaceMaster() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/impeach");

    void createForm(int receiver) => AddValue("receiver", receiver);
}

/// <summary>Donates to the guild.</summary>
public sealed class Proto_Guild__donate : Proto_Base
{
    public ProtoData_Guild__donate? DATA;

    public Proto_Guild__donate() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/donate");

    void createForm(int in_count) => AddValue("count", in_count);
}

/// <summary>What the donation took and gave.</summary>
public sealed class ProtoData_Guild__donate
{
    public ProtoData_UseItem[]? usedItemList;
    public ProtoData_Item[]? getItemList;
}

/// <summary>Takes today's salary.</summary>
public sealed class Proto_Guild__getSalary : Proto_Base
{
    public ProtoData_Item[]? DATA;

    public static string GetUrl() => BuildUrl("/guild/get/wage");
}

/// <summary>Takes the guild coin.</summary>
public sealed class Proto_Guild__getShopCoin : Proto_Base
{
    public static string GetUrl() => BuildUrl("/guild/get/coin");
}
