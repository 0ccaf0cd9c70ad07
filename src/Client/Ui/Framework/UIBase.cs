namespace Kazro.Client.Ui;

/// <summary>What going back does with a screen.</summary>
public enum BackStep
{
    Close,
    /// <summary>It comes and goes by itself: going back passes it by.</summary>
    Pass,
    /// <summary>It belongs to the run being played: going back ends here.</summary>
    Stay,
    /// <summary>The login or a story waits for it: the back key asks about leaving instead.</summary>
    Leave,
}

/// <summary>What takes a screen away while it is open.</summary>
public enum Yield
{
    /// <summary>Another that hides all below it, a story, or a change of worlds.</summary>
    ToScreens,
    /// <summary>Only a story, or a change of worlds.</summary>
    ToStories,
    /// <summary>It stays, also while the world changes.</summary>
    ToNothing,
}

/// <summary>
/// Base of every screen, on the root of its layout. The screen manager calls, over a screen's life, <see cref="Init"/>,
/// <see cref="Show"/>, <see cref="ShowBegin"/>, later <see cref="Hide"/>, <see cref="ShowEnd"/> and at last <see cref="Term"/>.
/// </summary>
public abstract partial class UIBase : Component
{
    /// <summary>All that the player sees; showing and hiding the screen's content switches it.</summary>
    public SceneObject uiObj_UIContent;
    /// <summary>The player's controls are off while the screen is open.</summary>
    public bool HideJoyStick;
    /// <summary>Opening hides the content of the other screens until this one closes.</summary>
    public bool HideOtherUI;
    /// <summary>No story scene begins while the screen is open.</summary>
    public bool DisableTrigger;
    /// <summary>What going back does when it comes to this screen.</summary>
    public BackStep Back;
    /// <summary>Going back ends at it: what was opened before is forgotten.</summary>
    public bool IsRoot;
    public Yield Yields;
    /// <summary>Lies over a screen without taking its place: what it reveals needs no refresh.</summary>
    public bool IsOverlay;
    /// <summary>Only tells something: the pad's keys are for the screen below.</summary>
    public bool IsNotice;
    /// <summary>No pad key reaches a screen while it is open.</summary>
    public bool TakesAllKeys;
    /// <summary>Tells by itself that the game waits for the server.</summary>
    public bool ShowsWaiting;
    /// <summary>
    /// Covers a world that isn't ready: nobody takes a picture of that, and a story that begins closes the screen.
    /// </summary>
    public bool CoversWorld;
    /// <summary>No screen loads a scene of its own while this one is open: the coming world takes all scenes away.</summary>
    public bool HoldsScenes;
    /// <summary>Doesn't open beside a screen with a scene of its own, nor such a screen beside it.</summary>
    public bool ExcludesScenes;
    /// <summary>Shows a blurred picture of the world behind the content.</summary>
    public bool EnableBGBlur;
    /// <summary>A blurring screen frees unused memory when it ends.</summary>
    public bool PurgeWhenClosed = true;
    public int BlurDownSample = 2;
    /// <summary>A scene that is loaded with the screen; empty for none.</summary>
    public string BindUIScene = "";

    /// <summary>Raises the screen's panels above those of the screens below it; given by the screen manager.</summary>
    [NotAuthored] public int DepthModifyNumber;

    /// <summary>Grows with each screen that arrives; 0 before that, and from its close on.</summary>
    internal int Arrival { get; set; }

    [Authored] UIAnchorPosition _anchorPositon = UIAnchorPosition.MiddleCenter;

    /// <summary>
    /// Hears until the screen is gone. It gets its handlers in OnCreated: Init runs again when a closing screen is opened.
    /// </summary>
    protected readonly SignalListener _signals = new();

    string _prefabName = "";
    Panel? _topPanel;
    CloseBar? _closeBar;

    /// <summary>Real time when the screen last began to show.</summary>
    protected float _timeBeginShow;
    /// <summary>Seconds from the request to close until the screen is gone.</summary>
    protected float _timeTermDelay;
    float _timeRequestClose;
    bool _isVisible;

    public UIAnchorPosition AnchorPositon { get => _anchorPositon; set => _anchorPositon = value; }
    public CloseBar? CloseBar => _closeBar.OrNull();
    public string PrefabName => _prefabName;
    /// <summary>Its depth tells which screen is on top.</summary>
    public Panel? TopPanel => _topPanel.OrNull();
    public bool IsVisible => _isVisible;

    protected static float Now => (float)Clock.RealTime;

    /// <summary>Registers the screen's commands with <see cref="registerDelegateFunc"/>.</summary>
    protected virtual void setupDelegateCmd() { }

    public virtual void Init()
    {
        // Only while its scene loads is there anything to hide.
        if (BindUIScene.Length > 0) HideUIContent();
        if (_topPanel == null) _topPanel = GetComponent<Panel>();
        if (_prefabName.Length == 0) _prefabName = Object.Name.Replace("(Clone)", "");
        if (_topPanel == null) Debug.LogError("Missing top panel: " + _prefabName);
        if (_closeBar == null && uiObj_UIContent != null)
            _closeBar = uiObj_UIContent.Transform.Find("CloseBar")?.Object.GetComponent<CloseBar>();
        _isVisible = false;
        _timeRequestClose = 0;
        _axisReset = true;
        _lastAxis = default;
        uninstallDelegateCmd();
        setupDelegateCmd();
        Signals.Subscribe<Signal_EffectEnable>(HideEnabledEffect);
    }

    public void Show()
    {
        if (_isVisible) return;
        _isVisible = true;
        OpenBlur();
    }

    public void Hide()
    {
        if (!_isVisible) return;
        _isVisible = false;
        if (EnableBGBlur) CloseBlur();
    }

    public void ShowBegin() => showBeginProcess();
    public void ShowEnd() => showEndProcess();

    protected virtual void showBeginProcess()
    {
        _timeBeginShow = Now;
        ShowUIContent();
        List<IPlacedByScreen> placed = Object.GetComponentsBelow<IPlacedByScreen>(true);
        foreach (IPlacedByScreen one in placed) (one as TransformAnchor)?.SetPositionAccordingToAnchor();
        foreach (IPlacedByScreen one in placed) (one as SafeAreaAlign)?.SetSafeAreaAlign();
        BeginOpenAnimation();
    }

    protected virtual void showEndProcess()
    {
        _timeRequestClose = Now;
        BeginCloseAnimation();
    }

    /// <summary>The frame step; whoever overrides it calls it.</summary>
    protected override void Update()
    {
        StepOpenAnimation();
        if (_timeRequestClose <= 0 || Now - _timeRequestClose < _timeTermDelay) return;
        _timeRequestClose = 0;
        if (_hidesForClosing) ShowEffectsAndModels(true);
        UIMgr.CmdUI<UICmd_UICloseComplete>.Send(_prefabName);
    }

    public virtual void ShowUIContent() { if (uiObj_UIContent != null) uiObj_UIContent.Active = true; }
    public virtual void HideUIContent() { if (uiObj_UIContent != null) uiObj_UIContent.Active = false; }
    public bool IsUIContentShow() => _isVisible && uiObj_UIContent != null && uiObj_UIContent.IsActiveInTree;

    /// <summary>
    /// Goes its own way when the back key is pressed: a full screen first closes a window that lies over its page.
    /// </summary>
    internal virtual bool TakesBackKey()
    {
        if (CloseBar is null
            || Object.GetComponentsBelow<Button>().FindLast(static button => button.Object.Name == "Close") is not { } close)
        {
            return false;
        }
        close.OnClick();
        return true;
    }

    /// <summary>Before going back closes the screen.</summary>
    public virtual void BackExtCallBack() { }
    /// <summary>Going back has revealed the screen again.</summary>
    public virtual void BackRefreshUI() { }

    public virtual void Term()
    {
        uninstallDelegateCmd();
        GLMisc.ClearUiEffect(Transform);
        foreach (UIComponentBase row in Object.GetComponentsBelow<UIComponentBase>(true))
            if (row.PrefabName.Length > 0) GLMisc.ReleaseUIComponent(row);
        if (SceneSingleton<ModelMgr>.Get() is { } models)
            foreach (CommonModel model in Object.GetComponentsBelow<CommonModel>()) models.Terminate(model, 0);
        if (EnableBGBlur && PurgeWhenClosed && !IsPartOfStory)
            SceneSingleton<KZMain>.Get()?.Purge(true, null);
        Signals.Unsubscribe<Signal_EffectEnable>(HideEnabledEffect);
        while (_prohibitCounter > 0) ReleaseProhibit();
    }

    protected override void OnDestroyed() => _signals.Dispose();

    /// <summary>It belongs to the story that is being told: the world stays in sight behind it, and in memory.</summary>
    internal virtual bool IsPartOfStory => false;

    /// <summary>Any key leads on from what it shows now: nothing is framed until an arrow asks for it.</summary>
    internal virtual bool GoesOn => false;

    /// <summary>Takes a pad key before the top screen gets it.</summary>
    internal virtual bool TakesKey(string key, bool isPress) => false;

    /// <summary>Goes back from this screen.</summary>
    public void closeMe() => UIMgr.CmdUI<UICmd_BackUI>.Send(_prefabName);

    protected void setActiveCloseButton(bool b_isShown)
    {
        if (CloseBar is { } bar) bar.hideBtnClose = !b_isShown;
    }

    /// <summary>Shows how much the player has of these items in the top bar.</summary>
    protected void refreshTopItemList(int[]? in_itemList) => CloseBar?.RefreshTopItemList(in_itemList);
}
