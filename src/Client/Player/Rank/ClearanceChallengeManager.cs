namespace Kazro.Client.Players;

/// <summary>Watches the signed-in player's rank challenges and reports what he achieves.</summary>
public sealed class ClearanceChallengeManager : IDisposable
{
    public void UpdateClearanceChallenge(int in_level, List<int>? in_completed, Dictionary<int, int>? in_progress) { }
    public void UpdateData_experenceProgress(List<int>? in_ids, int in_count) { }
    public int GetProgress(int in_id) => 0;
    /// <summary>Whether the exam being played is passed as things stand.</summary>
    public bool IsNowClearanceLevelChallengeSuccess() => false;
    public void Dispose() { }
}
