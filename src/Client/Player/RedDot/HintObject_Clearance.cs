namespace Kazro.Client.Players;

public sealed class HintObject_Clearance__Salary : HintObjectLeaf
{
    public override bool CheckState() => IsOpen(EnumSystemOpen.Clearance) && !Master.ClearanceSubSystem.SalaryGot;
}

public sealed class HintObject_Clearance__RewardLevel : HintObjectLeaf
{
    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Clearance_inclevel)
            && Enumerable.Range(1, Master.ClearanceSubSystem.Level).Any(UI_Clearance_challenge.IsClearanceLevelRewardCanGet);
}

public sealed class HintObject_Clearance__RewardClear : HintObjectLeaf
{
    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Clearance_inclevel)
            && Enumerable.Range(1, Master.ClearanceSubSystem.Level).Any(UI_Clearance_challenge.IsClearanceClearRewardCanGet);
}

/// <summary>The points of a passed challenge weren't taken.</summary>
public sealed class HintObject_Clearance__ChallengeReward : HintObjectLeaf
{
    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Clearance_inclevel) && Master.ClearanceSubSystem.IsAnyChallengeCompleteButRewardNotGot();
}

/// <summary>An achievement can be completed.</summary>
public sealed class HintObject_Clearance__Achieve : HintObjectLeaf
{
    readonly EnumTaskType _type = EnumTaskType.Achieve;

    public override bool CheckState() => IsOpen(EnumSystemOpen.Clearance_achieve) && HintObject_Task__Get.CanCompleteAny(_type);
}
