using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Short levels that open at places of the cities, a new choice every while.</summary>
static class RandomPlays
{
    const int DefaultSeconds = 1800, OpenPerWorld = 3;

    public static object List(Call call)
    {
        int seconds = call.Tables.Config("GLOBAL_CONFIG_RANDOM_REFRESH_INTERVAL") is > 0 and int interval ? interval : DefaultSeconds;
        long round = call.World.Seconds / seconds;
        var worlds = call.Tables.Server("RandomPlay").Rows.GroupBy(row => row.Int("worldId"))
            .Select(world => new { worldId = world.Key, arrLevel = world.Select((row, i) => Describe(row, IsOpen(world.Count(), i))) }).ToList();
        return new { DATA = new { lessSeconds = seconds - call.World.Seconds % seconds, selWorldIdList = Array.Empty<int>(), userPlayList = worlds } };

        // The round picks which places are open: every client gets the same answer.
        bool IsOpen(int places, int index) => (index + round * OpenPerWorld) % places < OpenPerWorld;

        static object Describe(ServerRow row, bool open) =>
            new
            {
                positionId = row.Int("positionId"),
                id = row.Int("id"),
                status = open ? 1 : 2,
                levelId = row.Int("levelId"),
                cItemId = row.Int("cItemId"),
                itemNum = row.Int("itemNum")
            };
    }

    public static object? Enter(Call call)
    {
        int world = call.Number("worldId"), position = call.Number("positionId");
        if (!call.Tables.Server("RandomPlay").Rows.Exists(row => row.Int("worldId") == world && row.Int("positionId") == position))
            throw new Refusal(Code.NotAllowed, $"world {world} has no random play at {position}");
        return null;
    }
}
