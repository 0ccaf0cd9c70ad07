namespace Kazro.Client.Ui;

/// <summary>The ranks in a guild, as a member's "purview" numbers them.</summary>
public enum EnumGuildMemberClass { Member = 1, ViceMaster, Master }

/// <summary>What happens to a guild's members, as its log and the server's notices number it.</summary>
public enum GuildEvent { Joined = 1, Left, RankChanged, Applied = 5 }

/// <summary>What a guild's levels open.</summary>
public enum GuildFeature { Tasks = 1, Shop, MasterShop, Boss }

// The player's guild, which the whole game reads, also while the window is closed.
public sealed partial class UI_Guild
{
    /// <summary>Among the guilds that the player can't join yet: he has left one himself, so it holds for all.</summary>
    const int EveryGuild = -1;

    /// <summary>Guilds that the player has applied to since he signed in.</summary>
    public static List<int> ListRequestedGuildId { get; } = [];

    /// <summary>The player's guild as the server told it last, none outside one.</summary>
    public static ProtoData_Guild__myGuildInfo? MyGuildInfo { get; private set; }

    /// <summary>Guilds that the player can't join yet.</summary>
    public static int[]? QuitGuildList { get; private set; }

    /// <summary>When that ends, in Unix seconds.</summary>
    public static long JoinLimitTimeStamp { get; private set; }

    public static ProtoData_Guild__myGuildInfo_guild? MyGuild => MyGuildInfo?.guildInfo;
    public static ProtoData_Guild__myGuildInfo_me? Membership => MyGuildInfo?.guildUserInfo;

    /// <summary>0 outside a guild.</summary>
    public static EnumGuildMemberClass MyRank => (EnumGuildMemberClass)(Membership?.purview ?? 0);

    public static bool IsOfficer => MyRank is EnumGuildMemberClass.ViceMaster or EnumGuildMemberClass.Master;

    /// <summary>The window, while it is open.</summary>
    public static UI_Guild? Shown => UIMgr.GetUI<UI_Guild>(Name_UI.UI_Guild);

    static List<GameData_Guild> Levels
    {
        get
        {
            Singleton<DataHub>.Get().GetDataList(out List<GameData_Guild> levels);
            return levels;
        }
    }

    /// <summary>Asks for the player's guild.</summary>
    /// <param name="in_fromLogin">A refusal ends the login.</param>
    public static void Proto_Guild__myGuildInfo(Action? in_action, bool in_fromLogin) =>
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_Guild__myGuildInfo>(Net.Proto_Guild__myGuildInfo.GetUrl(), (body, errorOrResult) =>
            {
                MyGuildInfo = null;
                if (body.RESULT != 1)
                {
                    if (in_fromLogin) Signals.Find<Signal_Login__Fail>()?.Invoke(body.RESULT, errorOrResult);
                    else Debug.LogError("Response error: " + errorOrResult);
                    return;
                }
                if (body.DATA is { } data)
                {
                    if (data.guildUserInfo is not null && data.guildInfo?.id >= 1) MyGuildInfo = data;
                    // with the first guild that takes him in, all other applications end
                    if (MyGuildInfo is not null) ListRequestedGuildId.Clear();
                    QuitGuildList = data.quitGuildList;
                    JoinLimitTimeStamp = Misc.GetServerTime_tsSec() + data.joinLimitSec;
                }
                in_action?.Invoke();
                Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
            });

    /// <summary>Applies to guilds, as far as the player may join them yet.</summary>
    public static void Proto_Guild__joinRequest(List<int>? mo_guildIds)
    {
        if (mo_guildIds is null) return;
        if (!checkJoinLimit(mo_guildIds)) MarkRequested(mo_guildIds, false);
        else if (mo_guildIds.Count > 0)
        {
            Singleton<GameOnlineManager>.Get()
                .ApiRequest<Proto_Guild__joinRequest>(Net.Proto_Guild__joinRequest.GetUrl(), (body, errorOrResult) =>
                {
                    if (body.RESULT == 1) UI_FloatText.Say("UI_Guild__inviteSend");
                    else Debug.LogError("Response error: " + errorOrResult);
                    MarkRequested(mo_guildIds, body.RESULT == 1);
                }, mo_guildIds);
        }
    }

    /// <summary>
    /// Whether an application may be sent; says how long to wait when not. Of several guilds, those that make him wait are taken
    /// out.
    /// </summary>
    public static bool checkJoinLimit(List<int>? mo_guildIds)
    {
        long left = JoinLimitTimeStamp - Misc.GetServerTime_tsSec();
        if (mo_guildIds is null || QuitGuildList is not { } closed || left <= 0) return true;
        bool hasLeft = closed.Contains(EveryGuild);
        if (!hasLeft && !(mo_guildIds is [var only] && closed.Contains(only)))
        {
            mo_guildIds.RemoveAll(id => closed.Contains(id));
            return true;
        }
        long hours = left / 3600;
        long minutes = left / 60 % 60;
        long seconds = left % 60;
        if (hours > 0) UI_FloatText.Say(hasLeft ? "UI_Guild__limitLeaveH" : "UI_Guild__limitKickH", hours, minutes, seconds);
        else if (minutes > 0) UI_FloatText.Say(hasLeft ? "UI_Guild__limitLeaveM" : "UI_Guild__limitKickM", minutes, seconds);
        else UI_FloatText.Say(hasLeft ? "UI_Guild__limitLeaveS" : "UI_Guild__limitKickS", seconds);
        return false;
    }

    /// <summary>Asks for the player's tasks anew: the guild's come and go with it.</summary>
    public static void Proto_Task_getList() => Singleton<TaskManager>.Get().RefetchSteps(null);

    public static int GetGuildMaxMember(int in_guildLv) =>
        (Levels.FirstOrDefault(row => row.lvl == in_guildLv) ?? Levels.LastOrDefault())?.max_s ?? 1;

    /// <summary>The experience that a guild has, and what its next level needs; 1 of 1 at the last level.</summary>
    public static VecInt2 GetGuildExpStatus(int in_guildLv, int in_totalExp) =>
        Levels.SkipLast(1).FirstOrDefault(row => row.lvl == in_guildLv) is { } level
            ? new VecInt2(Math.Max(0, in_totalExp), level.exp)
            : new VecInt2(1, 1);

    /// <summary>Whether the level of the player's guild has opened something.</summary>
    public static bool IsOpen(GuildFeature feature) =>
        Levels.Any(row => row.lvl <= MyGuild?.lvl && row.open.Contains($"{(int)feature}"));

    internal static void MarkRequested(List<int> guildIds, bool isRequested)
    {
        ListRequestedGuildId.RemoveAll(guildIds.Contains);
        if (isRequested) ListRequestedGuildId.AddRange(guildIds.Distinct());
        Shown?.RefreshApplyButtons();
    }
}
