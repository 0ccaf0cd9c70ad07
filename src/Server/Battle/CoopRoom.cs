using System.Diagnostics;
using Google.Protobuf;
using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>Who fights in a co-op battle. A simulated member has loaded at once and sends no commands.</summary>
public sealed class CoopMember(int id, bool simulated, byte[] data)
{
    public int Id => id;
    public bool Simulated => simulated;
    public byte[] Data => data;

    public Connection? Connection;
    public int Loaded = simulated ? 100 : 0;
    public bool Ready, Left;
    public long NextStep;
    public BATTLE_CS_PvpOver? Result;
}

/// <summary>
/// A lockstep battle: commands come in, and every 66,666 µs a frame with all of them goes out to all, so that every client computes the same.
/// </summary>
public sealed class CoopRoom : BattleRoom
{
    const long FrameMicroseconds = 66_666;
    const int LargestAnswer = 150_000;
    static readonly TimeSpan LongestLoading = TimeSpan.FromSeconds(310), LongestBattle = TimeSpan.FromHours(1), LongestResultWait = TimeSpan.FromSeconds(10),
        LongestAbsence = TimeSpan.FromMinutes(5);

    readonly World _world;
    readonly long _id;
    readonly int _seed = Random.Shared.Next(1, int.MaxValue);
    readonly List<CoopMember> _members;
    readonly List<FrameInfo> _frames = [];
    readonly List<CombatAction> _waiting = [];
    readonly Lock _lock = new();
    bool _started, _resultSent;
    DateTime _firstResult, _lastSeen = DateTime.UtcNow;

    public CoopRoom(World world, long id, List<CoopMember> members)
    {
        (_world, _id, _members) = (world, id, members);
        Begin(world, Run);
    }

    CoopMember? Find(Connection connection) => _members.Find(member => member.Connection == connection);

    public override bool Awaits(int player) => _members.Exists(member => member.Id == player);

    void Tell(Cmd cmd, IMessage message)
    {
        foreach (CoopMember member in _members) member.Connection?.Send(cmd, message);
    }

    /// <summary>A member comes, or comes back: he learns the battle's seed, who fights, and how far the others have loaded.</summary>
    public override void Enter(Connection connection)
    {
        lock (_lock)
        {
            CoopMember member = _members.First(member => member.Id == connection.Player);
            (member.Connection, member.Ready, member.Left) = (connection, false, false);
            BATTLE_SC_EnterPvpScene scene = new() { SceneID = _id, FrameIndex = _frames.Count, RandomSeed = _seed, StepID = member.NextStep,
                CurrTime = _world.Milliseconds };
            scene.Players.AddRange(_members.Select(member => new CombatPlayer { UserId = member.Id, PlayerData = ByteString.CopyFrom(member.Data) }));
            connection.Send(Cmd.BattleScEnterPvp, scene);
            foreach (CoopMember other in _members.Where(other => other.Loaded > 0))
                connection.Send(Cmd.BattleScPvpLoading, new BATTLE_SC_Loading { UserID = other.Id, Step = other.Loaded });
        }
    }

    public override void Leave(Connection connection)
    {
        lock (_lock)
        {
            CoopMember? member = Find(connection);
            if (member != null) (member.Connection, member.Ready, member.Left) = (null, false, true);
        }
    }

    public override void Receive(Connection connection, IMessage message)
    {
        lock (_lock)
        {
            CoopMember? member = Find(connection);
            if (member == null) return;
            switch (message)
            {
                case BATTLE_CS_Loading loading:
                    member.Loaded = Math.Max(member.Loaded, Math.Clamp(loading.Step, 0, 100));
                    Tell(Cmd.BattleScPvpLoading, new BATTLE_SC_Loading { UserID = member.Id, Step = member.Loaded });
                    break;
                case BATTLE_CS_ReadyToStart:
                    member.Ready = true;
                    if (_started) connection.Send(Cmd.BattleScGamestart, new BATTLE_SC_PvpStart { NowTime = _world.Milliseconds });
                    break;
                case BATTLE_CS_Actions actions when _started && actions.StepId >= member.NextStep:
                    member.NextStep = actions.StepId + 1;
                    _waiting.AddRange(actions.CombatActions.Where(action => IsHis(member.Id, action)));
                    break;
                case BATTLE_CS_Reqframe range:
                    connection.Send(Cmd.BattleScRspFrame, Answer(range));
                    break;
                case BATTLE_CS_PvpOver result when member.Result == null:
                    member.Result = result;
                    if (_firstResult == default) _firstResult = DateTime.UtcNow;
                    break;
            }
        }
    }

    /// <summary>Clients run what they are sent, so that nobody may command another's fighters is checked here: their numbers begin with the player's.</summary>
    static bool IsHis(int player, CombatAction action) => action.ContentCase switch
    {
        CombatAction.ContentOneofCase.Switch => action.Switch.TeamId == player,
        CombatAction.ContentOneofCase.Respawn => action.Respawn.TeamId == player,
        _ => action.RemoteSerial >> 8 == player && (action.RemoteSerial & 0xFF) != 0,
    };

    /// <summary>The frames asked for, as far as one message holds them; those without commands are left out.</summary>
    BATTLE_SC_Rspframe Answer(BATTLE_CS_Reqframe range)
    {
        long begin = Math.Max(1, range.Begin), end = Math.Min(range.End, _frames.Count);
        FrameChunk chunk = new();
        int size = 0;
        for (long id = begin; id <= end; id++)
        {
            FrameInfo frame = _frames[(int)id - 1];
            if (frame.CombatActions.Count == 0) continue;
            size += frame.CalculateSize() + 8;
            if (size > LargestAnswer)
            {
                end = id - 1;
                break;
            }
            chunk.Chunks.Add(frame);
        }
        return new BATTLE_SC_Rspframe { Begin = begin, End = end, Frames = { chunk } };
    }

    async Task Run()
    {
        while (!Over && !IsReady()) await Task.Delay(20);
        lock (_lock)
        {
            _started = true;
            Tell(Cmd.BattleScGamestart, new BATTLE_SC_PvpStart { NowTime = _world.Milliseconds });
        }
        Stopwatch clock = Stopwatch.StartNew();
        while (!Over && clock.Elapsed < LongestBattle)
        {
            // Frames are due by the battle's own clock, so that a late one delays no other.
            TimeSpan due = TimeSpan.FromMicroseconds((_frames.Count + 1) * FrameMicroseconds) - clock.Elapsed;
            if (due > TimeSpan.Zero) await Task.Delay(due);
            lock (_lock) SendFrame();
        }
        Over = true;
    }

    /// <summary>Everybody who can still come is there and has loaded, or has had time enough.</summary>
    bool IsReady()
    {
        lock (_lock)
        {
            if (DateTime.UtcNow - Opened > LongestLoading) return true;
            return _members.Exists(member => member.Ready) && _members.TrueForAll(member => member.Simulated || member.Ready || member.Left);
        }
    }

    void SendFrame()
    {
        FrameInfo frame = new() { FrameId = (uint)_frames.Count + 1, FrameTime = _frames.Count * FrameMicroseconds * 1000 };
        frame.CombatActions.AddRange(_waiting);
        _waiting.Clear();
        _frames.Add(frame);
        BATTLE_SC_PackedFrame message = new() { FrameInfo = frame };
        // Before he is ready, a client has no fighters that a frame could move.
        foreach (CoopMember member in _members.Where(member => member.Ready)) member.Connection?.Send(Cmd.BattleScPackedframe, message);

        List<CoopMember> fighting = _members.FindAll(member => member.Connection != null);
        if (!_resultSent && _firstResult != default
            && (fighting.TrueForAll(member => member.Result != null) || DateTime.UtcNow - _firstResult > LongestResultWait))
            SendResult();
        if (fighting.Count > 0) _lastSeen = DateTime.UtcNow;
        else if (_resultSent || DateTime.UtcNow - _lastSeen > LongestAbsence) Over = true;
    }

    /// <summary>What most clients saw. Frames go on until they leave: their closing scenes run on them.</summary>
    void SendResult()
    {
        _resultSent = true;
        List<BATTLE_CS_PvpOver> results = [.. _members.Select(member => member.Result).OfType<BATTLE_CS_PvpOver>()];
        BATTLE_SC_PvpOver over = new() { WinnerID = results.Count(result => result.WinnerID == 1) * 2 > results.Count ? 1 : 0 };
        foreach ((int player, ScoreData score) in results[0].Scores)
            if (Awaits(player)) over.Scores[player] = score;
        Tell(Cmd.BattleScPvpOver, over);
    }
}
