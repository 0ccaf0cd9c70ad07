using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Short levels that open at places of the cities, a new choice every while.</summary>
static class RandomPlays
{
    const int DefaultSeconds = 1800, OpenPerWorld = 3;

    public static object List(Call call)
    {
        int seconds = call.Tables.Config("GLOBAL_CONFIG_RANDOM_REFRESH_INTERVAL") is > 0 and int interval
            ? interval
            : DefaultSeconds;
        long round = call.World.Seconds / seconds;
        var worlds = call.Tables.Rows<ServerData_RandomPlay>().GroupBy(row => row.worldId)
            .Select(world => new
            {
                worldId = world.Key,
                arrLevel = world.Select((row, i) => Describe(row, IsOpen(world.Count(), i))),
            }).ToList();
        return new
        {
            DATA = new
            {
                lessSeconds = seconds - call.World.Seconds % seconds,
                selWorldIdList = Array.Empty<int>(),
                userPlayList = worlds,
            },
        };

        // The round picks which places are open: every client gets the same answer.
        bool IsOpen(int places, int index) => (index + round * OpenPerWorld) % places < OpenPerWorld;

        static object Describe(ServerData_RandomPlay row, bool open) =>
            new
            {
                row.positionId,
                row.id,
                status = open ? 1 : 2,
                row.levelId,
                row.cItemId,
                row.itemNum
            };
    }

    public static object? Enter(Call call)
    {
        int world = call.Number("worldId"), position = call.Number("positionId");
        if (!call.Tables.Rows<ServerData_RandomPlay>().Exists(row => row.worldId == world && row.positionId == position))
            throw new Refusal(Code.NotAllowed, $"world {world} has no random play at {position}");
        return null;
    }
}
