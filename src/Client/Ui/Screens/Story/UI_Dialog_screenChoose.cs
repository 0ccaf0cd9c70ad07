namespace Kazro.Client.Ui;

/// <summary>Up to four answers that take the whole screen.</summary>
public sealed class UI_Dialog_screenChoose : UIBase
{
    const int _NUMBER_CHOOSE_BRANCHE = 4, None = -1;
    const float _SHOW_BEGINE_EFEECT_INTERVAL = 0.2f, OpenTime = 0.25f, CloseTime = 0.15f;

    public SceneObject[] uiArrObj_choose = [];
    public Label[] uiArrLabel_choose = [];
    public TweenAlpha[] uiArrTween_choose = [];

    int _clickedIdx = None;

    /// <summary>-1 while nothing is chosen.</summary>
    public int GetBrunchChooseIndex => _clickedIdx;

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Dialog_screenChoose__ChooseBranch)cmd_chooseBranch);
    protected override void callBack_Release_A(int in_index) => ChooseByKey(0);
    protected override void callBack_Release_B(int in_index) => ChooseByKey(1);
    protected override void callBack_Release_X(int in_index) => ChooseByKey(2);
    protected override void callBack_Release_Y(int in_index) => ChooseByKey(3);

    public override void Init()
    {
        base.Init();
        _clickedIdx = None;
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        Fade(OpenTime, static tween => tween.PlayForward());
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        _timeTermDelay = CloseTime;
        Fade(CloseTime, static tween => tween.PlayReverse());
    }

    void Fade(float time, Action<TweenAlpha> play)
    {
        for (int i = 0; i < uiArrTween_choose.Length; i++)
        {
            TweenAlpha fade = uiArrTween_choose[i];
            fade.Duration = time;
            fade.Delay = _SHOW_BEGINE_EFEECT_INTERVAL * i;
            play(fade);
            fade.ResetToBeginning();
        }
    }

    void cmd_chooseBranch(List<string>? in_chooseText)
    {
        if (in_chooseText is not { Count: > 0 }) return;
        _clickedIdx = None;
        for (int i = 0; i < _NUMBER_CHOOSE_BRANCHE; i++)
        {
            uiArrObj_choose[i].Active = i < in_chooseText.Count;
            if (i < in_chooseText.Count) uiArrLabel_choose[i].Text = Localization.Get(in_chooseText[i]);
        }
    }

    void ChooseByKey(int index)
    {
        if (uiArrObj_choose[index].Active) CB_choose(index);
    }

    public void CB_choose(int in_index) => _clickedIdx = in_index;
}
