using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Short levels at places of the cities: one is open in each, and after a while another.</summary>
static class RandomPlays
{
    const int DefaultSeconds = 1800;
    const int Open = 1, Closed = 2, Settled = 3;

    /// <summary>A round, the places that the player was told are open in it, and the levels that he has won since.</summary>
    public sealed class Tidings : IRecord
    {
        static string IRecord.Name => "Tidings";

        public long round;
        public List<int> places = [], won = [];
    }

    public static object List(Call call)
    {
        int seconds = Seconds(call);
        List<ServerData_RandomPlay> rows = call.Tables.Rows<ServerData_RandomPlay>();
        HashSet<ServerData_RandomPlay> open = [.. rows.Where(row => IsOpen(call, row))];
        var worlds = rows.GroupBy(row => row.worldId)
            .Select(world => new { worldId = world.Key, arrLevel = world.Select(row => Describe(row, open.Contains(row))) });
        return new
        {
            DATA = new { lessSeconds = seconds - call.World.Seconds % seconds, selWorldIdList = News(), userPlayList = worlds },
        };

        // The client asks after each won level, too: what it was told once is no news.
        int[] News()
        {
            Tidings told = Now(call);
            List<ServerData_RandomPlay> news = [.. open.Where(row => !told.places.Contains(Number(row)))];
            told.places.AddRange(news.Select(Number));
            return [.. news.Select(row => row.worldId).Distinct()];
        }

        static int Number(ServerData_RandomPlay row) => row.worldId * 100 + row.positionId;

        object Describe(ServerData_RandomPlay row, bool isOpen) =>
            new
            {
                row.positionId,
                row.id,
                status = isOpen ? Open : HasItsTurn(call, row) ? Settled : Closed,
                row.levelId,
                row.cItemId,
                row.itemNum
            };
    }

    public static object? Enter(Call call)
    {
        int world = call.Number("worldId"), position = call.Number("positionId");
        ServerData_RandomPlay? row = call.Tables.Rows<ServerData_RandomPlay>()
            .Find(row => row.worldId == world && row.positionId == position);
        if (row == null || !IsOpen(call, row))
            throw new Refusal(Code.NotAllowed, $"world {world} has nothing open at {position}");
        return null;
    }

    /// <summary>What was won has nothing more to give until another round.</summary>
    public static void NoteVictory(Call call, int level)
    {
        if (call.Tables.Rows<ServerData_RandomPlay>().Exists(row => row.levelId == level)) Now(call).won.Add(level);
    }

    public static void RefuseSettled(Call call, int level)
    {
        if (Now(call).won.Contains(level) && !IsAwaited(call, level))
            throw new Refusal(Code.NotOpenNow, $"level {level} was won in this round");
    }

    static Tidings Now(Call call)
    {
        Tidings tidings = call.Player.Part<Tidings>();
        long round = call.World.Seconds / Seconds(call);
        if (tidings.round == round) return tidings;
        tidings.round = round;
        tidings.places.Clear();
        tidings.won.Clear();
        return tidings;
    }

    static int Seconds(Call call) =>
        call.Tables.Config("GLOBAL_CONFIG_RANDOM_REFRESH_INTERVAL") is > 0 and int interval ? interval : DefaultSeconds;

    /// <summary>One that a player's errand leads to waits for him.</summary>
    static bool IsOpen(Call call, ServerData_RandomPlay row) =>
        HasItsTurn(call, row) && !Now(call).won.Contains(row.levelId) || IsAwaited(call, row.levelId);

    static bool IsAwaited(Call call, int level) => Tasks.Awaits(call.Player, TaskGoal.Level, level);

    /// <summary>The places of a world take turns, the same for everybody.</summary>
    static bool HasItsTurn(Call call, ServerData_RandomPlay row)
    {
        List<ServerData_RandomPlay> places = call.Tables.Rows<ServerData_RandomPlay>()
            .FindAll(other => other.worldId == row.worldId);
        bool hasFought = call.Player.Part<Levels.History>().levels.Count > 0;  // a newcomer's first way leads elsewhere
        return hasFought && places.IndexOf(row) == Now(call).round % places.Count;
    }
}
