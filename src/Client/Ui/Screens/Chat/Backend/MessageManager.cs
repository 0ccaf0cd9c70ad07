using System.Globalization;
using MessageData = Kazro.Protocol.MessageData;

namespace Kazro.Client.Ui;

/// <summary>
/// The chat: sends lines, sorts what comes in and keeps it. A line that the player sends shows only when it comes back.
/// </summary>
public sealed partial class MessageManager : IDisposable
{
    /// <summary>As the number of runs of a broadcast: the ticker drops all that waits.</summary>
    const int ClearTicker = -9999;

    readonly List<ProtoData_Gate_serverInfo__room_line> _listLine = [];
    readonly SocketListener _listener = new();

    /// <summary>
    /// When the ban from the world chat ends, in Unix seconds; 1 when that wasn't said, 0 without a ban. Only the server lifts
    /// it.
    /// </summary>
    int _chatBanTimeStampInSec;

    public MessageManager()
    {
        _listener.Listen<GATE_SC_ChatRecvMsg>(Cmd.GateChatScRecmsg, Network_ChatMsgReceived);
        _listener.Listen<GATE_SC_NotifyMsg>(Cmd.GateScPushNotifyMsg, Network_NotifyMsgReceived);
        _listener.Listen<SC_LOGIN>(Cmd.ScLogin, Network_Login);
        _listener.Listen<GATE_SC_BroadCastMsg>(Cmd.GateScBroadcastMsg, Network_BroadCastMsgReceived);
        _listener.Listen<GATE_SC_ChangeLine>(Cmd.GateScChangeLine, Network_ChangeGateLine);
        _listener.Listen<GATE_SC_PlayerInfo>(Cmd.GateScPlayerInfo, Network_PlayerInfo);
        _listener.Listen<GATE_SC_ChatBlackMsg>(Cmd.GateScChatBlackMsg, Network_blackMsg);
        Signals.Subscribe<Signal_Chat__ClientBroadcast>(Callback_ClientBroadcast);
        Signals.Subscribe<Signal_BlackList_Add>(ForgetWordsOf);
    }

    /// <summary>The chat line that the player is on, -1 before the gate is connected.</summary>
    public int LineID { get; private set; } = -1;

    static int MasterId => Singleton<PlayerManager>.Get().Master.UserID;

    public void Dispose()
    {
        _listener.Dispose();
        Signals.Unsubscribe<Signal_Chat__ClientBroadcast>(Callback_ClientBroadcast);
        Signals.Unsubscribe<Signal_BlackList_Add>(ForgetWordsOf);
    }

    /// <summary>Loads the stored private lines and asks for those that came meanwhile.</summary>
    public void Init()
    {
        foreach (MessageData_client line in LoadLocalPeerMsg())
            Append(GetPeerMessage(OtherParty(line)), line, _MAX_MESSAGE_PER_PEER_CHAT);
        Proto_getOffLineMessage();
    }

    public void SendChatMessage(string text)
    {
        if (TellIfBanned() || text.Contains("gm:")) return;
        if (text == SceneSingleton<KZMain>.Get()!.Version.diagnosticCode) ShowDeviceFacts();
        else Send(CHAT_TYPE.Line, 0, text);
    }

    public void SendPeerMessage(int userId, string userName, string text) => Send(CHAT_TYPE.Person, userId, text);
    public void SendGroupChatMessage(string text, int groupId) => Send(CHAT_TYPE.Group, groupId, text);
    public void SendBubbleMessage(int userId, string userName, string text) => Send(CHAT_TYPE.Bubble, userId, text);
    public void SendTeamChatMessage(string text) => Send(CHAT_TYPE.Team, 0, text);
    public void SendGuildChatMessage(string text, int guildId) => Send(CHAT_TYPE.Guild, guildId, text);

    /// <summary>Whether the player is banned from the world chat; he is then told until when.</summary>
    public bool TellIfBanned()
    {
        if (_chatBanTimeStampInSec > 0) TellBan(_chatBanTimeStampInSec);
        return _chatBanTimeStampInSec > 0;
    }

    /// <summary>Whether the gate is lost, and a line would be with it; the player is then told.</summary>
    public static bool TellIfCutOff()
    {
        bool isCutOff = !Singleton<GameOnlineManager>.Get().IsSocketConnected(SocketType.Gate);
        if (isCutOff) UI_FloatText.Tell("UI_Chat__noConnection");
        return isCutOff;
    }

    public static void ShowChatError(int code)
    {
        string? key = code switch
        {
            1001 => "Code_UI_FloatText__CHAT_USER_NOT_EXIST",
            1002 => "Code_UI_FloatText__CHAT_CHATROOM_FULL",
            1003 => "Code_UI_FloatText__CHAT_CHANNELID_VALIDATE",
            1004 => "Code_UI_FloatText__CHAT_SUBCHANNEL_STORE",
            1005 => "Code_UI_title_BanChatChannle",
            _ => null,
        };
        if (key is not null) UI_FloatText.Tell(key);
    }

    /// <summary>Takes the line that the gate connection is on, and the lines that there are.</summary>
    public void SetGateInfo(int lineNumber, ProtoData_Gate_serverInfo__room? roomInfo)
    {
        TakeLine(lineNumber);
        if (roomInfo is null) return;
        _listLine.Clear();
        _listLine.AddRange((roomInfo.lineList ?? []).Where(static line => line is not null));
    }

    /// <summary>Asks for another line; false when there is no such line.</summary>
    public bool ChangeGateLine(int lineId)
    {
        if (lineId == LineID) return true;
        if (!_listLine.Exists(line => line.lineNo == lineId))
        {
            UI_FloatText.Tell(Name_FloatText.ChatLineError, $"{_listLine.Count}");
            return false;
        }
        Singleton<GameOnlineManager>.Get().SendMsg(Cmd.GateCsChangeLine, new GATE_CS_ChangeLine { LineNo = lineId });
        return true;
    }

    /// <summary>
    /// Fetches the private lines that came while the player was away. Those that the game before was given may come again.
    /// </summary>
    public void Proto_getOffLineMessage()
    {
        if (MasterId < 1) return;
        ServerRequest.Send<Proto_Friend_getOfflineMsg>(Proto_Friend_getOfflineMsg.GetUrl(), static body =>
        {
            MessageManager chat = Singleton<MessageManager>.Get();
            ProtoData_Frend_OfflineMsg[] lines = Array.FindAll(body.LIST ?? [], line => line is not null && !chat.Has(line));
            foreach (ProtoData_Frend_OfflineMsg line in lines)
            {
                chat.Receive(new MessageData
                {
                    Type = line.Type,
                    UserID = line.SrcUserId,
                    UserName = line.SrcUserName ?? "",
                    TargetID = MasterId,
                    CreateTime = line.CreateTime,
                    Content = line.Content ?? "",
                    Headicon = line.SrcPortrait,
                    Headframe = line.SrcBox,
                });
            }
            if (body.LIST is { Length: > 0 }) chat.Proto_getOffLineMessage();  // which tells that they have come
        });
    }

    bool Has(ProtoData_Frend_OfflineMsg line) => GetPeerMessage(line.SrcUserId).Exists(kept =>
        kept.SrcUserId == line.SrcUserId && kept.CreateTime == line.CreateTime && kept.Content == line.Content);

    static void Send(CHAT_TYPE channel, int targetId, string text) =>
        Singleton<GameOnlineManager>.Get().SendMsg(Cmd.GateChatCsPubmsg, new GATE_CS_ChatPubMsg
        {
            Type = (int)channel,
            TargetID = targetId,
            Content = SceneSingleton<KZMain>.Get()!.CheckAndReplaceBlackWords(text),
        });

    static void TellBan(int end) =>
        UI_FloatText.Tell(Name_FloatText.TitleBanChat, Misc.Timestamp2FormattedString(end, "yyyy/M/d  H:m"));

    static void ShowDeviceFacts()
    {
        Rect safe = GameLoop.Platform.SafeArea;
        float[] numbers = [safe.X, safe.Y, safe.Width, safe.Height, safe.X, safe.Right, safe.Y, safe.Top];
        string facts = GameLoop.Platform.Device.Model + "|"
            + string.Join('_', numbers.Select(static n => n.ToString("G7", CultureInfo.InvariantCulture)));
        Signals.Find<Signal_Chat__NewMessage>()
            ?.Invoke(new MessageData_client(new MessageData { UserID = MessageData_client.SystemId, Content = facts }));
    }

    void TakeLine(int line)
    {
        LineID = Singleton<PlayerManager>.Get().Master.LineNumber = line;  // a lost connection comes back to it
        Signals.Find<Signal_Chat__LineChange>()?.Invoke(line);
    }

    void Network_Login(SC_LOGIN body)
    {
        Proto_getOffLineMessage();
        Singleton<FriendManager>.Get().CatchUp();
    }

    void Network_PlayerInfo(GATE_SC_PlayerInfo body)
    {
        if (body.ChatBanStamps > 0) _chatBanTimeStampInSec = (int)body.ChatBanStamps;
    }

    void Network_ChangeGateLine(GATE_SC_ChangeLine body)
    {
        switch ((ERRORCODE)body.Result)
        {
            case ERRORCODE.Success:
                TakeLine(body.TargetLine);
                UI_FloatText.Say("Code_MessageManager__line1");
                break;
            case ERRORCODE.GateLineRedireect:
                LoginProcess.ManualLineNumber = body.TargetLine;
                LoginProcess.CreateGateConnect(0);
                UI_FloatText.Say("Code_MessageManager__line2");
                break;
            case ERRORCODE.GateLineForbidChange:
                UI_FloatText.Say("Code_MessageManager__line3");
                break;
            case ERRORCODE.GateLineFull:
                Debug.LogError("gate connect error: GateLineFull");
                UI_FloatText.Say("Code_MessageManager__line4");
                break;
            case ERRORCODE.GateLineNoneLines:
                Debug.LogError("gate connect error: GateLineNoneLines");
                UI_FloatText.Say("Code_MessageManager__line5");
                break;
        }
    }

    void Network_BroadCastMsgReceived(GATE_SC_BroadCastMsg body) => Callback_ClientBroadcast(body.MsgText, body.RepeatNumber);

    void Callback_ClientBroadcast(string text, int runs)
    {
        UI_Broadcast? ticker = SceneSingleton<UI_Broadcast>.Get();
        if (runs == ClearTicker) ticker?.Clear();
        else ticker?.AddMsg(text, runs);
        ReceiveSystemLine(CHAT_TYPE.Line, MasterId, text);
    }
}
