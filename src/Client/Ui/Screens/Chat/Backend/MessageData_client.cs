using MessageData = Kazro.Protocol.MessageData;

namespace Kazro.Client.Ui;

/// <summary>A chat line as the client keeps and shows it.</summary>
public sealed class MessageData_client
{
    /// <summary>The sender of what the game says itself.</summary>
    public const int SystemId = -1;

    MessageData? _msgData;
    string? _shown;

    public MessageData_client() { }
    public MessageData_client(MessageData? msg) => Init(msg);

    public bool Inited => _msgData is not null;
    public string Content => _msgData?.Content ?? "";
    public int SrcUserId => _msgData?.UserID ?? SystemId;
    public string SrcUserName => _msgData?.UserName ?? "";
    public long CreateTime => _msgData?.CreateTime ?? 0;
    /// <summary>The receiver, or the group or guild.</summary>
    public int DesUserId => _msgData?.TargetID ?? -1;
    /// <summary>The channel, as a number of <see cref="CHAT_TYPE"/>.</summary>
    public int Type => _msgData?.Type ?? -1;
    public int HeadIcon => _msgData?.Headicon ?? 0;
    public int HeadFrame => _msgData?.Headframe ?? 0;

    /// <summary>The content for a label: of a player's line, only emoji and links still mean something.</summary>
    public string Shown => _shown ??= IsSystemMessage() ? Content : StrangerText.Line(Content);

    public void Init(MessageData? msg)
    {
        if (msg is not null)
        {
            _msgData = msg;
            _shown = null;
        }
    }

    public bool IsSystemMessage() => SrcUserId == SystemId;

    public bool IsOn(CHAT_TYPE channel) => Type == (int)channel;

    /// <summary>Whether a player has written the line or got it.</summary>
    public bool Concerns(int userId) => SrcUserId == userId || DesUserId == userId;
}
