using System.Diagnostics;
using Google.Protobuf;
using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>
/// A lockstep battle: commands come in, and every 66,666 µs a frame with all of them goes out to all, so that every client
/// computes the same.
/// </summary>
public class CoopRoom : BattleRoom
{
    public const long FrameMicroseconds = 66_666;

    /// <summary>Bytes. A client takes no message above 200,000, and an answer holds at least one frame.</summary>
    const int LargestFrame = 120_000, LargestAnswer = 150_000;
    /// <summary>What an entry of a list takes beside itself, at most.</summary>
    const int EntryBytes = 8;
    const int Complete = 100;
    /// <summary>Bytes of one member in a battle: many times what an hour of pressing keys comes to.</summary>
    const int MostCommands = 16 << 20;
    /// <summary>To one member, between two frames: they take time, in which all others wait.</summary>
    const int MostAnswers = 5;

    static readonly TimeSpan LongestComing = TimeSpan.FromSeconds(60), LongestLoading = TimeSpan.FromSeconds(310),
        LongestBattle = TimeSpan.FromHours(1), LongestResultWait = TimeSpan.FromSeconds(3),
        LongestAbsence = TimeSpan.FromMinutes(5);

    readonly int _level;
    readonly List<CoopMember> _members;
    readonly List<FrameInfo> _frames = [];
    readonly List<CombatAction> _waiting = [];
    readonly Lock _lock = new();
    bool _started, _closed;
    DateTime _lastSeen = DateTime.UtcNow;

    public CoopRoom(World world, long id, int level, List<CoopMember> members) =>
        (World, Id, _level, _members) = (world, id, level, members);

    /// <summary>How many programs fight in it for simulated players.</summary>
    public int Partners => _members.Count(member => member.Partner != null);

    /// <summary>The level that is fought; 0 for a duel.</summary>
    public int Level => _level;

    protected World World { get; }
    protected long Id { get; }
    protected int Seed { get; } = Random.Shared.Next(1, int.MaxValue);

    /// <summary>From now on it waits for its members.</summary>
    public void Open() => Begin(World, Run);

    public override bool Awaits(int player) => !Over && _members.Exists(member => member.Id == player);

    /// <summary>He isn't in the battle, though it hasn't ended for him, or he hasn't got what it brought.</summary>
    public bool Misses(int player)
    {
        lock (_lock)
            return !Over && _members.Exists(member => member.Id == player && member is { Connection: null, Settled: false });
    }

    /// <summary>He has got what the battle brought him.</summary>
    public void Settle(int player)
    {
        lock (_lock)
            if (_members.Find(member => member.Id == player) is { } member) member.Settled = true;
    }

    /// <summary>
    /// He has won, and hasn't got his reward. His own game knows it best; of one who was cut off before, those of the others
    /// tell.
    /// </summary>
    public bool Owes(int player)
    {
        lock (_lock)
        {
            if (_members.Find(member => member.Id == player) is not { Simulated: false, Settled: false } member) return false;
            if (member.Result is { } own) return own.WinnerID == 1;
            return !_members.Exists(other => other != member && other is { Connection: not null, Result: null }) && IsWon();
        }
    }

    /// <summary>He is in the battle now.</summary>
    public bool Holds(int player)
    {
        lock (_lock) return !Over && _members.Exists(member => member.Id == player && member.Connection != null);
    }

    /// <summary>He won't come back. With the last player of flesh and blood the battle ends.</summary>
    public void Dismiss(int player)
    {
        lock (_lock)
        {
            if (_members.Find(member => member.Id == player) is not { } member) return;
            member.KnowsResult = true;
            member.Left = true;
            member.Settled = true;
            StopWaitingFor(member);
            if (_members.TrueForAll(other => other.Simulated || other is { Settled: true, Connection: null })) Over = true;
        }
    }

    public override void Close()
    {
        base.Close();
        lock (_lock)
        {
            if (_closed) return;
            _closed = true;
            // Whoever closes it at the same time, such as the ending program, waits until it is saved.
            if (World.Options.SaveFolder is { } folder && _frames.Count > 0) Save(folder);
        }
        foreach (CoopMember member in _members) member.Partner?.Dispose();
    }

    /// <summary>A member comes, or comes back.</summary>
    public override void Enter(Connection connection)
    {
        lock (_lock)
        {
            CoopMember member = _members.First(member => member.Id == connection.Player);
            member.Connection?.Close();
            member.Connection = connection;
            member.Ready = false;
            member.Left = false;
            Greet(connection, member);
        }
    }

    /// <summary>He learns the battle's seed, who fights, and how far the others have loaded.</summary>
    protected virtual void Greet(Connection connection, CoopMember member)
    {
        BATTLE_SC_EnterPvpScene scene = new()
        {
            SceneID = Id,
            FrameIndex = _frames.Count,
            RandomSeed = Seed,
            StepID = member.NextStep,
            CurrTime = World.Milliseconds,
            Players =
            {
                _members.Select(other => new CombatPlayer { UserId = other.Id, PlayerData = ByteString.CopyFrom(other.Data) }),
            },
        };
        connection.Send(Cmd.BattleScEnterPvp, scene);
        member.Loaded = 0;
        foreach (CoopMember other in _members.Where(other => other.Loaded > 0))
            connection.Send(Cmd.BattleScPvpLoading, new BATTLE_SC_Loading { UserID = other.Id, Step = other.Loaded });
    }

    protected virtual void TellStart(Connection connection) =>
        connection.Send(Cmd.BattleScGamestart, new BATTLE_SC_PvpStart { NowTime = World.Milliseconds });

    public override void Leave(Connection connection)
    {
        lock (_lock)
        {
            if (Find(connection) is not { } member) return;
            member.Connection = null;
            member.Ready = false;
            member.Left = true;
            StopWaitingFor(member);
        }
    }

    public override void Receive(Connection connection, IMessage message)
    {
        lock (_lock)
        {
            if (Find(connection) is not { } member) return;
            switch (message)
            {
                case BATTLE_CS_Loading loading:
                    TellLoaded(member, loading.Step);
                    break;
                case BATTLE_CS_ReadyToStart:
                    member.Ready = true;
                    if (_started) TellStart(connection);
                    break;
                case BATTLE_CS_Actions actions when _started && actions.StepId >= member.NextStep:
                    member.NextStep = actions.StepId + 1;
                    Take(member, actions);
                    break;
                case BATTLE_CS_Reqframe range when ++member.Asked <= MostAnswers:
                    connection.Send(Cmd.BattleScRspFrame, Answer(range));
                    break;
                case BATTLE_CS_PvpOver result:
                    if (member.Result == null)
                    {
                        member.Result = result;
                        member.ResultAt = DateTime.UtcNow;
                    }
                    member.KnowsResult = false;  // he asks again when the answer was lost
                    break;
            }
        }
    }

    CoopMember? Find(Connection connection) => _members.Find(member => member.Connection == connection);

    void TellLoaded(CoopMember member, int step)
    {
        member.Loaded = Math.Max(member.Loaded, Math.Clamp(step, 0, Complete));
        foreach (CoopMember other in _members)
            other.Connection?.Send(Cmd.BattleScPvpLoading, new BATTLE_SC_Loading { UserID = member.Id, Step = member.Loaded });
    }

    // The others begin when everybody has loaded.
    void StopWaitingFor(CoopMember member)
    {
        if (!_started) TellLoaded(member, Complete);
    }

    /// <summary>
    /// Each has his share of a frame, and of the battle, all of which is kept; what he sends beyond that is dropped.
    /// </summary>
    void Take(CoopMember member, BATTLE_CS_Actions actions)
    {
        foreach (CombatAction action in actions.CombatActions.Where(action => IsHis(member.Id, action)))
        {
            int size = action.CalculateSize() + EntryBytes;
            if (member.Sent + size > LargestFrame / _members.Count || member.SentInAll + size > MostCommands) continue;
            member.Sent += size;
            member.SentInAll += size;
            _waiting.Add(action);
        }
    }

    /// <summary>
    /// Clients run what they are sent, so that nobody may command another's fighters is checked here: their numbers begin with
    /// the player's.
    /// </summary>
    static bool IsHis(int player, CombatAction action) => action.CmdType switch
    {
        CombatCmdType.Switch => action.Switch?.TeamId == player,
        CombatCmdType.Respawn => action.Respawn?.TeamId == player,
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
            size += frame.CalculateSize() + EntryBytes;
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
        try
        {
            while (!Over && !IsReady()) await Task.Delay(20);
            lock (_lock)
            {
                _started = true;
                foreach (CoopMember member in _members)
                    if (member is { Ready: true, Connection: { } connection }) TellStart(connection);
            }
            Stopwatch clock = Stopwatch.StartNew();
            while (!Over && clock.Elapsed < LongestBattle)
            {
                // Frames are due by the battle's own clock, so that a late one delays no other.
                TimeSpan due = TimeSpan.FromMicroseconds((_frames.Count + 1) * FrameMicroseconds) / World.Options.BattlePace
                    - clock.Elapsed;
                if (due > TimeSpan.Zero) await Task.Delay(due + TimeSpan.FromMilliseconds(1));
                lock (_lock) SendFrame();
            }
        }
        finally
        {
            Close();
        }
    }

    /// <summary>Everybody who can still come is there and has loaded, or has had time enough.</summary>
    bool IsReady()
    {
        lock (_lock)
        {
            TimeSpan waited = DateTime.UtcNow - Opened;
            foreach (CoopMember member in _members.Where(member => member is { Connection: null, Left: false }))
            {
                if (waited < LongestComing && member is not { Simulated: true, Partner: null }) continue;
                member.Left = true;
                StopWaitingFor(member);
            }
            return waited > LongestLoading
                || _members.Exists(member => member.Ready) && _members.TrueForAll(member => member.Ready || member.Left);
        }
    }

    void SendFrame()
    {
        FrameInfo frame = new()
        {
            FrameId = (uint)_frames.Count + 1,
            FrameTime = _frames.Count * FrameMicroseconds * 1000,
            CombatActions = { _waiting },
        };
        _waiting.Clear();
        _frames.Add(frame);
        BATTLE_SC_PackedFrame message = new() { FrameInfo = frame };
        foreach (CoopMember member in _members)
        {
            member.Sent = 0;
            member.Asked = 0;
            // Before he is ready, a client has no fighters that a frame could move.
            if (member.Ready) member.Connection?.Send(Cmd.BattleScPackedframe, message);
            if (member is { Result: not null, KnowsResult: false, Connection: not null }) TellResult(member);
        }
        if (_members.Exists(member => member.Connection != null)) _lastSeen = DateTime.UtcNow;
        else if (_members.Exists(member => member.KnowsResult)
            && _members.TrueForAll(member => member.Simulated || member.Settled)
            || DateTime.UtcNow - _lastSeen > LongestAbsence)
        {
            Over = true;
        }
    }

    /// <summary>What most clients saw.</summary>
    bool IsWon()
    {
        List<BATTLE_CS_PvpOver> results = [.. _members.Select(member => member.Result).OfType<BATTLE_CS_PvpOver>()];
        return results.Count(result => result.WinnerID == 1) * 2 > results.Count;
    }

    /// <summary>
    /// What most clients saw, to one whose battle has ended: one who gives up doesn't end it for the others. Frames go on until
    /// he leaves, since his closing scenes run on them.
    /// </summary>
    void TellResult(CoopMember to)
    {
        if (_members.Exists(member => member is { Connection: not null, Result: null })
            && DateTime.UtcNow - to.ResultAt < LongestResultWait)
        {
            return;
        }
        BATTLE_SC_PvpOver over = new() { WinnerID = IsWon() ? 1 : 0 };
        // Only a player's own client knows what has broken his combos.
        foreach (CoopMember member in _members)
            if ((member.Result ?? to.Result!).Scores.TryGetValue(member.Id, out ScoreData? score)) over.Scores[member.Id] = score;
        to.Connection!.Send(Cmd.BattleScPvpOver, over);
        to.KnowsResult = true;
    }

    /// <summary>The battle as a client can replay it.</summary>
    void Save(string folder)
    {
        GameSaveInfo save = new() { SceneID = Id, TimeStamps = World.Seconds, ActID = _level, RandSeed = Seed };
        save.UserIDs.AddRange(_members.Select(member => member.Id));
        foreach (CoopMember member in _members) save.UserData[member.Id] = ByteString.CopyFrom(member.Data);
        save.Chunks.Add(new FrameChunk
        {
            Chunks = { _frames.Where(frame => frame.CombatActions.Count > 0 || frame.FrameId == _frames.Count) },
        });
        try
        {
            Directory.CreateDirectory(folder);
            File.WriteAllBytes(Path.Combine(folder, $"battle-{World.Seconds}-{Id}"), save.ToByteArray());
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            World.LogError($"battle {Id} can't be saved: {e.Message}");
        }
    }
}
