namespace Kazro.Client.Players;

/// <summary>A player's rank. The server decides it; the signed-in player's challenges are watched here.</summary>
public sealed class ClearanceSystem(Player owner)
{
    public Player OwnerPlayer { get; } = owner;
    public int AbilityExp { get; private set; }
    public int SkillExp { get; private set; }
    public int ExperenceExp { get; private set; }
    public int Exp => AbilityExp + SkillExp + ExperenceExp;
    /// <summary>This week's reward has been taken.</summary>
    public bool SalaryGot { get; private set; }
    public int Level { get; set; } = 1;
    /// <summary>The exam about to be played.</summary>
    public GameData_ClearanceChallenge? NowLevelCCData;
    /// <summary>The team that the exam prescribes.</summary>
    public Team? NowChallengeTeam { get; set; }

    public void ProtoParse_ClearanceList(ProtoData_ClearanceList? in_protoData, ProtoData_ClearanceListLevelData[]? in_protoList, bool in_firstTime) { }

    public void SetExpValue(int in_abilityExp, int in_skillExp, int in_experanceExp) =>
        (AbilityExp, SkillExp, ExperenceExp) = (in_abilityExp, in_skillExp, in_experanceExp);

    public EnumClearanceChallengeStatus_client GetChallengeStatus(int in_id) => EnumClearanceChallengeStatus_client.NotComplete;
    public bool IsChallengeScoreGot(int in_challengeId) => false;
    public bool IsLevelRewardGot(int in_level) => false;
    public bool IsClearRewardGot(int in_level) => false;
    public bool IsAnyChallengeCompleteButRewardNotGot() => false;
    /// <summary>A challenge other than of ability is done: that one, or any for 0.</summary>
    public bool Practice_Done_Condition(int in_id) => false;
    public void UpdateData_levelRewardGot(int in_level) { }
    public void UpdateData_clearRewardGot(int in_level) { }

    public void Proto_ClearanceAbilityFinish(int in_id, int in_param0, int in_param1, int in_value) { }
    /// <param name="in_action">Gets the answer's result, in every case.</param>
    public void Proto_ClearanceSkillFinish(int in_id, int in_param0, int in_param1, int in_value, Action<int>? in_action) => in_action?.Invoke(0);
    public void Proto_ClearanceExperenceUpdateOrFinish(List<int> in_ids, int in_param0, int in_param1, int in_add) { }
    /// <summary>Takes this week's reward.</summary>
    public void Proto_ClearanceGetReward(Action? in_action) { }

    public void GoChallengeLevel(int in_levelId) { }
    public void OutChallengeLevel() { }

    /// <summary>The star condition that measures what a challenge counts, or the other way round; -1 for none.</summary>
    public static int TypeConvert(int in_from, bool in_CCtoBI) => -1;

    public void UpdateMe() { }
}
