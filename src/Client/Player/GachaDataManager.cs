namespace Kazro.Client.Players;

/// <summary>The pools that items and characters are drawn from, and when the next free draw comes.</summary>
public sealed class GachaDataManager : IDisposable
{
    /// <summary>Those shown first come first.</summary>
    public List<ProtoData_Gacha__getPoolList> Pool { get; } = [];
    /// <summary>Seconds since the list came.</summary>
    public float PassedTime => 0;
    public bool HintGacha => false;

    /// <summary>Watches for the next free draw.</summary>
    public void Update() { }
    public static void Proto_GetGachaPoolList(Action? finish, bool in_fromLogin) => finish?.Invoke();
    public void RefreshPoolInfo(ProtoData_Gacha__getPoolList[]? in_pools) { }
    public void Dispose() { }
}
