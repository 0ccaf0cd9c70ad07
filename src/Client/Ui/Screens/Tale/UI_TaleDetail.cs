namespace Kazro.Client.Ui;

/// <summary>A side story.</summary>
public class UI_TaleDetail : Component
{
    /// <summary>The story is over, and its reward waits.</summary>
    public static bool IsTaleRewardCanGet(int in_taleId)
    {
        TaleManager tales = Singleton<TaleManager>.Get();
        if (tales.GetTaleSteps(in_taleId) is not [.., var last] steps || tales.GetTaleStatus(in_taleId, -1) != EnumTaleStatus.Completed) return false;
        int reward = (steps.Find(static row => row.rewardStepId > 0) ?? last).rewardStepId;
        return Singleton<TaskManager>.Get().GetLocalStepStatus(GLMisc.GetCommonTaskUniIDByStepId(reward)) == (int)EnumTaskStepStatus.Processing;
    }
}
