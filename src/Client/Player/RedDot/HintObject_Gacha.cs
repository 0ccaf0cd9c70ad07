namespace Kazro.Client.Players;

/// <summary>A draw is free.</summary>
public sealed class HintObject_Gacha : HintObjectLeaf
{
    public override bool CheckState() => IsOpen(EnumSystemOpen.Gacha) && Singleton<GachaDataManager>.Get().HintGacha;
}
