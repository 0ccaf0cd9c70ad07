using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>Takes chat lines to their channel. A sender sees his own line only when it comes back.</summary>
public sealed class Chat(World world, Gate gate, ChatGroups groups, ChatBans bans)
{
    /// <summary>In UTF-8, as the client counts. It also keeps the lines of a player's groups within one message.</summary>
    const int LongestLine = 255;
    /// <summary>
    /// For a line that is nothing but a link, such as to all talents of a buddy. Groups, which keep lines, take none.
    /// </summary>
    const int LongestLink = 512;
    /// <summary>That a player may say in a minute, on all channels together.</summary>
    const int MostLines = 300;

    /// <summary>Who has said what, on which channel and to whom: simulated players may answer.</summary>
    public event Action<Visitor, CHAT_TYPE, int, string>? Spoken;

    public void Say(Visitor visitor, CHAT_TYPE type, int target, string text)
    {
        bool isLink = type != CHAT_TYPE.Group && text.StartsWith("[#", StringComparison.Ordinal)
            && text.IndexOf(']') == text.Length - 1;
        int length = System.Text.Encoding.UTF8.GetByteCount(text);
        if (length == 0 || length > (isLink ? LongestLink : LongestLine)) return;
        if (visitor.Connection != null && !world.Pace.Allows(visitor.Id, "line", MostLines)) return;
        if (type == CHAT_TYPE.Line && visitor.Connection != null && !bans.Allows(visitor.Id)) return;
        Player player = world.Database.Player(visitor.Id);
        MessageData line = new()
        {
            Type = (int)type,
            UserName = player.Profile.name,
            UserID = visitor.Id,
            TargetID = target,
            CreateTime = world.Seconds,
            Headicon = player.Profile.portrait,
            Headframe = player.Profile.box,
            Content = text,
        };
        switch (type)
        {
            case CHAT_TYPE.Line:
                Send(line, gate.Visitors.Where(other => other.Line == visitor.Line).Select(other => other.Id));
                break;
            case CHAT_TYPE.Person: SayTo(player, target, line); break;
            case CHAT_TYPE.Bubble when Friends.Blocks(world.Database, target, visitor.Id):
                Refuse(visitor.Id, target, ERRORCODE.GateChatBlackList);
                break;
            case CHAT_TYPE.Bubble: Send(line, [visitor.Id, target]); break;
            case CHAT_TYPE.Group: Send(line, groups.Keep(visitor.Id, line)); break;
            case CHAT_TYPE.Team: Send(line, gate.Rooms.Of(visitor.Id)?.Members.Keys ?? Enumerable.Empty<int>()); break;
            case CHAT_TYPE.Guild when Guilds.Of(world.Database, visitor.Id) is { } guild
                && guild.id == target:
                Send(line, guild.members.Select(member => member.user_id)); break;
        }
        Spoken?.Invoke(visitor, type, target, text);
    }

    /// <summary>Who has blocked the speaker hears nothing of him.</summary>
    void Send(MessageData line, IEnumerable<int> players)
    {
        GATE_SC_ChatRecvMsg message = new() { MsgData = line };
        foreach (int player in players.Distinct().ToList())
            if (gate.Find(player) is { Connection: not null } visitor && !Friends.Blocks(world.Database, player, line.UserID))
                visitor.Send(Cmd.GateChatScRecmsg, message);
    }

    void SayTo(Player sender, int target, MessageData line)
    {
        ERRORCODE result = Deliver(sender, target, line);
        if (result == ERRORCODE.Success) Send(line, [sender.Id, target]);
        else Refuse(sender.Id, target, result);
    }

    void Refuse(int sender, int target, ERRORCODE reason) =>
        gate.Send(sender, Cmd.GateScChatBlackMsg, new GATE_SC_ChatBlackMsg { Result = (int)reason, UserID = target });

    /// <summary>Whether a private line may reach its receiver; one who is away finds it later.</summary>
    ERRORCODE Deliver(Player sender, int target, MessageData line)
    {
        Player? receiver = world.Database.FindPlayer(target);
        if (receiver == null) return ERRORCODE.ChatUserNotExist;
        Friends.Circle circle = receiver.Part<Friends.Circle>();
        if (circle.blocked.Contains(sender.Id)) return ERRORCODE.GateChatBlackList;
        if (receiver.Profile.blockStranger && !circle.friends.Exists(friend => friend.id == sender.Id))
            return ERRORCODE.GateChatBanPersionChat;
        if (gate.Find(target) != null || receiver.Profile.simulated
            || Friends.Keep(receiver,
                new Friends.OfflineLine(line.Type, line.UserName, line.UserID, line.Content, line.CreateTime)))
        {
            return ERRORCODE.Success;
        }
        return ERRORCODE.GateChatMaxOfflineMsg;
    }
}
