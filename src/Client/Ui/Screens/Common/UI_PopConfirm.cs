namespace Kazro.Client.Ui;

/// <summary>Asks the player something. There is no queue: a newer question takes this one's place, unanswered.</summary>
public sealed class UI_PopConfirm : UIBase
{
    /// <summary>An answer; gets the number given with it.</summary>
    public delegate void Delegate_click(int in_id);

    const int _OFFSET_TEXT_BG = 24;
    const float _2BUTTON_YES_X = 264;

    public Label uiLabel_title, uiLabel_text, uiLabel_btnYes, uiLabel_btnNo;
    public Sprite uiSprite_titleBg;
    public Transform uitrans_btnYes, uitrans_btnNo;
    public AnswerButton answerYes, answerNo;

    Delegate_click? _callBack_yes, _callBack_no;
    int _paramYes = -1, _paramNo = -1;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_PopConfirm__setContent)cmd_setContent);

    protected override void callBack_Release_A(int in_index)
    {
        if (answerNo.IsPreferred) Refuse();
        else CB_OnButtonClick_yes();
    }

    protected override void callBack_Release_B(int in_index) => Refuse();

    internal override bool TakesBackKey()
    {
        Refuse();
        return true;
    }

    public override void Init()
    {
        base.Init();
        uiLabel_title.Text = uiLabel_text.Text = "";
        _callBack_yes = _callBack_no = null;
    }

    void cmd_setContent(string in_title, string in_showText, Delegate_click? in_cbYes, int in_paramYes,
        Delegate_click? in_cbNo, int in_paramNo)
    {
        uiLabel_title.Text = string.IsNullOrEmpty(in_title) ? Localization.Get("Code_UI_PopConfirm__title") : in_title;
        uiSprite_titleBg.Width = uiLabel_title.Width + _OFFSET_TEXT_BG;
        uiLabel_text.Text = (in_showText ?? "").Replace('^', '\n');
        _callBack_yes = in_cbYes;
        _paramYes = in_paramYes;
        _callBack_no = in_cbNo;
        _paramNo = in_paramNo;
        Prefer(no: false);
        uitrans_btnNo.Object.Active = in_cbNo is not null;
        uitrans_btnYes.LocalPosition = uitrans_btnYes.LocalPosition with { X = in_cbNo is null ? 0 : _2BUTTON_YES_X };
    }

    /// <summary>
    /// Asks with buttons that say what they do, by the keys of their texts. It prefers no where the yes can't be taken back or
    /// costs much: a hasty press must not be that.
    /// </summary>
    public static void Ask(string text, string yesKey, Action yes, string noKey, Action no, bool prefersNo = false)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopConfirm);
        UIMgr.CmdUI<UICmd_UI_PopConfirm__setContent>.Send("", text, _ => yes(), -1, _ => no(), -1);
        if (UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm) is not { } dialog) return;
        dialog.SetButtonText(yesKey, noKey);
        dialog.Prefer(prefersNo);
    }

    /// <summary>Asks with yes and no; a no does nothing.</summary>
    public static void Ask(string text, Action yes, bool prefersNo = false) =>
        Ask(text, "", yes, "", static () => { }, prefersNo);

    /// <summary>Says something, with one button.</summary>
    public static void Tell(string text, Action? read = null)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopConfirm);
        UIMgr.CmdUI<UICmd_UI_PopConfirm__setContent>.Send("", text, _ => read?.Invoke(), -1, null, -1);
    }

    void Prefer(bool no)
    {
        answerYes.IsPreferred = !no;
        answerNo.IsPreferred = no;
    }

    /// <summary>Gives the buttons the texts of other keys; an empty key leaves the one that there is.</summary>
    public void SetButtonText(string in_cbYesText, string in_cbNoText)
    {
        if (!string.IsNullOrEmpty(in_cbYesText)) uiLabel_btnYes.Key = in_cbYesText;
        if (!string.IsNullOrEmpty(in_cbNoText)) uiLabel_btnNo.Key = in_cbNoText;
    }

    public void CB_OnButtonClick_yes() => Answer(_callBack_yes, _paramYes);
    public void CB_OnButtonClick_no() => Answer(_callBack_no, _paramNo);

    /// <summary>The back key: a no, or the only answer that there is.</summary>
    internal void Refuse()
    {
        if (_callBack_no is null) CB_OnButtonClick_yes();
        else CB_OnButtonClick_no();
    }

    void Answer(Delegate_click? callBack, int param)
    {
        _callBack_yes = _callBack_no = null;  // a second press while it closes is no second answer
        try
        {
            callBack?.Invoke(param);
        }
        finally
        {
            // The answer may have opened another question in its place.
            if (this.IsAlive() && IsVisible) closeMe();
        }
    }
}
