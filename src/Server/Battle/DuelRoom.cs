using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>
/// Two players against each other: the frames are those of a co-op battle, only its beginning is told otherwise.
/// </summary>
public sealed class DuelRoom(World world, long id, List<CoopMember> members) : CoopRoom(world, id, 0, members)
{
    protected override void Greet(Connection connection, CoopMember member) =>
        connection.Send(Cmd.BattleScLogin,
            new BATTLE_SC_Login { RandomSeed = Seed, SerialBase = (uint)Id, ServerTime = World.Seconds });

    protected override void TellStart(Connection connection) =>
        connection.Send(Cmd.BattleScSyncstart, new BATTLE_SC_SyncStart { Start = true });
}
