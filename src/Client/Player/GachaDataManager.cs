namespace Kazro.Client.Players;

/// <summary>The pools that items and characters are drawn from, and when the next free draw comes.</summary>
public sealed class GachaDataManager : IDisposable
{
    const int HiddenPool = 1;

    double _freeRecoverStartTime;
    /// <summary>Seconds from the list's coming to the first free draw.</summary>
    long _minRecoverTime = long.MaxValue;
    bool _isNotice;

    /// <summary>Those shown first come first.</summary>
    public List<ProtoData_Gacha__getPoolList> Pool { get; private set; } = [];
    /// <summary>Seconds since the list came.</summary>
    public float PassedTime => (float)(Clock.RealTime - _freeRecoverStartTime);
    /// <summary>A draw is free.</summary>
    public bool HintGacha => PassedTime >= _minRecoverTime;

    /// <summary>Watches for the next free draw.</summary>
    public void Update()
    {
        if (_isNotice || !HintGacha) return;
        _isNotice = true;
        Signals.Find<Signal_Gacha__freeRecover>()?.Invoke();
    }

    /// <param name="in_fromLogin">A failure ends the sign-in.</param>
    public static void Proto_GetGachaPoolList(Action? finish, bool in_fromLogin) =>
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_Gacha__getPoolList>(Proto_Gacha__getPoolList.GetUrl(), (body, errorOrResult) =>
            {
                if (body.RESULT == 1)
                {
                    Singleton<GachaDataManager>.Get().RefreshPoolInfo(body.GACHA_LIST);
                    finish?.Invoke();
                }
                else if (in_fromLogin) Signals.Find<Signal_Login__Fail>()?.Invoke(body.RESULT, errorOrResult);
                else Debug.LogError("Response error: " + errorOrResult);
            });

    public void RefreshPoolInfo(ProtoData_Gacha__getPoolList[]? in_pools)
    {
        if (in_pools is null) return;
        _freeRecoverStartTime = Clock.RealTime;
        Pool =
            [.. in_pools.Where(pool => pool is not null && pool.type != HiddenPool).OrderByDescending(pool => pool.poolpriority)];
        _minRecoverTime = int.MaxValue;
        _isNotice = false;
        foreach (ProtoData_Gacha__getPoolList pool in Pool)
            if (pool.freeflag == 1) _minRecoverTime = Math.Min(_minRecoverTime, pool.freeLessTime);
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
    }

    public void Dispose() { }
}
