namespace Kazro.Client.Players;

/// <summary>Never on: the announcement screens ask about each entry instead.</summary>
public sealed class HintObject_Business__EventReward : HintObjectLeaf
{
    /// <summary>A goal of the event is reached whose reward wasn't taken.</summary>
    public static bool IsBusinessHasRewardCanGet(CSV_business? in_businessData)
    {
        if (in_businessData is not { cond_val.Length: > 0 }
            || UI_Announce.GetAnnounceInfo(in_businessData.id) is not { reward_flag: { } taken } progress)
        {
            return false;
        }
        int goals = in_businessData.cond_val.Split('|').Length;
        for (int i = 0; i < goals; i++)
        {
            if (taken.Contains(i + 1)) continue;
            int goal = UIComponent_announce_mode2.GetMyBusinessCondGoal(i, in_businessData);
            if (goal != 0 && progress.cond_val >= goal) return true;
        }
        return false;
    }

    public override bool CheckState() => false;
}
