/*
 * Turns the number of a command into the parser for its message and into its name in the schema.
 * Two private tables hold the answers, both filled once when the class is first used and only read
 * afterwards, so lookups from several threads need no lock. The parsers come from the list written
 * out below, the names from the schema's own descriptor: a command new to the schema has its name
 * at once, but no parser until a line for it is added. Both lookups take any number, even one that
 * no command has, and answer null or an empty string instead of throwing.
 */
using Google.Protobuf;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Protocol;

/// <summary>What a command id stands for: the message that its frames carry and its name in the schema.</summary>
public static class CmdTable
{
    /// <summary>
    /// Indexed by the id itself, so it has room for 0 up to Cmd.Max - 1, and a slot that nothing
    /// fills stays null. ParserOf compares the id as a uint, which covers negative ids with the
    /// same check: -1 becomes 4294967295, lies beyond the length and gives null.
    /// </summary>
    static readonly MessageParser?[] Parsers = new MessageParser?[(int)Cmd.Max];
    /// <summary>
    /// Read from the descriptor because the C# members are spelled differently from the schema's
    /// values. Single throws unless exactly one top-level enum bears the name of Cmd, and
    /// ToDictionary throws if two values share a number; either would make the whole class
    /// unusable. Values without a parser are in here too.
    /// </summary>
    static readonly Dictionary<int, string> Names =
        BProtoReflection.Descriptor.EnumTypes.Single(x => x.Name == nameof(Cmd)).Values.ToDictionary(x => x.Number, x => x.Name);

    /// <summary>
    /// Runs once, after the field initializers above, so the array exists by the time Add writes to
    /// it. An exception in here surfaces as a TypeInitializationException at every use of the
    /// class, not just the first.
    /// </summary>
    static CmdTable()
    {
        // Each pair is matched by hand. Add takes any parser with any id, so the compiler doesn't
        // notice a wrong pair, and protobuf often reads the bytes of one message as another
        // without an error. The order of the lines has no effect.
        Add(Cmd.CsLogin, CS_LOGIN.Parser);
        Add(Cmd.ScLogin, SC_LOGIN.Parser);
        Add(Cmd.GateAoiCsEnterWorld, GATE_CS_AoiEnterWorldMsg.Parser);
        Add(Cmd.GateAoiScEnterWorld, GATE_SC_AoiEnterWorldMsg.Parser);
        Add(Cmd.GateAoiScEnter, GATE_SC_AoiEnterMsg.Parser);
        Add(Cmd.GateAoiScLeave, GATE_SC_AoiLeaveMsg.Parser);
        Add(Cmd.GateAoiCsMove, GATE_CS_AoiMoveMsg.Parser);
        // The names of an id and its message may differ in more than their spelling, as here, so
        // look the message up instead of deriving it from the id.
        Add(Cmd.GateAoiScMoveBroadcast, GATE_SC_BroadCastAoiMoveMsg.Parser);
        Add(Cmd.GateAoiScUpdateDirty, GATE_SC_AoiUpdateDirty.Parser);
        Add(Cmd.GateEnableCsRequest, GATE_CS_EnableRequest.Parser);
        Add(Cmd.GateEnableScInfo, GATE_SC_EnableInfo.Parser);
        Add(Cmd.GateCsOnlineInfoReq, GATE_CS_Online.Parser);
        Add(Cmd.GateScOnlineInfoRsp, GATE_SC_Online.Parser);
        Add(Cmd.GateChatCsPubmsg, GATE_CS_ChatPubMsg.Parser);
        Add(Cmd.GateChatScPubmsg, GATE_SC_ChatPubMsg.Parser);
        Add(Cmd.GateChatScRecmsg, GATE_SC_ChatRecvMsg.Parser);
        Add(Cmd.GateScBroadcastMsg, GATE_SC_BroadCastMsg.Parser);
        Add(Cmd.GateScFriendStatus, GATE_SC_FriendStatus.Parser);
        Add(Cmd.GateCsChangeLine, GATE_CS_ChangeLine.Parser);
        Add(Cmd.GateScChangeLine, GATE_SC_ChangeLine.Parser);
        Add(Cmd.GateCsCreateChatGroup, GATE_CS_CreateChatGroup.Parser);
        Add(Cmd.GateScCreateChatGroup, GATE_SC_CreateChatGroup.Parser);
        Add(Cmd.GateCsDeleteChatGroup, GATE_CS_DeleteChatGroup.Parser);
        Add(Cmd.GateScDeleteChatGroup, GATE_SC_DeleteChatGroup.Parser);
        Add(Cmd.GateCsEnterChatGroup, GATE_CS_EnterChatGroup.Parser);
        Add(Cmd.GateScEnterChatGroup, GATE_SC_EnterChatGroup.Parser);
        Add(Cmd.GateScPlayerInfo, GATE_SC_PlayerInfo.Parser);
        Add(Cmd.GateCsChatGroupInfo, GATE_CS_ChatGroupInfo.Parser);
        Add(Cmd.GateScChatGroupInfo, GATE_SC_ChatGroupInfo.Parser);
        Add(Cmd.GateCsJoinChatGroup, GATE_CS_JoinChatGroup.Parser);
        Add(Cmd.GateScJoinChatGroup, GATE_SC_JoinChatGroup.Parser);
        Add(Cmd.GateScChatGroupMsg, GATE_SC_ChatGroupMsg.Parser);
        Add(Cmd.GateScChatGroupMemstatus, GATE_SC_ChatGroupMemberStatus.Parser);
        Add(Cmd.GateCsChatGroupRemaster, GATE_CS_ChatGroupReMaster.Parser);
        Add(Cmd.GateScChatGroupRemaster, GATE_SC_ChatGroupReMaster.Parser);
        Add(Cmd.GateCsChatGroupKickout, GATE_CS_ChatGroupKickOut.Parser);
        Add(Cmd.GateScChatGroupKickout, GATE_SC_ChatGroupKickOut.Parser);
        Add(Cmd.GateCsMatchRequest, GATE_CS_RequestMatch.Parser);
        Add(Cmd.GateScMatchCancel, GATE_SC_MatchCancel.Parser);
        Add(Cmd.GateScMatchSuccess, GATE_SC_MatchSucess.Parser);
        Add(Cmd.GateScPushNotifyMsg, GATE_SC_NotifyMsg.Parser);
        Add(Cmd.GateScChatBlackMsg, GATE_SC_ChatBlackMsg.Parser);
        Add(Cmd.GateCsModifyAntiaddi, GATE_CS_ModifyAntiAddiMsg.Parser);
        Add(Cmd.GateScNotifyAntiaddi, GATE_SC_NotifyAntiAddiMsg.Parser);
        Add(Cmd.GateScUpdatePlayerData, GATE_SC_UpdatePlayerData.Parser);
        Add(Cmd.GateCsTeamCreate, GATE_CS_TeamCreate.Parser);
        Add(Cmd.GateScTeamCreate, GATE_SC_TeamCreate.Parser);
        Add(Cmd.GateCsTeamJoin, GATE_CS_TeamJoin.Parser);
        Add(Cmd.GateScTeamJoin, GATE_SC_TeamJoin.Parser);
        Add(Cmd.GateCsTeamLeave, GATE_CS_TeamLeave.Parser);
        Add(Cmd.GateScTeamLeave, GATE_SC_TeamLeave.Parser);
        Add(Cmd.GateCsTeamList, GATE_CS_TeamList.Parser);
        Add(Cmd.GateScTeamList, GATE_SC_TeamList.Parser);
        Add(Cmd.GateCsTeamKickout, GATE_CS_TeamKickOut.Parser);
        Add(Cmd.GateScTeamKickout, GATE_SC_TeamKickOut.Parser);
        Add(Cmd.GateScTeamUpdate, GATE_SC_TeamUpdate.Parser);
        Add(Cmd.GateCsTeamDirty, GATE_CS_TeamDirty.Parser);
        Add(Cmd.GateScTeamDirty, GATE_SC_TeamDirty.Parser);
        Add(Cmd.GateCsTeamReady, GATE_CS_TeamReady.Parser);
        Add(Cmd.GateScTeamReady, GATE_SC_TeamReady.Parser);
        Add(Cmd.GateCsTeamStart, GATE_CS_TeamStart.Parser);
        Add(Cmd.GateScTeamStart, GATE_SC_TeamStart.Parser);
        Add(Cmd.GateCsTeamInfo, GATE_CS_TeamInfo.Parser);
        Add(Cmd.GateScTeamInfo, GATE_SC_TeamInfo.Parser);
        Add(Cmd.GateCsTeamLeader, GATE_CS_TeamLeader.Parser);
        Add(Cmd.GateCsTeamActive, GATE_CS_TeamActive.Parser);
        Add(Cmd.GateCsTeamInvite, GATE_CS_TeamInvite.Parser);
        Add(Cmd.GateScTeamInvite, GATE_SC_TeamInvite.Parser);
        Add(Cmd.GateScTeamStartfail, GATE_SC_TeamStartFail.Parser);
        Add(Cmd.GateCsTeamContinue, GATE_CS_TeamContinue.Parser);
        Add(Cmd.QueueLineupCsRequest, LINEUP_CS_Request.Parser);
        Add(Cmd.QueueLineupScResponse, LINEUP_SC_Response.Parser);
        Add(Cmd.QueueLineupScEnterkey, LINEUP_SC_EnterKey.Parser);
        // The client's side of this sign-in has no entry among the battle commands: BattleServer
        // admits players by CS_LOGIN, which is registered at the top.
        Add(Cmd.BattleScLogin, BATTLE_SC_Login.Parser);
        Add(Cmd.BattleCsReadytostart, BATTLE_CS_ReadyToStart.Parser);
        Add(Cmd.BattleScSyncstart, BATTLE_SC_SyncStart.Parser);
        Add(Cmd.BattleCsActions, BATTLE_CS_Actions.Parser);
        Add(Cmd.BattleScPackedframe, BATTLE_SC_PackedFrame.Parser);
        // BossRoom.Receive tells messages apart by their C# type, not by id. With another parser
        // here, damage reports would match none of its cases and be dropped without a word.
        Add(Cmd.BattleCsHpChange, BATTLE_CS_HpChange.Parser);
        Add(Cmd.BattleScHpChange, BATTLE_SC_HpChange.Parser);
        Add(Cmd.BattleScRankList, BATTLE_SC_RankList.Parser);
        Add(Cmd.BattleScRankPos, BATTLE_SC_RankPos.Parser);
        Add(Cmd.BattleScRevive, BATTLE_SC_Revive.Parser);
        Add(Cmd.BattleScWorldBossOver, BATTLE_SC_WorldBossOver.Parser);
        Add(Cmd.BattleCsFailure, BATTLE_CS_Failure.Parser);
        Add(Cmd.BattleScFailure, BATTLE_SC_Failure.Parser);
        Add(Cmd.BattleCsPayRevive, BATTLE_CS_PayRevive.Parser);
        Add(Cmd.BattleScPayRevive, BATTLE_SC_PayRevive.Parser);
        Add(Cmd.BattleScQueryHp, BATTLE_SC_QueryHp.Parser);
        Add(Cmd.BattleCsQueryHp, BATTLE_CS_QueryHp.Parser);
        Add(Cmd.BattleScEnterWorldBoss, BATTLE_SC_EnterWorldBoss.Parser);
        Add(Cmd.BattleCsReqFrame, BATTLE_CS_Reqframe.Parser);
        Add(Cmd.BattleScRspFrame, BATTLE_SC_Rspframe.Parser);
        // BattleServer.Received looks for this very type to note victories at once.
        Add(Cmd.BattleCsPvpOver, BATTLE_CS_PvpOver.Parser);
        Add(Cmd.BattleScPvpOver, BATTLE_SC_PvpOver.Parser);
        Add(Cmd.BattleScEnterPvp, BATTLE_SC_EnterPvpScene.Parser);
        Add(Cmd.BattleScBroadEnter, BATTLE_SC_BroadEnterPvp.Parser);
        Add(Cmd.BattleScBroadLeave, BATTLE_SC_BroadLeavePvp.Parser);
        Add(Cmd.BattleScGamestart, BATTLE_SC_PvpStart.Parser);
        Add(Cmd.BattleChatScRecmsg, BATTLE_SC_ChatRecvMsg.Parser);
        Add(Cmd.BattleChatCsPubmsg, BATTLE_CS_ChatPubMsg.Parser);
        Add(Cmd.BattleCsPvpLoading, BATTLE_CS_Loading.Parser);
        Add(Cmd.BattleScPvpLoading, BATTLE_SC_Loading.Parser);
    }

    /// <summary>The parser of the id's message, which drops unknown fields; null for an id without a message.</summary>
    public static MessageParser? ParserOf(int id) => (uint)id < Parsers.Length ? Parsers[id] : null;

    /// <summary>The name as the schema writes it ("GATE_CHAT_SC_RECMSG"); empty for an id that it lacks.</summary>
    public static string NameOf(int id) => Names.GetValueOrDefault(id, "");

    /// <summary>
    /// WithDiscardUnknownFields returns a new parser and leaves the message's shared static one as
    /// it was, so only messages parsed through this table lose fields that the schema lacks. An id
    /// added twice keeps the later parser silently; one that is negative or not below Cmd.Max
    /// throws, and with it the static constructor fails.
    /// </summary>
    static void Add<T>(Cmd id, MessageParser<T> parser) where T : IMessage<T> =>
        Parsers[(int)id] = parser.WithDiscardUnknownFields(true);
}
