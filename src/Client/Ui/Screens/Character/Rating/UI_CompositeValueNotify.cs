namespace Kazro.Client.Ui;

/// <summary>A banner that counts the player's rating to its new value, and goes by itself.</summary>
public sealed class UI_CompositeValueNotify : UIBase
{
    const float TIME_TASK_UPDATE_AUTO_HIDE = 2.5f, CloseSeconds = 0.25f;
    const int X_MARGIN_ARROW = 24, X_MARGIN_CHANGE_END = 43;
    static readonly Color Rise = GLMisc.Color(0, 234, 255), Fall = GLMisc.Color(227, 12, 12);

    public Label uiLabel_total, uiLabel_change, uiLabel_changeEnd;
    public Sprite uiSprite_arrow, uiSprite_bg;
    public TweenPosition uiTween_position;
    public TweenAlpha uiTween_alpha;

    Vector3 HalfWay => new((int)uiSprite_bg.Width / 2, 0, 0);

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_CompositeValueNotify__SetContent)cmd_SetContent);

    public override void Init()
    {
        base.Init();
        uiSprite_bg.Width = UIMgr.GetScreenSize(4).x;
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiTween_alpha.PlayForward();
        Slide(-HalfWay, Vector3.Zero);
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        _timeTermDelay = CloseSeconds;
        uiTween_alpha.PlayReverse();
        Slide(Vector3.Zero, HalfWay);
    }

    protected override void Update()
    {
        base.Update();
        if (_timeBeginShow <= 0 || Now - _timeBeginShow <= TIME_TASK_UPDATE_AUTO_HIDE) return;
        _timeBeginShow = 0;
        // Not by going back: the page below would be drawn anew, and lose what the player has chosen meanwhile.
        UIMgr.CmdUI<UICmd_CloseUI>.Send(PrefabName);
    }

    void Slide(Vector3 from, Vector3 to)
    {
        (uiTween_position.From, uiTween_position.To) = (from, to);
        uiTween_position.PlayForward();
        uiTween_position.ResetToBeginning();
        uiTween_alpha.ResetToBeginning();
    }

    void cmd_SetContent(int oldNum, int newNum)
    {
        if (oldNum == newNum) return;
        bool rises = newNum > oldNum;
        GLMisc.SafeAddComponent<IncreaseNumber>(uiLabel_total.Object).SetNumber(uiLabel_total, "{0}", oldNum, newNum, null, 0);
        uiLabel_change.Text = $"({newNum - oldNum}";
        uiLabel_changeEnd.Text = ")";
        float end = uiLabel_change.Transform.LocalPosition.X + uiLabel_change.Width;
        GLMisc.SetLocalX(uiLabel_changeEnd.Transform, end + X_MARGIN_CHANGE_END);
        GLMisc.SetLocalX(uiSprite_arrow.Transform, end + X_MARGIN_ARROW);
        uiSprite_arrow.Transform.LocalEulerAngles = new Vector3(0, 0, rises ? 180 : 0);
        uiLabel_change.Color = uiLabel_changeEnd.Color = uiSprite_arrow.Color = rises ? Rise : Fall;
        UISound.Play(rises ? "choujiang/Play_zonghezhi_up" : "choujiang/Play_zonghezhi_down");
    }
}
