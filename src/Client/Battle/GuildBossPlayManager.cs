using static Kazro.Protocol.Body.Types;

namespace Kazro.Client.Battle;

/// <summary>The battle of a guild against one of its bosses.</summary>
public sealed class GuildBossPlayManager : BossPlayManager
{
    /// <summary>What the boss has left counts as all of its health.</summary>
    public void SetWorldBossInfo(ProtoData_Guild__bossInfo? info)
    {
        if (info is not null) TakeBossInfo(info.currHp, info.startTime - Online.ApiServerTimeSec, info.status);
    }

    /// <summary>Joins the room at "host:port", and tells whether that worked.</summary>
    public void EnterRoom(Action<bool> success, string address) => Connect(success, address, "Code_guildBoss_socketError");

    protected override void Network_WorldBossOver(BATTLE_SC_WorldBossOver body)
    {
        base.Network_WorldBossOver(body);
        Online.DestorySocket(SocketType.Battle);
    }
}
