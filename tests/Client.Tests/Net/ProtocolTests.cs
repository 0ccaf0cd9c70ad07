/*
 * Pins the wire format of the protocol messages and the table that maps command numbers to parsers
 * and names. Encodings feeds messages and their expected hex to one theory, a second test reads
 * hand-made bytes back through CmdTable, and the last compares that table with the message
 * descriptors.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Kazro.Protocol;
using Vector3 = Kazro.Protocol.Vector3;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Client.Tests.Net;

public class ProtocolTests
{
    /// <summary>
    /// In "82010109" the bytes 82 01 are tag 130, which is field 16 times 8 plus wire type 2, then
    /// come length 1 and the byte 9. Zeros are left out, even -0f, but an empty submessage is
    /// written as "0A00", so the reader can tell it from a missing one.
    /// </summary>
    public static TheoryData<IMessage, string> Encodings => new()
    {
        { new ChatGroupInfo { GroupID = 7, Name = "abc" }, "08071A03616263" },
        { new GATE_CS_ChatGroupKickOut { TargetID = 7, GroupID = 3 }, "08071003" },
        { new GATE_CS_ChatGroupReMaster { GroupID = 3, TargetID = 7 }, "08031007" },
        { new GATE_CS_ChatPubMsg { Type = (int)CHAT_TYPE.Team, Content = "x" }, "08041A0178" },
        { new UserInfo { UserId = 5 }, "1005" },
        { new GATE_CS_TeamJoin { ActID = 2 }, "1802" },
        { new GATE_SC_UpdatePlayerData { Vals = { [1] = "7" } }, "12050801120137" },
        { new PlayerLoginData { UserData = ByteString.CopyFrom(9) }, "82010109" },
        { new WorldBossCfgInfo { CurrHp = 1 }, "F00301" },
        { new CombatCmdTurn { Dir = new Vector3() }, "0A00" },
        { new Vector3 { X = -0f }, "" },
        { new BATTLE_CS_Actions { StepId = 0 }, "" },
        { new CS_LOGIN { UserId = 1, SessionId = "s", Token = "t", LineNo = 2 }, "080110021A0173220174" },
    };

    [Theory, MemberData(nameof(Encodings))]
    public void Messages_have_these_bytes(IMessage message, string hex) =>
        Assert.Equal(hex, Convert.ToHexString(message.ToByteArray()));

    [Fact]
    public void Reading_takes_packed_and_single_elements_the_last_map_entry_and_drops_what_it_does_not_know()
    {
        // online 1, 2 packed; online 3 alone; members 5 -> 0, 6 -> 0, 5 -> 1; an unknown field 20
        byte[] bytes = Convert.FromHexString("2A020102" + "2803" + "220408051000" + "220408061000" + "220408051001" + "A00107");

        // Wraps the 27 bytes as field 1 of the reply. The length is written as a single byte,
        // which is valid only up to 127.
        var reply = (GATE_SC_ChatGroupInfo)CmdTable.ParserOf((int)Cmd.GateScChatGroupInfo)!
            .ParseFrom([0x0A, (byte)bytes.Length, .. bytes]);

        ChatGroupInfo group = reply.Infos.Single();
        Assert.Equal([1, 2, 3], group.Online);
        Assert.Equal("5=1 6=0", string.Join(' ', group.Members.Select(x => $"{x.Key}={x.Value}")));
        // Online goes out packed and last. Had field 20 been kept, it would follow, since protobuf
        // writes unknown fields after the known ones.
        Assert.EndsWith("2A03010203", Convert.ToHexString(group.ToByteArray()));
    }

    [Fact]
    public void Every_message_of_the_connections_has_one_command_and_its_name_can_be_looked_up()
    {
        EnumDescriptor commands = BProtoReflection.Descriptor.EnumTypes.Single(x => x.Name == "Cmd");
        // Parsing no bytes yields an empty message whose descriptor gives the name. Commands
        // without a parser give null, which OfType drops.
        string[] carried =
            [.. commands.Values.Select(x => CmdTable.ParserOf(x.Number)?.ParseFrom([]).Descriptor.Name).OfType<string>()];

        // Both sides are sorted but not made distinct, so a message with two commands fails just
        // like one with none.
        Assert.Equal(Body.Descriptor.NestedTypes.Select(x => x.Name).Order(), carried.Order());
        Assert.All(commands.Values, x => Assert.Equal(x.Name, CmdTable.NameOf(x.Number)));
        Assert.Null(CmdTable.ParserOf(-1));
        Assert.Null(CmdTable.ParserOf((int)Cmd.Max));
    }
}
