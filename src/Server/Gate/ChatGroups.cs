/*
 * Keeps the chat groups in a record of the database's common part and carries out what clients ask
 * about them. A message with a password passes through Hash first, outside Database.Run; Handle
 * then takes the message together with that result, changes the groups and sends the answer. Chat
 * calls Keep for each group line, which stores it and names the receivers. TellStatus lets the
 * other members know when somebody comes or goes.
 */
using Google.Protobuf;
using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>Chat groups that players make, enter by number and password, and leave.</summary>
public sealed class ChatGroups(World world, Gate gate)
{
    /// <summary>
    /// The lengths are compared with &gt;=, so a name or password has at most 23 characters and a
    /// notice at most 99. The other three are numbers that may be reached: a fourth group is
    /// allowed, a fifth is not.
    /// </summary>
    const int MostGroups = 4, MostMembers = 50, KeptLines = 30, LongestName = 24, LongestNotice = 100;

    /// <summary>That a player may try in a minute.</summary>
    const int MostPasswords = 20;

    public sealed class GroupBook : IRecord
    {
        static string IRecord.Name => "GroupBook";

        public Dictionary<int, Group> groups = [];
        /// <summary>
        /// The number given out last. It only grows, so the first group is 1001 and the number of a
        /// group that is gone isn't used again.
        /// </summary>
        public int last = 1000;
    }

    /// <summary>
    /// The master is one of the members: Create enters him first, Led lets him hand over only to a
    /// member and not put himself out, and Leave names a successor.
    /// </summary>
    public sealed class Group
    {
        public int id, master;
        public string name = "", notice = "";
        /// <summary>
        /// Null for a group that anybody may enter.
        /// </summary>
        public Password? password;
        /// <summary>
        /// In the order of entering, which settles who leads after the master.
        /// </summary>
        public List<int> members = [];

        /// <summary>The latest lines, as messages in base 64.</summary>
        public List<string> lines = [];
    }

    Dictionary<int, Group> All => world.Database.Common.Part<GroupBook>().groups;

    /// <param name="reader">Who is told; he sees no lines of those whom he has blocked.</param>
    ChatGroupInfo Describe(Group group, int reader)
    {
        ChatGroupInfo info = new() { GroupID = group.id, Name = group.name, Annoc = group.notice };
        // 1 marks the master, 0 the others.
        foreach (int member in group.members) info.Members[member] = member == group.master ? 1 : 0;
        info.Online.AddRange(group.members.Where(member => gate.Find(member) != null));
        // Blocked senders are left out for this reader only and at each reading. The group still
        // keeps their lines, and they show again once the block is lifted.
        info.Records.AddRange(group.lines.Select(line => MessageData.Parser.ParseFrom(Convert.FromBase64String(line)))
            .Where(line => !Friends.Blocks(world.Database, reader, line.UserID)));
        return info;
    }

    /// <summary>
    /// What a message's password comes to. That takes so long that everybody would wait for it, and so it isn't done inside
    /// <see cref="Database.Run{T}"/>, where all else is.
    /// </summary>
    public Password? Hash(int player, IMessage message)
    {
        // Other messages have no password, come to an empty text and get null below.
        string text = (message as GATE_CS_CreateChatGroup)?.Pwd ?? (message as GATE_CS_EnterChatGroup)?.Pwd ?? "";
        // The length is tested first, so that an empty or overlong password uses up none of the
        // tries.
        if (text.Length is 0 or >= LongestName || !world.Database.Run(() => world.Pace.Allows(player, "password", MostPasswords)))
            return null;
        // A new group gets a salt of its own.
        if (message is not GATE_CS_EnterChatGroup enter) return Password.Create(text);
        // Only the look at the stored password happens inside Run; Again does the slow work after
        // it, with the group's salt, as hashes of different salts can't be compared. An unknown
        // group, or one without a password, gives null.
        return world.Database.Run(() => All.GetValueOrDefault(enter.GroupID)?.password)?.Again(text);
    }

    /// <summary>True when the message was about groups.</summary>
    /// <param name="password">That of the message, hashed.</param>
    public bool Handle(Visitor visitor, IMessage message, Password? password)
    {
        switch (message)
        {
            case GATE_CS_ChatGroupInfo:
                GATE_SC_ChatGroupInfo mine = new();
                mine.Infos.AddRange(All.Values.Where(group => group.members.Contains(visitor.Id))
                    .Select(group => Describe(group, visitor.Id)));
                visitor.Send(Cmd.GateScChatGroupInfo, mine);
                return true;
            case GATE_CS_CreateChatGroup create:
                (ERRORCODE result, Group? made) = Create(visitor, create, password);
                visitor.Send(Cmd.GateScCreateChatGroup, new GATE_SC_CreateChatGroup
                {
                    Result = (int)result,
                    Info = made == null ? null : Describe(made, visitor.Id),
                });
                return true;
            case GATE_CS_EnterChatGroup enter:
                // May be null; Enter turns that into an error code, so Success below means that
                // the group was found.
                Group? entered = All.GetValueOrDefault(enter.GroupID);
                // The variable is the one declared in the case above, since a switch block is a
                // single scope.
                result = Enter(visitor, entered, password);
                visitor.Send(Cmd.GateScEnterChatGroup, new GATE_SC_EnterChatGroup
                {
                    Result = (int)result,
                    Info = result == ERRORCODE.Success ? Describe(entered!, visitor.Id) : null,
                });
                return true;
            case GATE_CS_DeleteChatGroup leave:
                Leave(visitor, leave.GroupID);
                return true;
            case GATE_CS_ChatGroupReMaster hand:
                Group? handed = Led(visitor, hand.GroupID, hand.TargetID);
                if (handed != null) handed.master = hand.TargetID;
                visitor.Send(Cmd.GateScChatGroupRemaster,
                    new GATE_SC_ChatGroupReMaster
                    {
                        Result = (int)(handed != null ? ERRORCODE.Success : ERRORCODE.GateChatGroupRemasterError),
                        GroupID = hand.GroupID,
                        SourceID = visitor.Id,
                        TargetID = hand.TargetID
                    });
                return true;
            case GATE_CS_ChatGroupKickOut kick:
                // Led refuses the master himself as the target; he goes by way of Leave, which
                // passes the lead on.
                Group? group = Led(visitor, kick.GroupID, kick.TargetID);
                group?.members.Remove(kick.TargetID);
                GATE_SC_ChatGroupKickOut answer = new()
                {
                    Result = (int)(group != null ? ERRORCODE.Success : ERRORCODE.GateChatGroupKickoutError),
                    GroupID = kick.GroupID,
                    TargetID = kick.TargetID
                };
                visitor.Send(Cmd.GateScChatGroupKickout, answer);
                // He is no longer among the members, so he is told by his number.
                if (group != null) gate.Send(kick.TargetID, Cmd.GateScChatGroupKickout, answer);
                return true;
            default:
                return false;
        }
    }

    int GroupsOf(int player) => All.Values.Count(group => group.members.Contains(player));

    (ERRORCODE, Group?) Create(Visitor visitor, GATE_CS_CreateChatGroup create, Password? password)
    {
        if (create.Name.Length is 0 or >= LongestName || create.Announcement.Length >= LongestNotice
            || create.Pwd.Length >= LongestName)
        {
            return (ERRORCODE.GateChatGroupTextLengthError, null);
        }
        // Hash gave nothing although a password was sent, as happens after too many tries. Without
        // this line the group would be made with no password and stand open.
        if (create.Pwd.Length > 0 && password == null) return (ERRORCODE.GateChatGroupPwdError, null);
        if (create.Name.Any(char.IsControl)) return (ERRORCODE.GateChatGroupNameUnicodeError, null);
        if (GroupsOf(visitor.Id) >= MostGroups) return (ERRORCODE.GateChatGroupMaxGroup, null);
        Group group = new()
        {
            id = ++world.Database.Common.Part<GroupBook>().last,
            master = visitor.Id,
            name = create.Name,
            notice = create.Announcement,
            password = password,
            members = [visitor.Id],
        };
        All[group.id] = group;
        return (ERRORCODE.Success, group);
    }

    ERRORCODE Enter(Visitor visitor, Group? group, Password? password)
    {
        if (group == null) return ERRORCODE.GateChatGroupNotExist;
        if (group.members.Contains(visitor.Id)) return ERRORCODE.GateChatGroupEnterAlready;
        // Password defines its own equality, so this compares the hashes. A null from Hash equals
        // no stored password and is refused here.
        if (group.password != null && group.password != password) return ERRORCODE.GateChatGroupPwdError;
        if (group.members.Count >= MostMembers) return ERRORCODE.GateChatGroupMaxCount;
        if (GroupsOf(visitor.Id) >= MostGroups) return ERRORCODE.GateChatGroupMaxGroup;
        group.members.Add(visitor.Id);
        // The newcomer is a member by now, but TellStatus passes over the one it is about.
        TellStatus(group, visitor.Id, true);
        return ERRORCODE.Success;
    }

    /// <summary>When the master leaves, the next member leads; when nobody is left, the group is gone.</summary>
    void Leave(Visitor visitor, int id)
    {
        Group? group = All.GetValueOrDefault(id);
        if (group == null || !group.members.Contains(visitor.Id))
        {
            visitor.Send(Cmd.GateScDeleteChatGroup,
                new GATE_SC_DeleteChatGroup { Result = (int)ERRORCODE.GateChatGroupNotExist, GroupID = id, UserID = visitor.Id });
            return;
        }
        // Copied before the removal, so that the one who leaves gets the message too.
        int[] told = [.. group.members];
        group.members.Remove(visitor.Id);
        // With members 7, 8 and 9, 8 leads after 7 has left. An empty list gives 0, but then the
        // next line removes the group.
        if (group.master == visitor.Id) group.master = group.members.FirstOrDefault();
        if (group.members.Count == 0) All.Remove(id);
        foreach (int member in told)
        {
            gate.Send(member, Cmd.GateScDeleteChatGroup, new GATE_SC_DeleteChatGroup
            {
                Result = (int)ERRORCODE.Success,
                GroupID = id,
                UserID = visitor.Id,
                Dissolved = group.members.Count == 0,
            });
        }
    }

    /// <summary>The group, if the visitor leads it and the other one is a member.</summary>
    Group? Led(Visitor visitor, int id, int other) =>
        All.GetValueOrDefault(id) is { } group && group.master == visitor.Id && other != visitor.Id
            && group.members.Contains(other)
            ? group
            : null;

    /// <summary>Keeps a line in its group; answers who is to get it.</summary>
    public IEnumerable<int> Keep(int sender, MessageData line)
    {
        Group? group = All.GetValueOrDefault(line.TargetID);
        // A line from outside the group is neither kept nor sent.
        if (group == null || !group.members.Contains(sender)) return [];
        group.lines.Add(Convert.ToBase64String(line.ToByteArray()));
        // One line comes in and at most one goes out, so the list stays at 30, without the oldest.
        if (group.lines.Count > KeptLines) group.lines.RemoveAt(0);
        // This is the group's own list, not a copy; Chat copies it before sending.
        return group.members;
    }

    /// <summary>
    /// Goes to each group that the player is in, so somebody who shares two groups with him is told
    /// twice, once for each.
    /// </summary>
    public void TellStatus(int player, bool online)
    {
        foreach (Group group in All.Values.Where(group => group.members.Contains(player))) TellStatus(group, player, online);
    }

    void TellStatus(Group group, int player, bool online)
    {
        GATE_SC_ChatGroupMemberStatus message = new() { Status = online ? 1 : 0, GroupID = group.id, UserIDs = { player } };
        foreach (int member in group.members.Where(member => member != player))
            gate.Send(member, Cmd.GateScChatGroupMemstatus, message);
    }
}
