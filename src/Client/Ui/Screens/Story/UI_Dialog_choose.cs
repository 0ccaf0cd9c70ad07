namespace Kazro.Client.Ui;

/// <summary>Up to three answers over a story's scene. The choice counts when it has faded away.</summary>
public sealed class UI_Dialog_choose : UIBase
{
    const int NUMBER_CHOOSE_BRANCHE = 3, None = -1;
    const float _CHOOSE_EFEECT_INTERVAL = 0.2f;
    /// <summary>Taps that were meant for the line before.</summary>
    const float DeafTime = 1;
    /// <summary>Who presses an answer again sooner still taps through the talk.</summary>
    const float Rest = 0.7f;
    /// <summary>By then he has seen the answers, and presses for one.</summary>
    const float LongestWait = 3;
    const float ChosenStays = 0.5f;

    public Grid uiGrid_choose;
    public SceneObject[] uiArrObj_choose = [];
    public Label[] uiArrLabel_choose = [];
    public TweenAlpha[] uiArrTween_choose = [];

    int _clickedIdx = None, _clickedIdxTmp = None;
    /// <summary>Real time at which an answer was last pressed, whether or not that counted.</summary>
    float _lastPress;

    /// <summary>-1 while nothing is chosen.</summary>
    public int GetBrunchChooseIndex => _clickedIdx;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Dialog_choose__ChooseBranch)cmd_chooseBranch);
    protected override void callBack_Release_A(int in_index) => ChooseByKey(0);
    protected override void callBack_Release_B(int in_index) => ChooseByKey(1);
    protected override void callBack_Release_X(int in_index) => ChooseByKey(2);

    public override void Init()
    {
        base.Init();
        _clickedIdx = _clickedIdxTmp = None;
        _timeBeginShow = 0;
    }

    void cmd_chooseBranch(List<string>? in_chooseText)
    {
        if (in_chooseText is not { Count: > 0 }) return;
        _clickedIdx = _clickedIdxTmp = None;
        for (int i = 0; i < NUMBER_CHOOSE_BRANCHE; i++)
        {
            uiArrObj_choose[i].Active = i < in_chooseText.Count;
            if (i >= in_chooseText.Count) continue;
            uiArrLabel_choose[i].Text = Localization.Get(in_chooseText[i]);
            TweenAlpha fade = uiArrTween_choose[i];
            fade.Finished.Clear();
            fade.Delay = _CHOOSE_EFEECT_INTERVAL * i;
            fade.PlayForward();
            fade.ResetToBeginning();
        }
        uiGrid_choose.Arrange();
    }

    void ChooseByKey(int index)
    {
        if (uiArrObj_choose[index].Active) CB_choose(index);
    }

    public void CB_choose(int in_index)
    {
        float shown = Now - _timeBeginShow, pause = Now - _lastPress;
        _lastPress = Now;
        if (_timeBeginShow <= 0 || shown < DeafTime || _clickedIdxTmp != None) return;
        if (pause < Rest && shown < LongestWait) return;
        _clickedIdxTmp = in_index;
        for (int i = 0; i < NUMBER_CHOOSE_BRANCHE; i++)
        {
            TweenAlpha fade = uiArrTween_choose[i];
            fade.Delay = i == in_index ? ChosenStays : 0;
            if (i == in_index) fade.Finished.Add(() => _clickedIdx = _clickedIdxTmp);
            fade.PlayReverse();
            fade.ResetToBeginning();
        }
    }
}
