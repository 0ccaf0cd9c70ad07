namespace Kazro.Client.Players;

/// <summary>The reward of a side story of a type waits.</summary>
public sealed class HintObject_Tale : HintObjectLeaf
{
    public EnumTaleType _type;

    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Tale)
        && Singleton<TaleManager>.Get().GetTaleListByType(_type).Exists(tale => UI_TaleDetail.IsTaleRewardCanGet(tale.taleID));
}
