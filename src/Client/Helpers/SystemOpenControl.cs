namespace Kazro.Client.Helpers;

/// <summary>
/// Keeps what is below its node for those who have reached a feature: closed, it is hidden, or it stays and tells on a touch how
/// to open it. What was below the node lies in reverse order afterwards: give it one child.
/// </summary>
public sealed class SystemOpenControl : Component
{
    public enum EnumDisplay
    {
        None,
        /// <summary>An icon of the city's menu, grey while it is closed.</summary>
        UI_City,
    }

    const int AboveAll = 100;
    static readonly Color Grey = new(0.6f, 0.6f, 0.6f);

    public EnumDisplay SystemDisplay;
    public EnumSystemOpen SystemOpen;
    public bool NotifyInsteadHide;

    /// <summary>Holds what was below the node.</summary>
    SceneObject? _newAddChildObj;
    BoxCollider? _bcAtMe;
    bool _open;

    protected override void OnCreated() => Init();

    protected override void LateUpdate() => Refresh();

    public void Init()
    {
        if (_newAddChildObj != null) return;
        SceneObject node = new("SystemOpenAddedNode");
        Misc.SetParent(node.Transform, Transform, false);
        foreach (Transform child in Transform.Children.Reverse().ToArray())
            if (child != node.Transform) child.SetParent(node.Transform, keepWorld: false);
        _newAddChildObj = node;
        _bcAtMe = GetComponent<BoxCollider>();
        setNewAddChildOpenStatus(SystemOpenParam.SkipsTutorials || Singleton<SystemOpenManager>.Get().IsSystemOpen(SystemOpen),
            true);
    }

    /// <summary>Looks whether the feature has opened; what is open stays so.</summary>
    public void Refresh()
    {
        if (!_open && _newAddChildObj != null)
            setNewAddChildOpenStatus(Singleton<SystemOpenManager>.Get().IsSystemOpen(SystemOpen), false);
    }

    void setNewAddChildOpenStatus(bool in_open, bool in_first)
    {
        if (!in_first && in_open == _open) return;
        if (!NotifyInsteadHide) _newAddChildObj!.Active = in_open;
        else
        {
            if (in_open) Objects.DestroyNow(_newAddChildObj!.GetComponent<BoxCollider>());
            else CatchTouches(_newAddChildObj!);
            if (SystemDisplay == EnumDisplay.UI_City
                && SystemOpen is not (EnumSystemOpen.Mail or EnumSystemOpen.Setting or EnumSystemOpen.Codex))
            {
                ShowIcon(in_open);
            }
        }
        if (_bcAtMe != null) _bcAtMe!.IsOn = in_open;
        if (!in_first) Signals.Find<Signal_Player__NewSystemOpened>()?.Invoke(SystemOpen);
        _open = in_open;
    }

    void CatchTouches(SceneObject node)
    {
        if (node.GetComponent<BoxCollider>() != null) return;
        Bounds bounds = WidgetBounds.Of(node.Transform, node.Transform);
        HitBox box = node.AddComponent<HitBox>();
        box.Center = bounds.Center with { Z = 0 };
        box.Size = bounds.Size with { Z = 1 };
        // Touches go to the widget that lies highest.
        Widget widget = GLMisc.SafeAddComponent<Widget>(node);
        widget.Size = new Vector2(2);
        widget.Depth = AboveAll;
        GLMisc.SafeAddComponent<EventTrigger>(node).Click.Add(callBack_notOpenNotify);
    }

    void ShowIcon(bool open)
    {
        if (_newAddChildObj!.Transform.Children.FirstOrDefault() is not { } menu) return;
        if (menu.Find("icon")?.Object.GetComponent<Sprite>() is { } icon) icon.Color = open ? Color.White : Grey;
        if (menu.Find("Caption")?.Object.GetComponent<Label>() is { } caption) caption.Color = open ? Color.White : Grey;
        if (menu.Find("icon_h") is { } highlight) highlight.Object.Active = open;
    }

    void callBack_notOpenNotify()
    {
        switch ((enumSystemOpenType?)ClientCsvCacheSystem.Get_systemOpen((int)SystemOpen)?.type)
        {
            case enumSystemOpenType.HideTillTutoComplete or enumSystemOpenType.HideTillTutoStart: break;
            case enumSystemOpenType.HideTillStepComplete: Ask("UI_Clearance__go", callBack_popGotoTask); break;
            case enumSystemOpenType.HideTillPlayerLevel: Ask("UI_Clearance_0__goto", callBack_popGotoClearance); break;
            default: HelperGotoUI.CheckSystemIsOpen(SystemOpen); break;  // nothing that the player could do opens it
        }
    }

    void Ask(string yesText, UI_PopConfirm.Delegate_click yes)
    {
        string reason = Localization.Get(Singleton<SystemOpenManager>.Get().GetCloseNotifyText(SystemOpen));
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopConfirm);
        UIMgr.CmdUI<UICmd_UI_PopConfirm__setContent>.Send(
            Localization.Get("Code_UI_PopConfirm__title"), reason, yes, -1, (UI_PopConfirm.Delegate_click)callBack_noUse, -1);
        UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm)?.SetButtonText(yesText, "");
    }

    static void callBack_popGotoTask(int in_noUse) => HelperGotoUI.Go("任务", true);
    static void callBack_popGotoClearance(int in_noUse) => HelperGotoUI.Go(GlobalConfig.GOTO_CLEARANCE, true);
    static void callBack_noUse(int in_noUse) { }
}
