namespace Kazro.Client.Ui;

/// <summary>A short message over everything else: stays a moment, fades and closes itself. A newer one takes its place.</summary>
public sealed class UI_FloatText : UIBase
{
    const float _TIME_AUTO_HIDE = 1.5f, _TIME_AUTO_CLOSE = 0.7f;
    const int _BG_START_HEIGHT = 132, _BG_START_HEIGHT_STEP = 50, LineHeight = 53;

    public Label uiLabel_text;
    public Sprite uiSprite_bg;

    float _hideBeginTime;

    /// <summary>It has faded before it closes.</summary>
    protected override string EndAnimation => "";

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_FloatText__SetContent)cmd_SetContent);

    public override void Init()
    {
        base.Init();
        uiLabel_text.Text = "";
        uiSprite_bg.Height = _BG_START_HEIGHT;
        if (TopPanel is { } panel) panel.Alpha = 1;
        _hideBeginTime = 0;
    }

    /// <summary>Shows the text of a key; <paramref name="info"/> comes where it has a "{0}".</summary>
    public static void Tell(string key, string info = "")
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_FloatText);
        UIMgr.CmdUI<UICmd_UI_FloatText__SetContent>.Send(key, info);
    }

    /// <summary>Shows the text of a key with values in its places, among which may be names of players and guilds.</summary>
    public static void Say(string key, params object?[] values) =>
        Tell(Name_FloatText.CommonUse, StrangerText.Format(key, values));

    void cmd_SetContent(string in_text, string in_info)
    {
        uiLabel_text.Text = GLMisc.Format(Localization.Get(in_text), in_info).Replace('^', '\n');
        uiSprite_bg.Height = _BG_START_HEIGHT + (int)uiLabel_text.Height / LineHeight * _BG_START_HEIGHT_STEP;
    }

    protected override void Update()
    {
        base.Update();
        if (_timeBeginShow > 0 && Now - _timeBeginShow > _TIME_AUTO_HIDE)
        {
            _timeBeginShow = 0;
            _hideBeginTime = Now;
        }
        if (_hideBeginTime <= 0) return;
        float faded = (Now - _hideBeginTime) / _TIME_AUTO_CLOSE;
        if (faded > 1)
        {
            _hideBeginTime = 0;
            closeMe();
        }
        else if (TopPanel is { } panel) panel.Alpha = 1 - faded;
    }
}
