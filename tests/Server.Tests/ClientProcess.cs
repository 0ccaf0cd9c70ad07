using System.Collections.Concurrent;
using Google.Protobuf;
using Kazro.Client.Framework;
using Kazro.Client.Net;
using Kazro.Client.Players;
using Kazro.Client.World;
using Kazro.Engine;
using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server.Tests;

using Player = Kazro.Client.Players.Player;
using Vector3 = System.Numerics.Vector3;

/// <summary>
/// What this program is when a test starts it: a headless client that does what it reads, line by line, and writes what it
/// sees. It ends with whoever started it.
/// </summary>
static class ClientProcess
{
    static readonly ConcurrentQueue<string> _orders = new();
    static readonly HashSet<string> _near = [];
    static volatile bool _alone;
    static uint _frame;

    static GameOnlineManager Online => Singleton<GameOnlineManager>.Get();
    static CitySyncManager City => Singleton<CitySyncManager>.Get();
    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    static void Main(string[] arguments)
    {
        new Thread(Listen) { IsBackground = true }.Start();
        using TestClient client = new(arguments[0], arguments[1], arguments[2], arguments[3]);
        client.Register(arguments[1]);
        Tell<SC_LOGIN>(SocketType.Gate, Cmd.ScLogin, login => $"signed in: {login.Ret}");
        Tell<GATE_SC_BroadCastAoiMoveMsg>(SocketType.Gate, Cmd.GateAoiScMoveBroadcast,
            move => $"{move.UserID} runs from {move.MotionData.CurPos.X}");
        Tell<GATE_SC_ChatRecvMsg>(SocketType.Gate, Cmd.GateChatScRecmsg,
            line => $"{line.MsgData.UserName}: {line.MsgData.Content}");
        Tell<GATE_SC_TeamCreate>(SocketType.Gate, Cmd.GateScTeamCreate, room => $"room {room.TeamInfo.TeamID}");
        Tell<GATE_SC_TeamJoin>(SocketType.Gate, Cmd.GateScTeamJoin, room => $"joined: {room.Result}");
        Tell<GATE_SC_TeamUpdate>(SocketType.Gate, Cmd.GateScTeamUpdate, change => change.Method);
        Online.SubscribeMsg<GATE_SC_TeamStart>(Cmd.GateScTeamStart, EnterBattle);
        Tell<BATTLE_SC_PvpStart>(SocketType.Battle, Cmd.BattleScGamestart, _ => "the battle begins");
        Online.SubscribeMsg<BATTLE_SC_PackedFrame>(Cmd.BattleScPackedframe, message => TakeFrame(message.FrameInfo));

        bool connected = false;
        while (!_alone)
        {
            while (_orders.TryDequeue(out string? order)) Obey(client, order.Split(' ', 2));
            GameLoop.RunFrame();
            City.Update();  // whoever has arrived comes into view with these steps
            if (connected != (connected = Online.IsSocketConnected(SocketType.Gate)))
                Console.WriteLine(connected ? $"connected as {Master.UserID}" : "cut off");
            LookAround();
            Thread.Sleep(1);
        }
    }

    static void Listen()
    {
        while (Console.ReadLine() is { } order) _orders.Enqueue(order);
        _alone = true;
    }

    static void Tell<T>(SocketType socket, Cmd cmd, Func<T, string> what) where T : class, IMessage<T>, new() =>
        Online.SubscribeMsg<T>(socket, cmd, body => Console.WriteLine(what(body)));

    static void Obey(TestClient client, string[] order)
    {
        switch (order[0])
        {
            case "enter":
                City.EnterWorld(int.Parse(order[1]));
                break;
            case "run":
                Master.BuddySubSystem.Main!.BindChar!.SetLocation(new Vector3(int.Parse(order[1]), 0, 0),
                    System.Numerics.Quaternion.Identity);
                City.SyncMasterRun(Vector3.UnitZ);
                break;
            case "say":
                Online.SendMsg(Cmd.GateChatCsPubmsg, new GATE_CS_ChatPubMsg { Type = (int)CHAT_TYPE.Line, Content = order[1] });
                break;
            case "babble":
                // The server hangs up on whoever sends what is no frame.
                Online.GetSocket(SocketType.Gate)!.SendMsg(static buffer => buffer.Buffer.AsSpan(0, buffer.Length = 6).Fill(9),
                    true);
                break;
            case "wait":
                client.Platform.Advance(double.Parse(order[1]));
                break;
            case "room":
                client.Send<Proto_GVETeam_createTeam>(Proto_GVETeam_createTeam.GetUrl(), TestContent.Level, 1, 1, "");
                break;
            case "join":
                Online.SendMsg(Cmd.GateCsTeamJoin,
                    new GATE_CS_TeamJoin { TeamID = long.Parse(order[1]), ActID = TestContent.Level });
                break;
            case "ready":
                client.Send<Proto_GVETeam_setReady>(Proto_GVETeam_setReady.GetUrl());
                break;
            case "start":
                Online.SendMsg(Cmd.GateCsTeamStart, new GATE_CS_TeamStart());
                break;
            case "turn":
                CombatAction action = new()
                {
                    RemoteSerial = (uint)Master.UserID << 8 | 1,
                    FrameNumber = _frame,
                    Turn = new CombatCmdTurn { Smooth = int.Parse(order[1]) }
                };
                Online.SendMsg(Cmd.BattleCsActions, new BATTLE_CS_Actions { StepId = _frame, CombatActions = { action } });
                break;
        }
    }

    static void EnterBattle(GATE_SC_TeamStart start)
    {
        string[] address = start.Addr.Split(':');
        Online.ConnectSocket(SocketType.Battle, address[0], int.Parse(address[1]), _ =>
        {
            Online.SendMsg(Cmd.BattleCsPvpLoading, new BATTLE_CS_Loading { Step = 100 });
            Online.SendMsg(Cmd.BattleCsReadytostart, new BATTLE_CS_ReadyToStart { Start = true });
        });
    }

    static void TakeFrame(FrameInfo frame)
    {
        if (frame.FrameId != ++_frame) Console.WriteLine($"frame {frame.FrameId} came in place of {_frame}");
        foreach (CombatAction action in frame.CombatActions)
            Console.WriteLine($"frame {frame.FrameId}: {action.RemoteSerial >> 8} turns {action.Turn.Smooth}");
    }

    static void LookAround()
    {
        List<Player> players = [];
        City.GetNearbyPlayers(float.MaxValue, players);
        HashSet<string> near = [.. players.Select(player => player.Name)];
        foreach (string name in near.Except(_near)) Console.WriteLine("sees " + name);
        foreach (string name in _near.Except(near)) Console.WriteLine("misses " + name);
        _near.Clear();
        _near.UnionWith(near);
    }
}
