using System.Collections;

namespace Kazro.Client.App;

/// <summary>
/// The screen before there is an interface: asks whether this version may run, fetches content that is missing, shows the
/// opening clip and hands over to the title.
/// </summary>
public sealed class BootMgr : Component
{
    /// <summary>The checking panel stays at least so long.</summary>
    const float LeastChecking = 4;
    const float ClipSecondsBeforeSkip = 2;
    const int FramesPerDescription = 120;

    static readonly string[] Descriptions =
        ["UI_BootMgr_checkDesc0", "UI_BootMgr_checkDesc1", "UI_BootMgr_checkDesc2", "UI_BootMgr_checkDesc3"];

    public SceneObject skipButton, playButton, uiObj_nodeCheck;
    public TextureWidget videoBkg;
    public Widget noVideoBkg;
    public SceneObject popShow;
    public Label popShowContent, popShowYes, popShowNo;
    public AnswerButton answerYes, answerNo;
    public SceneObject uiObj_nodeDownload;
    public Sprite uiSprite_ringProg;
    public Label uiLabel_percentProg, uiLabel_numberProg, uiLabel_checkDesc;
    /// <summary>The opening clip.</summary>
    [Optional] public AssetPath? op;
    /// <summary>At the screen's corner: half its size from the middle.</summary>
    public Transform uiTrans_TR;

    readonly Queue<string> _troubles = [];
    VideoPlayer _video = null!;
    TaskHandle? _startBoot;
    bool _dlcFinished, _inVideo;
    Action? _pressYes, _pressNo;
    int _count = 1;
    float _startTime, _passedTime;
    DownloadPace _pace;

    static KZMain Main => SceneSingleton<KZMain>.Get()!;
    static float Now => (float)Clock.RealTime;

    protected override void OnCreated()
    {
        Signals.Subscribe<Signal_AssetBundleDownload>(ShowProgress);
        _video = videoBkg.Object.AddComponent<VideoPlayer>();
        _video.Loops = true;
        // The text grows and shrinks by its dots: it must not move meanwhile.
        uiLabel_checkDesc.Text = Localization.Get(Descriptions[^1]);
        uiLabel_checkDesc.Transform.LocalPosition -= new Vector3(uiLabel_checkDesc.Width / 2, 0, 0);
        uiLabel_checkDesc.Pivot = Pivot.Left;
        uiLabel_checkDesc.Text = "";
        FindTroubles();
        StartBoot();
    }

    /// <summary>What has happened to the game's files since it last ran.</summary>
    void FindTroubles()
    {
        if (Singleton<AssetsManager>.Get().DamagedDownload is { } file)
            _troubles.Enqueue(Localization.Get("UI_BootMgr_damagedDownload") + "\n" + file);
        FileFate fate = GameLoop.Platform.Preferences.TakeFate();
        if (fate != FileFate.Whole)
            _troubles.Enqueue(Localization.Get(fate == FileFate.Restored ? "UI_BootMgr_keyRestored" : "UI_BootMgr_keyLost"));
    }

    IEnumerator Tell(string text, string goOnKey = "UI_BootMgr_goOn")
    {
        bool isRead = false;
        ShowPopConfirm(text, () => isRead = true, GLMisc.QuitGame, goOnKey);
        while (!isRead) yield return null;
    }

    /// <summary>Nothing that is won would be kept: the player makes room first.</summary>
    IEnumerator TellUnwritable(string reason)
    {
        Debug.LogError(reason);
        return Tell(NameUnwritable(GameLoop.Platform.Folders.Data), "UI_PopConfirm__again");
    }

    static string NameUnwritable(string folder) => string.Format(Localization.Get("UI_BootMgr_unwritable"), folder);

    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_AssetBundleDownload>(ShowProgress);

    public void StartBoot()
    {
        GameMain.StopTask(_startBoot);
        uiObj_nodeCheck.Active = true;
        _startTime = Now;
        noVideoBkg.Object.Active = true;
        _startBoot = GameMain.RunTask(Task_StartBoot());
    }

    /// <summary>Gives the directory service's answer, or none.</summary>
    public void CheckVersion(Action<Proto_CheckVersion?> action)
    {
        ApplicationFacts program = GameLoop.Platform.Application;
        Singleton<GameOnlineManager>.Get().DirRequest<Proto_CheckVersion>(
            Proto_CheckVersion.GetUrl(program.Version, program.Id), (body, _) => action(body.RESULT == 0 ? null : body));
    }

    /// <summary>Asks with buttons that say what they do, by the keys of their texts.</summary>
    public void ShowPopConfirm(string text, Action? yes, Action? no, string yesKey = "UI_PopConfirm__again",
        string noKey = "UI_PopConfirm__quit")
    {
        popShow.Active = true;
        popShowContent.Text = text.Replace('^', '\n');
        popShowYes.Key = yesKey;
        popShowNo.Key = noKey;
        // Who is asked whether to leave may have meant to stay.
        answerNo.IsPreferred = yesKey == "UI_PopConfirm__quit" && noKey == "UI_PopConfirm__no";
        answerYes.IsPreferred = !answerNo.IsPreferred;
        _pressYes = yes;
        _pressNo = no;
    }

    public void CB_onButtonClick_yes() => Answer(_pressYes);
    public void CB_onButtonClick_no() => Answer(_pressNo);

    void Answer(Action? action)
    {
        popShow.Active = false;
        action?.Invoke();
    }

    IEnumerator Task_StartBoot()
    {
        Singleton<GameOnlineManager>.Get().Reset();
        while (DataFolder.Claim(GameLoop.Platform.Folders) is { } reason) yield return TellUnwritable(reason);
        if (Interface.MissingFont is { } packages)
        {
            yield return Tell(string.Format(Localization.Get("UI_BootMgr_noFont"), packages.Replace(", ", "\n")),
                "UI_PopConfirm__yes");
        }
        while (_troubles.TryDequeue(out string? trouble)) yield return Tell(trouble);
        while (EnvInfo.LocalStart is { IsCompleted: false }) yield return null;
        Proto_CheckVersion? answer = null;
        CheckVersion(body =>
        {
            if (body is not null) answer = body;
            else if (EnvInfo.Damaged is { } file)
            {
                ShowPopConfirm(string.Format(Localization.Get("UI_BootMgr_damagedFile"), file), GLMisc.QuitGame, Main.Restart,
                    "UI_PopConfirm__quit", "UI_PopConfirm__again");
            }
            else if (EnvInfo.Unwritable is { } folder) ShowPopConfirm(NameUnwritable(folder), StartBoot, GLMisc.QuitGame);
            else
            {
                ShowPopConfirm(Localization.Get(Name_FloatText.LoginError5), StartBoot,
                    GLMisc.QuitGame, "UI_PopConfirm__connect");
            }
        });
        yield return null;
        Rehearsal.Begin();
        while (answer is null) yield return null;

        if (answer.status != "ok")
        {
            AskForNewVersion();
            yield break;
        }

        _dlcFinished = false;
        bool isDecided = false;
        if (Singleton<AssetsManager>.Get().CheckDLCRemoteBundleInfo(answer.res_version) == CheckBundleResult.NeedDownload)
        {
            yield return AssetsManager.DownloadRemoteBundleInfo(Main.Env.cdnDomain + "/" + answer.res_addr,
                remote => OfferDownload(remote, () => isDecided = true));
        }
        else isDecided = _dlcFinished = true;
        while (!isDecided || _passedTime <= LeastChecking) yield return null;

        uiObj_nodeCheck.Active = false;
        ShowVideo();
        while (!_dlcFinished) yield return null;
        if (Singleton<DataHub>.Get().FindFault() is { } fault)
        {
            StopVideo();
            Debug.LogError(fault);
            ShowPopConfirm(Localization.Get("UI_BootMgr_damaged") + "\n" + fault, FetchAgain, GLMisc.QuitGame);
            yield break;
        }
        popShow.Active = false;  // a question about leaving: from here on the interface asks that
        Singleton<StateManager>.Get().ChangeState<BaseState>();
        while (_inVideo) yield return null;
        Main.CheckVersionProto = answer;
        SceneSingleton<WorldSceneMgr>.Get()!.LoadWorld(0);
    }

    /// <summary>What came with the program is whole as a rule: the game begins with that, and fetches the rest anew.</summary>
    static void FetchAgain()
    {
        AssetsManager.ForgetDownloads();
        Main.Restart();
    }

    void AskForNewVersion()
    {
        ApplicationFacts program = GameLoop.Platform.Application;
        string page = Main.Env.dirDomain + "/get/package?name=" + Uri.EscapeDataString(program.Id) + "&param="
            + Uri.EscapeDataString(program.Version);
        ShowPopConfirm(Localization.Get(Name_FloatText.LoginError3), () =>
        {
            GameLoop.Platform.OpenLink(page);
            AskForNewVersion();  // this version leads nowhere
        }, GLMisc.QuitGame, "UI_PopConfirm__open");
    }

    void OfferDownload(ResBundleInfo? remote, Action decided)
    {
        AssetsManager assets = Singleton<AssetsManager>.Get();
        if (remote is null)
        {
            ShowPopConfirm(Localization.Get(Name_FloatText.LoginError2), Main.Restart, GLMisc.QuitGame);
            return;
        }
        long length = assets.CheckRemoteBundle(remote) == CheckBundleResult.NeedDownload
            ? assets.GetDownloadBundleLength(remote)
            : 0;
        if (length == 0)
        {
            _dlcFinished = true;
            decided();
            return;
        }
        ShowPopConfirm(string.Format(Localization.Get("UI_Loading__downloadLength"), DownloadPace.InMB(length)), () =>
        {
            decided();
            _startTime = 0;  // he has waited long enough
            GameMain.RunTask(assets.DownloadBundle(remote, TakeDownload));
        }, Main.Restart, "UI_PopConfirm__download", "UI_PopConfirm__no");
    }

    void TakeDownload(CheckBundleResult result)
    {
        uiObj_nodeDownload.Active = result == CheckBundleResult.StartDownload;
        if (result != CheckBundleResult.Downloaded) return;
        Main.TakeDownloaded();
        _dlcFinished = true;
    }

    void ShowProgress(string bundleName, long processed, long total)
    {
        float part = (float)processed / total;
        uiSprite_ringProg.FillAmount = part;
        uiLabel_percentProg.Text = $"{(int)(part * 100)}";
        uiLabel_numberProg.Text = _pace.Stalls(processed)
            ? Localization.Get("UI_Loading__stalled").Replace('^', '\n')
            : $"{DownloadPace.InMB(processed)}MB/{DownloadPace.InMB(total)}MB";
    }

    protected override void Update()
    {
        if (uiObj_nodeCheck.Active) StepChecking();
        if (Input.WasPressed(Key.Escape) && !SceneSingleton<UIMgr>.Valid()) GoBack();
        if (uiObj_nodeDownload.Active && !_inVideo) playButton.Active = true;
        else if (_inVideo && (_dlcFinished || uiObj_nodeDownload.Active) && _video.Seconds >= ClipSecondsBeforeSkip)
            skipButton.Active = true;
    }

    // Later the interface takes the back key.
    void GoBack()
    {
        if (popShow.Active) CB_onButtonClick_no();
        else
        {
            ShowPopConfirm(Localization.Get(Name_FloatText.Quit), GLMisc.QuitGame, null,
                "UI_PopConfirm__quit", "UI_PopConfirm__no");
        }
    }

    void StepChecking()
    {
        _passedTime = Now - _startTime;
        if (Clock.Frame % FramesPerDescription != 0) return;
        if (_count >= Descriptions.Length) _count = 0;
        uiLabel_checkDesc.Text = Localization.Get(Descriptions[_count++]);
    }

    public void CB_playVideo() => ShowVideo();
    public void CB_skipVideo() => StopVideo();

    public void ShowVideo()
    {
        _inVideo = true;
        noVideoBkg.Object.Active = playButton.Active = false;
        videoBkg.Object.Active = true;
        _video.Started += FitVideo;
        _video.LoopPointReached += EndReached;
        _video.Failed += StopVideo;
        if (_video.Clip == null) _video.Clip = op?.Get<VideoClip>();
        GameSettingManager settings = Singleton<GameSettingManager>.Get();
        _video.Volume = settings.MainVol * settings.BGMVol;  // its sound is music
        _video.Roll();
    }

    public void StopVideo()
    {
        _inVideo = false;
        _video.Started -= FitVideo;
        _video.LoopPointReached -= EndReached;
        _video.Failed -= StopVideo;
        _video.Halt();
        skipButton.Active = videoBkg.Object.Active = false;
        noVideoBkg.Object.Active = true;
    }

    void EndReached()
    {
        if (_dlcFinished) StopVideo();
    }

    /// <summary>As large as the screen allows without cutting anything off.</summary>
    void FitVideo()
    {
        Texture texture = _video.Texture!;
        videoBkg.Texture = texture;
        Vector3 corner = uiTrans_TR.LocalPosition;
        float scale = Math.Min(corner.X * 2 / texture.Width, corner.Y * 2 / texture.Height);
        videoBkg.Size = new Vector2(texture.Width, texture.Height) * scale;
    }
}
