using Google.Protobuf;
using Kazro.Protocol;

namespace Kazro.Server;

/// <summary>A player at the gate: one signed in on a connection, or a simulated one without.</summary>
public sealed class Visitor(int id, Connection? connection)
{
    public int Id => id;
    public Connection? Connection => connection;

    public int Line { get; set; } = 1;

    /// <summary>The city world that he stands in; 0 for none.</summary>
    public int World { get; set; }

    public AoiMotionData Motion { get; set; } = new();

    public void Send(Cmd cmd, IMessage message) => connection?.Send(cmd, message);
}
