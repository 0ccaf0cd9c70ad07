/*
 * Loads the guild's log in two steps: first the entries, then the user data of the people in them.
 * The list is filled only when both are there, so it stays empty, as Init cleared it, if either
 * answer has no data. ByDays and GetGuildLogText are static and need no open page.
 */
namespace Kazro.Client.Ui;

/// <summary>Who has come, gone and risen in the guild, day by day.</summary>
public sealed class UI_Guild_pageMyInfo__log : GuildPage
{
    public UICtrl_guildLog uiCtrl_guildLog;

    public override void Init()
    {
        if (UI_Guild.MyGuild is not { } guild) return;
        uiCtrl_guildLog.ClearComponent();
        Ask<Proto_Guild__guildLog>(Proto_Guild__guildLog.GetUrl(), body =>
        {
            if (body.DATA is not null) ShowWithNames([.. body.DATA.Where(static entry => entry is not null)]);
        }, guild.id);
    }

    public void CB_close() => Object.Active = false;

    /// <summary>By the local date; the newest day first, and in it the newest entry.</summary>
    public static List<ProtoData_Guild__guildLog[]> ByDays(ProtoData_Guild__guildLog[] log) =>
        [.. log.OrderByDescending(static entry => entry.created_at)
            .GroupBy(static entry => Misc.Timestamp2DateTime(entry.created_at / 1000).Date).Select(static day => day.ToArray()),];

    /// <summary>Empty for what has no text.</summary>
    public static string GetGuildLogText(string in_usernName, int in_guildOperationType, int in_class)
    {
        // The rank matters only for RankChanged: type 3 with class 2 gives the text for a new vice
        // master. Applied, or a rank outside the enum, falls through to null and so to an empty
        // text.
        string? key = ((GuildEvent)in_guildOperationType, (EnumGuildMemberClass)in_class) switch
        {
            (GuildEvent.Joined, _) => "UI_Guild__notifyJoin",
            (GuildEvent.Left, _) => "UI_Guild__notifyLeave",
            (GuildEvent.RankChanged, EnumGuildMemberClass.Member) => "UI_Guild__notifyClassChangeMember",
            (GuildEvent.RankChanged, EnumGuildMemberClass.ViceMaster) => "UI_Guild__notifyClassChangeViceMaster",
            (GuildEvent.RankChanged, EnumGuildMemberClass.Master) => "UI_Guild__notifyClassChangeMaster",
            _ => null,
        };
        return key is null ? "" : StrangerText.Format(key, in_usernName);
    }

    void ShowWithNames(ProtoData_Guild__guildLog[] log)
    {
        // Both sides of an entry are needed. Ids of 0 or below are left out, and a person who
        // occurs several times is asked for once.
        List<int> users =
            [.. log.SelectMany(static entry => new[] { entry.receiver, entry.sender }).Where(static id => id > 0).Distinct()];
        Ask<Proto_Buddy_getUserDataBatch>(Proto_Buddy_getUserDataBatch.GetUrl(), body =>
        {
            // ByDays sorts before it groups, and GroupBy keeps that order, so the first group is
            // the newest day.
            if (body.DATA is not null) uiCtrl_guildLog.RefreshData(ByDays(log), body.DATA);
        }, users);
    }
}
