namespace Kazro.Client.Ui;

/// <summary>The challenges and rewards of the player's rank.</summary>
public class UI_Clearance_challenge : Component
{
    static ClearanceSystem Rank => Singleton<PlayerManager>.Get().Master.ClearanceSubSystem;

    public static bool IsClearanceLevelRewardCanGet(int in_level) => Rank.Level >= in_level && !Rank.IsLevelRewardGot(in_level);

    /// <summary>All challenges of the rank are done and their points taken, and the reward for that waits.</summary>
    public static bool IsClearanceClearRewardCanGet(int in_level)
    {
        if (Rank.IsClearRewardGot(in_level)) return false;
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ClearanceChallenge> rows);
        return rows.TrueForAll(row => row.openLevel != in_level
            || (Rank.GetChallengeStatus(row.ID) == EnumClearanceChallengeStatus_client.Completed && Rank.IsChallengeScoreGot(row.ID)));
    }
}
