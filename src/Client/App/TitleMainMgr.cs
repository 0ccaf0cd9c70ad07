using System.Collections;

namespace Kazro.Client.App;

/// <summary>
/// In the title's world: leads from the agreement to the city. One task walks through the steps; answers, signals and
/// buttons only say which step comes next, and starting again from any step replaces the task.
/// </summary>
public sealed class TitleMainMgr : Component
{
    public enum LoginStep
    {
        ShowNotice, LoginSDKServer, RequestDirServer, ChooseGameServer, CheckBundleUpdate,
        LoginGameServer, LoginEnd
    }

    const string NoticeTimer = "TitleMainMgr", Music = "Play_titlemain_bgm";
    const float NoticeDelay = 0.5f, LogoSeconds = 1.5f, LoginSeconds = 2;
    const int ShowAlways = 1, Closed = 0;

    /// <summary>How long the world shows each of its two faces while the player chooses.</summary>
    public float worldALastTime = 1, worldBLastTime = 1;
    /// <summary>Holds what shows the title, then what shows that the login runs.</summary>
    public Transform logo;
    public Camera logoCam;

    readonly List<PostProcessingProfile?> _ppProfiles = [];
    SceneObject[] _logoEffects = [];
    PostProcessing? _ppb;
    WorldMode _nextMode = WorldMode.WorldB;
    TaskHandle? _startTask, _toggle;
    LoginStep _currentStep = LoginStep.LoginSDKServer;
    bool _inNotice, _canLoginGame;
    KZMain.AccountInfo? _account;
    readonly SignalListener _signals = new();

    static KZMain Main => SceneSingleton<KZMain>.Get()!;
    static BankAudioMgr? Audio => SceneSingleton<BankAudioMgr>.Get();

    protected override void OnCreated()
    {
        SceneSingleton<WorldTargetInput>.Set(Object.AddComponent<WorldTargetInput>());
        _signals.Listen<Signal_Login__LoginGame>(Callback_LoginGame);
        _signals.Listen<Signal_World__LoadEnd>(Callback_WorldLoadEnd);
        _signals.Listen<Signal_World__ModeChangeResponse>(Callback_WorldModeChangeResponse);
        _logoEffects = [.. logo.Children.Select(child => child.Object)];
        ResetTitle();
        logo.Position = logoCam.ViewportToWorld(new Vector3(0, 1, 0));
        _ppb = logoCam.GetComponent<PostProcessing>();
    }

    protected override void OnDestroyed()
    {
        _signals.Dispose();
        GameMain.StopTask(_startTask);
        GameTimer.Clear(NoticeTimer, true);
        Audio?.StopBGM();
    }

    /// <summary>Walks on from a step, whatever was under way.</summary>
    public void StartLogin(LoginStep step)
    {
        _currentStep = step;
        GameMain.StopTask(_startTask);
        _startTask = GameMain.RunTask(Task_StartLogin());
    }

    void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        Object.Active = true;
        RequestMode(WorldMode.WorldA, true);
        TakePostProcessing();
        StartLogin(LoginStep.ShowNotice);
    }

    // The logo's camera comes last and finishes the whole picture, the world's included.
    void TakePostProcessing()
    {
        _ppProfiles.Clear();
        foreach (Camera camera in Main.Cameras ?? [])
        {
            PostProcessing? finish = camera.GetComponent<PostProcessing>();
            _ppProfiles.Add(finish?.Profile);
            if (finish is not null) Objects.DestroyNow(finish);
        }
        if (_ppb != null && _ppProfiles.Count > 0) _ppb!.Profile = _ppProfiles[0];
    }

    void Callback_WorldModeChangeResponse(WorldMode mode, WorldChangeMode changeMode)
    {
        if (_ppb != null && (int)mode < _ppProfiles.Count) _ppb!.Profile = _ppProfiles[(int)mode];
    }

    static void RequestMode(WorldMode mode, bool immediate) =>
        Signals.Find<Signal_World__ModeChangeRequest>()?.Invoke(mode, WorldChangeMode.Scene, immediate);

    void ToggleMode() => _toggle = BeginTask(Task_Toggle());

    IEnumerator Task_Toggle()
    {
        while (true)
        {
            RequestMode(_nextMode, false);
            float shown = _nextMode == WorldMode.WorldB ? worldBLastTime : worldALastTime;
            _nextMode = _nextMode == WorldMode.WorldB ? WorldMode.WorldA : WorldMode.WorldB;
            yield return Wait.Seconds(shown);
        }
    }

    void StopToggle()
    {
        if (_toggle is null) return;
        EndTask(_toggle);
        _toggle = null;
        if (_nextMode == WorldMode.WorldA) RequestMode(WorldMode.WorldA, false);
    }

    void ResetTitle()
    {
        foreach (SceneObject effect in _logoEffects) effect.Active = false;
    }

    void ShowTitle(bool title)
    {
        for (int i = 0; i < _logoEffects.Length; i++) _logoEffects[i].Active = i == (title ? 0 : 1);
    }

    IEnumerator Task_StartLogin()
    {
        StopToggle();
        ResetTitle();
        Singleton<GameOnlineManager>.Get().Reset();
        Singleton<GameOnlineManager>.Get().RetryHttpRequest = false;

        if (_currentStep == LoginStep.ShowNotice) ShowNotices();
        while (_currentStep < LoginStep.LoginSDKServer) yield return null;

        if (_currentStep == LoginStep.LoginSDKServer)
        {
            // The title's world has begun it already, unless a download played its own.
            if (Audio is { } audio && !audio.IsPlayingBGM(Music)) audio.PlayBGM("bgm_titlemain/" + Music);
            Main.LoginAccount(account =>
            {
                _account = account;
                _currentStep = LoginStep.RequestDirServer;
            }, _ => AskToRetry(Name_FloatText.LoginError0, LoginStep.LoginSDKServer));
        }
        while (_currentStep < LoginStep.RequestDirServer) yield return null;

        ShowTitle(true);
        yield return Wait.Seconds(LogoSeconds);

        if (_currentStep == LoginStep.RequestDirServer)
        {
            RequestServerInfo(found =>
            {
                if (found) _currentStep = LoginStep.ChooseGameServer;
                else AskToRetry(Name_FloatText.LoginError1, LoginStep.RequestDirServer);
            });
        }
        while (_currentStep < LoginStep.ChooseGameServer) yield return null;

        ToggleMode();
        while (_currentStep < LoginStep.CheckBundleUpdate) yield return null;
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_ChooseServer);
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Migrate);

        if (Singleton<AssetsManager>.Get().CheckRemoteBundleInfo(Main.ResVer) == CheckBundleResult.NeedDownload)
            yield return AssetsManager.DownloadRemoteBundleInfo(Main.Env.cdnDomain + "/" + Main.ResUri, OfferDownload);
        else _currentStep = LoginStep.LoginGameServer;
        while (_currentStep < LoginStep.LoginGameServer) yield return null;

        if (!_canLoginGame)
        {
            StartLogin(LoginStep.RequestDirServer);
            yield break;
        }
        // The title may still be loading: the world after the login would be ignored.
        while (!SceneSingleton<WorldSceneMgr>.Get()!.CanLoadWorld()) yield return null;
        ShowTitle(false);
        StopToggle();
        yield return SceneSingleton<PushNotificationMgr>.Get()!
            .RequestDeviceToken(static token => Main.PushToken = token.Length > 0 ? token : "NA");
        LoginProcess.Start(_account!, Main.LocalSI.server_id, EndLogin);
        yield return Wait.Seconds(LoginSeconds);
        while (_currentStep < LoginStep.LoginEnd) yield return null;

        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Login);
        GLMisc.LoadPlayerCity(out int city);
        SceneSingleton<WorldSceneMgr>.Get()!.LoadWorld(city);
        Singleton<StateManager>.Get().PushState<InGameState>();
    }

    void EndLogin(int result)
    {
        if (result == 1) _currentStep = LoginStep.LoginEnd;
        else
        {
            AskToRetry(Name_FloatText.LoginError4,
                result == Code.AccountUnknown ? LoginStep.LoginSDKServer : LoginStep.RequestDirServer);
        }
    }

    void AskToRetry(string text, LoginStep from) =>
        UI_PopConfirm.Ask(Localization.Get(text), "UI_PopConfirm__again", () => StartLogin(from),
            "UI_PopConfirm__quit", GLMisc.QuitGame);

    void ShowNotices()
    {
        if (Main.CheckVersionProto is not { } told)
        {
            _currentStep = LoginStep.LoginSDKServer;
            return;
        }
        CheckAgreement(told.agreement, told.agreement_updated_at, agreed =>
        {
            if (agreed)
            {
                CheckGlobalNotice(told.notice, told.notice_show_type, told.notice_updated_at,
                    () => _currentStep = LoginStep.LoginSDKServer);
            }
            else Main.Restart();
        });
    }

    static LUGN SeenNotices => Singleton<PlayerDataCacheManager>.Get().Load<LUGN>().FirstOrDefault() ?? new LUGN();

    /// <summary>Asks to agree to terms that are new to this device.</summary>
    public void CheckAgreement(string url, long updatedAt, Action<bool> action)
    {
        LUGN seen = SeenNotices;
        if (updatedAt == seen.agreement_updated_at || string.IsNullOrEmpty(url))
        {
            action(true);
            return;
        }
        OpenAgreementUrl(url, Localization.Get("UI_Announce__title5"), agreed =>
        {
            if (agreed)
            {
                seen.agreement_updated_at = updatedAt;
                Singleton<PlayerDataCacheManager>.Get().Save(seen);
            }
            action(agreed);
        });
    }

    /// <summary>Shows the notice for all servers when it is new, or meant to be seen every time.</summary>
    public void CheckGlobalNotice(string url, int showType, long updatedAt, Action action)
    {
        LUGN seen = SeenNotices;
        if ((showType != ShowAlways && updatedAt == seen.notice_updated_at) || string.IsNullOrEmpty(url))
        {
            action();
            return;
        }
        GameTimer.Create(NoticeTimer, NoticeDelay, null, () => OpenNoticeUrl(url, Localization.Get("UI_Announce__title2"), () =>
        {
            seen.notice_updated_at = updatedAt;
            Singleton<PlayerDataCacheManager>.Get().Save(seen);
            action();
        }));
    }

    public static void OpenAgreementUrl(string url, string title, Action<bool> close)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Agreement);
        UIMgr.CmdUI<UICmd_UI_Agreement__InitUrl>.Send(url, title, close);
    }

    public static void OpenNoticeUrl(string url, string title, Action close)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Notice);
        UIMgr.CmdUI<UICmd_UI_Web__InitUrl>.Send(url, title, close);
    }

    void OpenNoticeContent(string content, string title, Action close)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Notice);
        UIMgr.CmdUI<UICmd_UI_Web__InitContent>.Send(content, title,
            GlobalConfig.GetStr(GlobalConfigKey.GLOBAL_CONFIG_WEB_URL), close);
        _inNotice = true;
    }

    /// <summary>Fetches the servers and lets the player choose.</summary>
    public static void RequestServerInfo(Action<bool> action)
    {
        ApplicationFacts program = GameLoop.Platform.Application;
        Singleton<GameOnlineManager>.Get()
            .DirRequest<Proto_GetServerStatus>(Proto_GetServerStatus.GetUrl(program.Id, program.Version), (body, _) =>
            {
                if (body.RESULT == 1 && body.DATA is { Length: > 0 } servers)
                {
                    UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ChooseServer);
                    UIMgr.CmdUI<UICmd_UI_ChooseServer__InitContent>.Send("", Main.LocalSI.server_id, servers);
                    UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Migrate);
                    action(true);
                    return;
                }
                if (body.RESULT == 1) Debug.LogError("Empty server list!");
                action(false);
            });
    }

    void Callback_LoginGame(ProtoData_ServerStatus ss)
    {
        if (_currentStep != LoginStep.ChooseGameServer || _inNotice) return;
        LUSI last = Main.LocalSI;
        last.server_id = ss.server_id;
        Singleton<PlayerDataCacheManager>.Get().Save(last);

        _canLoginGame = ss.status != Closed;
        bool isDue = true;
        if (_canLoginGame)
        {
            Main.IpFromDir = ss.gs_http;
            Main.ResVer = ss.res_version_and;
            Main.ResUri = ss.res_addr_and;
            isDue = (ss.show_type == ShowAlways || ss.updated_at != last.update_at) && !string.IsNullOrEmpty(ss.notice);
            last.update_at = ss.updated_at;
        }
        if (!isDue)
        {
            _currentStep = LoginStep.CheckBundleUpdate;
            return;
        }
        OpenNoticeContent(ss.notice, Localization.Get("UI_Announce__title2"), () =>
        {
            _inNotice = false;
            _currentStep = LoginStep.CheckBundleUpdate;
        });
    }

    void OfferDownload(ResBundleInfo? remote)
    {
        if (remote is null)
        {
            AskToRetry(Name_FloatText.LoginError2, LoginStep.RequestDirServer);
            return;
        }
        AssetsManager assets = Singleton<AssetsManager>.Get();
        long length = assets.CheckRemoteBundle(remote) == CheckBundleResult.NeedDownload
            ? assets.GetDownloadBundleLength(remote)
            : 0;
        if (length == 0)
        {
            _currentStep = LoginStep.LoginGameServer;
            return;
        }
        UI_PopConfirm.Ask(string.Format(Localization.Get("UI_Loading__downloadLength"), DownloadPace.InMB(length)),
            "UI_PopConfirm__download", () => GameMain.RunTask(assets.DownloadBundle(remote, TakeDownload)),
            "UI_PopConfirm__no", () => StartLogin(LoginStep.RequestDirServer));
    }

    void TakeDownload(CheckBundleResult result)
    {
        if (result == CheckBundleResult.StartDownload)
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Downloading);
            StopToggle();
            Audio?.PlayBGM("other_bgm/Play_jiazai_yinyue");
            return;
        }
        Main.TakeDownloaded();
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Downloading);
        _currentStep = LoginStep.LoginGameServer;
    }
}
