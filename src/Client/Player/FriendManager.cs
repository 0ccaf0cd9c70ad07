using System.Globalization;

namespace Kazro.Client.Players;

/// <summary>The friends of the signed-in player, and who wants to become one.</summary>
public sealed class FriendManager : IDisposable
{
    /// <summary>Counts the notices about friendship: a list that was on its way when one came may not know of it.</summary>
    int _notices;

    /// <summary>Who has come (true) or gone since the list was last asked for: it may not know of that, either.</summary>
    readonly Dictionary<int, bool> _cameOrWent = [];

    public FriendManager()
    {
        GameOnlineManager network = Singleton<GameOnlineManager>.Get();
        network.SubscribeMsg<GATE_SC_FriendStatus>(Cmd.GateScFriendStatus, Network_FriendStatus);
        network.SubscribeMsg<GATE_SC_UpdatePlayerData>(Cmd.GateScUpdatePlayerData, Network_FriendMsgRename);
    }

    /// <summary>Those online first.</summary>
    public List<ProtoData_Friend_Info> ListFriend { get; private set; } = [];
    public List<ProtoData_Friend_getRequestList> RequestLists { get; private set; } = [];

    public bool IsFriend(int in_userId) => Find(in_userId) is not null;
    public bool IsFriendSpecialInterest(int in_userId) => Find(in_userId)?.follow == 1;
    public void changeFriendSpecialInterest(int in_userId, int in_interest) =>
        Change(in_userId, friend => friend.follow = in_interest);
    public void SetSendFriendgift(int friendid, int in_flag) => Change(friendid, friend => friend.send_gift_flag = in_flag);
    public void SetReceFriendgift(int friendid, int in_flag) => Change(friendid, friend => friend.rece_gift_flag = in_flag);

    public void RemoveFriend(int friendid)
    {
        if (Find(friendid) is { } friend) ListFriend.Remove(friend);
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();  // what he has written is a stranger's now
    }

    /// <summary>The player has accepted a request.</summary>
    public void AddNewFriend(ProtoData_Friend__acceptRequest in_data) => AddNewFriend(new ProtoData_Friend_Info
    {
        friend_id = in_data.friend_id,
        buddyid = in_data.buddyid,
        exp = in_data.exp,
        lvl = in_data.lvl,
        user_name = in_data.user_name,
        updated_at = in_data.updated_at,
        send_gift_flag = in_data.send_gift_flag,
        rece_gift_flag = in_data.rece_gift_flag,
        portrait = in_data.portrait,
        box = in_data.box,
        comval = in_data.comval,
        IsOnline = true,
    });

    public void AddNewFriend(ProtoData_Friend_Info in_friendInfo)
    {
        ListFriend.RemoveAll(friend => friend.friend_id == in_friendInfo.friend_id);
        ListFriend.Add(in_friendInfo);
        int request = RequestLists.FindLastIndex(request => request.user_id == in_friendInfo.friend_id);
        if (request >= 0) RequestLists.RemoveAt(request);
        Signals.Find<Signal_Friend__newFriend>()?.Invoke(in_friendInfo);
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
    }

    /// <summary>Keeps the players written to last, in their order.</summary>
    public void SaveRecentChatPlayerId(List<int>? in_listId, List<string>? in_listName)
    {
        if (in_listId is null || in_listName is null || in_listId.Count != in_listName.Count) return;
        Singleton<PlayerDataCacheManager>.Get()
            .Save<MRFL>([.. in_listId.Select((id, i) => new MRFL { order_id = i, user_id = id, name = in_listName[i] })]);
    }

    public List<MRFL> LoadRecentChatPlayerId() => Singleton<PlayerDataCacheManager>.Get().Load<MRFL>();

    /// <param name="in_fromLogin">A failure ends the sign-in.</param>
    public void Proto_getFriendList(bool in_fromLogin, Action? in_action)
    {
        int notices = _notices;
        _cameOrWent.Clear();
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_Friend__Getlist>(Proto_Friend__Getlist.GetUrl(), (body, errorOrResult) =>
            {
                // A notice has overtaken it: the player needn't wait for what he hasn't asked for.
                if (body.RESULT == 1 && notices != _notices)
                    Singleton<GameOnlineManager>.Get().Quietly(() => Proto_getFriendList(in_fromLogin, in_action));
                else if (body.RESULT == 1)
                {
                    if (body.FRIEND_LIST is not null) TakeFriends(body.FRIEND_LIST);
                    in_action?.Invoke();
                }
                else if (in_fromLogin) Signals.Find<Signal_Login__Fail>()?.Invoke(body.RESULT, errorOrResult);
                else Debug.LogError("Response error: " + errorOrResult);
            });
    }

    /// <summary>Learns what nobody could tell while the connection was lost.</summary>
    public void CatchUp() => Singleton<GameOnlineManager>.Get().Quietly(() =>
    {
        HashSet<int> before = [.. ListFriend.Select(static friend => friend.friend_id)];
        Proto_getFriendList(false, () =>
        {
            foreach (ProtoData_Friend_Info friend in ListFriend.FindAll(friend => !before.Contains(friend.friend_id)))
                Signals.Find<Signal_Friend__newFriend>()?.Invoke(friend);
            foreach (int userId in before.Where(userId => !IsFriend(userId)))
                Signals.Find<Signal_Friend__Delete>()?.Invoke(userId);
        });
        Proto_Friend__getRequestList();
    });

    public void Proto_Friend__getRequestList() =>
        ServerRequest.Send<Proto_Friend__getRequestList>(Net.Proto_Friend__getRequestList.GetUrl(), body =>
        {
            RequestLists = [.. (body.APPLY_LIST ?? []).Where(request => !IsFriend(request.user_id))];
            UIMgr.CmdUI<UICmd_UI_Chat__RefreshFriendRequest>.Send();
            Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
        });

    public void DeleteFriend(int friendid) =>
        ServerRequest.Send<Proto_Friend__deleteFriend>(Proto_Friend__deleteFriend.GetUrl(), _ =>
        {
            RemoveFriend(friendid);
            Signals.Find<Signal_Friend__Delete>()?.Invoke(friendid);
        }, friendid);

    public void AddSpecialInterest(int friendid)
    {
        if (friendid >= 1)
        {
            ServerRequest.Send<Proto_Friend__SpecialInterestOn>(Proto_Friend__SpecialInterestOn.GetUrl(),
                _ => Follow(friendid, 1), friendid);
        }
    }

    public void RemoveSpecialInterest(int friendid)
    {
        if (friendid >= 1)
        {
            ServerRequest.Send<Proto_Friend__SpecialInterestOff>(Proto_Friend__SpecialInterestOff.GetUrl(),
                _ => Follow(friendid, 0), friendid);
        }
    }

    /// <summary>Takes a notice about friendship; gives its type, and the user whose conversation changes its place.</summary>
    public (string Type, int UserId) ProcessFriendNotify(string? in_data, int in_userId)
    {
        if (string.IsNullOrEmpty(in_data)) return ("", 0);
        _notices++;
        var data = new Dictionary<string, string>();
        Parser.ParseJsonStr(in_data, data);
        string type = data.GetValueOrDefault("type", "");
        switch (type)
        {
            case "0":
                Singleton<GameOnlineManager>.Get().FollowNotice(nameof(Proto_Friend__getRequestList), () =>
                {
                    Tell(Name_FloatText.GotFriendRequest);
                    Proto_Friend__getRequestList();
                });
                break;
            case "2":
                var friend = new ProtoData_Friend_Info
                {
                    buddyid = Number("buddyid"),
                    exp = Number("exp"),
                    friend_id = Number("friend_id"),
                    lvl = Number("lvl"),
                    updated_at = Number("updated_at"),
                    send_gift_flag = Number("send_gift_flag"),
                    rece_gift_flag = Number("rece_gift_flag"),
                    portrait = Number("portrait"),
                    box = Number("box"),
                    comval = Number("comval"),
                    user_name = data.GetValueOrDefault("user_name", ""),
                    IsOnline = true,
                };
                AddNewFriend(friend);
                Tell(Name_FloatText.HaveNewFriend, StrangerText.Plain(friend.user_name));
                return (type, friend.friend_id);
            case "3":
                Tell(Name_FloatText.MyFriendMax);
                break;
            case "4":
                Tell(Name_FloatText.NetFriendMax);
                break;
            case "5":
                SetReceFriendgift(in_userId, 1);
                Signals.Find<Signal_Friend__Gift>()?.Invoke(in_userId);
                break;
            case "6":
                RemoveFriend(in_userId);
                Signals.Find<Signal_Friend__Delete>()?.Invoke(in_userId);
                Tell(Name_FloatText.FriendRemoved, in_userId.ToString(CultureInfo.InvariantCulture));
                return (type, in_userId);
            case "7":
                Singleton<PlayerManager>.Get().Master.PackageSubSystem.Request_Package__getItem(GlobalConfig.ITEM_CSV_ID_RMBGEM,
                    static () => Tell("Code_UI_FloatText__itemArrived"));
                break;
        }
        return (type, 0);

        int Number(string key) => GLMisc.ToInt(data.GetValueOrDefault(key));
    }

    public void Dispose()
    {
        if (!Singleton<GameOnlineManager>.Valid()) return;  // it ends with the game, too
        GameOnlineManager network = Singleton<GameOnlineManager>.Get();
        network.UnsubscribeMsg<GATE_SC_FriendStatus>(Cmd.GateScFriendStatus, Network_FriendStatus);
        network.UnsubscribeMsg<GATE_SC_UpdatePlayerData>(Cmd.GateScUpdatePlayerData, Network_FriendMsgRename);
    }

    void Network_FriendStatus(GATE_SC_FriendStatus message)
    {
        bool online = message.Status == 0;
        foreach (int userId in message.UserIDs)
        {
            _cameOrWent[userId] = online;
            if (Find(userId) is { } friend) SetOnline(friend, online);
        }
        sortFriendList();
    }

    void Network_FriendMsgRename(GATE_SC_UpdatePlayerData message)
    {
        const int newName = 0, newTitle = 1;
        if (!message.Vals.TryGetValue(newName, out string? name) || !message.Vals.TryGetValue(newTitle, out string? title))
            return;
        if (Singleton<CitySyncManager>.Valid())
            Singleton<CitySyncManager>.Get().NearPlayerRename(message.UserID, name, GLMisc.ToInt(title));
        SceneSingleton<UIPlayerNameMgr>.Get()?.NearPlayerRename(message.UserID, name);
        UIMgr.GetUI<UI_ChatBubble>(Name_UI.UI_ChatBubble)?.UpdateNearPlayerName(message.UserID, name);
        Change(message.UserID, friend => friend.user_name = name);
        Singleton<PlayerManager>.Get().Rename(message.UserID, name);
        if (Singleton<MultiGroupPlayManager>.Valid()
            && Singleton<MultiGroupPlayManager>.Get().UserBriefData.TryGetValue(message.UserID,
                out Proto_getUserDataBatch_userBriefData? brief))
        {
            brief.user_name = name;
        }
    }

    void TakeFriends(ProtoData_Friend_Info[] friends)
    {
        ListFriend = [.. friends.OfType<ProtoData_Friend_Info>()];
        foreach (ProtoData_Friend_Info friend in ListFriend)
        {
            if (friend.loginTime > 0 || friend.offTime > 0) friend.IsOnline = friend.loginTime > friend.offTime;
            if (_cameOrWent.TryGetValue(friend.friend_id, out bool online)) SetOnline(friend, online);
        }
        sortFriendList();
    }

    static void SetOnline(ProtoData_Friend_Info friend, bool online)
    {
        friend.IsOnline = online;
        if (!online) friend.offTime = (int)Misc.GetServerTime_tsSec();
    }

    /// <summary>Those online by id, then those offline, the last to leave first.</summary>
    void sortFriendList() => ListFriend =
        [.. ListFriend.Where(friend => friend.IsOnline).OrderBy(friend => friend.friend_id),
            .. ListFriend.Where(friend => !friend.IsOnline).OrderByDescending(friend => friend.offTime)];

    void Follow(int userId, int follow)
    {
        changeFriendSpecialInterest(userId, follow);
        Signals.Find<Signal_Friend__RefreshSpecialAttention>()?.Invoke(userId, follow);
    }

    static void Tell(string key, string info = "")
    {
        if (GLMisc.InCity()) UI_FloatText.Tell(key, info);
    }

    ProtoData_Friend_Info? Find(int userId) => ListFriend.Find(friend => friend.friend_id == userId);

    void Change(int userId, Action<ProtoData_Friend_Info> change)
    {
        foreach (ProtoData_Friend_Info friend in ListFriend)
            if (friend.friend_id == userId) change(friend);
    }
}
