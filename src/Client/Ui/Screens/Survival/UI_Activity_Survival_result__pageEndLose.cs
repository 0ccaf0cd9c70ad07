namespace Kazro.Client.Ui;

/// <summary>The attempt is over: its ground fades in, the ranking is asked for, then stage, place and time slide in.</summary>
public sealed class UI_Activity_Survival_result__pageEndLose : Component
{
    const int Unranked = 99999, NumbersY = 280, ResultX = -500, RankX = 100, TimeX = 700;

    public Label uiLabel_resultNum, uiLabel_rankNum, uiLabel_timeNum;
    /// <summary>Each on the widget that it fades or moves.</summary>
    public TweenAlpha tweenAlpha_BG, tweenAlpha_result, tweenAlpha_rank, tweenAlpha_time;
    public TweenPosition tweenPos_result, tweenPos_rank, tweenPos_time;

    int _activityId, _result, _time;

    static SurvivalPlayManager Play => Singleton<SurvivalPlayManager>.Get();

    public void Refresh(int in_activityId, int in_lv, int in_passTime)
    {
        _activityId = in_activityId;
        _result = in_lv;
        _time = in_passTime;
        uiLabel_resultNum.Text = uiLabel_rankNum.Text = uiLabel_timeNum.Text = "0";
        Restart(tweenAlpha_BG);
    }

    public void CB_groundShown() => Play.Proto_rank(_activityId, () =>
    {
        if (this.IsAlive()) ShowNumbers();
    });

    public void CB_timeShown() => LevelLooks.CountTimeUp(uiLabel_timeNum, _time);
    public void CB_quit() => LevelSwitchMgr.QuitLevel(true);

    protected override void OnEnabled()
    {
        GLMisc.SetLocalXY(tweenPos_result.Transform, ResultX, NumbersY);
        GLMisc.SetLocalXY(tweenPos_rank.Transform, RankX, NumbersY);
        GLMisc.SetLocalXY(tweenPos_time.Transform, TimeX, NumbersY);
        foreach (TweenAlpha fade in (TweenAlpha[])[tweenAlpha_BG, tweenAlpha_result, tweenAlpha_rank, tweenAlpha_time])
            fade.GetComponent<Widget>()!.Alpha = 0;
    }

    void ShowNumbers()
    {
        int me = Singleton<PlayerManager>.Get().Master.UserID;
        LevelLooks.PlayCounting();
        Restart(tweenAlpha_time, tweenPos_time, tweenAlpha_rank, tweenPos_rank, tweenAlpha_result, tweenPos_result);
        uiLabel_rankNum.Text = $"{Play.ArrRank?.FirstOrDefault(row => row.user_id == me)?.pos + 1 ?? Unranked}";
        uiLabel_resultNum.Text = $"{_result}";
    }

    static void Restart(params ReadOnlySpan<Tween> tweens)
    {
        foreach (Tween tween in tweens)
        {
            tween.PlayForward();
            tween.ResetToBeginning();
        }
    }
}
