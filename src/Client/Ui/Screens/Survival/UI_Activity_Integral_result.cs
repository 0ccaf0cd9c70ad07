namespace Kazro.Client.Ui;

/// <summary>After a fight of the score season, won or lost: the points that it brought.</summary>
public sealed class UI_Activity_Integral_result : UIBase
{
    public UI_Activity_Integral_result__pageEndWin uiScript_pageEndWin;

    // Behind it nothing is left to play.
    internal override bool TakesBackKey()
    {
        uiScript_pageEndWin.CB_exit();
        return true;
    }

    protected override void OnCreated() => _signals.Listen<Signal_Play_IntegralRank__Finish>(callBack_SetResult);

    void callBack_SetResult(bool win, int in_levelId, LevelContext in_levelContext)
    {
        UIMgr.LetHandsRest();  // "again" uses up one of the day's tries
        int multiple = Singleton<IntegralPlayManager>.Get().AdditionNum > 0
            ? GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_SCORE_MULTIPLE)
            : 1;
        uiScript_pageEndWin.Object.Active = true;
        uiScript_pageEndWin.uiLabel_integral.Text = $"{in_levelContext.GetLevelIntegral() * multiple}";
    }
}

/// <summary>Its one page.</summary>
public sealed class UI_Activity_Integral_result__pageEndWin : Component
{
    public Label uiLabel_integral;

    public void CB_exit() => LevelSwitchMgr.QuitLevel(true);

    public void CB_goon()
    {
        IntegralPlayManager play = Singleton<IntegralPlayManager>.Get();
        play.RequestPlayerInfo(play.ActivityId, play.CB_prepare);
    }
}
