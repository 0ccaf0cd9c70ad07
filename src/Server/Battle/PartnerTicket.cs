namespace Kazro.Server;

/// <summary>All that a client without a window needs to fight for a simulated player.</summary>
/// <param name="Activity">The co-op dungeon; 0 for a duel.</param>
/// <param name="Running">The battle has begun without it.</param>
public sealed record PartnerTicket(int User, string Session, string Token, string Api, string Battle, int Activity,
    int[] Members, bool Running = false)
{
    /// <summary>Without its secrets.</summary>
    public override string ToString() => $"player {User} in activity {Activity}";
}
