namespace Kazro.Client.Ui;

/// <summary>
/// Owns every open screen: puts it on its layer above the others, shows and closes it, and goes back through them. All other
/// code drives screens by commands (<see cref="CmdUI{T}"/>). Without an interface nothing happens and nothing is open.
/// </summary>
public sealed partial class UIMgr : Component
{
    public const string NAME_UI_LAYER_BACK = "BackUI";
    public const string NAME_UI_LAYER_MIDDLE = "MiddleUI";
    public const string NAME_UI_LAYER_FRONT = "FrontUI";
    public const string NAME_UI_LAYER_FRONTMOST = "FrontmostUI";

    const string PATH_UI_PREFAB = "Prefab/UI/";
    const int _UI_DEPTH_MODITY_TO_LAST_UI = 20;

    [Optional] public Transform? uiTrans_Back, uiTrans_Middle, uiTrans_Front, uiTrans_Frontmost;
    [Optional] public Transform? uiTrans_AnchorTL, uiTrans_AnchorTC, uiTrans_AnchorTR;
    [Optional] public Transform? uiTrans_AnchorML, uiTrans_AnchorMC, uiTrans_AnchorMR;
    [Optional] public Transform? uiTrans_AnchorBL, uiTrans_AnchorBC, uiTrans_AnchorBR;
    /// <summary>Lies over everything and takes all touches while screens move.</summary>
    [Optional] public SceneObject? uiTrans_Prohibit;

    /// <summary>Every screen from its loading until its close is complete, in the order of loading.</summary>
    readonly OrderedDictionary<string, UIBase> _dictUIs = [];
    int _prohibitCount;

    public UIMgr() => _ownCommands = new()
    {
        [nameof(UICmd_OpenUI)] = (UICmd_OpenUI)cmd_openUI,
        [nameof(UICmd_CloseUI)] = (UICmd_CloseUI)cmd_closeUI,
        [nameof(UICmd_UICloseComplete)] = (UICmd_UICloseComplete)cmd_uiCloseComplete,
        [nameof(UICmd_BackUI)] = (UICmd_BackUI)cmd_backUI,
        [nameof(UICmd_HideNowShownUI)] = (UICmd_HideNowShownUI)(() => HideNowShownUI("")),
    };

    static UIMgr? Me => SceneSingleton<UIMgr>.Get();

    /// <summary>The visible screen of that name, or none.</summary>
    public static T? GetUI<T>(string in_uiName) where T : class =>
        Me?.getUI(in_uiName) is { IsVisible: true } screen ? screen as T : null;

    /// <summary>The screen of that name, also while it closes.</summary>
    public UIBase? getUI(string in_uiName) => _dictUIs.TryGetValue(in_uiName, out UIBase? screen) ? screen.OrNull() : null;

    /// <summary>Visible, or a command to open it waits.</summary>
    public static bool IsUIOpenedOrPrepareOpen(string in_uiName) =>
        Me is { } me && (me.getUI(in_uiName) is { IsVisible: true } || me.IsAboutToOpen(in_uiName));

    bool IsAboutToOpen(string name)
    {
        foreach (UICmdInfo command in _listUICmdInfo)
            if (Opens(command) && command.Args[0] as string == name) return true;
        return false;
    }

    public static List<string> GetUIOpenedOrPrepareOpen()
    {
        List<string> names = [];
        if (Me is not { } me) return names;
        foreach ((string name, UIBase screen) in me._dictUIs)
            if (screen.IsVisible) names.Add(name);
        foreach (UICmdInfo command in me._listUICmdInfo)
            if (Opens(command)) names.Add(command.Args[0] as string ?? "");
        return names;
    }

    public static bool IsOpenedUIsHasHideJoystick() => AnyVisible(static screen => screen.HideJoyStick);
    public static bool IsOpenedUIsHasEnableBGBlur() => AnyVisible(static screen => screen.EnableBGBlur);
    public static bool IsOpenedUIsHasDisableTrigger() => AnyVisible(static screen => screen.DisableTrigger);

    /// <summary>Such a screen is visible, or a command to open one waits.</summary>
    internal static bool IsAnyOpenOrAwaited(Predicate<UIBase> has)
    {
        if (AnyVisible(has)) return true;
        if (Me is not { } me) return false;
        foreach (UICmdInfo command in me._listUICmdInfo)
            if (Opens(command) && TemplateOf(command.Args[0] as string ?? "") is { } screen && has(screen)) return true;
        return false;
    }

    internal static bool AnyVisible(Predicate<UIBase> has)
    {
        if (Me is not { } me) return false;
        foreach (UIBase screen in me._dictUIs.Values)
            if (screen.IsVisible && has(screen)) return true;
        return false;
    }

    void cmd_openUI(string in_uiName)
    {
        bool hasBoundScene = false;
        foreach ((string name, UIBase screen) in _dictUIs)
            hasBoundScene |= name != in_uiName && (screen.ExcludesScenes || screen.BindUIScene.Length > 0);
        if (hasBoundScene && TemplateOf(in_uiName) is { ExcludesScenes: true }) return;

        cmd_uiCloseComplete(in_uiName);
        if (loadUI(in_uiName, hasBoundScene) is not { } opened) return;
        _dictUIs[in_uiName] = opened;
        updateUIDepth(opened);
        try
        {
            showUI(opened);
        }
        catch
        {
            // Half open, it would block touches and hide other screens for ever.
            cmd_uiCloseComplete(in_uiName);
            processUIFeatureWhenClose(opened);
            throw;
        }
    }

    static UIBase? TemplateOf(string name) => Assets.Load<SceneObject>(PATH_UI_PREFAB + name).OrNull()?.GetComponent<UIBase>();

    UIBase? loadUI(string name, bool hasBoundScene)
    {
        SceneObject? layout = Assets.Load<SceneObject>(PATH_UI_PREFAB + name);
        if (layout == null || layout.GetComponent<UIBase>() is not { } template)
        {
            Log.Missing("screen", name);
            return null;
        }
        if (hasBoundScene && template.BindUIScene.Length > 0) return null;
        Transform place = layout.Transform;
        SceneObject copy = Objects.Copy(layout, GetUIAddTo(layout.Layer));
        UIBase screen = copy.GetComponent<UIBase>()!;
        copy.Transform.Position = GetUIAnchorPosition(screen.AnchorPositon);
        copy.Transform.LocalPosition += place.LocalPosition;
        return screen;
    }

    void showUI(UIBase screen)
    {
        if (screen.IsVisible) return;
        bool isPage = screen is { HideJoyStick: true, IsNotice: false };
        bool comesByItself = isPage && Clock.RealTime - _askedAt > Moment;
        if (isPage) FinalPress.Forget();
        screen.Init();
        screen.Show();
        screen.LoadUIScene(() =>
        {
            if (screen == null || !screen.IsVisible) return;  // closed while its scene was loading
            _covered.Remove(screen!);
            screen!.Arrival = ++_lastArrival;
            if (comesByItself) LetBeSeen();
            screen.ShowBegin();
            AddToHistory(screen);
            processUIFeatureWhenOpen(screen);
        });
    }

    void cmd_closeUI(string in_uiName)
    {
        if (getUI(in_uiName) is { } screen) hideUI(screen);
        else removeFromUIHistoryList(in_uiName);
    }

    void hideUI(UIBase screen)
    {
        removeFromUIHistoryList(screen.PrefabName);
        if (!screen.IsVisible) return;  // it is closing already
        screen.Hide();
        screen.UnloadUIScene(() =>
        {
            if (screen == null || screen.IsVisible) return;  // opened again meanwhile
            screen.ShowEnd();
            processUIFeatureWhenClose(screen);
        });
    }

    void cmd_uiCloseComplete(string in_uiName)
    {
        if (getUI(in_uiName) is not { } screen) return;
        _dictUIs.Remove(in_uiName);
        unloadUI(screen);
        removeFromUIHistoryList(in_uiName);
    }

    void unloadUI(UIBase screen)
    {
        try
        {
            screen.Term();
        }
        catch (Exception e)
        {
            Debug.LogException(e);  // it must go all the same
        }
        screen.ForgetUIScene();
        _covered.Remove(screen);
        // At once: a step that it still took could close its successor.
        Objects.DestroyNow(screen.Object);
        ForgetTextures(screen.PrefabName);
    }

    /// <summary>Unloads almost every screen at once.</summary>
    void clearAllUI()
    {
        foreach ((string name, UIBase screen) in _dictUIs.ToArray())
        {
            if (screen.Yields == Yield.ToNothing || !_dictUIs.Remove(name)) continue;
            _uiHistoryList.RemoveAll(entry => entry == name);
            _uiBattleList.RemoveAll(entry => entry == name);
            unloadUI(screen);
        }
    }

    /// <summary>Raises the screen's panels above those of all others.</summary>
    void updateUIDepth(UIBase screen)
    {
        int below = getNowTopUI(static _ => true) is { } top ? top.DepthModifyNumber : _UI_DEPTH_MODITY_TO_LAST_UI;
        screen.DepthModifyNumber = below + _UI_DEPTH_MODITY_TO_LAST_UI;
        foreach (Panel panel in screen.Object.GetComponentsBelow<Panel>(true)) panel.Depth += screen.DepthModifyNumber;
        screen.Transform.LocalPosition -= new Vector3(0, 0, screen.DepthModifyNumber);
    }

    /// <summary>Of the visible screens below the frontmost layer, the one with the highest panel.</summary>
    UIBase? getNowTopUI(Predicate<UIBase> counts)
    {
        UIBase? top = null;
        foreach (UIBase screen in _dictUIs.Values)
        {
            if (!screen.IsVisible || screen.TopPanel is not { } panel || !counts(screen)) continue;
            if (screen.Object.Layer == Layers.Find(NAME_UI_LAYER_FRONTMOST)) continue;
            if (top is null || panel.Depth > top.TopPanel!.Depth) top = screen;
        }
        return top;
    }

    /// <summary>The name of the top screen below the frontmost layer, empty without one.</summary>
    public static string GetNowTopUINameInNotFrontMostLayer() => Me?.getNowTopUI(static _ => true)?.PrefabName ?? "";

    protected override void Update()
    {
        updateUICmd(true);
        RefreshCovered();  // for those that went without a close
        StepKeyboard();
    }

    // Afterwards, when this frame's updates have set the root's scale.
    protected override void LateUpdate() => UiScaleRatio = Transform.LocalScale;
}
