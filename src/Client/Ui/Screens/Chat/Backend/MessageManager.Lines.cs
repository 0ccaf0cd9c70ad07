using MessageData = Kazro.Protocol.MessageData;

namespace Kazro.Client.Ui;

// The lines that have come, by channel and conversation, and who has written something unread.
public sealed partial class MessageManager
{
    public const int _MAX_MESSAGE_LINE = 100;
    const int _MAX_MESSAGE_PER_PEER_CHAT = 30, _MAX_MESSAGE_PER_GROUP_CHAT = 50;

    /// <summary>One list for all chat lines: it goes on when the player changes the line.</summary>
    readonly List<MessageData_client> _lineChatMessage = [];
    readonly Dictionary<long, List<MessageData_client>> _dictPeerChatMessage = [], _dictGroupChatMessage = [],
        _dictBubbleChatMessage = [], _dictGuildChatMessage = [], _dictTeamChatMessage = [];

    /// <summary>
    /// Who has written unread private lines. Whether he is a friend is asked each time: a friendship may begin or end meanwhile.
    /// </summary>
    readonly HashSet<int> _unreadPeers = [];
    readonly HashSet<int> _listBubbleNewMessageId = [];

    // The lists themselves, oldest line first.
    public List<MessageData_client> GetLineMessage() => _lineChatMessage;
    public List<MessageData_client> GetPeerMessage(int userId) => LinesOf(_dictPeerChatMessage, userId);
    public List<MessageData_client> GetBubbleMessage(int userId) => LinesOf(_dictBubbleChatMessage, userId);
    public List<MessageData_client> GetGroupMessage(int groupId) => LinesOf(_dictGroupChatMessage, groupId);
    public List<MessageData_client> GetGuildMessage(int guildId) => LinesOf(_dictGuildChatMessage, guildId);
    public List<MessageData_client> GetTeamMessage(long teamId) => LinesOf(_dictTeamChatMessage, teamId);

    /// <summary>With whom the player has private lines, friends left out.</summary>
    public List<int> GetPrivatePeerMessageUser() =>
        [.. _dictPeerChatMessage.Values.Where(static lines => lines.Count > 0 && !IsAmongFriends(lines[0]))
            .Select(static lines => lines[0].DesUserId == MasterId ? lines[0].SrcUserId : lines[0].DesUserId)
            .Where(static id => id != 0),];

    /// <summary>Forgets a conversation; what is stored of it stays.</summary>
    public void ClearPeerMessage(int userId) => _dictPeerChatMessage.Remove(userId);

    public bool HasNewFriendMessage(int excludeUserId) => HasUnread(true, excludeUserId);
    public bool HasNewPrivateMessage(int excludeUserId) => HasUnread(false, excludeUserId);
    public bool HasNewBubbleMessage(int excludeUserId) =>
        _listBubbleNewMessageId.Count > (_listBubbleNewMessageId.Contains(excludeUserId) ? 1 : 0);

    public bool IsFriendHaveNewMessage(int userId) => _unreadPeers.Contains(userId) && IsFriend(userId);
    public bool IsPrivateHaveNewMessage(int userId) => _unreadPeers.Contains(userId) && !IsFriend(userId);
    public bool IsBubbleHaveNewMessage(int userId) => _listBubbleNewMessageId.Contains(userId);

    public void AddFriendNewMessageUserID(int userId) => MarkUnlessShown(userId);
    public void AddPrivateNewMessageUserID(int userId) => MarkUnlessShown(userId);
    public void AddBubbleNewMessageUserID(int userId) => _listBubbleNewMessageId.Add(userId);

    public void RemoveFriendNewMessageUserID(int userId) => ForgetUnread(userId);
    public void RemovePrivateNewMessageUserID(int userId) => ForgetUnread(userId);

    public void RemoveBubbleNewMessageUserID(int userId) => _listBubbleNewMessageId.Remove(userId);

    public List<MessageData_client> LoadLocalPeerMsg() =>
    [
        .. Singleton<PlayerDataCacheManager>.Get().Load<MRCML>().Select(static row => new MessageData_client(new MessageData
        {
            UserID = row.srcUserId, UserName = row.srcUserName, TargetID = row.destUserId,
            Content = row.content, CreateTime = row.time,
            Headicon = row.headIcon, Headframe = row.headFrame, Type = row.srvType,
        })),
    ];

    public void SaveLocalPeerMsg(MessageData_client line) => Singleton<PlayerDataCacheManager>.Get().Append(new MRCML
    {
        srcUserId = line.SrcUserId,
        srcUserName = line.SrcUserName,
        destUserId = line.DesUserId,
        content = line.Content,
        time = line.CreateTime,
        headIcon = line.HeadIcon,
        headFrame = line.HeadFrame,
        srvType = line.Type,
    });

    public void DeleteLocalPeerMsg(int userId) =>
        Singleton<PlayerDataCacheManager>.Get().Delete<MRCML>([nameof(MRCML.srcUserId), nameof(MRCML.destUserId)],
            [$"{userId}", $"{userId}"]);

    /// <summary>Takes the lines that the server has kept of a group, as if they came now.</summary>
    public void AddGroupOfflineMessage(IEnumerable<MessageData?> lines)
    {
        foreach (MessageData? line in lines) Receive(line);
    }

    public void Network_ChatMsgReceived(GATE_SC_ChatRecvMsg? body) => Receive(body?.MsgData);

    void Receive(MessageData? data)
    {
        if (data is not null) processCommonMsgReceived(new MessageData_client(data));
    }

    void ReceiveSystemLine(CHAT_TYPE channel, int targetId, string text) => Receive(new MessageData
    {
        Type = (int)channel,
        UserID = MessageData_client.SystemId,
        TargetID = targetId,
        CreateTime = Misc.GetServerTime_tsSec(),
        Content = text,
    });

    void processCommonMsgReceived(MessageData_client line)
    {
        switch ((CHAT_TYPE)line.Type)
        {
            case CHAT_TYPE.Line:
                Append(_lineChatMessage, line, _MAX_MESSAGE_LINE);
                Announce(line);
                break;
            case CHAT_TYPE.Person:
                ReceivePrivate(line);
                break;
            case CHAT_TYPE.Group:
                CacheGroupChatMessage(line);
                Announce(line);
                break;
            case CHAT_TYPE.Bubble:
                Append(GetBubbleMessage(OtherParty(line)), line, _MAX_MESSAGE_PER_PEER_CHAT);
                if (line.DesUserId == MasterId) AddBubbleNewMessageUserID(line.SrcUserId);
                Signals.Find<Signal_Chat__NewBubbleMessage>()?.Invoke(line);
                break;
            case CHAT_TYPE.Team:
                Append(GetTeamMessage(Singleton<MultiGroupPlayManager>.Get().TeamID), line, _MAX_MESSAGE_LINE);
                Announce(line);
                Signals.Find<Signal_Chat__NewTeamMessage>()?.Invoke();
                break;
            case CHAT_TYPE.Guild:
                Append(GetGuildMessage(line.DesUserId), line, _MAX_MESSAGE_LINE);
                Announce(line);
                if (!line.Content.Contains(ChatHyperLinkData_guildBossOpen.Beginning)) break;
                HintObject_Guild__newMemberOrBossOpen.NewBossOpen();
                Singleton<GameOnlineManager>.Get().FollowNotice(nameof(ChatHyperLinkData_guildBossOpen),
                    UI_Guild_pageBoss.FollowStart);
                break;
        }
    }

    // Unlike all others, these lines are announced before they are kept.
    void ReceivePrivate(MessageData_client line)
    {
        MarkUnlessShown(line.SrcUserId);
        if (IsAmongFriends(line)) Signals.Find<Signal_Friend__NewMessage>()?.Invoke(line);
        else Announce(line);
        Append(GetPeerMessage(OtherParty(line)), line, _MAX_MESSAGE_PER_PEER_CHAT);
        SaveLocalPeerMsg(line);
        CheckRedDots();
    }

    /// <summary>The server keeps back what a blocked player says from now on; what he has said to all goes too.</summary>
    void ForgetWordsOf(ProtoData_BlackList blocked)
    {
        IEnumerable<List<MessageData_client>> toAll =
            [_lineChatMessage, .. _dictGroupChatMessage.Values, .. _dictGuildChatMessage.Values, .. _dictTeamChatMessage.Values];
        foreach (List<MessageData_client> lines in toAll) lines.RemoveAll(line => line.SrcUserId == blocked.target_id);
        UI_Chat.Shown?.RefreshPage();
    }

    // A group's records come again with every list of groups, and older than what is there.
    void CacheGroupChatMessage(MessageData_client line)
    {
        List<MessageData_client> lines = GetGroupMessage(line.DesUserId);
        if (lines.Exists(old => old.SrcUserId == line.SrcUserId && old.CreateTime == line.CreateTime
            && old.Content == line.Content))
        {
            return;
        }
        MakeRoom(lines, _MAX_MESSAGE_PER_GROUP_CHAT);
        lines.Insert(lines.FindLastIndex(old => old.CreateTime <= line.CreateTime) + 1, line);
    }

    static void Append(List<MessageData_client> lines, MessageData_client line, int most)
    {
        MakeRoom(lines, most);
        lines.Add(line);
    }

    static void MakeRoom(List<MessageData_client> lines, int most) => lines.RemoveRange(0, Math.Max(0, lines.Count - most + 1));

    static List<MessageData_client> LinesOf(Dictionary<long, List<MessageData_client>> channel, long key) =>
        channel.TryGetValue(key, out List<MessageData_client>? lines) ? lines : channel[key] = [];

    /// <summary>Who the player talks with in a line between two.</summary>
    public static int OtherParty(MessageData_client line) => line.SrcUserId == MasterId ? line.DesUserId : line.SrcUserId;

    static bool IsAmongFriends(MessageData_client line) => IsFriend(line.SrcUserId) || IsFriend(line.DesUserId);

    static bool IsFriend(int userId) => Singleton<FriendManager>.Get().IsFriend(userId);

    bool HasUnread(bool ofFriends, int excludeUserId)
    {
        foreach (int userId in _unreadPeers)
            if (userId != excludeUserId && IsFriend(userId) == ofFriends) return true;
        return false;
    }

    void MarkUnlessShown(int userId)
    {
        if (userId != MasterId && userId != (UI_Chat.Shown?.GetNowTalkingUserId() ?? -1)) _unreadPeers.Add(userId);
    }

    void ForgetUnread(int userId)
    {
        if (_unreadPeers.Remove(userId)) CheckRedDots();
    }

    static void Announce(MessageData_client line) => Signals.Find<Signal_Chat__NewMessage>()?.Invoke(line);

    static void CheckRedDots() => Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
}
