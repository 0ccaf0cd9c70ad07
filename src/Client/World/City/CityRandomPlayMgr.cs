using System.Collections;

namespace Kazro.Client.World;

/// <summary>Short levels that the server offers for a while at certain spots of the city.</summary>
public sealed class CityRandomPlayMgr : Component
{
    sealed record WorldRandomPlayData(GameData_World? world, ProtoData_RandomPlay__world info);

    readonly Dictionary<int, WorldRandomPlayData> _dataPool = [];
    readonly Dictionary<int, CityRandomPlay> _playPool = [];
    GameData_World? _currentWorldData;
    /// <summary>Seconds until the server is asked again; 0 while it hasn't answered, and when it has no more to offer.</summary>
    int _timeInterval;
    TaskHandle? _refreshTask;

    protected override void OnCreated()
    {
        Signals.Subscribe<Signal_Level__Result>(OnLevelResult);
        Signals.Subscribe<Signal_Task__StepAccept>(OnStepAccept);
    }

    protected override void OnDestroyed()
    {
        Signals.Unsubscribe<Signal_Level__Result>(OnLevelResult);
        Signals.Unsubscribe<Signal_Task__StepAccept>(OnStepAccept);
    }

    /// <summary>Asks the server at once, and again and again from then on.</summary>
    public void StartRefreshRandomPlay()
    {
        GameMain.StopTask(_refreshTask);
        _refreshTask = GameMain.RunTask(Refresh());
    }

    /// <summary>What is offered in a world, or none.</summary>
    public ProtoData_RandomPlay__world? GetRandomPlayInfo(int worldID) => _dataPool.GetValueOrDefault(worldID)?.info;

    /// <summary>Gives their offers to the spots of a world.</summary>
    public void EnterWorld(int worldID)
    {
        if (!_dataPool.TryGetValue(worldID, out WorldRandomPlayData? data)) return;
        _currentWorldData = data.world;
        foreach (ProtoData_RandomPlay__level? offer in data.info.arrLevel ?? [])
            if (offer is not null && _playPool.TryGetValue(offer.positionId, out CityRandomPlay? spot)) spot.Init(offer);
    }

    public void Register(CityRandomPlay crp) => _playPool[crp.positionID] = crp;
    public void Unregister(CityRandomPlay crp) => _playPool.Remove(crp.positionID);

    /// <summary>The player goes into a spot: shows the level that is offered there.</summary>
    public void EnterPlay(CityRandomPlay crp)
    {
        int levelId = crp.Play!.levelId;
        ServerRequest.Send<Proto_EnterCityRandomLevel>(Proto_EnterCityRandomLevel.GetUrl(), _ =>
        {
            Singleton<LevelDataManager>.Get().Callback_updateLevelLimit(levelId);
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_LevelEntrance_Random);
            UIMgr.CmdUI<UICmd_UI_LevelEntrance_Random__setContent>.Send(levelId);
        }, _currentWorldData?.ID ?? 0, crp.positionID);
    }

    void OnLevelResult(bool win, int levelId, int beHit, int rank)
    {
        if (win) StartRefreshRandomPlay();
    }

    /// <summary>A step that leads to a spot opens it for this player.</summary>
    void OnStepAccept(int uniId)
    {
        if (_refreshTask is null || GLMisc.GetTaskDataByUniID(uniId) is not { } step) return;
        foreach (List<int> goal in GLMisc.ParseMultiIntFromStr(step.goal))
            if (goal is [(int)EnumStepProgressType.LevelPassOfId, var level, ..]
                && LevelRows.Find(level)?.Kind == EnumLevelType.CityRandom)
            {
                StartRefreshRandomPlay();
            }
    }

    IEnumerator Refresh()
    {
        while (true)
        {
            _timeInterval = 0;
            Singleton<GameOnlineManager>.Get()
                .ApiRequest<Proto_GetCityRandomPlayList>(Proto_GetCityRandomPlayList.GetUrl(), Take);
            while (_timeInterval <= 0) yield return null;
            yield return Wait.Seconds(_timeInterval);
        }
    }

    void Take(Proto_GetCityRandomPlayList body, string errorOrResult)
    {
        _dataPool.Clear();
        if (body.RESULT != 1 || body.DATA is not { } data)
        {
            _timeInterval = 1;
            Debug.LogError("Response error: " + errorOrResult);
            return;
        }
        foreach (ProtoData_RandomPlay__world? world in data.userPlayList ?? [])
            if (world is not null) _dataPool[world.worldId] = new WorldRandomPlayData(RowOf(world.worldId), world);
        int here = SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldID ?? 0;
        EnterWorld(here);  // an errand or a victory changes its spots without a new offer
        if (data.selWorldIdList is { Length: > 0 } selected) Announce(selected, here);
        _timeInterval = data.lessSeconds;
        HintObject_Clearance__Map_RandomPlay.RefreshNowRandomRedDot(data.userPlayList, data.selWorldIdList);
    }

    /// <summary>Tells of a new offer: of the one near by, if there is one.</summary>
    static void Announce(int[] selected, int here)
    {
        if (RowOf(selected.Contains(here) ? here : selected[^1]) is { } world)
        {
            Signals.Find<Signal_Chat__ClientBroadcast>()
                ?.Invoke(string.Format(Localization.Get("Code_RandomPlay__notify"), world.name), 1);
        }
    }

    static GameData_World? RowOf(int id) => Singleton<DataHub>.Get().GetData<GameData_World>(id);
}
