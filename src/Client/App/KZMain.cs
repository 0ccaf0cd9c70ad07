using System.Collections;

namespace Kazro.Client.App;

/// <summary>
/// The application object: lives from the first scene to the end, hosts all tasks, steps the game states, and restarts
/// the game without ending the program.
/// </summary>
public sealed class KZMain : GameMain
{
    public enum Mode { Game, Standalone_Arena, Dev_ActorPreview, Comic_Show_Temp, Partner }

    /// <summary>The platform's account, as the HTTP login sends it.</summary>
    public sealed record AccountInfo(
        string channelId, string subChannelId, string platformUid, string language, string market, string deviceOS,
        string udid, string extraParams);

    const string Emoji = @"(\[emo[0-9]*\])+", Texts = "String/String";
    /// <summary>Puts the main render target on the screen, after the world's cameras and before the interface's.</summary>
    const float CameraDepth = 21;

    [Authored] Mode _bootMode;
    [Authored] EnvInfo.Type _envType;
    [Authored] AssetPath _guiPrefabAsset = new();
    [Authored] AssetPath _blackWordsAsset = new();
    [Authored] AssetPath _fogProfileAsset = new();
    [Authored] AssetPath _gameVersionAsset = new();
    [Authored] AssetPath _graphicProfileAsset = new();

    GUIRoot? _gui;
    StringFilter _stringFilter = new();
    bool _inPurge, _hasToldOfDamage;
    Action? _purgeFinish;
    Vector2 _screenSize;

    /// <summary>Replaces the build's boot mode, for developers.</summary>
    public static Mode? BootModeOverride { get; set; }

    /// <summary>The answer of the version check, for the title.</summary>
    public Proto_CheckVersion? CheckVersionProto { get; set; }
    /// <summary>The server chosen last.</summary>
    public LUSI LocalSI { get; private set; } = new();
    /// <summary>Address of the chosen server's API.</summary>
    public string IpFromDir { get; set; } = "";
    /// <summary>Replaces that address, for developers.</summary>
    public string IpOverride { get; set; } = "";
    public string UIDOverride { get; set; } = "";
    public string PushToken { get; set; } = "";
    /// <summary>Version and path of the chosen server's bundles.</summary>
    public string ResVer { get; set; } = "";
    public string ResUri { get; set; } = "";

    public string Ip => IpOverride.Length > 0 ? IpOverride : IpFromDir;
    public Mode BootMode => _bootMode;
    public bool InDevPlay => _bootMode == Mode.Dev_ActorPreview && ActorPreviewMainMgr.Cast is not { Costs: true };
    public bool InComicShow => _bootMode == Mode.Comic_Show_Temp;
    public EnvInfo Env =>
        Version.envInfos[(int)_envType] is { IsLocal: true } && EnvInfo.Local is { } local
            ? local()
            : Version.envInfos[(int)_envType];
    public GameVersion Version { get; private set; } = new();
    public SceneFogProfile? Fog { get; private set; }
    public GraphicProfile? Graphic { get; private set; }

    public override Camera? MainCamera => SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldActiveMainCamera;
    public override Camera? LastCamera => SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldActiveLastCamera;
    public override Camera[]? Cameras => SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldMainCameras;

    bool IsGame => _bootMode is Mode.Game or Mode.Comic_Show_Temp;

    /// <summary>Loads what the build and the device say, and starts the boot screen.</summary>
    public void Init()
    {
        Shader.RegisterAll(typeof(KZMain).Assembly);
        RefreshAssets();
        LocalSI = Singleton<PlayerDataCacheManager>.Get().Load<LUSI>().FirstOrDefault() ?? new LUSI();
        Singleton<GameSettingManager>.Get().Init();
        Atlas.Request = UIAtlasMgr.LoadAtlas;  // for the boot screen: the interface is still to come
        if (IsGame) Misc.LoadPrefab(Assets.LoadBuiltIn<SceneObject>("BootMgr"), null);  // it would ask a server
        SceneSingleton<TelescreenMgr>.Get()?.Init();  // without its table it fails, and the boot screen tells why
    }

    /// <summary>Loads the build's assets, anew after a download.</summary>
    public void RefreshAssets()
    {
        _stringFilter = new StringFilter();
        _stringFilter.SetBlackWords(_blackWordsAsset.Get<TextAsset>()?.Text.Split('\n') ?? []);
        Fog = _fogProfileAsset.Get<SceneFogProfile>();
        Version = _gameVersionAsset.Get<GameVersion>() ?? Version;
        Graphic = _graphicProfileAsset.Get<GraphicProfile>();
        Proto_Level_result.ReportKey = Version.levelReportKey;
        if ((Assets.Load<TextAsset>(Texts) ?? Assets.LoadBuiltIn<TextAsset>(Texts)) is { } texts) Localization.Load(texts.Bytes);
        Localization.Language = "ja-jp";
        GlobalConfig.Init();
    }

    /// <summary>Takes what a download has brought.</summary>
    public void TakeDownloaded()
    {
        Singleton<DataHub>.Get().ReloadAll();
        RefreshAssets();
        Singleton<GameSettingManager>.Get().RefreshAssets();
        SceneSingleton<TelescreenMgr>.Get()?.RefreshAssets();
    }

    /// <summary>Makes the interface; from now on the end of each frame is ours.</summary>
    public void Run()
    {
        SceneObject? template = _guiPrefabAsset.Get<SceneObject>();
        _gui = Misc.LoadPrefab<GUIRoot>(template, null);
        if (_gui != null)
        {
            _gui!.Object.Name = template!.Name;
            Scenes.KeepThroughLoads(_gui.Object);
        }
        RunTask(Task_FrameEnd());
    }

    /// <summary>Frees memory over some frames. While that goes on, further calls only add what to do at its end.</summary>
    public void Purge(bool unloadUnusedResources, Action? finish)
    {
        _purgeFinish += finish;
        if (!_inPurge) RunTask(Task_Purge(unloadUnusedResources));
    }

    /// <summary>
    /// Covers a change of worlds with the loading screen, or takes that away, then calls <paramref name="cb"/>.
    /// </summary>
    public void DoTransition(bool enable, string loadingContent, Action? cb)
    {
        if (_gui == null || UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_GVETeam_Loading))
        {
            // The team's loading may have begun under the usual one.
            if (!enable) UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Loading);
            cb?.Invoke();
            return;
        }
        if (!enable)
        {
            Purge(false, () =>
            {
                Assets.Settle();
                UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Loading);
                // Afterwards, the pictures that were shown meanwhile can go, with what loading left behind.
                UIMgr.ShowFadeIn(0.5f, () => Purge(true, null));
                cb?.Invoke();
            });
            return;
        }
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Loading);
        UIMgr.ShowFadeOut(0.05f, () =>
        {
            if (loadingContent.Length == 0)
            {
                cb?.Invoke();
                return;
            }
            UIMgr.CmdUI<UICmd_UI_Loading__setContent>.Send(loadingContent);
            UIMgr.ShowFadeIn(0.05f, cb);
        });
    }

    /// <summary>Ends the session and everything that belongs to it, and boots again.</summary>
    public void Restart()
    {
        StopTasks();
        _inPurge = false;  // its task was among those
        _purgeFinish = null;
        RunTask(Task_RestartGame());
    }

    public void DeleteAccount() =>
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_deleteAccount>(Proto_deleteAccount.GetUrl(), (body, text) =>
        {
            if (body.RESULT != 1)
            {
                Debug.LogError("Response error: " + text);
                return;
            }
            Restart();
            SessionVarify.Reset();
        });

    public void LoginAccount(Action<AccountInfo> successAction, Action<string> failAction) =>
        GetComponent<ChannelSDKBridge>()!.Login(successAction, failAction);

    /// <summary>Masks forbidden words; emoji tags stay whole.</summary>
    public string CheckAndReplaceBlackWords(string text) => _stringFilter.Filter(text, '*', Emoji);

    protected override void OnCreated()
    {
        _bootMode = BootModeOverride ?? _bootMode;
        SceneSingleton<GameMain>.Set(this);
        SceneSingleton<KZMain>.Set(this);
        Scenes.KeepThroughLoads(Object);
        _screenSize = GameLoop.Platform.ScreenSize;

        Camera camera = Object.AddComponent<Camera>();
        camera.Clear = ClearMode.Color;
        camera.ClearColor = Color.Black;
        camera.IsOrthographic = true;
        camera.Depth = CameraDepth;
        camera.LayerMask = 0;

        ChannelSDKBridge bridge = Object.AddComponent<ChannelSDKBridge>();
        bridge.exitHandler = AskToExit;
        bridge.exitConfirm = static _ => GLMisc.QuitGame();

        Singleton<LuaEnvironment>.Get().Loader = static name => Singleton<LuaScriptManager>.Get().GetLuaContent(name, false);

        Signals.Subscribe<Signal_AssetBundleDamaged>(TellOfDamage);
        GameLoop.Paused += ApplicationPaused;
        GameLoop.Quitting += ApplicationQuits;
        EnterFirstState();
    }

    protected override void OnDestroyed()
    {
        Signals.Unsubscribe<Signal_AssetBundleDamaged>(TellOfDamage);
        GameLoop.Paused -= ApplicationPaused;
        GameLoop.Quitting -= ApplicationQuits;
    }

    protected override void Update()
    {
        try
        {
            if (GameLoop.Platform.ScreenSize != _screenSize) ScreenTurned();
            Singleton<StateManager>.Get().Update();
            Singleton<GachaDataManager>.Get().Update();
        }
        catch (Exception e)
        {
            Debug.LogError(e.Message + "\n" + e.StackTrace);
        }
    }

    // The next start finds the file and fetches it again. Later than now: this comes from inside a load.
    void TellOfDamage(string path)
    {
        if (_hasToldOfDamage) return;
        _hasToldOfDamage = true;
        GameTimer.Create(nameof(TellOfDamage), 1, null,
            static () => ApiServerErrorHandler.AskToRestart("UI_BootMgr_damagedMeanwhile"));
    }

    void EnterFirstState()
    {
        _hasToldOfDamage = false;
        if (IsGame) Singleton<StateManager>.Get().ChangeState<PreloadState>();
        else Singleton<StateManager>.Get().ChangeState<StandaloneState>();
    }

    void ScreenTurned()
    {
        _screenSize = GameLoop.Platform.ScreenSize;
        DeviceOrientation orientation = _screenSize.X >= _screenSize.Y
            ? DeviceOrientation.LandscapeLeft
            : DeviceOrientation.Portrait;
        Signals.Find<Signal_Setting__OrientationChange>()?.Invoke(orientation);
    }

    // The back key closes the top screen; without one, it leaves the game.
    void AskToExit(Action<string> confirm, Action<string> cancel)
    {
        if (UIMgr.CloseTopUI()) return;
        if (!GLMisc.InCity() && SceneSingleton<DCombatFramePlayer>.Get() is { } battle)
        {
            battle.HoldPause(this);
            RunTask(Task_ResumeAfterDialog(battle));
        }
        UI_PopConfirm.Ask(Localization.Get(Name_FloatText.Quit), "UI_PopConfirm__quit", () => confirm(""),
            "UI_PopConfirm__no", () => cancel(""), prefersNo: true);
    }

    // However the dialog ends: by an answer, by the back key or by a newer dialog.
    IEnumerator Task_ResumeAfterDialog(DCombatFramePlayer battle)
    {
        do yield return null;
        while (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_PopConfirm));
        if (battle != null) battle.ReleasePause(this);
    }

    static IEnumerator Task_FrameEnd()
    {
        yield return Wait.EndOfFrame;
        while (true)
        {
            yield return Wait.EndOfFrame;
            Singleton<GameSettingManager>.Get().SwapMainRT();
            if (Input.WasPressed(Key.Escape) && !Interface.IsDeaf) SceneSingleton<ChannelSDKBridge>.Get()!.Quit();
        }
    }

    IEnumerator Task_Purge(bool unloadUnusedResources)
    {
        _inPurge = true;
        try
        {
            if (unloadUnusedResources) yield return Assets.UnloadUnused();
            Singleton<AssetsManager>.Get().UnloadUnusedResBundles();
        }
        finally
        {
            _inPurge = false;
        }
        Action? finish = _purgeFinish;
        _purgeFinish = null;  // before it runs: it may ask for another purge
        finish?.Invoke();
    }

    IEnumerator Task_RestartGame()
    {
        LoginProcess.Reset();
        GameTimer.ClearAllNameTimer();
        SceneSingleton<BankAudioMgr>.Get()?.StopBGM();
        // A lesson would take the end of its page for the player's doing, and report it without a session.
        SceneSingleton<BehaviourMgr>.Get()?.StopAll();
        yield return Wait.EndOfFrame;

        Singleton<GameSettingManager>.Get().Term();
        UIMgr.ClearFloating();  // or it would float over the title
        if (_gui != null) Objects.Destroy(_gui!.Object);
        Singleton<StateManager>.Get().PopAllState();
        SceneSingleton<WorldSceneMgr>.Get()?.UnloadAllWorld();
        yield return Wait.EndOfFrame;

        // What was still to come belongs to the session that ends.
        GameTimer.Clear(true);
        SmoothUpdator.Clear();
        LevelSwitchMgr.Forget();
        Singleton<GameOnlineManager>.Get().Reset();
        Singleton<PlayerDataCacheManager>.Get().Close();
        try
        {
            SingletonPool.DestroyAll(typeof(Singleton<SignalManager>), typeof(Singleton<LuaEnvironment>));
        }
        catch (Exception e)
        {
            Debug.LogException(e);  // all are gone all the same: the game can start
        }
        Purge(true, null);
        EnterFirstState();
    }

    static void ApplicationPaused(bool paused)
    {
        if (paused) TryAll(Singleton<AssetsManager>.Get().SaveInfo);
    }

    static void ApplicationQuits() => TryAll(
        Singleton<GameSettingManager>.Get().Term,
        Singleton<GameOnlineManager>.Get().Dispose,
        Singleton<GameSceneManager>.Get().Dispose,
        Singleton<StateManager>.Get().PopAllState,
        Singleton<StateManager>.Get().Dispose);

    static void TryAll(params Action[] steps)
    {
        foreach (Action step in steps)
        {
            try
            {
                step();
            }
            catch (Exception e)
            {
                Debug.LogError(e.Message);  // the others come all the same
            }
        }
    }
}
