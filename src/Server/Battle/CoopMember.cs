using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>Who fights in a lockstep battle.</summary>
/// <param name="data">His buddies and teams, as every client is told.</param>
public sealed class CoopMember(int id, bool simulated, byte[] data)
{
    public int Id => id;
    public bool Simulated => simulated;
    public byte[] Data => data;

    public Connection? Connection;
    /// <summary>What fights for a simulated one.</summary>
    public IDisposable? Partner;
    public int Loaded;
    /// <summary>He takes frames; nobody waits for him.</summary>
    public bool Ready, Left;
    public long NextStep;
    /// <summary>Bytes of his commands in the frame to come, and in the battle so far.</summary>
    public int Sent, SentInAll;
    /// <summary>How often he has asked for frames since the last one.</summary>
    public int Asked;
    public BATTLE_CS_PvpOver? Result;
    public DateTime ResultAt;
    public bool KnowsResult;
    /// <summary>His game has told how the level ended, and has got what that brings; or he has left for good.</summary>
    public bool Settled;
}
