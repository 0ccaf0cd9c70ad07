namespace Kazro.Client.Players;

/// <summary>Watches the signed-in player's rank challenges and reports what he achieves.</summary>
public sealed class ClearanceChallengeManager : IDisposable
{
    readonly Dictionary<int, ClearanceChallenge> _dictNowAbilityChallenge = [];
    readonly List<ClearanceChallenge2> _listNowExperenceChallenge = [];
    readonly List<GameData_ClearanceChallenge> _allAbilityChallenge = [];
    readonly List<GameData_ClearanceChallenge> _allExperenceChallenge = [];

    public ClearanceChallengeManager()
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ClearanceChallenge> rows);
        foreach (GameData_ClearanceChallenge row in rows)
        {
            bool days = (EnumClearanceChallengeType)row.challengeType is EnumClearanceChallengeType.SigninDays
                or EnumClearanceChallengeType.CreateDays;
            if (days || row.mainType == (int)EnumClearanceChallengeGroup.Ability) _allAbilityChallenge.Add(row);
            else if (row.mainType == (int)EnumClearanceChallengeGroup.Experence) _allExperenceChallenge.Add(row);
        }
    }

    /// <summary>Watches what is open at the rank and not done; what is done by now is reported at once.</summary>
    public void UpdateClearanceChallenge(int in_level, List<int>? completedIds, Dictionary<int, int>? in_progress)
    {
        if (completedIds is null || in_progress is null) return;
        HashSet<int> completed = [.. completedIds];
        foreach (int id in completed)
            if (_dictNowAbilityChallenge.Remove(id, out ClearanceChallenge? done)) done.Dispose();
        foreach (GameData_ClearanceChallenge row in _allAbilityChallenge)
        {
            if (row.openLevel > in_level || completed.Contains(row.ID) || _dictNowAbilityChallenge.ContainsKey(row.ID)) continue;
            if (ClearanceChallenge.Create(row.ID, row.challengeType, row.challengeParam0, row.challengeParam1,
                row.challengeParam2) is { } challenge)
            {
                _dictNowAbilityChallenge.Add(row.ID, challenge);
            }
        }

        for (int i = _listNowExperenceChallenge.Count - 1; i >= 0; i--)
        {
            ClearanceChallenge2 challenge = _listNowExperenceChallenge[i];
            challenge.Ids.RemoveAll(completed.Contains);
            if (challenge.Ids.Count > 0)
            {
                challenge.Progress = Math.Max(challenge.Progress, in_progress.GetValueOrDefault(challenge.Ids[0]));
                continue;
            }
            challenge.Dispose();
            _listNowExperenceChallenge.RemoveAt(i);
        }
        HashSet<int> watched = [.. completed, .. _listNowExperenceChallenge.SelectMany(challenge => challenge.Ids)];
        foreach (var same in _allExperenceChallenge.Where(row => !watched.Contains(row.ID))
            .GroupBy(row => (row.challengeType, row.challengeParam0, row.challengeParam1)))
        {
            List<int> ids = [.. same.Select(row => row.ID)];
            (int type, int param0, int param1) = same.Key;
            if (ClearanceChallenge2.Create(ids, type, param0, param1, in_progress.GetValueOrDefault(ids[0])) is { } challenge)
                _listNowExperenceChallenge.Add(challenge);
        }
    }

    public void UpdateData_experenceProgress(List<int>? in_ids, int in_count)
    {
        if (in_ids is { Count: > 0 } && CounterOf(in_ids[0]) is { } challenge)
            challenge.Progress = Math.Max(challenge.Progress, in_count);
    }

    public int GetProgress(int in_id) =>
        CounterOf(in_id)?.Progress ?? _dictNowAbilityChallenge.GetValueOrDefault(in_id)?.Progress() ?? 0;

    /// <summary>Whether the exam being played is passed as things stand.</summary>
    public bool IsNowClearanceLevelChallengeSuccess()
    {
        if (LevelSwitchMgr.GetLevelContext() is not { } level
            || Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.NowLevelCCData is not { } exam)
        {
            return false;
        }
        int value = level.GetClearanceChallengeNeedReport().FirstOrDefault()?.y ?? 0;
        return UI_ClearanceLevelResult.IsCompleteLocalJudge(value, exam.challengeParam2,
            (EnumClearanceChallengeType)exam.challengeType);
    }

    public void Dispose()
    {
        foreach (ClearanceChallenge challenge in _dictNowAbilityChallenge.Values) challenge.Dispose();
        foreach (ClearanceChallenge2 challenge in _listNowExperenceChallenge) challenge.Dispose();
        _dictNowAbilityChallenge.Clear();
        _listNowExperenceChallenge.Clear();
    }

    ClearanceChallenge2? CounterOf(int id) => _listNowExperenceChallenge.Find(challenge => challenge.Ids.Contains(id));
}
