namespace Kazro.Client.Ui;

/// <summary>The player's rank has risen.</summary>
public sealed class UI_ClearanceLevelUp : UIBase
{
    const float _TIME_AUTO_HIDE = 3, SecondsBeforeTaps = 1;

    /// <summary>The new rank, and the old one.</summary>
    public Label uiLabel_text, uiLabel_text_last;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_ClearanceLevelUp__SetContent)cmd_SetContent);

    public override void Init()
    {
        base.Init();
        ShowUIContent();
    }

    public void CB_click()
    {
        if (Now - _timeBeginShow >= SecondsBeforeTaps) closeMe();
    }

    protected override void Update()
    {
        base.Update();
        if (_timeBeginShow <= 0 || Now - _timeBeginShow <= _TIME_AUTO_HIDE) return;
        _timeBeginShow = 0;
        HideUIContent();
        closeMe();
    }

    void cmd_SetContent(int in_oldLevel, int in_nowLevel)
    {
        if (RankLooks.Row(in_oldLevel) is { } old) uiLabel_text_last.Text = old.name;
        if (RankLooks.Row(in_nowLevel) is not { } now) return;
        LevelLooks.PlayEffect("eff_UI_julebudengji", Transform);
        uiLabel_text.Text = now.name;
    }
}
