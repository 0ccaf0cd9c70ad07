using System.Security.Cryptography;
using System.Text;
using Google.Protobuf;
using Kazro.Protocol;
using Kazro.Tables;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>A boss that many fight at once, each in his own world: only the boss's health and the ranking are shared.</summary>
public sealed class BossRoom : BattleRoom
{
    public const int MostPlayers = 100;
    const int RankingShown = 10, FirstRevival = 10, MoreByFall = 5, LongestRevival = 60;

    /// <summary>How much older and newer than the server's clock a report may be.</summary>
    const int LateSeconds = 10, EarlySeconds = 2;

    /// <summary>
    /// What a player may report at most: so much for each point of his team's rating and each second since his last report, and
    /// no more than so many seconds together. The strongest team does a third of it, and two thirds for ten seconds at its best;
    /// what it does in a cut, of half a minute at most, comes at once.
    /// </summary>
    const double HarmByRating = 0.5, MostSeconds = 20;

    static readonly TimeSpan LongestReturn = TimeSpan.FromMinutes(2);

    sealed class Fighter(int id, string name)
    {
        public int Id => id;
        public string Name => name;
        public Connection? Connection;
        public int Harm, Falls;
        public long Revival;
        public DateTime Invited;
        /// <summary>Of the strongest team that he could send.</summary>
        public int Rating;
        /// <summary>The seconds whose damage he may still report, as they were at his last report.</summary>
        public double Credit = MostSeconds;
        public long ReportedAt;
        /// <summary>What a simulated player does to the boss in a second.</summary>
        public int Blow;
    }

    readonly World _world;
    readonly long _begins, _until;
    readonly int _level;
    readonly string _salt = Secrets.Create();
    readonly Dictionary<int, Fighter> _fighters = [];
    readonly Lock _lock = new();
    bool _started;
    DateTime _endedAt;

    public string Name { get; }

    public long Health { get; private set; }

    public int Count
    {
        get { lock (_lock) return _fighters.Values.Count(fighter => fighter.Connection != null || fighter.Blow > 0); }
    }

    public BossRoom(World world, string name, int health, long begins, long until, int level)
    {
        (_world, Name, Health, _begins, _until, _level) = (world, name, health, begins, until, level);
        _started = world.Seconds >= begins;
        Begin(world, Run);
    }

    /// <summary>Somebody who has fought before the room was made, or a simulated player who will.</summary>
    public void Seat(int player, string name, int harm, int blow)
    {
        lock (_lock) _fighters[player] = new Fighter(player, name) { Harm = harm, Blow = blow };
    }

    public override DateTime InvitedAt(int player)
    {
        lock (_lock) return _fighters[player].Invited;
    }

    public void Invite(int player, string name, int rating)
    {
        lock (_lock)
        {
            if (_fighters.Count >= MostPlayers && !_fighters.ContainsKey(player))
                throw new Refusal(Code.LimitReached, "the boss is surrounded");
            _fighters.TryAdd(player, new Fighter(player, name));
            _fighters[player].Invited = DateTime.UtcNow;
            _fighters[player].Rating = rating;
        }
    }

    /// <summary>Whoever was cut off at its end has heard of it by now.</summary>
    public bool IsForgotten => Over && DateTime.UtcNow - _endedAt > LongestReturn;

    public override bool Awaits(int player)
    {
        lock (_lock) return !IsForgotten && _fighters.ContainsKey(player);
    }

    IEnumerable<Fighter> Ranked() =>
        _fighters.Values.Where(fighter => fighter.Harm > 0).OrderByDescending(fighter => fighter.Harm);

    /// <summary>The damage of each so far.</summary>
    public Dictionary<int, int> Harm()
    {
        lock (_lock) return _fighters.Values.ToDictionary(fighter => fighter.Id, fighter => fighter.Harm);
    }

    /// <summary>Its time is up.</summary>
    public void Finish()
    {
        lock (_lock)
            if (!Over) End();
    }

    void Tell(Cmd cmd, IMessage message)
    {
        foreach (Fighter fighter in _fighters.Values) fighter.Connection?.Send(cmd, message);
    }

    public override void Enter(Connection connection)
    {
        lock (_lock)
        {
            Fighter fighter = _fighters[connection.Player];
            if (fighter.Connection != connection) fighter.Connection?.Close();
            fighter.Connection = connection;
            connection.Send(Cmd.BattleScEnterWorldBoss,
                new BATTLE_SC_EnterWorldBoss { ServerTime = _world.Seconds, BossHp = (int)Health });
            if (_started) TellStart(fighter);
            TellRanking();
            if (Over) TellEnd(fighter, [.. Ranked()]);
        }
    }

    void TellStart(Fighter fighter) => fighter.Connection?.Send(Cmd.BattleScSyncstart, new BATTLE_SC_SyncStart
    {
        Start = true,
        FrameTime = _world.Milliseconds * 1_000_000,
        Salt = _salt,
        CountStart = fighter.Revival == 0 ? 0 : (int)Math.Max(1, fighter.Revival - _world.Seconds),
        ReviveCount = fighter.Falls,
    });

    public override void Leave(Connection connection)
    {
        lock (_lock)
            if (_fighters[connection.Player].Connection == connection) _fighters[connection.Player].Connection = null;
    }

    public override void Receive(Connection connection, IMessage message)
    {
        if (message is BATTLE_CS_PayRevive)
        {
            PayRevival(connection);
            return;
        }
        lock (_lock)
        {
            Fighter fighter = _fighters[connection.Player];
            if (Over || !_started || fighter.Connection != connection) return;
            if (message is BATTLE_CS_HpChange hit && fighter.Revival == 0 && IsSigned(hit, fighter.Id))
                Strike(fighter, Credible(fighter, hit.HarmHp));
            if (message is BATTLE_CS_Failure && fighter.Revival == 0)
            {
                int wait = Math.Min(LongestRevival, FirstRevival + MoreByFall * fighter.Falls++);
                fighter.Revival = _world.Seconds + wait;
                connection.Send(Cmd.BattleScFailure, new BATTLE_SC_Failure { WaitSecond = wait, FailureCount = fighter.Falls });
            }
        }
    }

    /// <summary>
    /// A report carries a digest of the battle's salt, the player, the damage and the second; clocks may differ a little.
    /// </summary>
    bool IsSigned(BATTLE_CS_HpChange hit, int player)
    {
        for (long second = _world.Seconds - LateSeconds; second <= _world.Seconds + EarlySeconds; second++)
            if (Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{_salt}{player}{hit.HarmHp}{second}")))
                == hit.Checksum)
            {
                return true;
            }
        _world.Log($"a damage report of player {player} has a wrong digest");
        return false;
    }

    /// <summary>The damage as far as his team can have done it.</summary>
    int Credible(Fighter fighter, int harm)
    {
        long now = _world.Milliseconds;
        double second = Math.Max(1, fighter.Rating * HarmByRating);
        fighter.Credit = Math.Clamp(fighter.Credit + (now - fighter.ReportedAt) / 1000.0, fighter.Credit, MostSeconds);
        fighter.ReportedAt = now;
        int most = (int)Math.Min(int.MaxValue, fighter.Credit * second);
        if (harm > most) _world.Log($"player {fighter.Id} reports more damage than his team can do: {harm} in place of {most}");
        harm = Math.Min(harm, most);
        fighter.Credit -= Math.Max(0, harm) / second;
        return harm;
    }

    void Strike(Fighter fighter, int harm)
    {
        if (harm <= 0 || Over) return;
        harm = (int)Math.Min(harm, Health);
        Health -= harm;
        fighter.Harm += harm;
        Tell(Cmd.BattleScHpChange, new BATTLE_SC_HpChange { BossHp = Health });
        if (Health == 0) End();
    }

    /// <summary>Coming back at once costs one item a fall. The items are taken first, since only that can fail.</summary>
    void PayRevival(Connection connection)
    {
        int falls;
        lock (_lock)
        {
            if (Over || _fighters[connection.Player].Revival == 0) return;
            falls = _fighters[connection.Player].Falls;
        }
        BATTLE_SC_PayRevive answer = new();
        try
        {
            int item = _world.Tables.Find<GameData_Respawn>(_world.Tables.Find<GameData_Level>(_level)?.respawnId ?? 0)?.itemId
                ?? 0;
            List<UsedItem> used = _world.Database.Run(() => Items.Take(new Call(_world, connection.Player), (item, falls)));
            answer.Ret = 1;
            answer.ItemList.AddRange(used.Select(piece => new UseItemData { ItemId = (int)piece.itemId, Count = piece.itemNum }));
        }
        catch (Refusal refusal)
        {
            _world.Log($"player {connection.Player} can't pay his revival: {refusal.Message}");
        }
        connection.Send(Cmd.BattleScPayRevive, answer);
        if (answer.Ret == 1) lock (_lock) Revive(_fighters[connection.Player]);
    }

    static void Revive(Fighter fighter)
    {
        fighter.Revival = 0;
        fighter.Connection?.Send(Cmd.BattleScRevive, new BATTLE_SC_Revive());
    }

    async Task Run()
    {
        long before = _world.Seconds;
        while (!Over)
        {
            await Task.Delay(1000);
            lock (_lock)
            {
                if (Over) return;
                long now = _world.Seconds;
                if (_started) StrikeAlong(now - before);
                else if (_started = now >= _begins) foreach (Fighter fighter in _fighters.Values) TellStart(fighter);
                before = now;
                if (Over) return;
                foreach (Fighter fighter in _fighters.Values)
                    if (fighter.Revival > 0 && fighter.Revival <= _world.Seconds) Revive(fighter);
                TellRanking();
                if (_world.Seconds >= _until) End();
            }
        }
    }

    /// <summary>Simulated players only fight beside a real one: no boss is gone before he has come.</summary>
    void StrikeAlong(long seconds)
    {
        if (!_fighters.Values.Any(fighter => fighter.Connection != null)) return;
        foreach (Fighter fighter in _fighters.Values)
            Strike(fighter, (int)Math.Min(Health, fighter.Blow * seconds * (0.5 + Random.Shared.NextDouble())));
    }

    void TellRanking()
    {
        List<Fighter> ranked = [.. Ranked()];
        BATTLE_SC_RankList list = new();
        list.RankInfos.AddRange(ranked.Take(RankingShown).Select(Describe));
        Tell(Cmd.BattleScRankList, list);
        foreach (Fighter fighter in _fighters.Values)
        {
            fighter.Connection?.Send(Cmd.BattleScRankPos, new BATTLE_SC_RankPos
            {
                RankPos = ranked.IndexOf(fighter) + 1,
                HarmHp = fighter.Harm,
                ServerTime = _world.Seconds,
            });
        }
    }

    static RankInfo Describe(Fighter fighter) =>
        new() { UserId = fighter.Id, UserName = fighter.Name, AccumulateHarmHp = fighter.Harm };

    void End()
    {
        Over = true;
        _endedAt = DateTime.UtcNow;
        List<Fighter> ranked = [.. Ranked()];
        foreach (Fighter fighter in _fighters.Values) TellEnd(fighter, ranked);
    }

    void TellEnd(Fighter fighter, List<Fighter> ranked)
    {
        BATTLE_SC_WorldBossOver over = new()
        {
            Ret = Health == 0 ? 1 : 0,
            RankPos = ranked.IndexOf(fighter) + 1,
            AccumulateHarmHp = fighter.Harm,
        };
        over.RankInfos.AddRange(ranked.Take(RankingShown).Select(Describe));
        fighter.Connection?.Send(Cmd.BattleScWorldBossOver, over);
    }
}
