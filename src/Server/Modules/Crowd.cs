using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// Simulated players who are only names on boards: on a server of his own a player would else always be the best.
/// </summary>
static class Crowd
{
    /// <summary>
    /// Each with how good he is at what that board counts, from 0 to 1; the same every time, and much alike on all boards.
    /// </summary>
    public static IEnumerable<(string Name, double Skill)> Of(Call call, int board)
    {
        List<ServerData_Crowd> rows = call.Tables.Rows<ServerData_Crowd>();
        Random luck = new(board);
        return [.. rows.Select((row, i) => (row.name, 0.75 * (rows.Count - i) / rows.Count + 0.25 * luck.NextDouble()))];
    }
}
