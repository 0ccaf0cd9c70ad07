using Kazro.Tables;

namespace Kazro.Server;

/// <summary>The server's tables, sent to clients that hold another version.</summary>
static class TableUpdates
{
    /// <summary>Arguments: the table and the version that the client holds.</summary>
    public static object Check(Call call)
    {
        string name = call.Argument(0);
        if (!ServerTable.IsFetched(name)) throw new Refusal(Code.BadRequest, "no such table");
        ServerTable table = call.Tables.Server(name);
        // Seasons that come anew make another table of it each month, and in each time zone.
        bool moves = name == "Season" && call.Tables.Rows<ServerData_Season>().Exists(static row => row.end_time == 0);
        int version = moves ? table.Version ^ (int)(Tally.End(call.World, Period.Month) / 900_000) : table.Version;
        if (call.Number(1) == version) return new { DATA = new { version } };
        return new
        {
            DATA = new
            {
                version,
                gameData = moves ? Seasons.Now(call) : name == "SigninLimit" ? Programmes.LimitedRows(call) : (object)table.Rows,
            },
        };
    }
}
