using Kazro.Protocol;

namespace Kazro.Client.Helpers;

// Players in co-op rooms and what they win together.
public static partial class GLMisc
{
    /// <summary>
    /// A player made of nothing but what the server tells about him: the same on every client, also on his own.
    /// </summary>
    public static Player? CreatePlayer(int in_userId, Proto_Buddy_getUserData_userData? in_userData)
    {
        if (in_userData is null) return null;
        var player = new Player { UserID = in_userId };
        player.ProtoParse_Buddy_getUserData(PlayerDataFlag.BaseData | PlayerDataFlag.Buddy | PlayerDataFlag.Team
            | PlayerDataFlag.Talent | PlayerDataFlag.EquipItem, in_userData, null);
        foreach (Buddy? buddy in player.TeamSubSystem.Chosen?.Standings ?? []) buddy?.ProtoParse_talent(in_userData.TALENT_DATA);
        return player;
    }

    /// <summary>A room as screens show it, its leader first; none when its activity isn't known.</summary>
    public static GVETeam_teamRoom? GetTeamRoomData(TeamInfo? teamInfo,
        IReadOnlyDictionary<int, Proto_getUserDataBatch_userBriefData>? briefData)
    {
        int dungeon = Singleton<MultiGroupPlayManager>.Get().NowDungeonId;
        if (teamInfo is null || Singleton<ActivityManager>.Get().GetActivityData(dungeon) is not { } activity) return null;
        List<GVETeam_player> members =
        [
            .. teamInfo.Members
                .OrderBy(member => member.Key != teamInfo.LeaderID).ThenBy(member => member.Key)
                .Select(member => MemberOf(member.Key, teamInfo.LeaderID, (EnumReadyStatus)member.Value, briefData)),
        ];
        return new GVETeam_teamRoom
        {
            roomId = teamInfo.TeamID,
            dungeonId = dungeon,
            rnkLimit = teamInfo.Level,
            maxPlayer = activity.max_player,
            minPlayer = activity.min_player,
            hasPwd = teamInfo.Ispwd,
            started = teamInfo.SceneInfo?.Start ?? false,
            addr = teamInfo.SceneInfo?.Addr ?? "",
            team = members,
            teamName = L("UI_GVE_teamName", members.Find(member => member.isLeader)?.name),
        };
    }

    public static List<GVETeam_player> GetGVETeamPlayerList(
        IEnumerable<int>? listUserId, int leaderId, IReadOnlyDictionary<int, Proto_getUserDataBatch_userBriefData>? briefData) =>
        [.. (listUserId ?? []).Select(user => MemberOf(user, leaderId, EnumReadyStatus.Active, briefData))];

    /// <summary>
    /// Rewards of a season, a JSON list of objects: kind, item, number, star and level of each. An incomplete one is none.
    /// </summary>
    public static List<List<int>?> GetIntegralRewardList(string in_str)
    {
        var fields = new Dictionary<string, int>();
        return
        [
            .. TextBlock.Matches(in_str).Select(reward =>
            {
                fields.Clear();
                Parser.ParseJsonStr(reward.Value, fields);
                return GetIntegralRewardItem(fields);
            }),
        ];
    }

    public static List<int>? GetIntegralRewardItem(Dictionary<string, int> in_dicItem)
    {
        string[] fields = ["type", "item_id", "item_num", "star", "level"];
        return Array.TrueForAll(fields, in_dicItem.ContainsKey) ? [.. fields.Select(field => in_dicItem[field])] : null;
    }

    static GVETeam_player MemberOf(int user, int leader, EnumReadyStatus ready,
        IReadOnlyDictionary<int, Proto_getUserDataBatch_userBriefData>? briefData)
    {
        var member = new GVETeam_player { userId = user, isLeader = user == leader, ready = ready };
        if (briefData?.GetValueOrDefault(user) is { } brief)
        {
            member.name = brief.user_name;
            member.lvl = brief.lvl;
            member.portrait = brief.portrait;
            member.frame = brief.box;
        }
        return member;
    }
}
