using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Short levels at places of the cities: one is open in each, and after a while another.</summary>
static class RandomPlays
{
    const int DefaultSeconds = 1800;
    const int Open = 1, Closed = 2;

    /// <summary>The places that the player was told of, and the round in which they are open.</summary>
    public sealed class Tidings : IRecord
    {
        static string IRecord.Name => "Tidings";

        public long round;
        public List<int> places = [];
    }

    public static object List(Call call)
    {
        int seconds = Seconds(call);
        long round = call.World.Seconds / seconds;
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
            Tidings told = call.Player.Part<Tidings>();
            if (told.round != round) told.places.Clear();
            told.round = round;
            List<ServerData_RandomPlay> news = [.. open.Where(row => !told.places.Contains(Number(row)))];
            told.places.AddRange(news.Select(Number));
            return [.. news.Select(row => row.worldId).Distinct()];
        }

        static int Number(ServerData_RandomPlay row) => row.worldId * 100 + row.positionId;

        static object Describe(ServerData_RandomPlay row, bool isOpen) =>
            new
            {
                row.positionId,
                row.id,
                status = isOpen ? Open : Closed,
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

    static int Seconds(Call call) =>
        call.Tables.Config("GLOBAL_CONFIG_RANDOM_REFRESH_INTERVAL") is > 0 and int interval ? interval : DefaultSeconds;

    /// <summary>
    /// The places of a world take turns, the same for everybody. One that a player's errand leads to waits for him.
    /// </summary>
    static bool IsOpen(Call call, ServerData_RandomPlay row)
    {
        List<ServerData_RandomPlay> places = call.Tables.Rows<ServerData_RandomPlay>()
            .FindAll(other => other.worldId == row.worldId);
        long round = call.World.Seconds / Seconds(call);
        bool hasFought = call.Player.Part<Levels.History>().levels.Count > 0;  // a newcomer's first way leads elsewhere
        return hasFought && places.IndexOf(row) == round % places.Count || Tasks.Awaits(call.Player, TaskGoal.Level, row.levelId);
    }
}
