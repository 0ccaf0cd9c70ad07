using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;
using Vector3 = System.Numerics.Vector3;

namespace Kazro.Client.Tests.Worlds;

/// <summary>The city's players between the client and a gate that says what the test wants.</summary>
public sealed class PresenceTests : IDisposable
{
    const int Friend = 8;
    const string FriendsData = """
        {"USER_DATA":{"SUMMARY_DATA":{"name":"Ann"},"CUR_BUDDYID":1,"BUDDY_LIST":[{"buddyid":1,"awaken":1,"sel_characterid":11,"character_list":[{"characterid":11}]}]}}
        """;

    readonly CityGame _city = new();
    readonly FakePeer _gate = new();
    readonly CitySyncManager _sync;
    int _heard, _asked;

    public PresenceTests()
    {
        Singleton<StateManager>.Get().ChangeState<BaseState>();
        _sync = Singleton<CitySyncManager>.Get();
        _city.Game.Online.SubscribeMsg<GATE_SC_BroadCastMsg>(Cmd.GateScBroadcastMsg, _ => _heard++);
        bool there = false;
        _city.Game.Online.ConnectSocket(SocketType.Gate, "127.0.0.1", _gate.Port, _ => there = true);
        _city.Game.Until(() => there && _gate.Received.Length > 0);
        Say(Cmd.ScLogin, new SC_LOGIN { Ret = 1 });
        Signals.Find<Signal_World__LoadBegin>()!(CityGame.World);
        _sync.EnterWorld(CityGame.World);
    }

    public void Dispose()
    {
        _city.Dispose();
        _gate.Dispose();
    }

    /// <summary>Has the gate say something, and waits until it is heard.</summary>
    void Say(Cmd command, Google.Protobuf.IMessage body)
    {
        int before = _heard;
        _gate.Send([.. FakePeer.Frame(command, body), .. FakePeer.Frame(Cmd.GateScBroadcastMsg, new GATE_SC_BroadCastMsg())]);
        _city.Game.Until(() => _heard > before);
        _sync.Update();
    }

    /// <summary>What the gate has heard of the player's motions.</summary>
    AOI_MOTION_TYPE[] Moves()
    {
        _city.Game.Online.SendMsg(Cmd.GateCsTeamList, new GATE_CS_TeamList());
        _asked++;
        _city.Game.Until(() => _gate.Received.Count(static message => message.Cmd == Cmd.GateCsTeamList) == _asked);
        return [.. _gate.Received.Where(static message => message.Cmd == Cmd.GateAoiCsMove)
            .Select(static message => GATE_CS_AoiMoveMsg.Parser.ParseFrom(message.Body).MotionData.Type)];
    }

    static AoiMotionData Motion(AOI_MOTION_TYPE type, Vector3 at, Vector3 way) =>
        new() { Type = type, CurPos = Vector(at), Dir = Vector(way) };
    static Kazro.Protocol.Vector3 Vector(Vector3 v) => new() { X = v.X, Y = v.Y, Z = v.Z };

    Character? FriendsCharacter => Near.Count == 0 ? null : Near[0].BuddySubSystem.Main!.BindChar;

    List<Player> Near
    {
        get
        {
            List<Player> near = [];
            _sync.GetNearbyPlayers(float.MaxValue, near);
            return near;
        }
    }

    [Fact]
    public void OnlyTheLastMotionOfAFrameIsToldAndNoneBeforeTheWorldIsEntered()
    {
        _sync.SyncMasterRun(Vector3.UnitZ);
        _sync.Update();
        Assert.Empty(Moves());
        Say(Cmd.GateAoiScEnterWorld, new GATE_SC_AoiEnterWorldMsg { WorldID = 99 });
        Assert.Empty(Moves());

        Say(Cmd.GateAoiScEnterWorld, new GATE_SC_AoiEnterWorldMsg { WorldID = CityGame.World });
        _sync.SyncMasterRun(Vector3.UnitX);
        _sync.SyncMasterStop();
        _sync.Update();
        _sync.Update();
        Assert.Equal([AOI_MOTION_TYPE.AoiRun, AOI_MOTION_TYPE.AoiStop], Moves());
    }

    [Fact]
    public void OthersComeWalkAndGo()
    {
        Say(Cmd.GateEnableScInfo, new GATE_SC_EnableInfo { Enable = true });
        var entered = new GATE_SC_AoiEnterWorldMsg { WorldID = CityGame.World };
        entered.EnterUsers.Add(new AoiInfoData
        {
            UserID = Friend,
            MotionData = Motion(AOI_MOTION_TYPE.AoiStop, Vector3.Zero, Vector3.UnitX),
        });
        Say(Cmd.GateAoiScEnterWorld, entered);
        Assert.Empty(Near);
        // He moves on while his data is on its way.
        Say(Cmd.GateAoiScMoveBroadcast,
            new GATE_SC_BroadCastAoiMoveMsg
            {
                UserID = Friend,
                WorldID = CityGame.World,
                MotionData = Motion(AOI_MOTION_TYPE.AoiStop, new Vector3(4, 0, 4), Vector3.UnitX)
            });
        _city.Player.Answer("/buddy/getUserData", FriendsData);
        Assert.Equal("Ann", Assert.Single(Near).Name);
        Assert.Equal(new Vector3(4, 0, 4), FriendsCharacter!.Position);

        // A little off, he walks on from where he is; far off, he is put right.
        Say(Cmd.GateAoiScMoveBroadcast,
            new GATE_SC_BroadCastAoiMoveMsg
            {
                UserID = Friend,
                WorldID = CityGame.World,
                MotionData = Motion(AOI_MOTION_TYPE.AoiStop, new Vector3(4.5f, 0, 4), Vector3.UnitZ)
            });
        Assert.Equal(new Vector3(4, 0, 4), FriendsCharacter!.Position);
        Say(Cmd.GateAoiScMoveBroadcast,
            new GATE_SC_BroadCastAoiMoveMsg
            {
                UserID = Friend,
                WorldID = CityGame.World,
                MotionData = Motion(AOI_MOTION_TYPE.AoiWalkto, new Vector3(9, 0, 4), new Vector3(9, 0, 7))
            });
        _city.Game.Seconds(4);
        Assert.Equal(0, Vector3.Distance(new Vector3(9, 0, 7), FriendsCharacter!.Position), 0.1f);

        Say(Cmd.GateEnableScInfo, new GATE_SC_EnableInfo { Enable = false });
        Assert.Empty(Near);
        Say(Cmd.GateEnableScInfo, new GATE_SC_EnableInfo { Enable = true });
        Say(Cmd.GateAoiScLeave, new GATE_SC_AoiLeaveMsg { LeaveUserID = Friend, WorldID = 99 });
        Assert.Single(Near);
        Say(Cmd.GateAoiScLeave, new GATE_SC_AoiLeaveMsg { LeaveUserID = Friend, WorldID = CityGame.World });
        Assert.Empty(Near);
    }
}
