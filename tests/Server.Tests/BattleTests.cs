/*
 * Plays team battles and a boss battle over requests and sockets, with Mika as leader and Sora as
 * guest. A team is formed through the gate sockets, whose start message brings the address for the
 * battle sockets. StartBattle does this, Fight adds the paid entry and the start, and ComeToCity
 * and Letters show what a player finds on coming home. Messages are awaited in the order in which
 * they cause each other, so dropping a wait can let a later request overtake an earlier one.
 */
using Google.Protobuf;
using Kazro.Client.Net;
using Kazro.Protocol;
using Xunit;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server.Tests;

public sealed class BattleTests : IDisposable
{
    readonly TestServer _server = new();
    readonly TestPlayer _mika, _sora;

    public BattleTests() => (_mika, _sora) = (TestPlayer.Create(_server, "Mika"), TestPlayer.Create(_server, "Sora"));

    public void Dispose() => _server.Dispose();

    /// <summary>Two players meet in a room and its leader starts the battle.</summary>
    string StartBattle(TestSocket mika, TestSocket sora)
    {
        // The request goes over HTTP but its answer comes through the gate, so the gate sockets
        // must be open before this call.
        _mika.Send<Proto_GVETeam_createTeam>(Proto_GVETeam_createTeam.GetUrl, TestContent.Level, 1, 1, "pass");
        long room = mika.Wait<GATE_SC_TeamCreate>().TeamInfo.TeamID;
        sora.Send(Cmd.GateCsTeamJoin, new GATE_CS_TeamJoin { TeamID = room, ActID = TestContent.Level, Pwd = "guess" });
        Assert.Equal((int)ERRORCODE.GateTeamPwdError, sora.Wait<GATE_SC_TeamJoin>().Result);
        sora.Send(Cmd.GateCsTeamJoin, new GATE_CS_TeamJoin { TeamID = room, ActID = TestContent.Level, Pwd = "pass" });
        Assert.Equal([_mika.Id, _sora.Id], sora.Wait<GATE_SC_TeamJoin>().TeamInfo.Members.Keys.Order());

        mika.Send(Cmd.GateCsTeamStart, new GATE_CS_TeamStart());
        Assert.Equal((int)ERRORCODE.GateTeamConfigError, mika.Wait<GATE_SC_TeamStartFail>().Result);  // not all are ready
        _sora.Send<Proto_GVETeam_setReady>(Proto_GVETeam_setReady.GetUrl);
        // Readiness comes from another player's connection than the start; without this wait the
        // second start could arrive first and be refused again.
        mika.Wait<GATE_SC_TeamUpdate>(update => update.Method == "ready");
        mika.Send(Cmd.GateCsTeamStart, new GATE_CS_TeamStart());
        // This takes Sora's start message off her gate, so a later wait for one there gets the
        // address sent on her return.
        Assert.Equal(room, sora.Wait<GATE_SC_TeamStart>().SceneID);
        return mika.Wait<GATE_SC_TeamStart>().Addr;
    }

    /// <summary>
    /// The player's id stands above the lowest eight bits, which hold 1: player 7 gives 7 × 256 + 1
    /// = 1793.
    /// </summary>
    static CombatAction Turn(int player, uint frame) =>
        new() { RemoteSerial = (uint)player << 8 | 1, FrameNumber = frame, Turn = new CombatCmdTurn() };

    [Fact]
    public void A_co_op_battle_gives_all_the_same_frames_in_time()
    {
        using TestSocket mikaGate = TestSocket.Gate(_mika), soraGate = TestSocket.Gate(_sora);
        string address = StartBattle(mikaGate, soraGate);
        using TestSocket mika = TestSocket.Battle(_mika, address), sora = TestSocket.Battle(_sora, address);
        BATTLE_SC_EnterPvpScene scene = mika.Wait<BATTLE_SC_EnterPvpScene>();
        Assert.Equal(scene.RandomSeed, sora.Wait<BATTLE_SC_EnterPvpScene>().RandomSeed);
        Assert.All(scene.Players, player => Assert.Contains("\"", player.PlayerData.ToStringUtf8()));

        mika.Send(Cmd.BattleCsPvpLoading, new BATTLE_CS_Loading { Step = 100 });
        // The pattern keeps one message for both fields; a second Wait would look for another
        // message.
        Assert.Equal((_mika.Id, 100), sora.Wait<BATTLE_SC_Loading>() is var loading ? (loading.UserID, loading.Step) : default);
        // Taken before either is ready, so the measured time cannot be shorter than the battle's
        // own.
        long began = Environment.TickCount64;
        mika.Send(Cmd.BattleCsReadytostart, new BATTLE_CS_ReadyToStart { Start = true });
        sora.Send(Cmd.BattleCsReadytostart, new BATTLE_CS_ReadyToStart { Start = true });
        mika.Wait<BATTLE_SC_PvpStart>();
        sora.Wait<BATTLE_SC_PvpStart>();

        // Only his own fighter obeys a player, and a batch that comes twice counts once.
        CombatAction hisSwitch = new() { CmdType = CombatCmdType.Switch, Switch = new() { TeamId = _sora.Id } };
        // The serial names Sora, while the Switch names Mika and does not fit the type Stop. A
        // check that looked at the Switch alone would let this pass.
        CombatAction disguised = new()
        {
            CmdType = CombatCmdType.Stop,
            RemoteSerial = Turn(_sora.Id, 0).RemoteSerial,
            Switch = new() { TeamId = _mika.Id },
        };
        BATTLE_CS_Actions batch = new()
        {
            StepId = 0,
            CombatActions = { Turn(_mika.Id, 5), Turn(_sora.Id, 6), hisSwitch, disguised },
        };
        mika.Send(Cmd.BattleCsActions, batch);
        // The unchanged StepId marks this as a repeat.
        mika.Send(Cmd.BattleCsActions, batch);
        List<FrameInfo> seen = [.. Enumerable.Range(0, 15).Select(_ => sora.Wait<BATTLE_SC_PackedFrame>().FrameInfo)];
        Assert.Equal(Enumerable.Range(1, 15), seen.Select(frame => (int)frame.FrameId));
        // The first frame has time 0, so the fifteenth stands 14 steps later, at 14 × 66,666,000 =
        // 933,324,000.
        Assert.Equal(14 * 66_666_000L, seen[^1].FrameTime);
        Assert.InRange(Environment.TickCount64 - began, 15 * 66, 30_000);  // never early; a busy machine may be late
        // Of four actions sent twice, one is left, in one frame: Mika's own turn from the first
        // batch.
        FrameInfo acted = Assert.Single(seen, frame => frame.CombatActions.Count > 0);
        Assert.Equal(Turn(_mika.Id, 5), Assert.Single(acted.CombatActions));

        // He loses the connection, comes back and asks for what he missed.
        sora.Dispose();
        _sora.Send<Proto_GVETeam_continue>(Proto_GVETeam_continue.GetUrl);
        using TestSocket back = TestSocket.Battle(_sora, soraGate.Wait<GATE_SC_TeamStart>().Addr);
        long missed = back.Wait<BATTLE_SC_EnterPvpScene>().FrameIndex;
        // The range runs past both ends: its start is raised to 1, the first frame, and its end is
        // cut to the newest frame.
        back.Send(Cmd.BattleCsReqFrame, new BATTLE_CS_Reqframe { Begin = -5, End = long.MaxValue });
        BATTLE_SC_Rspframe answer = back.Wait<BATTLE_SC_Rspframe>();
        Assert.Equal(1, answer.Begin);
        // The battle goes on between entering and asking, so the end may lie a few frames after
        // FrameIndex.
        Assert.InRange(answer.End, missed, missed + 10);
        // Frames without actions are left out of the answer, so the one acted frame comes back for
        // the whole range.
        Assert.Equal(acted, Assert.Single(answer.Frames.Single().Chunks));

        // Both reports carry a score for 999, who is not in the battle; it must not reach the
        // final message.
        foreach ((TestSocket socket, TestPlayer player) in new[] { (mika, _mika), (back, _sora) })
        {
            socket.Send(Cmd.BattleCsPvpOver, new BATTLE_CS_PvpOver
            {
                UserID = player.Id,
                WinnerID = 1,
                Scores = { [_mika.Id] = new ScoreData(), [999] = new ScoreData() },
            });
        }
        BATTLE_SC_PvpOver over = mika.Wait<BATTLE_SC_PvpOver>();
        Assert.Equal((1, _mika.Id), (over.WinnerID, over.Scores.Keys.Single()));
    }

    /// <summary>Both are in the battle, and have paid for it.</summary>
    (TestSocket Mika, TestSocket Sora) Fight(TestSocket mikaGate, TestSocket soraGate)
    {
        string address = StartBattle(mikaGate, soraGate);
        foreach (TestPlayer player in new[] { _mika, _sora })
            player.Send<Proto_Level_enter>(() => Proto_Level_enter.GetUrl(TestContent.Level, 1));
        // The caller owns both sockets and has to dispose them.
        TestSocket mika = TestSocket.Battle(_mika, address), sora = TestSocket.Battle(_sora, address);
        foreach (TestSocket socket in new[] { mika, sora })
            socket.Send(Cmd.BattleCsReadytostart, new BATTLE_CS_ReadyToStart { Start = true });
        mika.Wait<BATTLE_SC_PvpStart>();
        return (mika, sora);
    }

    /// <summary>
    /// Sends without waiting, since the answer depends on the player's state: the city itself, an
    /// offer to return to a battle, or word that the team is left.
    /// </summary>
    static void ComeToCity(TestSocket gate) =>
        gate.Send(Cmd.GateAoiCsEnterWorld,
            new GATE_CS_AoiEnterWorldMsg { WorldID = 1, MotionData = new AoiMotionData { CurPos = new Vector3() } });

    /// <summary>
    /// Counts the mails that hold exactly the level's gold, so other mails do not matter. The list
    /// is fetched anew on each call.
    /// </summary>
    static int Letters(TestPlayer player) =>
        player.Send<Proto_Mail_Getlist>(Proto_Mail_Getlist.GetUrl,
            1).MAIL_LIST!.Count(
                mail => mail.itemlist!.Any(item => (item.item_id, item.item_num) == (TestContent.Gold, TestContent.LevelGold)));

    [Fact]
    public void Whoever_never_fetched_what_a_won_battle_brought_gets_it_once_by_mail()
    {
        using TestSocket mikaGate = TestSocket.Gate(_mika);
        using (TestSocket soraGate = TestSocket.Gate(_sora))
        {
            (TestSocket mika, TestSocket sora) = Fight(mikaGate, soraGate);
            sora.Dispose();  // before the last blow
            mika.Send(Cmd.BattleCsPvpOver, new BATTLE_CS_PvpOver { UserID = _mika.Id, WinnerID = 1 });
            // What was sent next is answered when the victory is written down: the server may be killed from then on.
            mika.Send(Cmd.BattleCsReqFrame, new BATTLE_CS_Reqframe { Begin = 1, End = 1 });
            mika.Wait<BATTLE_SC_Rspframe>();
            // Run reaches into the server's own world, so the victory is checked in the player's
            // record and not by what a client was told.
            _server.Server.Run(world => Assert.True(world.Database.Player(_mika.Id).Part<Levels.History>().won));
            mika.Dispose();
        }

        // She is asked back, and says no.
        using TestSocket back = TestSocket.Gate(_sora);
        ComeToCity(back);
        Assert.True(back.Wait<GATE_SC_TeamInfo>().TeamInfo.SceneInfo.Start);
        Assert.Equal(0, Letters(_sora));
        // The reward stays open while she could still return; declining settles it and sends the
        // mail.
        back.Send(Cmd.GateCsTeamLeave, new GATE_CS_TeamLeave());
        back.Wait<GATE_SC_TeamLeave>();
        Assert.Equal(1, Letters(_sora));
        ComeToCity(back);
        back.Wait<GATE_SC_AoiEnterWorldMsg>();
        // Once the mail is out, asking for the result must fail and must not bring a second mail.
        Assert.True(_sora.Try<Proto_Level_result>(Proto_Level_result.GetUrl, 2, TestContent.Level, null!).RESULT < 0
            && Letters(_sora) == 1);

        // With the server, the battle is gone that he could go back to.
        _server.Restart();
        using TestSocket again = TestSocket.Gate(_mika);
        ComeToCity(again);
        again.Wait<GATE_SC_AoiEnterWorldMsg>();
        // Mika has not fetched his reward either, so it reaches him by mail after the restart,
        // while Sora still has her one.
        Assert.Equal((1, 1), (Letters(_mika), Letters(_sora)));
    }

    /// <summary>A game that never paid for the level would get nothing for it.</summary>
    [Theory, InlineData(true, true), InlineData(true, false), InlineData(false, false)]
    public void Only_who_was_let_into_the_level_is_asked_back_and_plays_it(bool isLetIn, bool hasEntered)
    {
        using TestSocket mikaGate = TestSocket.Gate(_mika);
        using (TestSocket soraGate = TestSocket.Gate(_sora))
        {
            using TestSocket mika = TestSocket.Battle(_mika, StartBattle(mikaGate, soraGate));
            if (isLetIn) _sora.Send<Proto_Activity_Participate>(Proto_Activity_Participate.GetUrl, TestContent.Level);
            if (hasEntered) _sora.Send<Proto_Level_enter>(() => Proto_Level_enter.GetUrl(TestContent.Level, 1));
        }
        using TestSocket back = TestSocket.Gate(_sora);
        ComeToCity(back);
        IMessage answer = back.Wait<IMessage>(static message => message is GATE_SC_TeamInfo or GATE_SC_TeamLeave);
        Assert.Equal(isLetIn, answer is GATE_SC_TeamInfo);
        if (!isLetIn) return;
        // Going back must record the level as the one being played, also in the row where she had
        // not entered it before.
        _sora.Send<Proto_GVETeam_continue>(Proto_GVETeam_continue.GetUrl);
        back.Wait<GATE_SC_TeamStart>();
        _server.Server.Run(world =>
            Assert.Equal(TestContent.Level, world.Database.Player(_sora.Id).Part<Levels.History>().playing));
    }

    [Fact]
    public void Who_has_won_while_his_line_was_silent_is_paid_when_he_goes_home()
    {
        using TestSocket mikaGate = TestSocket.Gate(_mika), soraGate = TestSocket.Gate(_sora);
        (TestSocket mika, TestSocket sora) = Fight(mikaGate, soraGate);
        using (mika)
        using (sora)
        {
            mika.Send(Cmd.BattleCsPvpOver, new BATTLE_CS_PvpOver { UserID = _mika.Id, WinnerID = 1 });
            // Mika waits for the end first, so that the victory stands when Sora leaves through
            // the gate. She sends no report and reads nothing from her battle socket.
            mika.Wait<BATTLE_SC_PvpOver>();
            soraGate.Send(Cmd.GateCsTeamLeave, new GATE_CS_TeamLeave());
            ComeToCity(soraGate);
            soraGate.Wait<GATE_SC_AoiEnterWorldMsg>();
            Assert.Equal(1, Letters(_sora));
        }
    }

    [Fact]
    public void One_who_floods_the_battle_makes_no_frame_too_large_and_crowds_nobody_out()
    {
        using TestSocket mikaGate = TestSocket.Gate(_mika), soraGate = TestSocket.Gate(_sora);
        string address = StartBattle(mikaGate, soraGate);
        using TestSocket mika = TestSocket.Battle(_mika, address), sora = TestSocket.Battle(_sora, address);
        TestSocket[] both = [mika, sora];
        foreach (TestSocket socket in both) socket.Send(Cmd.BattleCsReadytostart, new BATTLE_CS_ReadyToStart { Start = true });
        foreach (TestSocket socket in both) socket.Wait<BATTLE_SC_PvpStart>();

        CombatAction large = new()
        {
            RemoteSerial = Turn(_mika.Id, 0).RemoteSerial,
            CmdType = CombatCmdType.Attack,
            Attack = new() { HitBoxPath = new('x', 15_000) }
        };
        // Each batch has its own StepId, since a repeated one would count once. Together they
        // carry 30 × 15,000 = 450,000 characters.
        for (int step = 0; step < 30; step++)
            mika.Send(Cmd.BattleCsActions, new BATTLE_CS_Actions { StepId = step, CombatActions = { large } });
        sora.Send(Cmd.BattleCsActions, new BATTLE_CS_Actions { CombatActions = { Turn(_sora.Id, 7) } });
        List<FrameInfo> seen = [];
        // Ten frames give the flood time to show, and the loop cannot end before Sora's action has
        // come through.
        while (seen.Count < 10 || !seen.Exists(frame => frame.CombatActions.Contains(Turn(_sora.Id, 7))))
            seen.Add(sora.Wait<BATTLE_SC_PackedFrame>().FrameInfo);
        // At least one large action must be carried, but fewer than eight in a frame, as 8 ×
        // 15,000 with its overhead passes 120,000.
        Assert.InRange(seen.Max(frame => frame.CalculateSize()), 15_000, 120_000);
    }

    [Fact]
    public void A_boss_loses_health_by_signed_reports_and_falls_for_all()
    {
        int boss = TestContent.BossActivity;
        string Enter(TestPlayer player)
        {
            string room = player.Send<Proto_Activity_WorldBoss_Enter>(() => Proto_Activity_WorldBoss_Enter.GetUrl(boss)).ROOM_ID;
            return player.Send<Proto_room_addIn>(() => Proto_room_addIn.GetUrl(room)).ROOM_INFO!.roomAddr;
        }
        string address = Enter(_mika);
        using (TestSocket stranger = new(address))
        {
            // Her session is real; what is missing is Enter, which runs for her just below and
            // gives her a place in the room.
            stranger.Send(Cmd.CsLogin, new CS_LOGIN { UserId = _sora.Id, SessionId = _sora.Session, Token = _sora.Token });
            Assert.Equal((int)ERRORCODE.SceneRequestLoginError, stranger.Wait<SC_LOGIN>().Ret);  // he has no business here yet
        }
        using TestSocket mika = TestSocket.Battle(_mika, address), sora = TestSocket.Battle(_sora, Enter(_sora));
        Assert.Equal(1000, mika.Wait<BATTLE_SC_EnterWorldBoss>().BossHp);
        string salt = mika.Wait<BATTLE_SC_SyncStart>().Salt;

        // A wrong salt, a strike in Sora's name over Mika's socket and negative harm must all be
        // ignored. The 300 counts, and 1000 becomes 700.
        mika.Strike(_mika, "wrong", 900);
        mika.Strike(_sora, salt, 900);
        mika.Strike(_mika, salt, -50);
        mika.Strike(_mika, salt, 300);
        Assert.Equal(700, sora.Wait<BATTLE_SC_HpChange>().BossHp);

        mika.Send(Cmd.BattleCsFailure, new BATTLE_CS_Failure());
        Assert.Equal(1, mika.Wait<BATTLE_SC_Failure>().FailureCount);
        mika.Strike(_mika, salt, 600);  // not while he lies there
        int gold = _mika.Count(TestContent.Gold);
        mika.Send(Cmd.BattleCsPayRevive, new BATTLE_CS_PayRevive());
        mika.Wait<BATTLE_SC_Revive>();
        Assert.Equal(gold - 1, _mika.Count(TestContent.Gold));

        // The salt that Mika received serves Sora too, so it is not tied to one player. 5000
        // exceeds the 700 left, and the boss falls.
        sora.Strike(_sora, salt, 5000);
        BATTLE_SC_WorldBossOver over = mika.Wait<BATTLE_SC_WorldBossOver>();
        // The harm of 300 shows that the strike of 600, made while Mika was down, was not counted.
        Assert.Equal((1, 2, 300), (over.Ret, over.RankPos, over.AccumulateHarmHp));
        Assert.Equal([_sora.Id, _mika.Id], over.RankInfos.Select(rank => rank.UserId));
    }
}
