using Kazro.Tables;

namespace Kazro.Server;

// The rank's challenges, and the player's places on the boards.
static partial class Seasoning
{
    /// <summary>
    /// All of the lower ranks is done and taken. What is met of the others waits to be claimed, and any claim raises the rank.
    /// </summary>
    static void MeetChallenges(Call call)
    {
        const int Finished = 3, Missing = 10;
        Clearance.Rank rank = call.Player.Part<Clearance.Rank>();
        foreach (GameData_ClearanceChallenge row in call.Tables.All<GameData_ClearanceChallenge>().Values)
        {
            int seen = Math.Min(Clearance.Seen(call, row) ?? 0, row.challengeParam2);
            if (row.openLevel < rank.level) rank.challenges[row.ID] = new() { s = Finished, c = row.challengeParam2, f = 1 };
            else if (seen > 0)
                rank.challenges[row.ID] = seen < row.challengeParam2 ? new() { c = seen } : new() { s = Finished, c = seen };
        }
        if (rank.level == 1) return;
        rank.levelRewards = [.. Enumerable.Range(1, rank.level - 1)];
        rank.clearRewards = [.. rank.levelRewards];
        int exp = call.Tables.Get<GameData_ClearanceLevel>(rank.level).levelExp - Missing;
        rank.ability = exp - exp / 4 - exp / 3;
        rank.skill = exp / 4;
        rank.experience = exp / 3;
        Ranks.Feats feats = call.Player.Part<Ranks.Feats>();
        feats.staminaSpent = exp * 2;
        feats.hardestHit = exp * 3;
    }
}
