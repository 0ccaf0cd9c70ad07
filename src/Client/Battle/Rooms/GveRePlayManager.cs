using Kazro.Protocol;

namespace Kazro.Client.Battle;

/// <summary>Feeds the frames of a saved battle to the loop, at the pace at which they came.</summary>
public sealed class GveRePlayManager : Component
{
    List<FrameInfo> _frameInfos = [];
    bool _played;
    /// <summary>Counts fixed steps: every other one brings a frame.</summary>
    uint _serverFrame;
    int _curframeInfoIndex;

    public static GveRePlayManager Init()
    {
        if (SceneSingleton<GveRePlayManager>.Valid()) return SceneSingleton<GveRePlayManager>.Get()!;
        SceneObject own = new("PlaybackManager");
        Scenes.KeepThroughLoads(own);
        return own.AddComponent<GveRePlayManager>();
    }

    public static void Term() => Objects.DestroyNow(SceneSingleton<GveRePlayManager>.Get()?.Object);

    public void PlayBack()
    {
        if (GLMisc.GetGameSaveInfo() is not { Chunks.Count: > 0 } save)
        {
            Debug.LogError("GameSaveInfo is null");
            return;
        }
        CombateLogger.SceneID = save.SceneID;
        _frameInfos = GLMisc.GetFrameInfos(save.Chunks, GveReLinkManager.SERVER_FRAME_STEP_TIMESTAMP);
        _serverFrame = 1;
        _curframeInfoIndex = 0;
        _played = true;
        DCombatFramePlayer.Current?.SetBehaviourControl(true);
        Singleton<DCombatManager>.Get().SetRandomSeed(Singleton<MultiGroupPlayManager>.Get().RandomSeed);
    }

    public void Quit()
    {
        WorldSceneMgr worlds = SceneSingleton<WorldSceneMgr>.Get()!;
        switch (worlds.CurrentWorldType)
        {
            case WorldType.StandaloneArena:
                worlds.LoadWorld(worlds.CurrentWorldID);
                return;
            case WorldType.GroupRisk:
                Signals.Find<Signal_Level__PlayerCancel>()?.Invoke();
                return;
            case WorldType.Survival when LevelSwitchMgr.GetLevelContext() is { } level:
                ServerRequest.Send<Proto_Survival__end>(Proto_Survival__end.GetUrl(), static _ => { },
                    level.ActivityId, 0, Singleton<SurvivalPlayManager>.Get().NowNeedPassLv, 0);
                break;
        }
        LevelSwitchMgr.QuitLevel(true);
    }

    protected override void FixedUpdate()
    {
        if (!_played || _serverFrame++ % 2 == 0 || DCombatFramePlayer.Current is not { } loop) return;
        if (_curframeInfoIndex == _frameInfos.Count)
        {
            _played = false;
            Quit();
            return;
        }
        if (_curframeInfoIndex == 0) loop.SetStartTime(0);
        loop.SubmitServerFrameInfo(_frameInfos[_curframeInfoIndex++]);
        loop.EnableInput(false);
    }
}
