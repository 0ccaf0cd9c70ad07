using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>Who floods the world chat is kept from it for a while. A client never lifts a ban itself: it is told.</summary>
public sealed class ChatBans(World world, Gate gate)
{
    /// <summary>The game lets a player send a line in three seconds.</summary>
    const int MostLines = 20, WithinSeconds = 10, BanSeconds = 600;

    public sealed class Ban : IRecord
    {
        static string IRecord.Name => "Ban";

        /// <summary>Unix seconds; 0 without a ban.</summary>
        public long until;
    }

    readonly Dictionary<int, (long Since, int Lines)> _recent = [];

    /// <summary>Whether a player's line may go to the world chat.</summary>
    public bool Allows(int player)
    {
        Ban ban = BanOf(player);
        if (ban.until != 0) return false;
        (long since, int lines) = _recent.GetValueOrDefault(player);
        if (Math.Abs(world.Seconds - since) >= WithinSeconds)
        {
            since = world.Seconds;
            lines = 0;
        }
        _recent[player] = (since, ++lines);
        if (lines <= MostLines) return true;
        ban.until = world.Seconds + BanSeconds;
        gate.Notify(player, NOTIFY_TYPE.ChatBan, $"{ban.until}");
        return false;
    }

    public void Greet(Visitor visitor) =>
        visitor.Send(Cmd.GateScPlayerInfo,
            new GATE_SC_PlayerInfo { UserID = visitor.Id, ChatBanStamps = BanOf(visitor.Id).until });

    /// <summary>Lifts the bans that are over.</summary>
    public void Tick()
    {
        foreach (Visitor visitor in gate.Visitors.Where(visitor => visitor.Connection != null))
        {
            if (world.Database.FindPlayer(visitor.Id) is null || BanOf(visitor.Id) is not { until: > 0 } ban) continue;
            if (ban.until > world.Seconds) continue;
            gate.Notify(visitor.Id, NOTIFY_TYPE.ChatUnban, $"{ban.until}");
            ban.until = 0;
        }
    }

    Ban BanOf(int player)
    {
        Ban ban = world.Database.Player(player).Part<Ban>();
        ban.until = Math.Min(ban.until, world.Seconds + BanSeconds);  // the clock may have been ahead
        return ban;
    }
}
