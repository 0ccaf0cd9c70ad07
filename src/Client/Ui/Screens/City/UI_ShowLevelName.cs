namespace Kazro.Client.Ui;

/// <summary>Names the place that the player has come to, for a moment.</summary>
public sealed class UI_ShowLevelName : UIBase
{
    const float _TIME_AUTO_HIDE = 2, FadeTime = 0.15f;

    public Label uiLabel_text;
    public TweenAlpha uiTweener;

    /// <summary>Real time, 0 when it is on its way out.</summary>
    float _showBeginTime;

    protected override string StartAnimation => "";
    protected override string EndAnimation => "";

    protected override void setupDelegateCmd() { }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        _showBeginTime = Now;
        uiLabel_text.Text = "";
        uiLabel_text.Transform.LocalScale = Vector3.One;
        uiTweener.IsOn = false;
        TopPanel!.Alpha = 1;
    }

    protected override void Update()
    {
        base.Update();
        if (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Loading))
        {
            _showBeginTime = Now;
            return;
        }
        if (uiLabel_text.Text.Length == 0) ShowName();
        if (_showBeginTime == 0 || Now - _showBeginTime <= _TIME_AUTO_HIDE) return;
        _showBeginTime = 0;
        UIMgr.CmdUI<UICmd_CloseUI>.Send(PrefabName);
    }

    void ShowName()
    {
        if (SceneSingleton<WorldSceneMgr>.Get() is not { } worlds
            || Singleton<DataHub>.Get().GetData<GameData_World>(worlds.CurrentWorldID) is not { name.Length: > 0 } world)
        {
            return;
        }
        uiLabel_text.Text = (WorldType)world.type == WorldType.Survival
            ? $"{world.name} {Singleton<SurvivalPlayManager>.Get().NowNeedPassLv}"
            : world.name;
        GLMisc.PlayUIEffect("eff_UI_didianmingcheng", Transform, false);
        if (!world.bgm.Contains("boss", StringComparison.OrdinalIgnoreCase)) UISound.Play("ui/Play_ui_mainmenu_siaosan_1");
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        _timeTermDelay = uiTweener.Duration = FadeTime;
        uiTweener.IsOn = true;
        uiTweener.PlayForward();
        uiTweener.ResetToBeginning();
    }
}
