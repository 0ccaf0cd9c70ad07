namespace Kazro.Client.Ui;

/// <summary>Says what aided battle does before it is switched on, until the player asks not to be told again.</summary>
public sealed class UI_AssistCombat_confirm : UIBase
{
    const int _BG_WIDTH_INCRE = 24, _CHECK_OFFSET = -37;

    public Label uiLabel_tipTitle, uiLabel_intro, uiLabel_check;
    public SceneObject uiObj_check, uiObj_btnCheck;
    public Sprite uiSprite_tipBg;

    /// <summary>The question is to be asked again.</summary>
    bool _isShow = true;

    static DCombatSetting Setting => Singleton<DCombatSetting>.Get();

    public override void Init()
    {
        base.Init();
        DCombatFramePlayer.Current?.HoldPause(this);
        _isShow = Setting.PromptAidedBattle;
        uiLabel_tipTitle.Text = Localization.Get("UI_AssistCombate_tip");
        uiLabel_check.Text = Localization.Get("UI_AssistCombate_noShow");
        uiLabel_intro.Text = LevelLooks.Lines(Localization.Get("UI_AssistCombate_alertContent"));
        uiSprite_tipBg.Width = uiLabel_tipTitle.Width + _BG_WIDTH_INCRE;
        GLMisc.SetLocalX(uiObj_check.Transform, uiLabel_check.Transform.LocalPosition.X - uiLabel_check.Width + _CHECK_OFFSET);
        uiObj_btnCheck.Transform.LocalPosition = uiObj_check.Transform.LocalPosition;
        uiObj_check.Active = !_isShow;

        PlayerDataCacheManager cache = Singleton<PlayerDataCacheManager>.Get();
        FIRSTOPEN seen = cache.Load<FIRSTOPEN>().FirstOrDefault() ?? new FIRSTOPEN();
        if (seen.aided_open != 0) return;
        seen.aided_open = 1;
        cache.Save(seen);
    }

    public override void Term()
    {
        base.Term();
        DCombatFramePlayer.Current?.ReleasePause(this);
    }

    public void CB_check()
    {
        Setting.TogglePromptAidedBattle(_isShow = !_isShow);
        uiObj_check.Active = !_isShow;
    }

    public void CB_open()
    {
        Setting.ToggleAidedBattle(true);
        UIMgr.GetUI<UI_AssistCombat>(Name_UI.UI_AssistCombat)?.Callback_openAssist();
        closeMe();
    }

    public void CB_close() => closeMe();

    protected override void setupDelegateCmd() { }
}
