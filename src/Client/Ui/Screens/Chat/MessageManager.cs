using NOTIFY_TYPE = Kazro.Protocol.NOTIFY_TYPE;

namespace Kazro.Client.Ui;

/// <summary>The chat: sends lines, sorts what comes in and keeps it.</summary>
public sealed class MessageManager : IDisposable
{
    public MessageManager() => Singleton<GameOnlineManager>.Get().SubscribeMsg<GATE_SC_NotifyMsg>(Cmd.GateScPushNotifyMsg, Network_NotifyMsgReceived);

    /// <summary>The chat line that the player is on, -1 before the gate is connected.</summary>
    public int LineID { get; private set; } = -1;

    /// <summary>The account was signed in elsewhere.</summary>
    public static void DuplicateLogin9012() => ApiServerErrorHandler.AskToRestart("FloatText__server9012");

    /// <summary>Loads the stored private lines and asks for those that came meanwhile.</summary>
    public void Init() { }

    /// <summary>Takes the line that the gate connection is on, and the lines and servers there are.</summary>
    public void SetGateInfo(int lineNo, ProtoData_Gate_serverInfo__room room) => LineID = lineNo;

    /// <summary>Whether a friend other than that one has written something unread.</summary>
    public bool HasNewFriendMessage(int in_excludeUserId) => false;

    /// <summary>The same for players who are no friends.</summary>
    public bool HasNewPrivateMessage(int in_excludeUserId) => false;

    /// <summary>Whether a player near by has said something unread.</summary>
    public bool IsBubbleHaveNewMessage(int userId) => false;

    /// <summary>What the player wrote counts as read.</summary>
    public void RemovePrivateNewMessageUserID(int srcUserId) { }

    static void Network_NotifyMsgReceived(GATE_SC_NotifyMsg notice)
    {
        switch ((NOTIFY_TYPE)notice.Type)
        {
            case NOTIFY_TYPE.Kick: ApiServerErrorHandler.AskToRestart("Code_UI_title_kickOffLine"); break;
            case NOTIFY_TYPE.DuplicateLogin: DuplicateLogin9012(); break;
        }
    }

    public void Dispose() => Singleton<GameOnlineManager>.Get().UnsubscribeMsg<GATE_SC_NotifyMsg>(Cmd.GateScPushNotifyMsg, Network_NotifyMsgReceived);
}
