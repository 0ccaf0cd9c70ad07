namespace Kazro.Client.Ui;

/// <summary>
/// Points out what to do next. A page lifts one control of another screen, or of the controls on the screen, above everything,
/// frames it and says a sentence; tapping the control ends the page and does what it always does.
/// </summary>
public sealed class UI_Tutorial : UIBase
{
    const float _TEXT_HEIGHT_MARGIN = 70, _TEXT_WIDTH_MARGIN = 128, _TEXT_FRAME_Y_1 = 351, _TEXT_FRAME_Y_2 = -351;
    const float _MIN_TEXT_TUTORIAL_STAY_TIME = 0.5f, SmallestArea = 150;
    const int AboveOverlay = 20, NoLayer = -1;
    const string ClickSound = "ui/Play_UI_MainMenu_click_172", Stick = "Screen Stick Control";
    /// <summary>Are larger than what is drawn of them.</summary>
    static readonly string[] _controls = [Stick, "Screen Button Control A", "Screen Button Control RB"];
    static readonly Vector2 ControlSize = new(100), FrameMargin = new(40);

    /// <summary>Where texts stand; kept for the pages that follow.</summary>
    static float _textFrameY = _TEXT_FRAME_Y_2;

    public SceneObject uiObj_visualContent, uiObj_bg, uiObj_text;
    public Label uiLabel_text;
    public Sprite uiSprite_textBg;
    /// <summary>Says that a tap anywhere goes on.</summary>
    public Transform uiTrans_next;
    /// <summary>Lies over the control, with what takes the tap.</summary>
    public Transform uiTrans_highLight;
    public HitBox uiHighlightCollider;
    public Widget uiObj_effectCircle, uiObj_effectSquare, uiObj_effectSquare2;
    public TutorialKeyIndicat uiScript_keyIndicate;

    string _textCache = "";
    Transform? _transHighlight;
    Vector3 _lastTransHighlightPos, _lastTransHighlightSize;
    Vector2 _frameSize;
    int _highlightNodeOriLayer = NoLayer, _highlightOriPanelDepth;
    Panel? _highlightAddPanel;
    bool _anyKeyContinue = true, _useBtnClick;
    int _highLightType;
    UIBase? _ui;

    public TutorialKeyIndicat KeyIndicat => uiScript_keyIndicate;

    /// <summary>1 for texts above the middle.</summary>
    public static void SetTextPosition(int in_pos) => _textFrameY = in_pos == 1 ? _TEXT_FRAME_Y_1 : _TEXT_FRAME_Y_2;

    /// <summary>Lets a control of a screen, or an object of the scene, shine.</summary>
    public static void Highlight(string ui_name, string anchor_point)
    {
        SceneObject? screen = UIMgr.GetUI<UIBase>(ui_name)?.Object, top = screen ?? Objects.Find(ui_name);
        if (top == null)
        {
            Debug.LogError($"can't find ui:{ui_name}|{anchor_point}");
            return;
        }
        if (RecursiveFindChild(top.Transform, anchor_point) is not { } anchor)
        {
            Debug.LogError($"can't find node:{ui_name}|{anchor_point}");
            return;
        }
        if (GLMisc.PlayUIEffect("eff_UI_putonganjian", anchor, false) is not { } effect) return;
        if (screen is not null) effect.Transform.LocalScale = new Vector3(DramaAgent.UiEffectScale);
        Misc.SetLayer(effect.Object, anchor.Object.Layer);
    }

    /// <summary>The first object of that name, also an inactive one.</summary>
    public static Transform? RecursiveFindChild(Transform? in_top, string in_name) =>
        in_top is null || in_name.Length == 0 ? null : Misc.GetChildRecursively(in_top, in_name);

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Tutorial__Init)cmd__init);
        registerDelegateFunc((UICmd_UI_Tutorial__KeyIndicat)cmd__keyIndicate);
    }

    public override void Init()
    {
        base.Init();
        _textCache = "";
        _transHighlight = null;
        _anyKeyContinue = true;
        _highLightType = 0;
        uiObj_bg.Active = true;
        uiObj_text.Active = false;
        HideEffects();
        uiScript_keyIndicate.Object.Active = false;
        Signals.Subscribe<Signal_Input__LStickMove>(callBack_stickMove);
    }

    public override void Term()
    {
        RestoreTarget();
        Signals.Unsubscribe<Signal_Input__LStickMove>(callBack_stickMove);
        base.Term();
    }

    void HideEffects() =>
        uiObj_effectCircle.Object.Active = uiObj_effectSquare.Object.Active = uiObj_effectSquare2.Object.Active = false;

    void cmd__init(string in_uiName, string in_uiHighlightNode, bool in_screenMask, string in_text, bool in_anyKeyContinue,
        int in_highLightType, bool in_useBtnClick)
    {
        _textCache = in_text;
        _highLightType = in_highLightType;
        _anyKeyContinue = in_anyKeyContinue;
        _useBtnClick = in_useBtnClick;
        if (in_uiHighlightNode == "UIComponent_buddy_0")
            UIMgr.GetUI<UI_Character>(Name_UI.UI_Character)?.Refresh_buddyList(1);
        HideEffects();
        uiObj_visualContent.Active = true;
        uiHighlightCollider.Object.Active = false;
        RestoreTarget();

        _ui = UIMgr.GetUI<UIBase>(in_uiName);
        if (_ui is not null)
        {
            Highlight(_ui.Transform, in_uiHighlightNode);
            uiObj_visualContent.Active &= !_ui.InAnimation;
        }
        else if (Objects.Find(in_uiName) is { } controls)
        {
            Highlight(controls.Transform, in_uiHighlightNode);
            if (UIMgr.GetUI<UI_City>(Name_UI.UI_City) is { } city && city.IsOpenMenu()) city.CB_CloseGroup2();
        }
        uiObj_bg.Active = in_screenMask;
        PlaceText();
    }

    void Highlight(Transform top, string node)
    {
        if (RecursiveFindChild(top, node) is not { } target) return;
        uiHighlightCollider.Object.Active = true;
        uiObj_visualContent.Active = _ui is null || target.Object.IsActiveInTree;
        _transHighlight = target;
        _highlightNodeOriLayer = target.Object.Layer;
        Panel? panel = target.Object.GetComponent<Panel>();
        if (panel == null) panel = _highlightAddPanel = target.Object.AddComponent<Panel>();
        else _highlightOriPanelDepth = panel.Depth;
        Misc.SetLayer(target.Object, Layers.Find(UIMgr.NAME_UI_LAYER_FRONTMOST));
        panel.Depth = (TopPanel?.Depth ?? 0) + AboveOverlay;
    }

    void RestoreTarget()
    {
        if (_transHighlight is { } target && target.Object != null)
        {
            Misc.SetLayer(target.Object, _highlightNodeOriLayer);
            if (_highlightAddPanel != null) Objects.DestroyNow(_highlightAddPanel);
            else if (target.Object.GetComponent<Panel>() is { } panel) panel.Depth = _highlightOriPanelDepth;
            Interface.Selected = Pressed;  // who uses keys presses it next
        }
        _transHighlight = null;
        _highlightAddPanel = null;
        _highlightNodeOriLayer = NoLayer;
    }

    Transform? Target => _transHighlight is { } target && target.Object != null ? target : null;
    /// <summary>What a tap on the target presses.</summary>
    SceneObject? Pressed =>
        (_useBtnClick ? Target?.Object.GetComponentBelow<EventTrigger>(true)?.Object : null)
        ?? Target?.Object.GetComponentBelow<BoxCollider>(true)?.Object;
    Camera? OwnCamera => UIMgr.GetUICamera(this).OrNull();
    Camera? TargetCamera =>
        _ui is not null
            ? UIMgr.GetUICamera(UIMgr.NAME_UI_LAYER_FRONTMOST).OrNull()
            : Objects.Find("Screen Control Camera")?.GetComponent<Camera>();

    void PlaceFrame()
    {
        if (Target is not { } target || TargetCamera is not { } camera) return;
        Bounds bounds = WidgetBounds.Of(target, target);
        _lastTransHighlightPos = target.Position;
        _lastTransHighlightSize = bounds.Size;
        // The buttons of a battle get their sizes by scale.
        Vector2 size = new(bounds.Size.X * target.LocalScale.X, bounds.Size.Y * target.LocalScale.Y);
        Vector3 center = Vector3.Transform(bounds.Center, target.World);
        if (Array.Exists(_controls, target.Object.Name.Contains))
        {
            size = ControlSize;
            if (target.Object.GetComponentBelow<Sprite>() is { } drawn) center = drawn.Transform.Position;
        }
        if (OwnCamera is { } own)
        {
            Vector3 place = own.ScreenToWorld(camera.WorldToScreen(center));
            uiTrans_highLight.Position = place with { Z = uiTrans_highLight.Position.Z };
            uiObj_effectCircle.Object.Active = _highLightType == 0;
            uiObj_effectSquare2.Object.Active = _highLightType == 1;
            uiObj_effectSquare.Object.Active = _highLightType == 2;
            uiObj_effectSquare.Size = uiObj_effectSquare2.Size = _frameSize = size + FrameMargin;
        }
        uiHighlightCollider.Size = new Vector3(MathF.Max(SmallestArea, size.X * 2), MathF.Max(SmallestArea, size.Y * 2),
            uiHighlightCollider.Size.Z);
    }

    void PlaceText()
    {
        PlaceFrame();
        if (_textCache.Length == 0) return;
        uiObj_text.Active = true;
        uiLabel_text.Text = KeyCap.NameKeys(Localization.Get(_textCache)).Replace('^', '\n');
        Vector2 paper = uiSprite_textBg.Size = uiLabel_text.Size + new Vector2(_TEXT_WIDTH_MARGIN, _TEXT_HEIGHT_MARGIN);
        uiTrans_next.Object.Active = _anyKeyContinue;
        GLMisc.SetLocalXY(uiTrans_next, paper.X / 2 - 42, 32 - paper.Y / 2);
        GLMisc.SetLocalY(uiObj_text.Transform, TextHeight(paper));
    }

    /// <summary>A text that would cover the control below it stands over that.</summary>
    float TextHeight(Vector2 paper)
    {
        if (Target is null) return _textFrameY;
        Vector3 framed = uiTrans_highLight.LocalPosition;
        Vector2 apart = (paper + _frameSize) / 2;
        bool isCovered = MathF.Abs(framed.X) < apart.X && MathF.Abs(framed.Y - _textFrameY) < apart.Y;
        return isCovered && framed.Y + apart.Y < 0 ? framed.Y + apart.Y : _textFrameY;
    }

    protected override void Update()
    {
        base.Update();
        if (Target is not { } target) return;
        // A pad's player sees no stick to point at, and reads of his own.
        GLMisc.SetActive(uiTrans_highLight.Object, target.Object.IsActiveInTree);
        if (target.Position != _lastTransHighlightPos || WidgetBounds.Of(target, target).Size != _lastTransHighlightSize)
            PlaceText();
        if (!uiObj_visualContent.Active && target.Object.IsActiveInTree && _ui is not { InAnimation: true })
            uiObj_visualContent.Active = true;
    }

    public void CallBack_close()
    {
        if (Target is null && Now - _timeBeginShow < _MIN_TEXT_TUTORIAL_STAY_TIME) return;
        if (!uiScript_keyIndicate.Object.Active) closeMe();
    }

    // Only its keys end a lesson of keys: the story waits for them.
    internal override bool TakesBackKey() => uiScript_keyIndicate.Object.Active;

    /// <summary>A lesson that takes the keys away ends with a press, any other with a release.</summary>
    internal override bool TakesKey(string key, bool isPress)
    {
        bool endsWithPress = Singleton<TutorialManager>.Get().GetNowTutorialDisabledJoystickKey_returnNotSafe() is not null;
        if (isPress != endsWithPress) return false;
        if (IsJoystickKeyCanCloseTutorialUI(key)) CallBack_close();
        return true;
    }

    public void CB_clickBg()
    {
        if (Target is not null && !_anyKeyContinue) return;
        CallBack_close();
        UISound.Play(ClickSound);
    }

    public void CB_clickHighlightArea()
    {
        // A button that can't be used now can't be through a lesson either.
        if (Pressed is { } pressed && pressed.GetComponent<BoxCollider>()?.IsOn != false)
        {
            // Rows of lists have no click of the kit's: they make their own of press and release.
            if (!pressed.SendMessage("DoClick"))
                foreach (IClickHandler handler in pressed.Components.OfType<IClickHandler>().ToArray()) handler.OnClick();
            UISound.Play(ClickSound);
        }
        CallBack_close();
    }

    void callBack_stickMove(int index, ControlAxisDegree circle, Vector2 dir)
    {
        if (Target?.Object.Path.Contains(Stick) == true) CallBack_close();
    }

    public bool IsJoystickKeyCanCloseTutorialUI(string in_joystickKeyStr) =>
        in_joystickKeyStr.Length > 0
        && (Target is null || _anyKeyContinue || !Singleton<TutorialManager>.Valid()
        || Singleton<TutorialManager>.Get().GetNowTutorialDisabledJoystickKey_returnNotSafe() is not null);

    void cmd__keyIndicate(List<VecInt2> btn_list, int btn_current, int btn_press_time,
        string in_uiName, string in_uiHighlightNode)
    {
        cmd__init(in_uiName, in_uiHighlightNode, false, "", false, 0, false);
        uiObj_text.Active = false;
        uiScript_keyIndicate.Object.Active = true;
        uiScript_keyIndicate.Init(btn_list, btn_current, btn_press_time);
    }
}
