using System.Globalization;
using Kazro.Protocol;
using Kazro.Tables;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>What runs through the ticker of everybody who is here.</summary>
static class Broadcasts
{
    /// <summary>Sends one of the texts that "Broadcast" has for an occasion, when the work at hand is saved.</summary>
    public static void Send(World world, string occasion, params object[] values)
    {
        if (world.Tables.Rows<ServerData_Broadcast>().Where(row => row.occasion == occasion).Shuffle()
            .FirstOrDefault() is not { } row)
        {
            return;
        }
        object[] plain = [.. values.Select(value => value is string name ? Plain(name) : value)];
        GATE_SC_BroadCastMsg message = new()
        {
            RepeatNumber = row.runs,
            MsgText = string.Format(CultureInfo.InvariantCulture, row.text, plain),
        };
        world.Database.Afterwards(() =>
        {
            foreach (Visitor visitor in world.Gate.Visitors) visitor.Send(Cmd.GateScBroadcastMsg, message);
        });
    }

    /// <summary>Clients read tags and links in a broadcast; none may come from a name, and no mark of direction.</summary>
    static string Plain(string name) =>
        string.Concat(name.Where(c => char.GetUnicodeCategory(c) != UnicodeCategory.Format)).Replace('[', '［');
}
