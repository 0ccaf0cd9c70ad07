namespace Kazro.Client.Ui;

/// <summary>Narration on a dark screen: texts fade in over their own reflection, and may end in a choice of two.</summary>
public sealed class UI_Dialog_fadeText : UIBase
{
    const int NUMBER_CHOOSE_BRANCHE = 2, None = -1;
    const float _TIME_TEXT_FADE_IN = 2, _TIME_TEXT_FADE_OUT = 1;
    const float Settles = 0.2f, ChosenStays = 1, ReflectedArrow = 0.2f;
    /// <summary>Later texts stay until the next one takes their place.</summary>
    const int FadingTexts = 3;

    public Widget uiTex_bg;
    public Label uiLabel_text, uiLabel_textMirror, uiLabel_title, uiLabel_titleMirror;
    public Sprite uiSprite_arrow, uiSprite_arrowMirror;
    public SceneObject uiObj_choose;
    public SceneObject[] uiArrObj_choose = [];
    public Label[] uiArrLabel_choose = [];
    public TweenAlpha[] uiArrTween_choose = [];
    public UICtrl_TweenController[] uiArrTween = [];

    float _textBeginTime, _textFadeTime;
    bool _isTextShowOver, _isClickedAfterTextShowOver, _hidesArrow;
    int _clickedIdx = None, _clickedIdxTmp = None, _counter;

    /// <summary>-1 while nothing is chosen.</summary>
    public int GetBrunchChooseIndex => _clickedIdx;
    public bool IsReadyToNextText => _isTextShowOver && _isClickedAfterTextShowOver && Now - _textFadeTime > _TIME_TEXT_FADE_OUT;

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Dialog_fadeText__ShowText)cmd_showText);
        registerDelegateFunc((UICmd_UI_Dialog_fadeText__ChooseBranch)cmd_chooseBranch);
    }

    protected override void callBack_Release_A(int in_index)
    {
        if (uiObj_choose.Active && uiArrObj_choose[0].Active) CB_choose(0);
        else CB_clickBG();
    }

    protected override void callBack_Release_B(int in_index)
    {
        if (uiObj_choose.Active && uiArrObj_choose[1].Active) CB_choose(1);
    }

    public override void Init()
    {
        base.Init();
        _isTextShowOver = _isClickedAfterTextShowOver = false;
        _textBeginTime = _textFadeTime = 0;
        _clickedIdx = _clickedIdxTmp = None;
        _hidesArrow = true;
        _counter = 0;
        foreach (Label label in (ReadOnlySpan<Label>)[uiLabel_text, uiLabel_textMirror, uiLabel_title, uiLabel_titleMirror])
            label.Text = "";
        ShowArrows(false);
        uiObj_choose.Active = false;
        VecInt2 screen = UIMgr.GetScreenSize(4);
        uiTex_bg.Size = new Vector2(screen.x, screen.y);
        SceneSingleton<BankAudioMgr>.Get()?.PlaySFX(BankAudioMgr.Bus.BGM, "mute/Mute_club");
    }

    void ShowArrows(bool show) => uiSprite_arrow.Object.Active = uiSprite_arrowMirror.Object.Active = show;

    void cmd_showText(string in_text, bool in_resetText)
    {
        if (in_resetText)
        {
            _textFadeTime = 0;
            _isTextShowOver = _isClickedAfterTextShowOver = _hidesArrow = false;
            _clickedIdx = _clickedIdxTmp = None;
            uiObj_choose.Active = false;
        }
        uiLabel_title.Text = uiLabel_titleMirror.Text = "-";
        uiLabel_text.Text = uiLabel_textMirror.Text = Localization.Get(in_text).Replace('^', '\n');
        PlaceAround();
        _textBeginTime = Now;
        foreach (UICtrl_TweenController tween in uiArrTween)
        {
            tween.duration = _TIME_TEXT_FADE_IN;
            tween.PlayForward();
            tween.ResetToBeginning();
        }
        _counter++;
    }

    // The reflection hangs below the text, the dash stands before its first line, the arrow behind its last.
    void PlaceAround()
    {
        Label text = uiLabel_text, mirror = uiLabel_textMirror;
        Vector3 at = text.Transform.LocalPosition;
        int halfWidth = (int)(text.Width / 2), halfHeight = (int)(text.Height / 2), halfFont = (int)(text.FontSize / 2);
        GLMisc.SetLocalY(mirror.Transform, at.Y - halfHeight + 4);
        Vector3 below = mirror.Transform.LocalPosition;

        GLMisc.SetLocalXY(uiLabel_title.Transform, at.X - halfWidth - 24, at.Y + halfHeight - halfFont);
        GLMisc.SetLocalXY(uiLabel_titleMirror.Transform, below.X - (int)(mirror.Width / 2) - 24,
            below.Y - mirror.Height + (int)(mirror.FontSize / 2));
        float x = text.CharacterRect(int.MaxValue).Right + 30;
        GLMisc.SetLocalXY(uiSprite_arrow.Transform, x, at.Y - halfHeight + halfFont + 4);
        GLMisc.SetLocalXY(uiSprite_arrowMirror.Transform, x, below.Y - (int)(mirror.FontSize / 2) - mirror.LineSpacing);
    }

    protected override void Update()
    {
        base.Update();
        if (_textBeginTime > 0 && Now - _textBeginTime > _TIME_TEXT_FADE_IN + Settles) _isTextShowOver = true;
        ShowArrows(_isTextShowOver && !uiObj_choose.Active && !_hidesArrow);
        float pulse = MathF.Abs(Now % 2 - 1);
        uiSprite_arrow.Alpha = pulse;
        uiSprite_arrowMirror.Alpha = pulse * ReflectedArrow;
    }

    public void CB_clickBG()
    {
        if (uiObj_choose.Active || !_isTextShowOver || _isClickedAfterTextShowOver) return;
        _isClickedAfterTextShowOver = _hidesArrow = true;
        SceneSingleton<BankAudioMgr>.Get()?.StopSFXByBus(BankAudioMgr.Bus.SFX_Voice);
        _textFadeTime = Now;
        if (_counter > FadingTexts) return;
        foreach (UICtrl_TweenController tween in uiArrTween)
        {
            tween.duration = _TIME_TEXT_FADE_OUT;
            tween.PlayReverse();
            tween.ResetToBeginning();
        }
    }

    void cmd_chooseBranch(List<string>? in_chooseText)
    {
        if (in_chooseText is not { Count: > 0 }) return;
        _clickedIdx = _clickedIdxTmp = None;
        uiObj_choose.Active = true;
        for (int i = 0; i < NUMBER_CHOOSE_BRANCHE; i++)
        {
            uiArrObj_choose[i].Active = i < in_chooseText.Count;
            if (i < in_chooseText.Count) uiArrLabel_choose[i].Text = Localization.Get(in_chooseText[i]);
            TweenAlpha fade = uiArrTween_choose[i];
            fade.Finished.Clear();
            fade.Delay = 0;
            fade.PlayForward();
            fade.ResetToBeginning();
        }
    }

    public void CB_choose(int in_index)
    {
        if (_clickedIdxTmp != None) return;
        _clickedIdxTmp = in_index;
        if (in_index == 0) UISound.Play("ui/Play_light_01");
        for (int i = 0; i < NUMBER_CHOOSE_BRANCHE; i++)
        {
            TweenAlpha fade = uiArrTween_choose[i];
            fade.Delay = i == in_index ? ChosenStays : 0;
            if (i == in_index) fade.Finished.Add(Chosen);
            fade.PlayReverse();
            fade.ResetToBeginning();
        }
    }

    void Chosen()
    {
        uiObj_choose.Active = false;
        _clickedIdx = _clickedIdxTmp;
        CB_clickBG();
    }
}
