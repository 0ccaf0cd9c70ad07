namespace Kazro.Client.Battle;

// What the room and its screens ask of the server over HTTP.
public sealed partial class MultiGroupPlayManager
{
    const int RoomData = PlayerDataFlag.BaseData | PlayerDataFlag.Buddy | PlayerDataFlag.Team;
    const int FirstPage = 0, AllMembers = 9999999;

    /// <summary>Answers for the page of invitations are of no use once it is closed.</summary>
    static bool IsInviting => RoomScreen is { } room && room.uiCtrl_pageInivite.Object.Active;

    /// <summary>The room comes as a message of the gate.</summary>
    public void Proto_createTeamRoom(GVETeam_roomCreator in_roomData) =>
        ServerRequest.Send<Proto_GVETeam_createTeam>(Proto_GVETeam_createTeam.GetUrl(), static _ => { },
            GLMisc.GetLevelIdByGVETypeAndDiff(in_roomData.DungeonType, in_roomData.DungeonDiff), in_roomData.IsPublic ? 1 : 0,
            in_roomData.RnkLimit, in_roomData.Pwd ?? "");

    /// <summary>The leader starts the battle by it.</summary>
    public void Proto_setReady(bool b_isLeader) =>
        ServerRequest.Send<Proto_GVETeam_setReady>(Proto_GVETeam_setReady.GetUrl(), _ =>
        {
            if (b_isLeader) SendReq_startGame();
        });

    public void Proto_continueToBattle(Action? failed = null) =>
        ServerRequest.Send<Proto_GVETeam_continue>(Proto_GVETeam_continue.GetUrl(), static _ => { }, failed);

    public void Proto_getRecentPlayer(Action<ProtoData_GVETeam_recentPlayer[]?> callback) =>
        ServerRequest.Send<Proto_GVETeam_getRecentPlayerList>(Proto_GVETeam_getRecentPlayerList.GetUrl(), body =>
        {
            if (IsInviting) callback(body.DATA);
        });

    /// <summary>At once with none for a player without a guild.</summary>
    public void Proto_getMyGuildMember(Action<ProtoData_Guild__guildMember_info1[]?> callback)
    {
        if (UI_Guild.MyGuild is not { id: not 0 } guild) callback(null);
        else
        {
            ServerRequest.Send<Proto_Guild__guildMember>(Proto_Guild__guildMember.GetUrl(), body =>
            {
                if (!IsInviting) return;
                body.FillClientData();
                callback(body.DATA?.memberlist);
            }, guild.id, FirstPage, AllMembers);
        }
    }

    /// <summary>A player's name, buddies and teams.</summary>
    public void Proto_getUserData(int in_userId, Action<Proto_Buddy_getUserData_userData?> callback, Action? failed = null) =>
        ServerRequest.Send<Proto_Buddy_getUserData>(Proto_Buddy_getUserData.GetUrl(), body => callback(body.USER_DATA),
            failed, in_userId, RoomData);

    /// <summary>Brings <see cref="UserBriefData"/> up to date for these players.</summary>
    public void Proto_getUserDataBatch(List<int> in_listUserId, Action? callback, Action? failed = null) =>
        ServerRequest.Send<Proto_Buddy_getUserDataBatch>(Proto_Buddy_getUserDataBatch.GetUrl(), body =>
        {
            foreach (Proto_getUserDataBatch_userBriefData brief in (body.DATA ?? [])
                .OfType<Proto_getUserDataBatch_userBriefData>())
            {
                if (!UserBriefData.TryGetValue(brief.user_id, out Proto_getUserDataBatch_userBriefData? kept))
                    UserBriefData[brief.user_id] = brief;
                else
                {
                    kept.user_name = brief.user_name;
                    kept.lvl = brief.lvl;
                    kept.portrait = brief.portrait;
                    kept.box = brief.box;
                }
            }
            callback?.Invoke();
        }, failed, in_listUserId);

    /// <summary>Records with nothing but who they are and who leads; the server isn't asked.</summary>
    public void Proto_getTeamPlayerData(List<int>? in_listUserId, int in_leaderId, Action<List<GVETeam_player>> callback)
    {
        if (in_listUserId is not null) callback(GLMisc.GetGVETeamPlayerList(in_listUserId, in_leaderId, null));
    }

    public void Proto_makeFriend(int in_userId, string in_message) =>
        ServerRequest.Send<Proto_Friend__requestBeFriend>(Proto_Friend__requestBeFriend.GetUrl(),
            static _ => { }, in_userId, in_message);

    public void Proto_reportPlayer(int in_actId, int in_userId, int in_type, Action? callback) =>
        ServerRequest.Send<Proto_pvp_report>(Proto_pvp_report.GetUrl(), _ => callback?.Invoke(), in_actId, in_userId, in_type);
}
