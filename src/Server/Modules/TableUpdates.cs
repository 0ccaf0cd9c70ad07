namespace Kazro.Server;

/// <summary>The server's tables, sent to clients that hold another version.</summary>
static class TableUpdates
{
    /// <summary>Arguments: the table and the version that the client holds.</summary>
    public static object Check(Call call)
    {
        string name = call.Argument(0);
        if (!ServerColumns.IsVersioned(name)) throw new Refusal(Code.BadRequest, "no such table");
        ServerTable table = call.Tables.Server(name);
        if (call.Number(1) == table.Version) return new { DATA = new { version = table.Version } };
        return new { DATA = new { version = table.Version, gameData = table.Rows } };
    }
}
