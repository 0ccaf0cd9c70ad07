using System.Buffers.Binary;
using Kazro.Client.Net;
using Kazro.Protocol;
using Xunit;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server.Tests;

public sealed class GateTests : IDisposable
{
    const int City = 1;

    readonly TestServer _server = new();
    readonly TestPlayer _mika, _sora;

    public GateTests() => (_mika, _sora) = (TestPlayer.Create(_server, "Mika"), TestPlayer.Create(_server, "Sora"));

    public void Dispose() => _server.Dispose();

    static AoiMotionData At(float x) =>
        new() { Type = AOI_MOTION_TYPE.AoiWalk, CurPos = new Vector3 { X = x }, Dir = new Vector3 { Z = 1 } };

    static GATE_SC_AoiEnterWorldMsg Enter(TestSocket gate, float x)
    {
        gate.Send(Cmd.GateAoiCsEnterWorld, new GATE_CS_AoiEnterWorldMsg { WorldID = City, MotionData = At(x) });
        return gate.Wait<GATE_SC_AoiEnterWorldMsg>();
    }

    [Fact]
    public void A_full_line_refuses_a_login()
    {
        _server.Server.Run(world =>
        {
            for (int id = 1; id <= 100; id++) world.Gate.Add(new Visitor(-id, null));
        });
        using TestSocket mika = new(TestSocket.GateOf(_mika));
        mika.Send(Cmd.CsLogin, new CS_LOGIN { UserId = _mika.Id, SessionId = _mika.Session, Token = _mika.Token, LineNo = 1 });
        Assert.Equal((int)ERRORCODE.GateLineFull, mika.Wait<SC_LOGIN>().Ret);
    }

    [Fact]
    public void The_fullest_groups_still_fit_into_a_message()
    {
        using TestSocket mika = TestSocket.Gate(_mika);
        for (int group = 0; group < 4; group++)
        {
            mika.Send(Cmd.GateCsCreateChatGroup, new GATE_CS_CreateChatGroup { Name = $"Tea{group}" });
            int id = mika.Wait<GATE_SC_CreateChatGroup>().Info.GroupID;
            foreach (int length in (int[])[.. Enumerable.Repeat(85, 30), .. Enumerable.Repeat(1000, 30)])
            {
                mika.Send(Cmd.GateChatCsPubmsg,
                    new GATE_CS_ChatPubMsg { Type = (int)CHAT_TYPE.Group, TargetID = id, Content = new string('長', length) });
            }
        }
        mika.Send(Cmd.GateCsChatGroupInfo, new GATE_CS_ChatGroupInfo());
        Assert.InRange(mika.Wait<GATE_SC_ChatGroupInfo>().CalculateSize(), 30_000, 50_000);
    }

    [Fact]
    public void A_commission_waits_for_another_player_who_is_about_and_else_is_taken_by_a_simulated_one()
    {
        const int Open = 1;
        using TestSocket mika = TestSocket.Gate(_mika);
        _mika.Send<Proto_TaskDelegate__waitPostList>(Proto_TaskDelegate__waitPostList.GetUrl);
        using (TestSocket sora = TestSocket.Gate(_sora))
        {
            _mika.Send<Proto_TaskDelegate__post>(() => Proto_TaskDelegate__post.GetUrl(800));
            _server.Clock.Ahead += TimeSpan.FromMinutes(10);
            Assert.Equal(_mika.Id,
                _sora.Send<Proto_TaskDelegate__waitAcceptList>(
                    Proto_TaskDelegate__waitAcceptList.GetUrl).DATA!.tasks![0].owner_id);
            Assert.Equal(Open, Status());
        }
        Assert.True(SpinWait.SpinUntil(() => Status() != Open, TimeSpan.FromMinutes(1)));

        int Status() => _mika.Send<Proto_TaskDelegate__postedList>(Proto_TaskDelegate__postedList.GetUrl).DATA!.Single().status;
    }

    [Fact]
    public void Players_on_one_line_see_each_other_and_never_themselves()
    {
        using TestSocket mika = TestSocket.Gate(_mika), sora = TestSocket.Gate(_sora);
        Assert.DoesNotContain(Enter(mika, 1).EnterUsers, user => user.UserID == _mika.Id);
        AoiInfoData seen = Assert.Single(Enter(sora, 2).EnterUsers, user => user.UserID == _mika.Id);
        Assert.Equal(1, seen.MotionData.CurPos.X);
        mika.Wait<GATE_SC_AoiEnterMsg>(message => message.EnterUserInfo.UserID == _sora.Id);

        sora.Send(Cmd.GateAoiCsMove, new GATE_CS_AoiMoveMsg { WorldID = City, MotionData = At(float.NaN) });
        sora.Send(Cmd.GateAoiCsMove, new GATE_CS_AoiMoveMsg { WorldID = City, MotionData = At(7) });
        Assert.Equal(7, mika.Wait<GATE_SC_BroadCastAoiMoveMsg>(move => move.UserID == _sora.Id).MotionData.CurPos.X);

        sora.Send(Cmd.GateCsChangeLine, new GATE_CS_ChangeLine { LineNo = 2 });
        while (sora.Read() is var message && message is not GATE_SC_ChangeLine)
        {
            Assert.False(message is GATE_SC_BroadCastAoiMoveMsg move && move.UserID == _sora.Id,
                "a player is told of his own steps");
        }
        mika.Wait<GATE_SC_AoiLeaveMsg>(leave => leave.LeaveUserID == _sora.Id);
        Assert.DoesNotContain(Enter(sora, 2).EnterUsers, user => user.UserID == _mika.Id);
    }

    [Fact]
    public void Simulated_players_come_to_where_a_player_is_and_answer_him()
    {
        using TestSocket mika = TestSocket.Gate(_mika);
        Enter(mika, 1);
        int citizen = mika.Wait<GATE_SC_AoiEnterMsg>().EnterUserInfo.UserID;
        Assert.Contains(_mika.Send<Proto_Buddy_getUserData>(Proto_Buddy_getUserData.GetUrl, citizen,
            1023).USER_DATA!.SUMMARY_DATA!.name, new[]
        {
            "Aki",
            "Rin",
        });

        mika.Send(Cmd.GateChatCsPubmsg,
            new GATE_CS_ChatPubMsg { Type = (int)CHAT_TYPE.Person, TargetID = citizen, Content = "Nice evening" });
        Assert.Equal("Nice evening", mika.Wait<GATE_SC_ChatRecvMsg>().MsgData.Content);
        _server.Clock.Ahead = TimeSpan.FromSeconds(10);
        Assert.Equal((citizen, _mika.Id),
            (mika.Wait<GATE_SC_ChatRecvMsg>(line => line.MsgData.Type == (int)CHAT_TYPE.Person) is var answer
                ? answer.MsgData.UserID
                : 0, answer.MsgData.TargetID));
    }

    [Fact]
    public void Lines_reach_their_channel_only()
    {
        using TestSocket mika = TestSocket.Gate(_mika), sora = TestSocket.Gate(_sora);
        sora.Send(Cmd.GateCsChangeLine, new GATE_CS_ChangeLine { LineNo = 2 });
        sora.Wait<GATE_SC_ChangeLine>();
        void Say(CHAT_TYPE type, int target, string text) =>
            mika.Send(Cmd.GateChatCsPubmsg, new GATE_CS_ChatPubMsg { Type = (int)type, TargetID = target, Content = text });

        Say(CHAT_TYPE.Line, 0, "to my line");
        Say(CHAT_TYPE.Guild, 1, "to a guild that I am not in");
        Say(CHAT_TYPE.Person, _sora.Id, "to you");
        Assert.Equal("to you", sora.Wait<GATE_SC_ChatRecvMsg>().MsgData.Content);
        Assert.Equal("to my line", mika.Wait<GATE_SC_ChatRecvMsg>().MsgData.Content);
        Assert.Equal("to you", mika.Wait<GATE_SC_ChatRecvMsg>().MsgData.Content);

        _sora.Send<Proto_BlackList_Add>(() => Proto_BlackList_Add.GetUrl(_mika.Id));
        Say(CHAT_TYPE.Person, _sora.Id, "still there?");
        Assert.Equal((int)ERRORCODE.GateChatBlackList, mika.Wait<GATE_SC_ChatBlackMsg>().Result);

        mika.Send(Cmd.GateCsCreateChatGroup, new GATE_CS_CreateChatGroup { Name = "Tea", Pwd = "leaf" });
        int group = mika.Wait<GATE_SC_CreateChatGroup>().Info.GroupID;
        sora.Send(Cmd.GateCsEnterChatGroup, new GATE_CS_EnterChatGroup { GroupID = group, Pwd = "stone" });
        Assert.Equal((int)ERRORCODE.GateChatGroupPwdError, sora.Wait<GATE_SC_EnterChatGroup>().Result);
        sora.Send(Cmd.GateCsEnterChatGroup, new GATE_CS_EnterChatGroup { GroupID = group, Pwd = "leaf" });
        Assert.Equal((int)ERRORCODE.Success, sora.Wait<GATE_SC_EnterChatGroup>().Result);
        Say(CHAT_TYPE.Group, group, "from one who is blocked");
        Assert.Equal("from one who is blocked", mika.Wait<GATE_SC_ChatRecvMsg>().MsgData.Content);
        _sora.Send<Proto_BlackList_Remove>(() => Proto_BlackList_Remove.GetUrl(_mika.Id));
        Say(CHAT_TYPE.Group, group, "cups ready");
        Assert.Equal("cups ready", sora.Wait<GATE_SC_ChatRecvMsg>().MsgData.Content);
    }

    [Fact]
    public void Friends_hear_of_requests_and_of_each_others_coming_and_going()
    {
        using TestSocket mika = TestSocket.Gate(_mika);
        _sora.Send<Proto_Friend__requestBeFriend>(Proto_Friend__requestBeFriend.GetUrl, _mika.Id, "hello");
        mika.Wait<GATE_SC_NotifyMsg>(notice => notice.Type == (int)NOTIFY_TYPE.Friend);
        _mika.Send<Proto_Friend__acceptRequest>(Proto_Friend__acceptRequest.GetUrl, true, _sora.Id);
        using (TestSocket.Gate(_sora))
            mika.Wait<GATE_SC_FriendStatus>(status => status.Status == (int)FRIEND_STATUS.Online
                && status.UserIDs.Contains(_sora.Id));
        mika.Wait<GATE_SC_FriendStatus>(status => status.Status == (int)FRIEND_STATUS.Offline
            && status.UserIDs.Contains(_sora.Id));
    }

    [Fact]
    public void A_second_sign_in_ends_the_first_connection()
    {
        using TestSocket mika = TestSocket.Gate(_mika);
        _mika.SignIn();
        mika.Wait<GATE_SC_NotifyMsg>(notice => notice.Type == (int)NOTIFY_TYPE.DuplicateLogin);
        Assert.Null(mika.Read());
    }

    [Fact]
    public void A_second_sign_in_costs_the_seat_as_a_lost_connection_does()
    {
        using TestSocket lost = TestSocket.Gate(_mika);
        _server.Server.Run(world => world.Gate.Rooms.Create(_mika.Id, 801, open: false, level: 1, password: ""));
        using TestSocket mika = TestSocket.Gate(_mika);
        mika.Send(Cmd.GateCsTeamInfo, new GATE_CS_TeamInfo());
        Assert.NotEqual((int)ERRORCODE.Success, mika.Wait<GATE_SC_TeamInfo>().Result);
    }

    [Fact]
    public void A_login_needs_the_accounts_own_session_and_token()
    {
        string address = TestSocket.GateOf(_mika);
        foreach ((int id, string session, string token) in new[] { (_sora.Id, _mika.Session, _mika.Token),
            (_mika.Id, _mika.Session, _sora.Token), (_mika.Id, "", "") })
        {
            using TestSocket stranger = new(address);
            stranger.Send(Cmd.GateChatCsPubmsg, new GATE_CS_ChatPubMsg { Content = "before the login" });
            stranger.Send(Cmd.CsLogin, new CS_LOGIN { UserId = id, SessionId = session, Token = token });
            Assert.NotEqual((int)ERRORCODE.Success, stranger.Wait<SC_LOGIN>().Ret);
            Assert.Null(stranger.Read());
        }
    }

    [Fact]
    public void What_is_no_frame_ends_its_own_connection_only()
    {
        using TestSocket mika = TestSocket.Gate(_mika);
        byte[] ping = [(byte)'T', 0, 0, 0, 0, 0], huge = Frame(int.MaxValue), negative = Frame(-1), large = Frame(30_000);
        foreach (byte[] garbage in new[] { "GET / HTTP/1.1\r\n\r\n"u8.ToArray(), huge, negative, large })
        {
            using TestSocket broken = TestSocket.Gate(_sora);
            broken.Send(garbage);
            while (broken.Read() != null) { }
        }

        // Pieces of frames, an unknown command and a body that is no message do no harm.
        foreach (byte part in ping) mika.Send([part]);
        mika.Send([.. Frame(4), 0, 0, 0, 99]);
        byte[] nonsense = Frame(7);
        mika.Send([.. nonsense, 0, 0, (int)Cmd.GateChatCsPubmsg >> 8, (byte)Cmd.GateChatCsPubmsg, 0xFF, 0xFF, 0xFF]);
        mika.Send(Cmd.GateChatCsPubmsg, new GATE_CS_ChatPubMsg { Type = (int)CHAT_TYPE.Line, Content = "still here" });
        Assert.Equal("still here", mika.Wait<GATE_SC_ChatRecvMsg>().MsgData.Content);

        static byte[] Frame(int length)
        {
            byte[] header = [(byte)'P', 0, 0, 0, 0, 0];
            BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(1), length);
            return header;
        }
    }
}
