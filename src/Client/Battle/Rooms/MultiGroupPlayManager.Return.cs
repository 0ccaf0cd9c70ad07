using Kazro.Protocol;

namespace Kazro.Client.Battle;

// Other ways into a battle than its start in a room: back into one that runs, as a client without screens, or from a file.
public sealed partial class MultiGroupPlayManager
{
    /// <summary>From the player's yes until he has caught up with the others.</summary>
    bool _reconnect;

    public bool IsReplay { get; set; }
    /// <summary>The level of the battle that is replayed.</summary>
    public int ReplayLevel { get; private set; }

    /// <summary>Learns who fights, then asks the server to start the battle for this player once more.</summary>
    public void Reconnect(GATE_SC_TeamInfo? in_msgBody)
    {
        if (in_msgBody?.TeamInfo is not { } room) return;
        _reconnect = true;
        List<int> members = [.. room.Members.Keys];
        Dictionary<int, Buddy?[]> teams = [];
        // After a restart nobody has asked for the activities yet.
        Singleton<ActivityManager>.Get().RequestDataList(null, null);
        Proto_getUserDataBatch(members, () =>
        {
            _listGVEPlayer = GLMisc.GetGVETeamPlayerList(members, room.LeaderID, UserBriefData);
            foreach (int member in members) Proto_getUserData(member, data => TakeTeam(member, data), Failed);
        }, Failed);

        void TakeTeam(int member, Proto_Buddy_getUserData_userData? data)
        {
            teams[member] = GLMisc.GetSomeoneCurrentTeam(data?.TEAM_DATA?.TEAM_LIST, data?.BUDDY_LIST, null);
            if (!_reconnect || teams.Count < members.Count) return;
            _listBuddys = [.. _listGVEPlayer.Select(player => teams[player.userId])];
            Proto_continueToBattle(Failed);
        }

        void Failed()
        {
            if (!_reconnect) return;
            ExitRoom();
            UI_FloatText.Tell("FloatText__server14003");
        }
    }

    /// <summary>Takes part in a battle without room, screens or entry fee: for those whom the server itself has sent.</summary>
    /// <param name="running">It has begun already.</param>
    public void JoinBattle(int actID, string addr, IEnumerable<int> members, bool running)
    {
        _reconnect = running;
        Connect(GLMisc.GetGVETeamPlayerList(members, 0, null), actID, addr, paid: true);
    }

    /// <summary>Enters the world of a saved battle, with those who fought it.</summary>
    public void Replay(GameSaveInfo? in_saveInfo)
    {
        if (in_saveInfo is null || Singleton<DataHub>.Get().GetData<GameData_Level>(in_saveInfo.ActID) is not { } level) return;
        RandomSeed = in_saveInfo.RandSeed;
        ReplayLevel = level.ID;
        IsReplay = true;
        foreach ((int user, Google.Protobuf.ByteString data) in in_saveInfo.UserData) AddPlayer(user, data);
        GLMisc.SavePlayerCityPosition();
        LevelSwitchMgr.RecordCityInfoBeforeEnterLevel(level.ID);
        SceneSingleton<WorldSceneMgr>.Get()!.LoadWorld(level.worldId);
        UISound.Play("ui/Play_ui_mainmenu_click_se_43");
    }

    void callback_successReconnect()
    {
        _reconnect = false;
        callback_closeLoadingUI();
    }
}
