using System.Text;

namespace Kazro.Client.Ui;

/// <summary>
/// A line of a story: typed out, with who says it and a portrait. The story asks when the player has read it. Two layouts
/// have this class, "UI_Dialog" and "UI_Dialog_left".
/// </summary>
public sealed class UI_Dialog : UIBase
{
    const float _TIME_MIN_FAST_TYPE_WRITER = 0.6f, _TYPE_WRITER_INTERVAL = 0.02f;
    const float OpenTime = 0.25f, CloseTime = 0.15f;
    /// <summary>
    /// Where the text begins; and where it ends once it is taller than two lines, so that the newest ones show.
    /// </summary>
    const float _LABEL_FIRST_Y = 65, _LABEL_SECOND_Y = -65, _LABEL_2_LINE_HEIGHT = 130;
    /// <summary>Characters a frame when the player is in a hurry.</summary>
    const int FastSteps = 3;

    /// <summary>The player skips: every line counts as read until the story ends or asks something.</summary>
    public static bool EnableAutoSkipDialog { get; set; }

    public ScrollView uiScroll_text;
    public Label uiLabel_text;
    public SceneObject uiObj_name;
    public Label uiLabel_name;
    public SceneObject uiObj_arrow;
    public DialogPortrait uiPortrait;
    [Optional] public SceneObject? uiObj_choose;
    public UICtrl_TweenController[] uiArrTween = [];
    public SceneObject uiObj_skip;

    readonly StringBuilder _shown = new();
    string _fullText = "";
    int _nowTextLength;
    float _typeWriterBeginTime, _typeWriterUpdateTime;
    float _nowTypeWriterInterval = _TYPE_WRITER_INTERVAL;
    bool _isTextShowOver, _isClickedAfterTypeWriter;

    /// <summary>The line was shown to its end and tapped away.</summary>
    public bool IsReadyToNextText => EnableAutoSkipDialog || (_isTextShowOver && _isClickedAfterTypeWriter);

    bool IsChoosing => uiObj_choose != null && uiObj_choose!.Active;

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Dialog__ShowText)cmd_showText);
        registerDelegateFunc((UICmd_UI_Dialog__ShowPortrait)cmd_showPortrait);
        registerDelegateFunc((UICmd_UI_Dialog__ChangePortraitAnim)((in_animName, _) => uiPortrait.Pose(in_animName)));
    }

    protected override void callBack_Release_A(int in_index) => CB_clickBG();

    public override void Init()
    {
        base.Init();
        _fullText = "";
        _nowTextLength = 0;
        _typeWriterBeginTime = _typeWriterUpdateTime = 0;
        _isTextShowOver = _isClickedAfterTypeWriter = false;
        _nowTypeWriterInterval = _TYPE_WRITER_INTERVAL;
        uiPortrait.Hide();
        uiObj_name.Active = false;
        uiObj_arrow.Active = false;
        uiObj_skip.Active = !EnableAutoSkipDialog;
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        foreach (UICtrl_TweenController tween in uiArrTween)
        {
            tween.duration = OpenTime;
            tween.PlayForward();
            tween.ResetToBeginning();
        }
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        _timeTermDelay = CloseTime;
        foreach (UICtrl_TweenController tween in uiArrTween)
        {
            tween.duration = CloseTime;
            tween.PlayReverse();
            tween.ResetToBeginning();
        }
        uiPortrait.Hide();
        StopVoice();
    }

    static void StopVoice() => SceneSingleton<BankAudioMgr>.Get()?.StopSFXByBus(BankAudioMgr.Bus.SFX_Voice);

    void cmd_showText(string in_text, string in_name, bool in_resetText)
    {
        if (in_resetText)
        {
            uiScroll_text.ResetPosition();
            PlaceText(Pivot.TopLeft, _LABEL_FIRST_Y);
            _isTextShowOver = _isClickedAfterTypeWriter = false;
            _nowTypeWriterInterval = _TYPE_WRITER_INTERVAL;
            uiLabel_text.Text = "";
            if (uiObj_choose != null) uiObj_choose!.Active = false;
        }
        uiLabel_name.Text = in_name;
        uiObj_name.Active = in_name.Length > 0;
        showText(in_text);
    }

    void showText(string in_text)
    {
        _typeWriterBeginTime = _typeWriterUpdateTime = Now;
        _nowTextLength = 0;
        _fullText = in_text;
    }

    void PlaceText(Pivot pivot, float y)
    {
        uiLabel_text.Pivot = pivot;
        GLMisc.SetLocalY(uiLabel_text.Transform, y);
    }

    protected override void Update()
    {
        base.Update();
        if (!_isTextShowOver)
        {
            if (_fullText.Length == 0) typeWriterOver();
            else if (EnableAutoSkipDialog) Type(_fullText.Length);  // what a question is about must be readable
            else if (Now - _typeWriterUpdateTime > _nowTypeWriterInterval) Type(_nowTypeWriterInterval == 0 ? FastSteps : 1);
        }
        uiObj_arrow.Active = _isTextShowOver && !IsChoosing;
    }

    void Type(int steps)
    {
        _typeWriterUpdateTime = Now;
        for (int i = 0; i < steps && !_isTextShowOver; i++) RevealNext();
        uiLabel_text.Text = _shown.Clear().Append("[000000]").Append(_fullText, 0, _nowTextLength)
            .Replace('^', '\n').Append("[-]").ToString();
        if (uiLabel_text.Height > _LABEL_2_LINE_HEIGHT) PlaceText(Pivot.BottomLeft, _LABEL_SECOND_Y);
    }

    void RevealNext()
    {
        _nowTextLength = LengthAfterStep(_fullText, _nowTextLength);
        if (_nowTextLength == _fullText.Length) typeWriterOver();
    }

    /// <summary>One more character of a text is typed. A colour "[RRGGBB]" and its end "[-]" come whole.</summary>
    public static int LengthAfterStep(string text, int length)
    {
        length = Math.Min(length + 1, text.Length);
        if (text[length - 1] != '[') return length;
        if (IsBracket(length + 6)) length += 7;
        return IsBracket(length + 1) ? length + 2 : length;

        bool IsBracket(int at) => at < text.Length && text[at] == ']';
    }

    void typeWriterOver() => _isTextShowOver = true;

    /// <summary>A tap: first the rest of the line comes faster, then the next line may come.</summary>
    public void CB_clickBG()
    {
        if (IsChoosing) return;
        if (_isTextShowOver)
        {
            if (!_isClickedAfterTypeWriter) StopVoice();
            _isClickedAfterTypeWriter = true;
        }
        else if (_typeWriterBeginTime > 0 && Now - _typeWriterBeginTime > _TIME_MIN_FAST_TYPE_WRITER) _nowTypeWriterInterval = 0;
    }

    public void CB_skip()
    {
        EnableAutoSkipDialog = true;
        uiObj_skip.Active = false;
    }

    void cmd_showPortrait(int in_modelID, string in_resPostfix, bool in_show)
    {
        if (in_show) uiPortrait.Show(in_modelID);
        else uiPortrait.Hide();
    }
}
